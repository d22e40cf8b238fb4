/*
 * Turns class models into source text by way of sourceClasses, which prepares all models of a run
 * together, and a template for each kind of class. The result is one text for all, the text of one
 * class, or files in a folder; what a text needs before its classes is put in front. Sources stay
 * in the order of their models, and the methods here find one by the index of the other.
 */
import { toast } from '@/base/toast'
import { t } from '@/plugins/locales'
import { type ArchiveFolder, fileNames } from './archive'
import type { ClassModel } from './ClassModel'
import { codeTemplates, TemplateKind } from './codeTemplates'
import { type SourceClass, sourceClasses } from './sourceClass'
import { headOf, linksOf } from './sourceFile'
import { templateEngine } from './template/engine'
import { ClassModelType, type CodeLanguage, codeLanguageInfo } from './vocabulary'

/**
 * A type that is not in here has no template and is treated like a language without any.
 */
const kinds = new Map([
  [ClassModelType.CLASS, TemplateKind.CLASS],
  [ClassModelType.INTERFACE, TemplateKind.INTERFACE],
])

/**
 * Blank parts are dropped: "com..acme" gives com and acme, and an empty package no folder.
 */
const foldersOf = ({ packageName }: SourceClass) => packageName.split('.').filter((part) => part.trim())

/** Source code from class models. Only the first of several says that a language has no templates. */
export class CodeGenerator {
  static supportLanguage(language: CodeLanguage): boolean {
    return codeTemplates.has(language)
  }

  /**
   * Gives an empty text if there is no template. Callers with several classes pass notify for the
   * first only, which keeps it to one notice.
   */
  private static codeOf(language: CodeLanguage, source: SourceClass, notify: boolean): string {
    const kind = kinds.get(source.type)
    const template = kind === undefined ? undefined : codeTemplates.get(language)?.get(kind)
    if (template) return templateEngine.parse(template).process(source)
    if (notify) toast.info(t('暂时不支持该编程语言!'))
    return ''
  }

  /** The code of one class by itself. Public; nothing here calls it. */
  static generateClassCode(language: CodeLanguage, model: ClassModel, notify = true): string {
    return this.codeOf(language, sourceClasses(language, [model])[0], notify)
  }

  static generateAllCode2SingleFile(language: CodeLanguage, models: ClassModel[]): string {
    const sources = sourceClasses(language, models)
    const codes = sources.map((source, i) => this.codeOf(language, source, i === 0))
    return [headOf(language, sources, sources), ...codes].join('').trim()
  }

  /** One class as it stands among the others. */
  static generateOneOf(
    language: CodeLanguage,
    models: ClassModel[],
    model: ClassModel,
    notify = true,
  ): string {
    const sources = sourceClasses(language, models)
    // The model has to be the very object that is in the list, not an equal one.
    const source = sources[models.indexOf(model)]
    return (headOf(language, [source], sources) + this.codeOf(language, source, notify)).trim()
  }

  /**
   * Both lists go by the same index. The language must have an entry in codeLanguageInfo, as its
   * extension is read without a check.
   */
  private static files(language: CodeLanguage, models: ClassModel[]) {
    const sources = sourceClasses(language, models, true)
    const wanted = sources.map((source) => ({ folders: foldersOf(source), name: source.name }))
    return { sources, names: fileNames(wanted, codeLanguageInfo.get(language)!.ext) }
  }

  /** Paths of the models' files, by packages. */
  static fileNames(language: CodeLanguage, models: ClassModel[]): string[] {
    return this.files(language, models).names
  }

  static generateAllCodeToZip(
    folder: ArchiveFolder,
    _fileName: string,
    language: CodeLanguage,
    models: ClassModel[],
  ) {
    const { sources, names } = this.files(language, models)
    // Links go without the extension: com/acme/Order.ts becomes com/acme/Order. All names are
    // known before the first file is written, so a class can link to a later one.
    const pathOf = (source: SourceClass) => names[sources.indexOf(source)].replace(/\.\w+$/, '')
    sources.forEach((source, i) => {
      const links = linksOf(language, source, sources, pathOf) + headOf(language, [source], sources)
      folder.file(names[i], links + this.codeOf(language, source, i === 0))
    })
  }
}
