/** A name inside of a sentence: it keeps its own direction, and the words around it theirs. */
export const isolated = (name: string): string => `\u2068${name}\u2069`

/** A sum or an address inside of a sentence, which runs from left to right in every language. */
export const leftToRight = (text: string): string => `\u2066${text}\u2069`
