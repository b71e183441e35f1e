/** The home page writes sums by the language alone, without a country. */
export const homeLocale = (language: string) => (language === 'ar' ? 'ar-u-nu-latn' : 'en')
