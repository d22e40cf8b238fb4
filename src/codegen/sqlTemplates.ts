// The script that makes a table anew. Lines end here as they do in this file, and in the script with CR LF.
import { mySqlCharsets, mySqlEngines, SqlDialect } from './vocabulary'

export enum SqlTemplateType {
  TABLE_CREATE,
}

const bar = `/*${'='.repeat(62)}*/`
const blanks = ' '.repeat(48)

const column = [
  '{{field.code|quotedName}} ',
  '{{field.type|columnType:field.length}}',
  '{{if field.isZeroFill && field.type|fillable}} zerofill{{end}}',
  '{{if field.isAutoIncrement}} auto_increment{{else}}',
  '{{if field.defaultValue}} default {{field.defaultValue|value:field.type}}{{else}}',
  '{{if !field.permitNull}} not null{{end}}{{end}}{{end}}',
  '{{if field.isUnique}} unique{{end}}',
  // MySQL refuses comments of more than 1024 characters.
  "{{if field.name || field.desc}} comment '{{field.name|escaped:512}}",
  "{{if field.desc}} {{field.desc|escaped:511}}{{end}}'{{end}}",
  '{{if i < fields.length - 1 || primaryFields || countedField}},{{end}}',
].join('')

const keyColumn = '{{one.fieldCode|quotedName}}{{one.length|length}}'
const indexedColumn = `${keyColumn}{{if index.isAsc}} asc{{else}} desc{{end}}`

// MySQL has no tables without columns: of such a class only the comment is written.
const mySqlTable = `
drop table if exists {{code|plainName}};
${bar}
/* Table: {{code|remark}}${blanks}*/
{{if desc}}
/* Description: {{desc|remark}}${blanks}*/
{{end}}
${bar}
{{if fields}}
create table if not exists {{code|quotedName}} (
{{for field, i in fields}}
    ${column}
{{end}}
{{if primaryFields}}
     primary key ( {{for one, i in primaryFields}}{{if i}}, {{end}}${keyColumn}{{end}}){{if countedField}},{{end}}
{{end}}
{{if countedField}}
     key ({{countedField|quotedName}})
{{end}}
) engine={{engine|word:'${mySqlEngines[0]}'}} default charset={{charset|word:'${mySqlCharsets[0]}'}};

{{for index in indexs}}
{{if index.fields}}
/*======={{index.name|remark}}{{if index.desc}},{{index.desc|remark}}{{end}}======*/
create {{index.type|word}} index {{index.code|plainName}} on {{code|plainName}}({{for one, i in index.fields}}{{if i}}, {{end}}${indexedColumn}{{end}}){{if index.isHash}} using hash{{end}};
{{end}}
{{end}}
{{end}}

`

export const sqlTemplates = new Map([
  [SqlDialect.MySQL, new Map([[SqlTemplateType.TABLE_CREATE, mySqlTable.replaceAll('\n', '\r\n')]])],
  [SqlDialect.Oracle, new Map<SqlTemplateType, string>()],
  [SqlDialect.SQLServer, new Map<SqlTemplateType, string>()],
])
