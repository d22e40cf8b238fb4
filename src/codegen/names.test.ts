/*
 * Holds tables of examples for what happens to types and names on their way between drawings, code
 * and databases. The first cases convert types into those of a language or a dialect, the next
 * ones turn names of fields and classes into those of columns and tables and back. The rest take
 * typed text apart: members of classes, types with a default or a multiplicity behind them, and
 * columns as in a script. The conversions back are not exact inverses, and several rows record
 * just what gets lost.
 */
import { expect, it } from 'vitest'
import {
  AccessLevel,
  CodeLanguage,
  columnIn,
  columnTypeIn,
  NameConverter,
  signatureIn,
  typeAlone,
  SqlDialect,
  TableNameConverter,
  TypeMappingRegistry,
} from '.'

const { JAVA, JS, CCC } = CodeLanguage
const { MySQL, Oracle } = SqlDialect

// The whole text counts, not only its first word: in C++ char stays char, but char(5) becomes
// string. A question mark needs a type that can hold nothing, so int? is Integer in Java and
// number|null in TypeScript, with brackets around it once a list follows. In { a?: string } the
// mark belongs to the name and stays.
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
  [JAVA, 'int?', 'Integer'],
  [JAVA, 'List<?>', 'List<?>'],
  [JS, 'List<String?>', 'Array<string|null>'],
  [JS, 'int?[]', '(number|null)[]'],
  [JS, '{ a?: string }', '{ a?: string }'],
  [CCC, 'string[]?', 'optional<vector<string>>'],
])('language %s: %s becomes %s', (language, from, to) => {
  expect(TypeMappingRegistry.getHandler(language, from).convert(from)).toBe(to)
})

it('leaves the names of classes in the drawing, and points at their objects in C++', () => {
  const classes = new Set(['Date', 'Box'])
  const inLanguage = (language: CodeLanguage, type: string) =>
    TypeMappingRegistry.getHandler(language, type).convert(type, classes)
  expect(inLanguage(JAVA, 'Map<string, Date>')).toBe('Map<String, Date>')
  // cppForm works from the last word to the first: Box<Date>[] becomes Box<Date*>[], then
  // Box<Date*>*[], and at last a vector of these pointers. Box? needs no optional, since a pointer
  // can be empty. Box& and shared_ptr<Box> already say how the object is held and get no star.
  expect(
    ['Box', 'Box?', 'Box<Date>[]', 'Map<string, Date>', 'Box&', 'shared_ptr<Box>'].map((type) =>
      inLanguage(CCC, type),
    ),
  ).toEqual(['Box*', 'Box*', 'vector<Box<Date*>*>', 'map<string, Date*>', 'Box&', 'shared_ptr<Box>'])
})

it.each([
  [MySQL, 'string', 'varchar'],
  [MySQL, 'List<int>', 'varchar'],
  [MySQL, 'Point', 'varchar'],
  [MySQL, 'int?', 'int'],
  [MySQL, 'Long', 'varchar'],
  [MySQL, 'bigint', 'int'],
  [MySQL, 'byte[]', 'blob'],
  [Oracle, 'int', 'varchar'],
])('dialect %s: %s becomes %s', (dialect, from, to) => {
  expect(TypeMappingRegistry.getSqlHandler(dialect, from).convert(from)).toBe(to)
})

// Every capital becomes a word of its own, so a run of them doesn't come back: URL is stored as
// u_r_l and returns as uRL.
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

// Four spellings share one table name, so the way back can only give UserInfo. A t_ in front is
// dropped in either case, and capitals behind it stay.
it('names tables after classes and back', () => {
  for (const name of ['UserInfo', 'User Info', 'user info', 'User-Info']) {
    expect(TableNameConverter.convertToDbName(name)).toBe('user_info')
  }
  expect(
    ['t_user_info', 'user_info', 'T_ORDER', ''].map((code) => TableNameConverter.convertToObjName(code)),
  ).toEqual(['UserInfo', 'UserInfo', 'ORDER', ''])
})

// A parameter may be written as name: type or as type name, and without a type it is a string.
// Commas inside angle brackets don't part parameters. Empty brackets give an empty list, which
// tells the method close() from the field renew. A default stays with the type, as in int = 8,
// until typeAlone parts them. What can't be read for sure, like half(days or Date paid, is kept
// whole as the name.
it.each([
  ['renew', { name: 'renew' }],
  ['close()', { name: 'close', inParams: [] }],
  [
    'renew(days: int, Map<int, Day> plan, force) : Loan',
    {
      name: 'renew',
      inParams: [
        { name: 'days', type: 'int' },
        { name: 'plan', type: 'Map<int, Day>' },
        { name: 'force', type: 'string' },
      ],
      type: 'Loan',
    },
  ],
  ['isbn: String', { name: 'isbn', type: 'String' }],
  ['续借（天数：int）', { name: '续借', inParams: [{ name: '天数', type: 'int' }] }],
  ['half(days', { name: 'half(days' }],
  ['- log: std::string', { accessLevel: AccessLevel.PRIVATE, name: 'log', type: 'std::string' }],
  ['at: Time = "08:00"', { name: 'at', type: 'Time = "08:00"' }],
  [
    'plan(by: Map<Day, List<int>>, int hours = 8)',
    {
      name: 'plan',
      inParams: [
        { name: 'by', type: 'Map<Day, List<int>>' },
        { name: 'hours', type: 'int = 8' },
      ],
    },
  ],
  ['std::swap', { name: 'std::swap' }],
  ['price(): decimal(8,2)', { name: 'price', inParams: [], type: 'decimal(8,2)' }],
  [
    'private final List<Room> rooms = new ArrayList<>();',
    {
      accessLevel: AccessLevel.PRIVATE,
      name: 'rooms',
      type: 'List<Room> = new ArrayList<>()',
      modifiers: { isFinal: true },
    },
  ],
  [
    'public Loan renew(int days, Date from)',
    {
      accessLevel: AccessLevel.PUBLIC,
      name: 'renew',
      inParams: [
        { name: 'days', type: 'int' },
        { name: 'from', type: 'Date' },
      ],
      type: 'Loan',
    },
  ],
  ['static total: int', { name: 'total', type: 'int', modifiers: { isStatic: true } }],
  ['final price: double', { name: 'final price', type: 'double' }],
  ['Date paid', { name: 'Date paid' }],
  ['String name', { name: 'name', type: 'String' }],
])('the member %s is taken apart', (text, parts) => {
  expect(signatureIn(text)).toEqual(parts)
})

// The arrow of a function type is no default, and braces are dropped only behind a type, not where
// they are the type.
it.each([
  ['int = 0', 'int', '0'],
  ['(day: Date) => void', '(day: Date) => void', undefined],
  ['String[0..*]', 'String[]', undefined],
  ['Room [0..1]', 'Room?', undefined],
  ['Date {readOnly}', 'Date', undefined],
  ['{ a: int }', '{ a: int }', undefined],
])('the type %s is %s in code', (text, type, value) => {
  expect(typeAlone(text)).toEqual({ type, value })
})

// Words like unique or not null inside the brackets of an enum are values, not clauses. Full-width
// signs are only narrowed if the text has no plain bracket, so values in plain brackets keep
// theirs.
it.each([
  ['varchar(50)', 'varchar', '50', true],
  ['DECIMAL (10,2)', 'decimal', '10,2', true],
  ['Integer', 'int', undefined, true],
  ['time', 'time', undefined, true],
  ["set('a','b')", 'set', "'a','b'", true],
  ["enum('is unique now','not null x')", 'enum', "'is unique now','not null x'", true],
  ['decimal（8，2）', 'decimal', '8,2', true],
  ['wobble(3)', 'wobble(3)', undefined, false],
])('the column type %s is read', (text, type, length, isKnown) => {
  expect(columnTypeIn(text)).toEqual({ type, length, isKnown })
})

it('reads what a script says behind the type of a column', () => {
  // A clause may follow the closing bracket without a space, so rest begins with NOT here. The
  // quoted default is matched as a whole, so the not null in it isn't read as a clause.
  expect(columnTypeIn("varchar（20）NOT NULL default 'not null'")).toEqual({
    type: 'varchar',
    length: '20',
    isKnown: true,
    rest: "NOT NULL default 'not null'",
    said: { permitNull: false, defaultValue: 'not null' },
  })
  expect(columnTypeIn('int unsigned auto_increment primary key,')).toMatchObject({
    type: 'int unsigned',
    said: { isAutoIncrement: true, isPrimaryKey: true },
  })
  // The referenced table and the action on delete are swallowed with the foreign key: they survive
  // in rest, while said keeps only the flag.
  expect(
    columnTypeIn("int not null unique references member(id) on delete cascade comment 'whose'"),
  ).toMatchObject({
    type: 'int',
    said: { permitNull: false, isUnique: true, isForeignKey: true, desc: 'whose' },
  })
  expect(columnTypeIn('timestamp default now() on update now()').said).toEqual({
    defaultValue: 'now() on update now()',
  })
})

// Two plain words are more likely a name than a column: date is a type but also an everyday word,
// and name is no type at all.
it.each([
  ['email varchar(120) not null,', { code: 'email', type: 'varchar(120) not null,' }],
  ['`id` int', { code: 'id', type: 'int' }],
  ['start date', undefined],
  ['first name', undefined],
])('the column %s is taken apart', (text, parts) => {
  expect(columnIn(text)).toEqual(parts)
})
