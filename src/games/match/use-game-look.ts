import { useQuery } from '@tanstack/react-query'
import { useI18n } from '@/core/translation/i18n-provider'
import { buildGameTypeCatalog, DEFAULT_GAME_TYPE_STYLE, GAME_TYPE_CATALOG } from '@/games/match/game-type-catalog'
import { gameEntry, multiplayerGamesQuery } from '@/games/match/multiplayer-games'

/** How a game is called and drawn, also one that staff have closed; one that nobody knows goes by its key. */
export function useGameLook() {
  const { localized } = useI18n()
  const listed = buildGameTypeCatalog(useQuery(multiplayerGamesQuery).data)
  return (key: string) => {
    const entry = gameEntry(listed, key) ?? gameEntry(GAME_TYPE_CATALOG, key)
    const { icon, color } = entry ?? DEFAULT_GAME_TYPE_STYLE
    return { icon, color, name: entry ? localized(entry.name, entry.nameAr) : key }
  }
}
