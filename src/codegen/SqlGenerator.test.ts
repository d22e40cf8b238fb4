/*
 * Builds table models by hand, runs them through the MySQL template and compares the script, as a
 * whole or only in the piece that a rule is about. Each test makes its own tables, so rows and
 * codes never carry over from one to the next. The one thing shared is the toast mock: the last
 * test compares its complete list of calls.
 */
import { expect, it, vi } from 'vitest'
import { setToast } from '@/base/toast'
import { ColumnModel, type IndexedColumn, IndexModel, SqlDialect, SqlGenerator, TableModel } from '.'

/**
 * Stands in for the real toast; a call of `toast.info(text)` arrives here as `('info', text)`.
 */
const toasts = vi.fn()
setToast(toasts)

const { MySQL, Oracle } = SqlDialect
/**
 * Line ends are brought to LF because the expected template literals hold LF, whatever the line
 * ends of this source are.
 */
const sql = (table: TableModel) => SqlGenerator.generateModelSql(MySQL, table).replaceAll('\r\n', '\n')
const bar = `/*${'='.repeat(62)}*/`
/**
 * The 48 blanks follow a text of any length, `user` as well as `t`; nothing is padded to a common
 * width.
 */
const blanks = ' '.repeat(48)

it('writes the script of a table', () => {
  const table = new TableModel('用户', 'user', '所有用户', 'InnoDB', 'utf8mb4')
  table.primaryFields = ['id', 'name']
  // The key comes from `primaryFields`: `name` is in it without being flagged. Both key columns
  // lose their `not null`, which `age` keeps. The default `1` of `id` is dropped because MySQL
  // allows none beside `auto_increment`.
  table.fields = [
    new ColumnModel('id', '编号', 'bigint', '1', undefined, 0, false, true, false, true),
    new ColumnModel('name', '', 'varchar', "'x'", '姓名', 32, false),
    new ColumnModel('age', '', 'int', undefined, '', 3, false, false, false, false, true),
  ]
  // An index without columns is left out of the script. `isAsc` left undefined gives `desc`, and
  // an empty type leaves two blanks after `create`.
  table.indexs = [
    new IndexModel('姓名', 'i_name', '', [{ fieldCode: 'name', length: 8 }, { fieldCode: 'age' }], '查找'),
    new IndexModel('空', 'i_none', 'unique', []),
    new IndexModel('年龄', 'i_age', 'unique', [{ fieldCode: 'age' }], '', true, true),
  ]
  expect(sql(table)).toBe(`
drop table if exists user;
${bar}
/* Table: user${blanks}*/
/* Description: 所有用户${blanks}*/
${bar}
create table if not exists \`user\` (
    \`id\` bigint auto_increment comment '编号',
    \`name\` varchar(32) default 'x' comment ' 姓名',
    \`age\` int(3) zerofill not null,
     primary key ( \`id\`, \`name\`)
) engine=InnoDB default charset=utf8mb4;

/*=======姓名,查找======*/
create  index i_name on user(\`name\`(8) desc, \`age\` desc);
/*=======年龄======*/
create unique index i_age on user(\`age\` asc) using hash;

`)
})

it('ends the last column without a comma when there is no key', () => {
  const table = new TableModel('t', 't', '', 'InnoDB', 'utf8')
  table.fields = [new ColumnModel('a', '', 'int'), new ColumnModel('b', '', 'int')]
  // An empty description leaves out its whole line, so the two bars enclose the table line only.
  expect(sql(table)).toContain(`${bar}\n/* Table: t${blanks}*/\n${bar}\n`)
  // Without the `m` flag `$` is the end of the whole script, so nothing but two empty lines may
  // follow the table.
  expect(sql(table)).toMatch(/`a` int,\n {4}`b` int\n\) engine=InnoDB default charset=utf8;\n\n\n$/)
})

// MySQL refuses a table without columns, and an index on the missing table would fail too, so both
// statements are left out while the drop stays.
it('makes no table without columns, so that the script runs on', () => {
  const table = new TableModel('t', 't', '', 'InnoDB', 'utf8')
  table.indexs = [new IndexModel('', 'i', '', [{ fieldCode: 'a' }])]
  expect(sql(table)).toBe(`\ndrop table if exists t;\n${bar}\n/* Table: t${blanks}*/\n${bar}\n\n`)
})

// Reserved words, digits alone, a blank and a semicolon all need quotes. A plain name such as
// `user` stays bare in the drop and index statements of the first test.
it.each(['table', 'Order', 'position', '2024', 'a b', 'a;drop'])(
  'puts the name %s between quotes',
  (code) => {
    const table = new TableModel('', code, '', '', '')
    table.fields = [new ColumnModel('a', '', 'int')]
    table.indexs = [new IndexModel('', code, '', [{ fieldCode: 'a' }])]
    expect(sql(table)).toContain(`drop table if exists \`${code}\`;`)
    expect(sql(table)).toContain(`index \`${code}\` on \`${code}\`(`)
  },
)

// Each text tries to end the place it stands in. Backticks, quotes and backslashes are doubled,
// comment signs are pulled apart and a line break becomes a blank. Engine, charset and index type
// fall back to `InnoDB`, `utf8` and a plain index, and both odd lengths are dropped.
it('lets nothing out of names, remarks and types', () => {
  const table = new TableModel('', 'a`;b', '*/ drop\nx', 'InnoDB; x', 'utf8 x')
  table.fields = [new ColumnModel('c`', "it's", 'int); x', undefined, '\\', '3); x')]
  table.indexs = [new IndexModel('*/ /*!"x', 'i', 'unique x', [{ fieldCode: 'c', length: '1) x' }])]
  const text = sql(table)
  expect(text).toContain('drop table if exists `a``;b`;')
  expect(text).toContain('/* Description: * / drop x ')
  expect(text).toContain("`c``` varchar(128) comment 'it''s \\\\'\n) engine=InnoDB default charset=utf8;")
  expect(text).toContain('/*=======* / / *!"x======*/\ncreate  index i on `a``;b`(`c` desc);')
})

// A text that begins and ends with a quote counts as one literal, and quotes within it are
// doubled. A bare date gets quotes, as MySQL would otherwise subtract: 2020-01-01 is 2018.
// `CURDATE()` needs brackets as an expression, `current_timestamp` does not.
it.each([
  ['12', '12'],
  ["'it''s'", "'it''s'"],
  ["'it's'", "'it''s'"],
  ["'a'; drop table b; 'c'", "'a''; drop table b; ''c'"],
  ['2020-01-01', "'2020-01-01'"],
  ['NULL', 'NULL'],
  ["b'01'", "b'01'"],
  [
    'current_timestamp(3) on update current_timestamp(3)',
    'current_timestamp(3) on update current_timestamp(3)',
  ],
  ['1, x int', "'1, x int'"],
  ['CURDATE()', '(CURDATE())'],
  ['current_date', '(current_date)'],
])('writes the default %s as %s', (given, written) => {
  const table = new TableModel('', 't', '', '', '')
  table.fields = [new ColumnModel('a', '', 'x', given)]
  expect(sql(table)).toContain(`\`a\` x default ${written}\n`)
})

// Quoted values pass as a whole list. One that closes the bracket early costs the column its
// entire length, not just a part of it.
it.each([
  [0, ''],
  ['10,2', '(10,2)'],
  ["'a','b''c'", "('a','b''c')"],
  ["'a') x ('b'", ''],
])('writes the length %s as %s', (length, written) => {
  const table = new TableModel('', 't', '', '', '')
  table.fields = [new ColumnModel('a', '', 'x', undefined, '', length)]
  expect(sql(table)).toContain(`\`a\` x${written}\n`)
})

// A length that the type can't take is dropped or replaced: 128 is too much for the fraction of a
// `datetime`, which ends at 6, and `double` takes two numbers or none. An `enum` must have a
// value, so a mere number becomes one empty text. The wide comma separates values as well.
it.each([
  ['datetime', 128, 'datetime'],
  ['timestamp', 3, 'timestamp(3)'],
  ['date', 10, 'date'],
  ['double', 10, 'double'],
  ['double', '10,2', 'double(10,2)'],
  ['json', 128, 'json'],
  ['varchar', '10,2', 'varchar(128)'],
  ['decimal', '10.2', 'decimal(10,2)'],
  ['char', 300, 'varchar(300)'],
  ['int', 300, 'int'],
  ['int unsigned', 10, 'int(10) unsigned'],
  ['char unsigned', 10, 'varchar(10)'],
  ['enum', 0, "enum('')"],
  ['enum', 128, "enum('')"],
  ['set', 'a,b', "set('a','b')"],
  ['enum', "new，it's", "enum('new','it''s')"],
])('the type %s with the length %s is %s', (type, length, written) => {
  const table = new TableModel('', 't', '', '', '')
  table.fields = [new ColumnModel('a', '', type, undefined, '', length)]
  expect(sql(table)).toContain(`\`a\` ${written}\n`)
})

// MySQL reads a bare number for an enum as a position counted from 1. Quoted, `0` names the second
// value here.
it('takes the default of an enum for one of its values, not for a place among them', () => {
  const table = new TableModel('', 't', '', '', '')
  table.fields = [new ColumnModel('a', '', 'enum', '0', '', '1,0')]
  expect(sql(table)).toContain("`a` enum('1','0') default '0'\n")
})

// A default that the type can't hold is left out, since MySQL would reject the whole table for it.
// A `text` column takes one only as an expression in brackets.
it.each([
  ['int', 0, "'open'", ''],
  ['decimal', '8,2', '0.00', ' default 0.00'],
  ['int', 0, "'7'", " default '7'"],
  ['int', 0, 'now()', ''],
  ['enum', "'new','it''s'", "it's", " default 'it''s'"],
  ['enum', 'new,old', 'open', ''],
  ['set', 'a,b', 'a,b', " default 'a,b'"],
  ['date', 0, 'true', ''],
  ['date', 0, '2026-01-31', " default '2026-01-31'"],
  ['timestamp', 0, 'now()', ' default now()'],
  ['text', 0, 'none', " default ('none')"],
])('of a column of the type %s (%s) the default %s is written as "%s"', (type, length, given, written) => {
  const table = new TableModel('', 't', '', '', '')
  table.fields = [new ColumnModel('a', '', type, given, '', length)]
  // The brackets behind the type are optional here because only the default is tested. The line
  // break at the end makes an empty `written` mean that there is no default.
  expect(sql(table)).toMatch(new RegExp(`\`a\` ${type}(\\(.*?\\))?${written.replace(/[().]/g, '\\$&')}\n`))
})

it('writes what MySQL takes of rows that do not fit together', () => {
  const table = new TableModel('', 't', '', '', '')
  const counted = (code: string) => new ColumnModel(code, '', 'int', '', '', 0, true, false, false, true)
  table.fields = [
    new ColumnModel('a', '', 'text'),
    counted('b'),
    counted('c'),
    new ColumnModel('A', '', 'int'),
  ]
  // `a` is named twice but stands in the key once, with a prefix because it is a `text`. MySQL
  // allows one counting column, so `c` loses `auto_increment`; `b` is second in the key and
  // therefore gets a key of its own.
  table.primaryFields = ['a', 'b', 'a']
  const index = (type: string, ...fields: IndexedColumn[]) =>
    new IndexModel('indexName', 'index', type, fields, '', true, true)
  // All four share one code and are numbered. A prefix length on the `int` column is dropped, and
  // `fulltext` skips that column, so the last index has nothing left and disappears.
  table.indexs = [
    index('', { fieldCode: 'a', length: 9 }, { fieldCode: 'a' }),
    index('unique', { fieldCode: 'b', length: 9 }),
    index('fulltext', { fieldCode: 'b' }, { fieldCode: 'a' }),
    index('fulltext', { fieldCode: 'b' }),
  ]
  const text = sql(table)
  expect(text).toContain(`
    \`a\` text,
    \`b\` int auto_increment,
    \`c\` int,
    \`A_2\` int,
     primary key ( \`a\`(250), \`b\`),
     key (\`b\`)
)`)
  expect(text.match(/^create .*index.*$/gm)).toEqual([
    'create  index `index` on t(`a`(250) asc) using hash;',
    'create unique index index_2 on t(`b` asc);',
    'create fulltext index index_3 on t(`a`(250) asc);',
  ])
})

it('says once that a database is not supported', () => {
  const tables = ['a', 'A'].map((name) => new TableModel(name, name, '', '', ''))
  expect(SqlGenerator.generateAllSql2SingleFile(Oracle, tables)).toBe('')
  expect(toasts.mock.calls).toEqual([['info', '暂时不支持该Sql语言!']])
  // `a` and `A` would be one file where case doesn't count, so the second is numbered.
  expect(SqlGenerator.fileNames(MySQL, tables)).toEqual(['a.sql', 'A_2.sql'])
})
