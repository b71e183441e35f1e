/*
 * Lets staff list, create, change, switch, fill and delete external games, and read their
 * statistics. Create and update send the request through one reader, which checks the complete set
 * of fields before anything is stored. Games are changed in place in the world's list, so the
 * players' endpoints see a change at their next call. A new game starts inactive and has to pass
 * the check for missing parts to be switched on. Changes that stop a game from moving money also
 * return its open bets.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { readNumber, recordOf } from '../../src/core/records/read-values'
import { type ExternalGame, externalGamesOf } from '../catalogue/external-games'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { keepSecret, maskSecret } from '../staff/secrets'
import { giveBetsBack } from './endpoints'
import { isUnderWay, sessionsOf } from './game-sessions'
import { missingPart, unpack } from './packages'

const PATH = '/api/admin/external-games'
const LARGEST_PAGE = 2 * 1024 * 1024

/**
 * The text fields copied from a request. The type of the record that is read follows from this
 * list, so a new text field of a game needs its name here.
 */
const texts = [
  'nameEn',
  'nameAr',
  'descriptionEn',
  'descriptionAr',
  'category',
  'integrationType',
  'externalUrl',
  'htmlContent',
  'gitRepoUrl',
  'gitBranch',
  'apiEndpoint',
  'entryFile',
  'iconUrl',
  'thumbnailUrl',
  'accentColor',
  'orientation',
  'sandboxPermissions',
  'developerName',
  'developerUrl',
  'version',
] as const
const types = ['zip_upload', 'external_url', 'html_embed', 'cdn_assets', 'api_bridge', 'git_repo', 'pwa_app']

export function staffExternalGames(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context
  const games = externalGamesOf(world)
  const found = (request: Request<{ id: string }>): ExternalGame =>
    games.find(({ id }) => id === request.params.id) ?? refuse(404, 'This game is gone.')
  // Called after the change itself, so a refused request leaves no entry.
  const keep = (request: Request, action: string, id: string) =>
    audit(context, request, action, { entityType: 'external_game', entityId: id })

  // What staff get to see: JSON leaves out undefined fields, so the files' contents stay behind
  // and only their total size is sent. The secret goes out masked.
  const view = (game: ExternalGame) => ({
    ...game,
    files: undefined,
    isWorkshop: undefined,
    apiSecret: maskSecret(game.apiSecret),
    totalSizeBytes: [...game.files.values()].reduce((sum, { length }) => sum + length, 0),
  })

  // Expects the complete record, for updates too: a number that is missing is refused, and a
  // missing switch is read as false. It returns no id, slug, status or files, so assigning its
  // result leaves those alone.
  const readGame = (request: Request, storedSecret: string) => {
    const body = recordOf(request.body)
    const number = (name: string, least: number): number => {
      const value = readNumber(body[name])
      // The least value itself is allowed: a minBet of 0 passes, a minPlayers of 0 does not.
      return value !== undefined && value >= least ? value : refuse(400, `The field ${name} is not valid.`)
    }
    const fields = Object.fromEntries(texts.map((name) => [name, bodyText(request, name)])) as Record<
      (typeof texts)[number],
      string
    >
    // Bets are kept as texts with two decimals, 0.5 as "0.50". The stored secret goes along with
    // the sent one because staff were only shown it masked.
    const read = {
      ...fields,
      entryFile: fields.entryFile.trim() || 'index.html',
      apiSecret: keepSecret(bodyText(request, 'apiSecret'), storedSecret),
      minPlayers: number('minPlayers', 1),
      maxPlayers: number('maxPlayers', 1),
      minBet: number('minBet', 0).toFixed(2),
      maxBet: number('maxBet', 0).toFixed(2),
      isFreeToPlay: body.isFreeToPlay === true,
      hasInGameCurrency: body.hasInGameCurrency === true,
      enableOffline: body.enableOffline === true,
      sortOrder: number('sortOrder', 0),
    }
    if (read.nameEn.trim() === '' || read.nameAr.trim() === '') refuse(400, 'The game needs its two names.')
    if (!types.includes(read.integrationType)) refuse(400, 'There is no such integration.')
    // An address on the same host may begin with a slash. An empty one passes here and is only
    // judged when the game is to be active.
    if (read.externalUrl !== '' && !/^(https?:\/\/|\/)/.test(read.externalUrl))
      refuse(400, 'The address of the game begins with https://.')
    if (read.htmlContent.length > LARGEST_PAGE) refuse(413, 'The HTML is larger than 2 MB.')
    // Compared as numbers, since as texts "9.00" would be above "10.00".
    if (read.minPlayers > read.maxPlayers || Number(read.minBet) > Number(read.maxBet))
      refuse(400, 'A smallest value is above its largest one.')
    return read
  }

  // "Sea Battle 2!" becomes "sea-battle-2". A name without Latin letters or digits leaves nothing
  // and becomes "game". If the slug is taken, four characters of a random id follow it.
  const slugFor = (name: string): string => {
    const plain =
      name
        .toLowerCase()
        .replace(/[^a-z0-9]+/g, '-')
        .replace(/^-|-$/g, '') || 'game'
    const isTaken = (slug: string) => games.some((game) => game.slug === slug)
    return isTaken(plain) ? `${plain}-${randomUUID().slice(0, 4)}` : plain
  }

  router.get(PATH, (request, response) => {
    requireStaff(request)
    const [search, category, integration] = ['search', 'category', 'integration'].map((name) => queryText(request, name)) as [
      string,
      string,
      string,
    ]
    // An empty search is contained in every text, so it finds all games.
    const isFound = ({ nameEn, nameAr, slug }: ExternalGame) =>
      [nameEn, nameAr, slug].some((text) => text.toLowerCase().includes(search.toLowerCase()))
    const listed = games
      .filter(
        (game) =>
          isFound(game) &&
          (category === '' || game.category === category) &&
          (integration === '' || game.integrationType === integration),
      )
      .toSorted((one, other) => one.sortOrder - other.sortOrder)
    response.json(listed.map(view))
  })

  router.get(`${PATH}/:id/stats`, (request, response) => {
    requireStaff(request)
    const { id } = found(request)
    const sessions = [...sessionsOf(world).values()].filter(({ gameId }) => gameId === id)
    // Sessions without a score are left out rather than counted as 0: scores of 100, null and 51
    // average to 76.
    const scores = sessions.flatMap(({ score }) => (score === null ? [] : [score]))
    // Refunded bets are missing from this total, since a refund subtracts them from the session.
    const sum = (name: 'bets' | 'wins') => centsText(sessions.reduce((total, session) => total + session[name], 0))
    // A session counts as completed when it was closed and also when it fell silent for too long,
    // though no end was ever reported.
    response.json({
      stats: {
        totalSessions: sessions.length,
        completedSessions: sessions.filter((session) => !isUnderWay(world, session)).length,
        uniquePlayers: new Set(sessions.map(({ userId }) => userId)).size,
        avgScore: scores.length === 0 ? 0 : Math.round(scores.reduce((total, score) => total + score, 0) / scores.length),
        totalBets: sum('bets'),
        totalWins: sum('wins'),
      },
    })
  })

  router.post(PATH, (request, response) => {
    requireStaff(request)
    const read = readGame(request, '')
    const game: ExternalGame = {
      ...read,
      id: randomUUID(),
      slug: slugFor(read.nameEn),
      playCount: 0,
      rating: null,
      status: 'inactive',
      files: new Map(),
    }
    games.push(game)
    keep(request, 'external_game_create', game.id)
    response.json(view(game))
  })

  router.patch(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    const game = found(request)
    // Players' links keep their address, whatever the game is called now.
    Object.assign(game, readGame(request, game.apiSecret))
    // Looks at the new values, so it has to follow the assignment. An active page changed to
    // "zip_upload" with no files, for example, is switched off.
    if (missingPart(game) !== undefined) game.status = 'inactive'
    // From now on wins for this game are refused, so bets still open could no longer be paid.
    if (!game.hasInGameCurrency) giveBetsBack(context, game.id)
    keep(request, 'external_game_update', game.id)
    response.json(view(game))
  })

  router.post(`${PATH}/:id/toggle-status`, (request, response) => {
    requireStaff(request)
    const game = found(request)
    // Only switching on can be refused; an active game can be switched off whatever it lacks.
    const missing = game.status === 'active' ? undefined : missingPart(game)
    if (missing !== undefined) refuse(409, missing)
    game.status = game.status === 'active' ? 'inactive' : 'active'
    keep(request, 'external_game_toggle', game.id)
    response.json(view(game))
  })

  router.post(`${PATH}/:id/upload-zip`, (request, response) => {
    requireStaff(request)
    const game = found(request)
    // Checked against the entry file that is stored now, so a different one has to be saved before
    // the upload. If the package is refused, the earlier files stay.
    const files = unpack(Buffer.from(bodyText(request, 'zipData'), 'base64'), game.entryFile)
    game.files = files
    keep(request, 'external_game_upload', game.id)
    response.json({ filesExtracted: files.size, totalSize: view(game).totalSizeBytes })
  })

  router.delete(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    const game = found(request)
    games.splice(games.indexOf(game), 1)
    // Works from the sessions, which carry the game's id themselves, so the game may already be
    // gone from the list.
    giveBetsBack(context, game.id)
    keep(request, 'external_game_delete', game.id)
    response.json({ success: true })
  })
}
