/** The same thing in each language; what isn't listed is asked for in English. */
const languages = ['en', 'ar', 'fr', 'es', 'de', 'tr'] as const

/**
 * Columns stand in the order of `languages`, parted by a single space, so a word can't contain one
 * and a new language needs a column in every row.
 */
const rows = `
water ماء eau agua Wasser su
bread خبز pain pan Brot ekmek
house بيت maison casa Haus ev
friend صديق ami amigo Freund arkadaş
sun شمس soleil sol Sonne güneş
moon قمر lune luna Mond ay
book كتاب livre libro Buch kitap
door باب porte puerta Tür kapı
heart قلب cœur corazón Herz kalp
city مدينة ville ciudad Stadt şehir
road طريق route camino Straße yol
night ليل nuit noche Nacht gece
tree شجرة arbre árbol Baum ağaç
sea بحر mer mar Meer deniz
horse حصان cheval caballo Pferd at
star نجمة étoile estrella Stern yıldız
milk حليب lait leche Milch süt
window نافذة fenêtre ventana Fenster pencere
garden حديقة jardin jardín Garten bahçe
mountain جبل montagne montaña Berg dağ
school مدرسة école escuela Schule okul
winter شتاء hiver invierno Winter kış
bird طائر oiseau pájaro Vogel kuş
fire نار feu fuego Feuer ateş
morning صباح matin mañana Morgen sabah
apple تفاحة pomme manzana Apfel elma
bridge جسر pont puente Brücke köprü
letter رسالة lettre carta Brief mektup
game لعبة jeu juego Spiel oyun
victory نصر victoire victoria Sieg zafer
`

/**
 * Without the trim, the line breaks at both ends would become two empty rows and raise
 * `WORD_COUNT`, so that duels would ask for words that aren't there.
 */
const words = rows.trim().split('\n').map((row) => row.split(' '))

export const WORD_COUNT = words.length

/** "en-US" reads the English words. */
export function wordIn(language: string, index: number): string {
  // An unknown language gives -1 here, which the next line lifts to 0, the English column; "tr-TR"
  // gives 5.
  const place = languages.findIndex((known) => known === language.toLowerCase().split('-')[0])
  return words[index]?.[Math.max(0, place)] ?? ''
}
