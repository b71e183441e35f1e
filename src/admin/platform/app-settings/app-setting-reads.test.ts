import { expect, test } from 'vitest'
import { fileNameIn } from '@/admin/platform/app-settings/app-setting-reads'

test.each([
  ['', 'JEBO-official-release.aab'],
  ['attachment; filename="app 1.aab"; size=3', 'app 1.aab'],
  ["attachment; filename*=UTF-8''app%201.aab", 'app 1.aab'],
  ["attachment; filename=plain.aab; filename*=UTF-8''other.aab", 'plain.aab'],
  ['attachment; FILENAME="50%.aab"', '50%.aab'],
])('%j names the file %j', (disposition, name) => {
  expect(fileNameIn(disposition)).toBe(name)
})
