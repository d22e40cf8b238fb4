import { chmodSync, closeSync, existsSync, mkdirSync, openSync } from 'node:fs'
import { join } from 'node:path'
import Database from 'libsql'

export type Db = Database.Database

// A user without an address has its id in place of one.
const schema = `
  create table if not exists setting (name text primary key, value text not null);
  create table if not exists user (
    id text primary key, email text not null unique, password text not null default '',
    nickname text not null default '', avatar text not null default '',
    countryCode text not null default '', countryName text not null default '',
    job text not null default '', industry text not null default '', intro text not null default '',
    isManager integer not null default 0, superManager integer not null default 0,
    disableWaterMask integer not null default 0, created integer not null
  );
  create table if not exists session (
    key text primary key, userId text not null references user(id), once integer not null default 0, used integer not null
  );
  create table if not exists mail_code (
    email text not null, purpose text not null, code text not null, sent integer not null,
    tries integer not null default 0, primary key (email, purpose)
  );
  create table if not exists favourite (
    userId text not null, type text not null, resourceId text not null, created integer not null,
    primary key (userId, type, resourceId)
  );
  create table if not exists count (
    type text not null, resourceId text not null, operateType text not null, count integer not null,
    primary key (type, resourceId, operateType)
  );
  create table if not exists message (
    id integer primary key autoincrement, type text not null, fromUser text not null,
    toUser text not null default '', toDevice text not null default '',
    title text not null, content text not null, route text not null default '', created integer not null
  );
  create table if not exists message_read (
    messageId integer not null, userId text not null, primary key (messageId, userId)
  );
  create table if not exists feedback (
    id integer primary key autoincrement, rootId integer, userId text not null default '', deviceId text not null default '',
    toUserId text not null default '', toDeviceId text not null default '',
    problemType text not null default '', title text not null default '', detail text not null,
    isReply integer not null default 0, isTop integer not null default 0,
    created integer not null, changed integer not null
  );
  create index if not exists feedback_root on feedback (rootId);
  create table if not exists feedback_mark (
    feedbackId integer not null, userId text not null, operateType text not null,
    primary key (feedbackId, userId, operateType)
  );
`

/** Columns that the tables of earlier versions lack. */
const laterColumns = {
  user: {
    deviceId: `text not null default ''`,
    locale: `text not null default ''`,
    emailSince: 'integer not null default 0',
    lastLogin: 'integer not null default 0',
    lastActive: 'integer not null default 0',
    wrongPasswords: 'integer not null default 0',
    lastPasswordTry: 'integer not null default 0',
  },
}

/**
 * SQLite has no "if not exists" for a column, so the present ones are read first and only the
 * missing ones added. A user table without locale gets "alter table user add column locale" with
 * its form. SQLite refuses to add a "not null" column without a default, so a new entry in
 * laterColumns needs one as well.
 */
function addColumns(db: Db) {
  for (const [table, columns] of Object.entries(laterColumns)) {
    const there = db.prepare(`select name from pragma_table_info('${table}')`).all() as { name: string }[]
    for (const [name, form] of Object.entries(columns)) {
      if (!there.some((column) => column.name === name)) {
        db.exec(`alter table ${table} add column ${name} ${form}`)
      }
    }
  }
}

/** Only the user may read the database, whoever may read its folder; new files beside it follow its mode. */
function keepPrivate(file: string) {
  // Opened here and closed again, a database in use would lose the locks that this program has on it.
  if (!existsSync(file)) closeSync(openSync(file, 'a', 0o600))
  // The log and shared-memory files of write-ahead logging hold or point to the same data, and may
  // be left from a run when the main file had wider rights.
  for (const part of [file, `${file}-wal`, `${file}-shm`]) {
    try {
      if (existsSync(part)) chmodSync(part, 0o600)
    } catch {
      // Not every file system knows rights.
    }
  }
}

/** Opens the service's one database file in the data folder; ":memory:" keeps nothing. */
export function openDatabase(folder: string): Db {
  const file = folder === ':memory:' ? folder : join(folder, 'service.db')
  try {
    if (file !== folder) {
      mkdirSync(folder, { recursive: true, mode: 0o700 })
      // This has to come before the driver opens the file: SQLite would create a missing one
      // itself, with the rights that the process gives by default.
      keepPrivate(file)
    }
    const db = new Database(file)
    // Another program may be writing into the same folder.
    db.exec('pragma busy_timeout = 5000')
    // With a write-ahead log, readers go on while another connection writes. A database in memory
    // has no file for such a log.
    if (file !== folder) db.exec('pragma journal_mode = wal')
    db.exec(schema)
    addColumns(db)
    return db
  } catch (error) {
    throw new Error(`${file} can't be used: ${(error as Error).message}. ZORVA_DATA names another folder.`, {
      cause: error,
    })
  }
}
