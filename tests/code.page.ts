// Pages that run typed code and fill typed templates.
import { readFile } from 'node:fs/promises'
import { unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { openPage } from './support/page'

test('typed code runs, and lines typed behind its output run on', async () => {
  const page = await openPage('/runCodeOnline.html')
  const output = page.locator('#outputTextArea')
  const run = page.getByRole('button', { name: '运行代码' })
  await run.click()
  await page.getByText('TSC工具正在加载中，请稍后再试!').waitFor()
  expect(await output.inputValue()).toBe('')

  await page.waitForFunction(() => 'ts' in window)
  await expect
    .poll(async () => {
      await run.click()
      return output.inputValue()
    })
    .toBe('[LOG]:  hello zorva !\n')

  const type = async (line: string) => {
    await output.fill((await output.inputValue()) + line)
    await output.press('Enter')
  }
  await type('let a: number = 5')
  await type('console.log(a * 2)')
  await expect.poll(() => output.inputValue()).toMatch(/\n\[LOG\]: {2}10\n$/)
  await type('nothing()')
  await expect
    .poll(() => output.inputValue())
    .toMatch(/\n\[LOG\]: {2}ReferenceError: nothing is not defined\n$/)
})

test('a typed template is filled with typed data and downloaded', async () => {
  const page = await openPage('/dddDemo')
  const [template, data] = await page.locator('textarea').all()
  await template.fill('class {{name}} {}')
  await data.fill('{"name": "Order"}')
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: '下载代码' }).click()
  const file = await download
  expect(file.suggestedFilename()).toBe('sourceCode.zip')
  const files = unzipSync(await readFile(await file.path()))
  expect(Object.keys(files)).toEqual(['README.txt', 'src/', 'src/SampleCode.ts'])
  expect(new TextDecoder().decode(files['src/SampleCode.ts'])).toBe('class Order {}')
  await page.getByText('class Order {}').last().waitFor()
})
