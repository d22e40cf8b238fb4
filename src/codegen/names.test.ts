import { expect, it } from 'vitest'
import { CodeLanguage, NameConverter, SqlDialect, TableNameConverter, TypeMappingRegistry } from '.'

const { JAVA, JS, CCC } = CodeLanguage
const { MySQL, Oracle } = SqlDialect

it.each([
  [JAVA, 'varchar(32)', 'String'],
  [CCC, 'char(5)', 'string'],
  [CCC, 'char', 'char'],
  [JAVA, '  Double ', 'Double'],
  [JAVA, 'tinyint', 'Integer'],
  [JAVA, 'BIGINT', 'Long'],
  [JAVA, 'timestamp', 'java.util.Date'],
  [JAVA, 'bit', 'Boolean'],
  [JAVA, 'number', 'number'],
  [JS, 'json', 'json'],
  [JS, 'Boolean', 'boolean'],
  [JS, 'bigint', 'number'],
  [JS, 'bit', 'bit'],
  [CCC, 'string', 'string'],
  [JS, 'Promise<string>', 'Promise<string>'],
  [JS, 'Map<String, List<Integer>>', 'Map<string, Array<number>>'],
  [JAVA, 'string[]', 'String[]'],
  [JAVA, 'byte[]', 'byte[]'],
  [JAVA, 'BigInteger', 'BigInteger'],
  [JAVA, 'java.util.Date', 'java.util.Date'],
  [JAVA, 'List<Order.Text>', 'List<Order.Text>'],
  [JAVA, 'Point', 'Point'],
  [CCC, 'Map<String, string[]>', 'map<string, vector<string>>'],
])('language %s: %s becomes %s', (language, from, to) => {
  expect(TypeMappingRegistry.getHandler(language, from).convert(from)).toBe(to)
})

it('leaves the names of classes in the drawing, and points at their objects in C++', () => {
  const classes = new Set(['Date', 'Box'])
  const inLanguage = (language: CodeLanguage, type: string) =>
    TypeMappingRegistry.getHandler(language, type).convert(type, classes)
  expect(inLanguage(JAVA, 'Map<string, Date>')).toBe('Map<String, Date>')
  expect(
    ['Box', 'Box<Date>[]', 'Map<string, Date>', 'Box&', 'shared_ptr<Box>'].map((type) =>
      inLanguage(CCC, type),
    ),
  ).toEqual(['Box*', 'vector<Box<Date*>*>', 'map<string, Date*>', 'Box&', 'shared_ptr<Box>'])
})

it.each([
  [MySQL, 'string', 'varchar'],
  [MySQL, 'List<int>', 'varchar'],
  [MySQL, 'Point', 'varchar'],
  [MySQL, 'Long', 'varchar'],
  [MySQL, 'bigint', 'int'],
  [MySQL, 'byte[]', 'blob'],
  [Oracle, 'int', 'varchar'],
])('dialect %s: %s becomes %s', (dialect, from, to) => {
  expect(TypeMappingRegistry.getSqlHandler(dialect, from).convert(from)).toBe(to)
})

it.each([
  ['userName', 'user_name', 'userName'],
  ['URL', 'u_r_l', 'uRL'],
  ['', '', ''],
])('field %s is column %s and field %s again', (field, column, back) => {
  expect(NameConverter.convertToDbFieldName(field, MySQL)).toBe(column)
  expect(NameConverter.convertToObjFieldName(column, JAVA)).toBe(back)
})

it.each([
  ['t_flag', 'Flag'],
  ['USER_NAME', 'USERNAME'],
  ['a__b_', 'aB'],
])('column %s is field %s', (column, field) => {
  expect(NameConverter.convertToObjFieldName(column, JAVA)).toBe(field)
})

it('names tables after classes and back', () => {
  expect(TableNameConverter.convertToDbName('UserInfo')).toBe('user_info')
  expect(
    ['t_user_info', 'user_info', 'T_ORDER', ''].map((code) => TableNameConverter.convertToObjName(code)),
  ).toEqual(['UserInfo', 'UserInfo', 'ORDER', ''])
})
