import { toast } from '@/base/toast'
import { t } from '@/plugins/locales'
import { type ArchiveFolder, fileNames } from './archive'
import type { ClassModel } from './ClassModel'
import { codeTemplates, TemplateKind } from './codeTemplates'
import { templateEngine } from './template/engine'
import { ClassModelType, type CodeLanguage, codeLanguageInfo } from './vocabulary'

const kinds = new Map([
  [ClassModelType.CLASS, TemplateKind.CLASS],
  [ClassModelType.INTERFACE, TemplateKind.INTERFACE],
])

/** Source code from class models. Only the first of several says that a language has no templates. */
export class CodeGenerator {
  static supportLanguage(language: CodeLanguage): boolean {
    return codeTemplates.has(language)
  }

  static generateClassCode(language: CodeLanguage, model: ClassModel, notify = true): string {
    const kind = kinds.get(model.type)
    const template = kind === undefined ? undefined : codeTemplates.get(language)?.get(kind)
    if (template) return templateEngine.parse(template).process(model)
    if (notify) toast.info(t('暂时不支持该编程语言!'))
    return ''
  }

  static generateAllCode2SingleFile(language: CodeLanguage, models: ClassModel[]): string {
    return models
      .map((model, i) => this.generateClassCode(language, model, i === 0))
      .join('')
      .trim()
  }

  /** Paths of the models' files, by packages. */
  static fileNames(language: CodeLanguage, models: ClassModel[]): string[] {
    const wanted = models.map(({ packageName, name }) => ({
      folders: packageName.split('.').filter((part) => part.trim()),
      name,
    }))
    return fileNames(wanted, codeLanguageInfo.get(language)!.ext)
  }

  static generateAllCodeToZip(
    folder: ArchiveFolder,
    _fileName: string,
    language: CodeLanguage,
    models: ClassModel[],
  ) {
    const names = this.fileNames(language, models)
    models.forEach((model, i) => folder.file(names[i], this.generateClassCode(language, model, i === 0)))
  }
}
