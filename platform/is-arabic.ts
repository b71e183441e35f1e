/** Whoever writes Arabic is answered in Arabic. */
export const isArabic = (text: string): boolean => /\p{Script=Arabic}/u.test(text)
