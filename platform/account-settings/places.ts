/*
 * Serves the countries and regions that a signed-in user can choose from. The list of countries is
 * built once when the module loads, while regions are worked out from a small table at each
 * request. Neither depends on who asks.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { queryText } from '../request-fields'

/**
 * Split at single spaces, so a doubled space or a line break would add a broken entry. The order
 * here doesn't matter, since the list is sorted by name below.
 */
const countryCodes =
  'AF AL DZ AD AO AG AR AM AU AT AZ BS BH BD BB BY BE BZ BJ BT BO BA BW BR BN BG BF BI KH CM CA CV CF TD CL CN CO KM CG CD CR CI HR CU CY CZ DK DJ DM DO EC EG SV GQ ER EE SZ ET FJ FI FR GA GM GE DE GH GR GD GT GN GW GY HT HN HK HU IS IN ID IR IQ IE IL IT JM JP JO KZ KE KI KW KG LA LV LB LS LR LY LI LT LU MO MG MW MY MV ML MT MR MU MX MD MC MN ME MA MZ MM NA NP NL NZ NI NE NG MK NO OM PK PS PA PG PY PE PH PL PT QA RO RU RW WS SM ST SA SN RS SC SL SG SK SI SO ZA KR SS ES LK SD SR SE CH SY TW TJ TZ TH TL TG TO TT TN TR TM UG UA AE GB US UY UZ VU VE VN YE ZM ZW'
    .split(' ')

/**
 * The order of the names counts, because regionsOf numbers them by position. A name put in front
 * shifts the codes behind it, and a stored code such as the JO-2 in preferences.ts would then mean
 * another region. New names belong at the end, and none may contain a comma followed by a space.
 */
const regionNames: Record<string, string> = {
  AE: 'Abu Dhabi, Ajman, Dubai, Fujairah, Ras Al Khaimah, Sharjah, Umm Al Quwain',
  BR: 'Bahia, Ceará, Minas Gerais, Paraná, Rio de Janeiro, São Paulo',
  DE: 'Baden-Württemberg, Bavaria, Berlin, Hamburg, Hesse, North Rhine-Westphalia, Saxony',
  EG: 'Alexandria, Aswan, Asyut, Cairo, Dakahlia, Giza, Luxor, Port Said, Sharqia',
  ES: 'Andalusia, Basque Country, Catalonia, Galicia, Madrid, Valencia',
  GB: 'England, Northern Ireland, Scotland, Wales',
  JO: 'Ajloun, Amman, Aqaba, Balqa, Irbid, Jerash, Karak, Maan, Madaba, Mafraq, Tafilah, Zarqa',
  MA: 'Casablanca-Settat, Fès-Meknès, Marrakesh-Safi, Rabat-Salé-Kénitra, Tangier-Tetouan-Al Hoceima',
  SA: 'Asir, Eastern Province, Jazan, Mecca, Medina, Qassim, Riyadh, Tabuk',
  TR: 'Ankara, Antalya, Bursa, Istanbul, Izmir',
  US: 'California, Florida, Illinois, New York, Texas, Washington',
}

/**
 * JO becomes Jordan, and a code that has no English name stands for itself.
 */
const countries = countryCodes
  .map((code) => ({ code, name: new Intl.DisplayNames('en', { type: 'region' }).of(code) ?? code }))
  .sort((one, other) => one.name.localeCompare(other.name))

/**
 * For JO the list begins with JO-1 Ajloun and JO-2 Amman. A country without a row above gives an
 * empty list, not an error.
 */
const regionsOf = (country: string) =>
  (regionNames[country]?.split(', ') ?? []).map((name, index) => ({ code: `${country}-${index + 1}`, name }))

/** Where players can say that they live, for the filters of the search for friends. */
export function places(router: Router, { requireUser }: PlatformContext): void {
  router.get('/api/users/search/meta/countries', (request, response) => {
    requireUser(request)
    response.json(countries)
  })

  router.get('/api/users/search/meta/regions', (request, response) => {
    requireUser(request)
    response.json(regionsOf(queryText(request, 'countryCode')))
  })
}
