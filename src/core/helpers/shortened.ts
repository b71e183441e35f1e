/** What a list or a card draws of a text: thousands of stacked marks would keep the page busy for seconds. */
const LINE_LENGTH = 200

/** The text's beginning, cut by its length alone and never inside of a character's two halves. */
export function shortened(text: string, most = LINE_LENGTH): string {
  if (text.length <= most) return text
  const endsInside = /[\uD800-\uDBFF]/.test(text.charAt(most - 1))
  return `${text.slice(0, endsInside ? most - 1 : most)}…`
}
