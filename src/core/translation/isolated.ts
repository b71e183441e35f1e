import { ISOLATED } from '@/kit/text-direction'

/** Marks that turn what follows them round: nobody needs them in a name, and a sum behind one would read backwards. */
export const withoutOverrides = (text: string): string => text.replace(/[\u202a-\u202e]/g, '')

/** Whether each part that keeps a direction of its own also ends. */
function isBalanced(text: string): boolean {
  const rest = text.replace(ISOLATED, '')
  return rest === text ? !/[\u2066-\u2069]/.test(text) : isBalanced(rest)
}

/** Between these marks a text can't change the order of the words around it. */
function enclosed(open: string, text: string): string {
  const plain = withoutOverrides(text)
  return `${open}${isBalanced(plain) ? plain : plain.replace(/[\u2066-\u2069]/g, '')}\u2069`
}

/** A name inside of a sentence: it keeps its own direction, and the words around it theirs. `t` does so by itself. */
export const isolated = (name: string): string => enclosed('\u2068', name)

/** A sum or an address inside of a sentence, which runs from left to right in every language. */
export const leftToRight = (text: string): string => enclosed('\u2066', text)
