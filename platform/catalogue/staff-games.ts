/*
 * Registers the routes by which staff and administrators list, create, change and delete games in
 * the two catalogue lists, multiplayer and single. A request passes its role check first; then
 * readFields runs the body through a table of readers, which give the values to store or refuse
 * the request. The handlers write straight into the arrays and objects that catalogueOf hands out,
 * so every check has to come before the first write. Clients are told of a change only after it is
 * made.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { isRecord, readNumber, readText, recordOf, textOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import { gameTypes } from '../challenges/challenge-settings'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { refuse, requireOrder } from '../refusal'
import { audit } from '../staff/audit'
import { catalogueOf, challengeKeyOf, type MultiplayerGame, type SingleGame } from './games'

type Fields = Record<string, unknown>
/**
 * Gives the value to store for one field or refuses the request; the name serves only the message
 * of a refusal.
 */
type Reader = (value: unknown, name: string) => unknown

const text: Reader = (value) => textOf(value)
const filled: Reader = (value, name) => readText(value) || refuse(400, `The field ${name} is empty.`)
/**
 * Stores the value as it was sent, turned into text, and not the parsed number: "5.00" keeps its
 * zeros, and 5 becomes "5".
 */
const sum: Reader = (value, name) => {
  const number = readNumber(value)
  return number !== undefined && number >= 0 ? String(value) : refuse(400, `The field ${name} is not valid.`)
}
/**
 * A value that is no number counts as 0 here only to reach sum, which refuses it, as it does a
 * negative one. So 0.05 is stored as "0.05", while 5 is refused with the hint about parts of 1.
 */
const share: Reader = (value, name) =>
  (readNumber(value) ?? 0) <= 1 ? sum(value, name) : refuse(400, `The field ${name} is a part of 1, such as 0.05.`)
const whole: Reader = (value, name) => {
  const number = readNumber(value)
  return number !== undefined && Number.isInteger(number) && number >= 0 ? number : refuse(400, `The field ${name} is not valid.`)
}
/**
 * Anything but the boolean true is stored as false, the text "true" and the number 1 included.
 */
const flag: Reader = (value) => value === true
/**
 * Entries that aren't texts are dropped silently; only a value that is no array is refused.
 */
const list: Reader = (value) =>
  Array.isArray(value) ? value.filter((key) => typeof key === 'string') : refuse(400, 'A list is missing.')
const oneOf =
  (...allowed: string[]): Reader =>
  (value, name) =>
    allowed.includes(textOf(value)) ? value : refuse(400, `The field ${name} is not valid.`)

const shared = {
  category: filled,
  status: oneOf('active', 'listed', 'inactive', 'maintenance'),
  minPlayers: whole,
  maxPlayers: whole,
  isFeatured: flag,
}

/**
 * The names here are also the list of what a body may set. The key has no reader, so a patch can't
 * change it; creating a game reads it separately.
 */
const multiplayerFields: Record<string, Reader> = {
  ...shared,
  nameEn: filled,
  nameAr: filled,
  descriptionEn: text,
  descriptionAr: text,
  minStake: sum,
  maxStake: sum,
  priceJebo: sum,
  houseFee: share,
  defaultTimeLimit: whole,
  freePlayLimit: whole,
  freePlayPeriod: oneOf('daily', 'weekly', 'monthly'),
  displayLocations: list,
  isActive: flag,
  iconName: text,
}

/**
 * Counters such as playCount have no reader, so a body that names them has no effect on them.
 */
const singleFields: Record<string, Reader> = {
  ...shared,
  name: filled,
  description: text,
  sections: list,
  minBet: sum,
  maxBet: sum,
  playPrice: sum,
  isFreeToPlay: flag,
  houseEdge: sum,
  rtp: sum,
  volatility: oneOf('low', 'medium', 'high'),
  imageUrl: text,
  thumbnailUrl: text,
}

/** Only what the body names is changed. */
function readFields(request: Request, readers: Record<string, Reader>): Fields {
  const body = recordOf(request.body)
  // Walks the readers and not the body, so unknown names are ignored. Only undefined counts as
  // absent: a null goes to its reader, where flag makes it false and list refuses it.
  return Object.fromEntries(
    Object.entries(readers)
      .filter(([name]) => body[name] !== undefined)
      .map(([name, read]) => [name, read(body[name], name)]),
  )
}

export function staffGames(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, requireUser } = context

  const requireAdmin = (request: Request): void => {
    if (requireUser(request).role !== 'admin') refuse(403, 'Only administrators can change games.')
  }
  // Answers the stored object itself, which callers change in place or look up again by identity.
  const found = <Game extends { id: string }>(games: readonly Game[], id: string | undefined): Game =>
    games.find((game) => game.id === id) ?? refuse(404, 'This game is gone.')
  // Called after the write has succeeded, so a refused request leaves neither an audit entry nor
  // an announcement.
  const changed = (request: Request, action: string, id: string): void => {
    audit(context, request, action, { entityType: 'game', entityId: id })
    announceChange(hub, 'game_config_changed')
  }
  const now = () => isoTime(world.clock.now())

  const changeSingle = (id: string | undefined, fields: Fields): SingleGame => {
    const game = found(catalogueOf(world).single, id)
    // Players make their challenges in a game by its name.
    const isFixed = gameTypes.includes(challengeKeyOf(game)) && fields.name !== undefined && fields.name !== game.name
    // Sending the present name again is no change and passes, so a client may send the whole game
    // back.
    if (isFixed) refuse(409, `Challenges are made in "${game.name}" by this name, so it stays.`)
    // A merged copy, so that a body with only one end of a range is compared with the stored other
    // end: with a stored maxBet of "100.00", a body of minBet 200 compares "200" with "100.00".
    // The stored game is still untouched if a check refuses.
    const next = { ...game, ...fields }
    requireOrder(next.minBet, next.maxBet)
    requireOrder(next.minPlayers, next.maxPlayers)
    // Changes the object that is already in the list and answers that same object, so nothing has
    // to be put back.
    return Object.assign(game, fields, { updatedAt: now() })
  }

  router.get('/api/admin/multiplayer-games', (request, response) => {
    requireStaff(request)
    response.json(catalogueOf(world).multiplayer)
  })

  router.get('/api/admin/games', (request, response) => {
    requireStaff(request)
    response.json(catalogueOf(world).single)
  })

  router.post('/api/admin/multiplayer-games', (request, response) => {
    requireStaff(request)
    const { multiplayer } = catalogueOf(world)
    const key = textOf(isRecord(request.body) && request.body.key)
    // The plus sign asks for at least one character, so an empty key is refused too: "word_duel2"
    // passes, "Word-Duel" doesn't.
    if (!/^[a-z0-9_]+$/.test(key)) refuse(400, 'The key has lowercase letters, digits and underscores only.')
    if (multiplayer.some((game) => game.key === key)) refuse(409, 'Another game has this key.')
    const fields = readFields(request, multiplayerFields)
    // The readers refuse only names that are sent empty; one that the body leaves out is caught
    // here.
    if (!fields.nameEn || !fields.nameAr) refuse(400, 'The game needs its two names.')
    requireOrder(fields.minStake, fields.maxStake)
    requireOrder(fields.minPlayers, fields.maxPlayers)
    // The order of the spread decides: the body's iconName replaces the default above it, while id
    // and key come last and can't be replaced.
    const game = {
      iconName: '',
      colorClass: '',
      gradientClass: null,
      totalGamesPlayed: 0,
      totalVolume: '0.00',
      createdAt: now(),
      updatedAt: now(),
      ...fields,
      id: randomUUID(),
      key,
    } as MultiplayerGame
    multiplayer.push(game)
    changed(request, 'game_create', game.id)
    response.json(game)
  })

  router.patch('/api/admin/multiplayer-games/:id', (request, response) => {
    requireStaff(request)
    const game = found(catalogueOf(world).multiplayer, request.params.id)
    const fields = readFields(request, multiplayerFields)
    // The same check on a merged copy as in changeSingle, here for stakes instead of bets.
    const next = { ...game, ...fields }
    requireOrder(next.minStake, next.maxStake)
    requireOrder(next.minPlayers, next.maxPlayers)
    Object.assign(game, fields, { updatedAt: now() })
    changed(request, 'game_update', game.id)
    response.json(game)
  })

  router.patch('/api/admin/games/:id', (request, response) => {
    requireStaff(request)
    // The fields are read before the game is looked up, so a bad field in a request for a game
    // that is gone answers 400 and not 404.
    const game = changeSingle(request.params.id, readFields(request, singleFields))
    changed(request, 'game_update', game.id)
    response.json(game)
  })

  const remove = (kind: 'multiplayer' | 'single', id: string | undefined): void => {
    const games: { id: string }[] = catalogueOf(world)[kind]
    // found has to refuse an unknown id before splice runs: indexOf would give -1, and splice(-1,
    // 1) would take the last game out.
    games.splice(games.indexOf(found(games, id)), 1)
  }

  // With "as const" each kind keeps its literal type, which remove needs to pick the list.
  for (const [path, kind] of [
    ['/api/admin/multiplayer-games/:id', 'multiplayer'],
    ['/api/admin/games/:id', 'single'],
  ] as const) {
    router.delete(path, (request, response) => {
      requireStaff(request)
      const id = String(request.params.id)
      remove(kind, id)
      changed(request, 'game_delete', id)
      response.json({ success: true })
    })
  }

  // Players who are administrators change the other list of games with their own session.
  router.post('/api/games', (request, response) => {
    requireAdmin(request)
    const fields = readFields(request, singleFields)
    if (!fields.name) refuse(400, 'The game needs a name.')
    requireOrder(fields.minBet, fields.maxBet)
    // Defaults stand before the fields so that the body wins, and the new id stands after them.
    const game = {
      sections: [],
      playPrice: null,
      isFreeToPlay: false,
      minPlayers: 1,
      maxPlayers: 1,
      isFeatured: false,
      imageUrl: '',
      thumbnailUrl: '',
      playCount: 0,
      totalVolume: '0.00',
      createdAt: now(),
      updatedAt: now(),
      ...fields,
      id: randomUUID(),
    } as unknown as SingleGame
    catalogueOf(world).single.push(game)
    announceChange(hub, 'game_config_changed')
    response.json(game)
  })

  router.patch('/api/games/:id', (request, response) => {
    requireAdmin(request)
    const game = changeSingle(request.params.id, readFields(request, singleFields))
    announceChange(hub, 'game_config_changed')
    response.json(game)
  })

  router.delete('/api/games/:id', (request, response) => {
    requireAdmin(request)
    remove('single', request.params.id)
    announceChange(hub, 'game_config_changed')
    response.json({ success: true })
  })
}
