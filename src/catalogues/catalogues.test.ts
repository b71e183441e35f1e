/*
 * Checks every catalogue beside this test against the English one, text by text. A table says for
 * each language which characters its texts may hold, which they may not, and how dollar amounts
 * are written. faultsOf collects what is wrong with one text, and the test of a language joins
 * these lists, so a single run shows all its faults. A last test compares the files with the
 * languages of the menu.
 */
import { expect, test } from 'vitest'
import { englishCatalogue } from '@/core/translation/english'
import type { TranslationCatalogue } from '@/core/translation/load-catalogue'
import { supportedLanguages } from '@/core/translation/supported-languages'

/**
 * Without the eager option each value is a function that loads its file, so a catalogue is
 * imported only when its own test runs.
 */
const modules = import.meta.glob<{ default: TranslationCatalogue }>(['./*.ts', '!./*.test.ts'])

const sharedTexts = Object.entries<string>(englishCatalogue)

/**
 * `letters` widens what is allowed and `never` narrows it again: printable ASCII is open to every
 * language, so a script with its own comma has to forbid the Latin one here.
 */
type Writing = {
  /** What a text may hold beside printable ASCII and the symbols of its English text, as a character class. */
  letters: string
  /** What no text may hold all the same. */
  never?: RegExp
  /** How an amount of dollars is written, where the sign doesn't stand directly before it. */
  dollars?: (amount: string) => string
  /** Texts that write the product's name in another script. */
  ownScriptName?: string[]
}

/**
 * Keys are file names without the ending. `letters` is pasted into a character class, so a hyphen
 * between two characters makes a range and escapes need a doubled backslash. The range а-я doesn't
 * contain ё, which is why rows that admit it name it separately.
 */
const writings: Record<string, Writing> = {
  ar: { letters: 'ء-غف-يً-ْ،؟', never: /[,;?]/ },
  fa: {
    letters: 'ءآأؤئابپتثجچحخدذرزژسشصضطظعغفقکگلمنوهیً،؟«»\\u200C',
    never: /[,;?$]/,
    // The word takes the place of the sign, which `never` forbids in this language.
    dollars: (amount) => `${amount} دلار`,
  },
  // A Latin full stop stands in numbers and in "..." alone.
  ur: { letters: 'ءآأؤئابپتٹثجچحخدڈذرڑزژسشصضطظعغفقکگلمنںوہۂھیےُٰ۔،؟', never: /[,;?]|(?<![.\d])\.(?![.\w])/ },
  hi: { letters: 'ऀ-।', ownScriptName: ['install.faq2a'] },
  zh: { letters: '\\p{Script=Han}。，！？、：（）“”', never: /[,;!?]/ },
  ja: { letters: '\\p{Script=Han}\\p{Script=Hiragana}\\p{Script=Katakana}ー・。、！＆～（）「」', never: /[,;]/ },
  id: { letters: '' },
  ru: { letters: 'А-Яа-я«»–—' },
  tr: { letters: 'ÇĞİÖŞÜçğıöşü—' },
  de: { letters: 'ÄÖÜäöüß„“–' },
  fr: {
    letters: 'ÀÂÆÇÈÉÊËÎÏÔŒÙÛÜàâæçèéêëîïôœùûüÿ«»’–\\u00A0',
    // Both blanks are non-breaking and both are demanded, so an amount can't open a text: the
    // blank before it would count as one too many.
    dollars: (amount) => `\u00A0${amount}\u00A0$`,
  },
  es: { letters: 'ÁÉÍÑÓÚÜáéíñóúü¿¡«»' },
  pt: { letters: 'ÀÁÂÃÇÉÊÍÓÔÕÚàáâãçéêíóôõú“”–' },
  it: { letters: 'ÀÈÉÌÒÙàèéìòù' },
  ro: { letters: 'ÂÎĂȘȚâîășț„”', dollars: (amount) => (amount.startsWith('{{') ? `${amount} USD` : `$${amount}`) },
  ca: { letters: 'ÀÇÈÉÍÏÒÓÚÜàçèéíïòóúü·' },
  gl: { letters: 'ÁÉÍÑÓÚÜáéíïñóúü' },
  ms: { letters: '' },
  tl: { letters: '' },
  ko: { letters: '가-힣', never: /[;]/ },
  nl: { letters: 'éëïöü–' },
  da: { letters: 'ÆØÅæøåé' },
  vi: { letters: 'ÀÁÂÃÈÉÊÌÍÒÓÔÕÙÚÝàáâãèéêìíòóôõùúýĂăĐđĨĩŨũƠơƯưẠ-ỹ', never: /;|(?:o[àáảãạèéẻẽẹ]|(?<!q)u[ỳýỷỹỵ])(?!\p{L})/iu },
  bn: { letters: '\\p{Script=Bengali}।\\u200C', never: /[০-৯;]/ },
  zh_TW: {
    letters: '\\p{Script=Han}。，！？、：（）「」',
    never:
      /[,;!?]|[个们这时发对钱户战应设请输误为无与关开后会还没进过从来动点联网络选择获胜赢戏单录条页题线转换账认证书长门问间现见语说让负责费资质连运输软办务]/,
  },
  af: { letters: 'êëïôé' },
  mr: { letters: 'ऀ-ॿ', never: /[।०-९;]|\u093C|[\u0958-\u095F]/ },
  lb: { letters: 'ÄÉËäéëöü' },
  th: { letters: 'ก-ฺเ-๎', never: /[;ฯ]|เเ|ํา|(?<!\.)\.$|[ก-๎][A-Za-z0-9]|[A-Za-z0-9][ก-๎]/ },
  uk: { letters: 'АБВГҐДЕЄЖЗИІЇЙК-ЩЬЮЯа-щьюяґєії«»’–—' },
  jv: { letters: 'éè' },
  ne: { letters: 'ऀ-ॿ\\u200D', never: /[०-९;]|(?<![.\d])\.(?![.\w])/ },
  bg: { letters: 'А-ЪЬЮЯа-ъьюяѝ„“' },
  fy: { letters: 'ÔÚÛâäéêëôúû' },
  su: { letters: 'éÉ' },
  sv: { letters: 'ÅÄÖåäöé–' },
  el: { letters: '\\p{Script=Greek}«»—', never: /[?]/, dollars: (amount) => `${amount} $` },
  pl: { letters: 'ĄĆĘŁŃÓŚŹŻąćęłńóśźż„”–—' },
  mk: { letters: 'А-ИК-ШЃЅЈЉЊЌЏа-ик-шѓѕјљњќџѐѝ„“' },
  sr: { letters: 'А-ИК-ШЂЈЉЊЋЏа-ик-шђјљњћџ„“—', dollars: (amount) => (amount.startsWith('{{') ? `${amount} УСД` : `$${amount}`) },
  ceb: { letters: '’' },
  az: { letters: 'ƏəĞğİıÖöŞşÜüÇç' },
  lt: { letters: 'ĄČĘĖĮŠŲŪŽąčęėįšųūž„“', dollars: (amount) => `${amount} USD` },
  no: { letters: 'ÆØÅæøåé–' },
  he: { letters: 'א-ת' },
  cs: { letters: 'ÁČĎÉĚÍŇÓŘŠŤÚŮÝŽáčďéěíňóřšťúůýž„“–' },
  be: { letters: 'А-ЗЁІЎЙ-ШЫ-Яа-зёіўй-шы-я«»—' },
  kk: { letters: 'А-Яа-яӘәҒғҚқҢңӨөҰұҮүІі«»' },
  fi: { letters: 'ÄÖäö–' },
  et: { letters: 'ÄÕÖÜŠŽäõöüšž–' },
  sk: { letters: 'ÁČĎÉÍĽŇÓŠŤÚÝŽáäčďéíĺľňóôŕšťúýž„“–' },
  hu: { letters: 'ÁÉÍÓÖŐÚÜŰáéíóöőúüű„”–', dollars: (amount) => `${amount} USD` },
  hr: { letters: 'ČĆĐŠŽčćđšžô', dollars: (amount) => `${amount} $` },
  uz: { letters: 'ʻ‘' },
  lv: { letters: 'ĀČĒĢĪĶĻŅŠŪŽāčēģīķļņšūž–' },
  bs: { letters: 'ČĆĐŠŽčćđšž' },
  sw: { letters: '—' },
  ka: { letters: 'ა-ჰ„“—' },
  am: { letters: '\\u1200-\\u135A፡።፣', never: /[,;]/ },
  ta: { letters: '\\p{Script=Tamil}', never: /[௦-௯;]/ },
  sl: { letters: 'ČŠŽčšž»«–' },
  ht: { letters: 'ÈÒèòà' },
  eu: { letters: 'Ññ—', dollars: (amount) => `${amount} $` },
  ha: { letters: 'ɓɗƙƁƊƘ—' },
  hy: { letters: 'Ա-Ֆա-և՛՜՝՞«»—', never: /[?!;]/ },
  km: { letters: '\\p{Script=Khmer}', never: /[០-៩]/ },
  te: { letters: '\\p{Script=Telugu}\\u200C', never: /[౦-౯;]/ },
  sq: { letters: 'ËëÇç—' },
  ky: { letters: 'А-Яа-яҢңӨөҮү—' },
  yo: { letters: 'ẸỌṢẹọṣàáùòŃń' },
  so: { letters: '—' },
  my: { letters: '\\p{Script=Myanmar}၊။', never: /[၀-၉;?]/ },
  is: { letters: 'ÁÉÍÓÚÝÐÞÆÖáéíóúýðþæö„“—' },
  tg: { letters: 'А-ХЧШЪЭ-Яа-хчшъэ-яЁёҒғӢӣҚқӮӯҲҳҶҷ—' },
  zu: { letters: '' },
  mt: { letters: 'ĊċĠġĦħŻżÀàÈèÌìÒòÙù—' },
  pa: { letters: '\\p{Script=Gurmukhi}।’—', never: /[੦-੯;]/ },
  lo: { letters: '\\p{Script=Lao}', never: /[໐-໙;]/ },
  ig: { letters: 'ỊỌỤịọụÒòù' },
  rw: { letters: '' },
  eo: { letters: 'ĈĉĜĝĤĥĴĵŜŝŬŭ' },
  gu: { letters: '\\p{Script=Gujarati}—', never: /[૦-૯;]|\u0ABC/ },
  ku: { letters: 'ÇÊÎŞÛçêîşû' },
  tt: { letters: 'А-Яа-яӘәӨөҮүҖҗҢңҺһ—', dollars: (amount) => `$ ${amount}` },
  cy: { letters: 'âêîôûŵŷÂÊÎÔÛŴŶáéïë' },
  xh: { letters: '' },
  mn: { letters: 'А-Яа-яЁёӨөҮү—' },
  ga: { letters: 'áéíóúÁÉÍÓÚ' },
  mg: { letters: 'àòéô' },
  ug: { letters: 'ئاەبپتجچخدرزژسشغفقكگڭلمنھوۇۆۈۋېىي،؟«»', never: /[,;?]/ },
  or: { letters: '\\p{Script=Oriya}।\\u200D', never: /[୦-୯;|]/, dollars: (amount) => `$ ${amount}` },
  ml: { letters: '\\p{Script=Malayalam}\\u200C—', never: /[൦-൹;\u200D]/ },
  kn: { letters: '\\p{Script=Kannada}\\u200C', never: /[೦-೯;।\u200D]/ },
  ps: { letters: 'آئابپتټثجچحخځڅدډذرړزژږسشښصضطظعغفقکګلمنڼوهیيېۍ،؟', never: /[,;?—&]/ },
  sd: { letters: 'ءآئابتثجحخدذرزسشصضطظعغفقلمنهويَُِٰٺٻٽپٿڀڃڄڇچڊڌڍڏڙکڪگڳڻھ۽۾،؟”“', never: /[,;?—&]/, ownScriptName: ['install.shareText'] },
  si: { letters: '\\p{Script=Sinhala}\\u200D—', never: /[෦-෯;]|්[රය]/ },
  sn: { letters: '', never: /;/ },
  ny: { letters: '', never: /;/ },
  st: { letters: 'šō—', never: /;/ },
  gd: { letters: 'ÀÈÌÒÙàèìòù’“”', never: /;/ },
  tk: { letters: 'ÄÇŇÖŞÜÝäçňöşüýž“”', dollars: (amount) => `$ ${amount}` },
  la: { letters: '—', never: /;/ },
  co: { letters: 'ÀÈÉÌÒÙàèéìòù', never: /[;—]/, dollars: (amount) => (amount.startsWith('{{') ? `$ ${amount}` : `$${amount}`) },
  yi: { letters: 'א-תײ־\\u05B4\\u05B7\\u05B8\\u05BC\\u05BF', never: /;/ },
  mi: { letters: 'āēīōūĀĒĪŪ', never: /;/ },
  hmn: { letters: '', never: /;/ },
  haw: { letters: 'āēīōūĀĒŌʻ', never: /;/ },
  sm: { letters: 'āē', never: /;/ },
}

/** Texts that name a button or a tab, which has to be found under just that name. */
const citedLabels: Record<string, string[]> = {
  'auth.createAccountPrompt': ['auth.createAccount'],
  'auth.useQuickTab': ['auth.quick'],
  'permissions.gate.hintNative': ['permissions.gate.allowNotifications'],
  'permissions.gate.hintWeb': ['permissions.gate.allowNotifications'],
}

const PLACEHOLDER = /\{\{\w+\}\}|\{\w+\}/g
/**
 * Sorted, so a translation may put placeholders in another order, while a missing, added or
 * repeated one still changes the result.
 */
const placeholders = (text: string) => (text.match(PLACEHOLDER) ?? []).sort().join(' ')
/**
 * Makes invisible or look-alike characters recognisable in a report: ";" becomes "U+003B ;".
 */
const named = (character: string) => `U+${character.codePointAt(0)?.toString(16).toUpperCase().padStart(4, '0')} ${character}`

/**
 * Returns an empty list for a good text. Only a missing text ends the checks early, since the
 * others need a string to work on.
 */
function faultsOf(key: string, english: string, catalogue: TranslationCatalogue, writing: Writing, allowed: RegExp): string[] {
  const text = catalogue[key]
  if (typeof text !== 'string') return ['has no text']
  const faults: string[] = []
  const demand = (holds: boolean, fault: string) => {
    if (!holds) faults.push(fault)
  }

  demand(text.trim() !== '' && text !== key, 'is blank or its own key')
  demand(text === text.trim() && !/ {2}/.test(text), 'has a blank too many')
  // The second half catches broken braces: "{{name}" still contains the valid "{name}", but
  // removing that leaves a "{" behind.
  demand(
    placeholders(text) === placeholders(english) && !/[{}]/.test(text.replace(PLACEHOLDER, '')),
    `needs the placeholders "${placeholders(english)}", once each`,
  )
  // From "${{amount}}" this takes "{{amount}}", without the sign. Only the first such amount in
  // the English text is looked at.
  const amount = /\$(\{+\w+\}+)/.exec(english)?.[1]
  // Languages without a rule of their own keep the sign in front. Romanian turns "{{amount}}" into
  // "{{amount}} USD" but "{amount}" into "${amount}", because its rule looks at the braces.
  const dollars = amount && (writing.dollars?.(amount) ?? `$${amount}`)
  demand(dollars ? text.includes(dollars) : !text.includes('$'), dollars ? `needs "${dollars}"` : 'has a stray "$"')
  // Where English has the name, the translation needs it in capitals; where English lacks it, no
  // spelling in Latin letters may appear. Keys listed in ownScriptName are exempt.
  demand(
    writing.ownScriptName?.includes(key) || (/jebo/i.test(english) ? /JEBO/ : /^((?!jebo).)*$/is).test(text),
    'names the product otherwise than English does',
  )
  // One correct mention satisfies the check above, so this one looks for further mentions in
  // another case. It holds for the exempt keys too.
  demand(!/jebo/i.test(text.replaceAll('JEBO', '')), 'needs "JEBO" in capitals')
  // Reduces each line to "_", so "a\n\nb" becomes "_\n\n_": the number and place of the breaks
  // count, not the words.
  demand(text.replace(/[^\n]+/g, '_') === english.replace(/[^\n]+/g, '_'), 'needs the line breaks of the English text')

  // Spreading splits by code point, so an emoji beyond the basic plane isn't cut in half.
  // `allowed` has no g flag and therefore keeps no position between these calls.
  const strange = [...text].filter((character) => !allowed.test(character) && !english.includes(character))
  demand(strange.length === 0, `holds ${strange.map(named).join(', ')}`)
  // Runs on the whole text, so a pattern can look at neighbouring characters, and it also refuses
  // characters that the English text holds.
  const forbidden = writing.never?.exec(text)
  demand(!forbidden, `holds "${forbidden?.[0]}"`)
  // Symbols such as arrows or emoji have to survive translation. The long dash and the
  // multiplication sign are left out, so a language may replace them.
  const lost = (english.match(/[^ -~\n—×]/gu) ?? []).filter((symbol) => !text.includes(symbol))
  demand(lost.length === 0, `lacks ${lost.join(' ')}`)

  // Compares with the label in the same catalogue, so renaming a button there makes the texts that
  // cite it fail until they follow.
  for (const cited of citedLabels[key] ?? [])
    demand(text.includes(catalogue[cited] ?? cited), `has to name ${cited} as "${catalogue[cited]}"`)
  return faults
}

// Cuts "./" and ".ts" off the path: "./zh_TW.ts" is tested as "zh_TW".
test.each(Object.keys(modules).map((path) => [path.slice(2, -3), path]))('%s', async (name, path) => {
  const catalogue = (await modules[path]!()).default
  const writing = writings[name]
  // A new catalogue without a row fails here instead of passing with its letters unchecked.
  if (writing === undefined) throw new Error(`Say in the table which letters "${name}" is written with`)
  // The u flag is needed for the script classes such as \p{Script=Han}, which have no such meaning
  // without it.
  const allowed = new RegExp(`[ -~\\n${writing.letters}]`, 'u')
  const faults = sharedTexts.flatMap(([key, english]) =>
    faultsOf(key, english, catalogue, writing, allowed).map((fault) => `${name} ${key} ${fault}: ${catalogue[key]}`),
  )
  expect(faults).toEqual([])
  // Compares the keys as ordered lists, so surplus keys and a different order fail as well.
  expect(Object.keys(catalogue)).toEqual(sharedTexts.map(([key]) => key))
})

test('every language of the menu has its texts', () => {
  // Codes are written with a hyphen and files with an underscore: "zh-TW" looks for "./zh_TW.ts".
  const files = supportedLanguages.map(({ code }) => `./${code.replace('-', '_')}.ts`)
  // English comes from the core module and has no file here, so it must be the one language
  // reported as lacking one.
  expect(files.filter((file) => modules[file] === undefined)).toEqual(['./en.ts'])
})
