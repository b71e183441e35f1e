/** A letter of the scripts that run from right to left. */
export const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/
/** A part of a text that keeps a direction of its own, with its marks. */
export const ISOLATED = /[\u2066-\u2068][^\u2066-\u2069]*\u2069/g
