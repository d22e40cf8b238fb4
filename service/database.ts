import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import Database from 'libsql'

export type Db = Database.Database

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
`

/** Opens the service's one database file in the data folder; ":memory:" keeps nothing. */
export function openDatabase(folder: string): Db {
  const file = folder === ':memory:' ? folder : join(folder, 'service.db')
  try {
    if (file !== folder) mkdirSync(folder, { recursive: true, mode: 0o700 })
    const db = new Database(file)
    if (file !== folder) db.exec('pragma journal_mode = wal')
    db.exec(schema)
    return db
  } catch (error) {
    throw new Error(`${file} can't be used: ${(error as Error).message}. ZORVA_DATA names another folder.`, {
      cause: error,
    })
  }
}
