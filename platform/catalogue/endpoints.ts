/*
 * Serves the three public lists of games, none of which asks for a signed-in user. Each is read
 * from the world on request, so changes by staff show at once.
 */
import type { Router } from 'express'
import { challengeSettingsOf } from '../challenges/challenge-settings'
import type { PlatformContext } from '../context'
import { queryText } from '../request-fields'
import { externalGamesOf, openGames, playersView } from './external-games'
import { catalogueOf, challengeKeyOf, isPlayed, type SingleGame, takesChallenges } from './games'

export function catalogue(router: Router, { world }: PlatformContext): void {
  router.get('/api/multiplayer-games', (_request, response) => {
    response.json(catalogueOf(world).multiplayer.filter(isPlayed))
  })

  router.get('/api/external-games', (_request, response) => {
    response.json(openGames(externalGamesOf(world)).map(playersView))
  })

  router.get('/api/games', (request, response) => {
    const [section, status] = [queryText(request, 'section'), queryText(request, 'status')]
    // A query that is left out reads as an empty text and filters nothing.
    const games = catalogueOf(world).single.filter(
      (game) => (section === '' || game.sections.includes(section)) && (status === '' || game.status === status),
    )
    // Only the section 'challenges' gets this extra check, which also looks at the game's
    // multiplayer entry.
    const isOffered = (game: SingleGame) => section !== 'challenges' || takesChallenges(world, challengeKeyOf(game))
    // Comparing with false makes a game without settings count as enabled.
    const settings = challengeSettingsOf(world).games
    response.json(
      games
        .filter(isOffered)
        .map((game) => ({ ...game, challengesEnabled: settings.get(challengeKeyOf(game))?.isEnabled !== false })),
    )
  })
}
