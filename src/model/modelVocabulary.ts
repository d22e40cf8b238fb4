// Words of class and database models that their nodes, forms and generators share.

export enum AccessLevel {
  PRIVATE = 'PRIVATE',
  PROTECTED = 'PROTECTED',
  PACKAGE = 'PACKAGE',
  PUBLIC = 'PUBLIC',
}

export enum ClassModelType {
  INTERFACE = 'INTERFACE',
  CLASS = 'CLASS',
  FIELD = 'FIELD',
  METHOD = 'METHOD',
}

/** The first of each is the default. */
export const mySqlEngines = ['InnoDB', 'MyISAM', 'MEMORY', 'ARCHIVE']
export const mySqlCharsets = ['utf8', 'utf8mb4', 'gbk', 'gb2312']
