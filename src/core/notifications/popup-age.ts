/** How old a popup is, in the shortest words. */
export function popupAge(milliseconds: number, language: string): string {
  const isArabic = language === 'ar'
  const seconds = Math.floor(milliseconds / 1000)
  if (seconds < 5) return isArabic ? 'الآن' : 'now'
  if (seconds < 60) return `${seconds}${isArabic ? 'ث' : 's'}`
  if (seconds < 3600) return `${Math.floor(seconds / 60)}${isArabic ? 'د' : 'm'}`
  return `${Math.floor(seconds / 3600)}${isArabic ? 'س' : 'h'}`
}
