/*
 * Lets staff create tournaments and lead them from registration through the matches to the prize,
 * or cancel and delete them. A new tournament is upcoming; registration may be opened before the
 * start but needn't be, and starting draws the first matches from the entries. Each result goes to
 * decide, which adds what follows or returns the final ranking, and a ranking completes the
 * tournament and pays the champion. Amounts are kept as whole cents, times as milliseconds or null
 * for no date. Entry fees go back on cancelling and on deleting a tournament that isn't over.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { readNumber } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { centsText, toCents } from '../ledger'
import { notify } from '../notifications/notifications'
import { bodyField, bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { decide, firstMatches, formats } from './brackets'
import type { TournamentRecord } from './tournament-seeds'
import { courseOf, matchId, placeOf, returnFee, tournamentDetails, tournamentsOf, tournamentView } from './tournaments'

const PATH = '/api/admin/tournaments'
const games = ['chess', 'backgammon', 'domino', 'baloot', 'tarneeb', 'snake']

export function staffTournaments(router: Router, context: PlatformContext): void {
  const { world, ledger, clock, requireStaff, refuse } = context
  const cups = tournamentsOf(world)

  const found = (id: string): TournamentRecord => cups.get(id) ?? refuse(404, 'This tournament does not exist.')
  const keep = (request: Request, action: string, id: string) =>
    audit(context, request, action, { entityType: 'tournament', entityId: id })
  const tell = ({ entries, name, nameAr, id }: TournamentRecord, title: string, titleAr: string) => {
    for (const { userId } of entries)
      notify(context, userId, { title, titleAr, message: name, messageAr: nameAr, link: `/tournaments/${id}` })
  }

  router.get(PATH, (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'status')
    response.json([...cups.values()].filter(({ status }) => wanted === '' || status === wanted).map(tournamentView))
  })

  router.get(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    response.json(tournamentDetails(world, found(request.params.id)))
  })

  // Nothing is stored here, so a refusal at any field leaves no half-made tournament.
  const readTournament = (request: Request): TournamentRecord => {
    const text = (name: string) => bodyText(request, name).trim()
    const whole = (name: string, least: number): number => {
      // Both limits on players go through here, so 256 is the most a tournament made here can ask
      // for.
      const value = readNumber(bodyField(request, name))
      return value !== undefined && Number.isInteger(value) && value >= least && value <= 256
        ? value
        : refuse(400, `The field ${name} is not valid.`)
    }
    const sum = (name: string): number => {
      // An amount that can't be read goes on as NaN instead of counting as zero, and more cents
      // than a safe integer holds are refused.
      const cents = toCents(readNumber(bodyField(request, name)) ?? Number.NaN)
      return Number.isSafeInteger(cents) && cents >= 0 ? cents : refuse(400, `The field ${name} is not valid.`)
    }
    const moment = (name: string): number | null => {
      const value = bodyField(request, name)
      // A value that isn't text means no date, while text that doesn't parse is refused:
      // isNaN(null) is false, so null passes.
      const time = typeof value === 'string' ? Date.parse(value) : null
      return Number.isNaN(time) ? refuse(400, `The field ${name} is not valid.`) : time
    }
    const format = formats.find((one) => one === bodyText(request, 'format')) ?? refuse(400, 'There is no such format.')
    const gameType = bodyText(request, 'gameType')
    if (!games.includes(gameType)) refuse(400, 'There is no such game.')
    if (text('name') === '' || text('nameAr') === '') refuse(400, 'The tournament needs its two names.')
    const tournament: TournamentRecord = {
      id: randomUUID(),
      name: text('name'),
      nameAr: text('nameAr'),
      description: text('description'),
      descriptionAr: text('descriptionAr'),
      gameType,
      format,
      status: 'upcoming',
      minPlayers: whole('minPlayers', 2),
      maxPlayers: whole('maxPlayers', 2),
      entryFee: sum('entryFee'),
      prizePool: sum('prizePool'),
      startsAt: moment('startsAt'),
      endsAt: moment('endsAt'),
      registrationStartsAt: moment('registrationStartsAt'),
      registrationEndsAt: moment('registrationEndsAt'),
      entries: [],
      matches: [],
      ranking: [],
    }
    if (tournament.minPlayers > tournament.maxPlayers) refuse(400, 'The fewest players are more than the most.')
    const { startsAt, endsAt, registrationStartsAt: opens, registrationEndsAt: closes } = tournament
    // Two times are compared only if both are set; equal ones are allowed.
    if (opens !== null && closes !== null && closes < opens) refuse(400, 'Registration closes before it opens.')
    if (startsAt !== null && endsAt !== null && endsAt < startsAt) refuse(400, 'The end is before the start.')
    return tournament
  }

  router.post(PATH, (request, response) => {
    requireStaff(request)
    const tournament = readTournament(request)
    cups.set(tournament.id, tournament)
    keep(request, 'tournament_create', tournament.id)
    response.json(tournamentView(tournament))
  })

  const isOver = ({ status }: TournamentRecord) => status === 'completed' || status === 'cancelled'

  router.put(`${PATH}/:id/status`, (request, response) => {
    requireStaff(request)
    const tournament = found(request.params.id)
    const status = bodyText(request, 'status')
    if (status === 'registration') {
      if (tournament.status !== 'upcoming') refuse(409, 'Registration was opened already.')
      // Opened by hand, it doesn't wait for its date.
      if (tournament.registrationStartsAt !== null) {
        // A date in the past stays, one ahead becomes now.
        tournament.registrationStartsAt = Math.min(tournament.registrationStartsAt, clock.now())
      }
      // A closing time that has passed is taken away, leaving registration without an end date;
      // one still ahead is kept.
      if (tournament.registrationEndsAt !== null && tournament.registrationEndsAt <= clock.now()) {
        tournament.registrationEndsAt = null
      }
    } else if (status === 'cancelled') {
      if (isOver(tournament)) refuse(409, 'This tournament is over.')
      // The fees go back before the players are told so, and before the status changes.
      for (const { userId } of tournament.entries) returnFee(context, tournament, userId)
      if (tournament.entryFee === 0) tell(tournament, 'A tournament was cancelled.', 'أُلغيت بطولة.')
      else tell(tournament, 'A tournament was cancelled. Your fee is back.', 'أُلغيت بطولة وعادت إليك رسومها.')
    } else return refuse(400, 'There is no such step.')
    tournament.status = status
    keep(request, `tournament_${status}`, tournament.id)
    response.json(tournamentView(tournament))
  })

  router.post(`${PATH}/:id/start`, (request, response) => {
    requireStaff(request)
    const tournament = found(request.params.id)
    const { status, entries, minPlayers, format } = tournament
    if (status !== 'upcoming' && status !== 'registration') refuse(409, 'This tournament has begun already.')
    // Two is the least whatever minPlayers says, since no match can be made with fewer.
    if (entries.length < Math.max(2, minPlayers))
      refuse(409, `It takes ${minPlayers} players; ${entries.length} have registered.`)
    // firstMatches takes the order of these players for the seeding, best first.
    tournament.matches = firstMatches(format, courseOf(tournament).players)
    // A planned start is kept even if it differs from the real one.
    Object.assign(tournament, { status: 'in_progress', startsAt: tournament.startsAt ?? clock.now() })
    tell(tournament, 'Your tournament begins', 'بدأت بطولتك')
    keep(request, 'tournament_start', tournament.id)
    response.json(tournamentView(tournament))
  })

  /** The champion gets the whole prize pool, the fees in it included. */
  const finish = (tournament: TournamentRecord, ranking: string[]): void => {
    Object.assign(tournament, { status: 'completed', ranking, endsAt: clock.now() })
    // What is held for each entry is released before the prize is paid; a place with nothing held
    // is skipped.
    for (const { userId } of tournament.entries) {
      const place = placeOf(tournament, userId)
      if (ledger.heldFor(place) > 0) ledger.release(place)
    }
    const [champion = ''] = ranking
    // Money is moved only for a pool above zero; the champion is told either way.
    if (tournament.prizePool > 0) ledger.move(champion, tournament.prizePool, { type: 'win', reference: tournament.id })
    notify(context, champion, {
      title: 'You have won the tournament!',
      titleAr: 'فزت بالبطولة!',
      message: `${tournament.name}: $${centsText(tournament.prizePool)}`,
      messageAr: `${tournament.nameAr}: $${centsText(tournament.prizePool)}`,
      link: `/tournaments/${tournament.id}`,
    })
  }

  router.post(`${PATH}/matches/:matchId/result`, (request, response) => {
    requireStaff(request)
    const wanted = request.params.matchId
    // The address names only the match, so all tournaments are searched for the one it belongs to.
    const tournament = [...cups.values()].find((cup) => cup.matches.some((match) => matchId(cup, match) === wanted))
    const match = tournament?.matches.find((one) => matchId(tournament, one) === wanted)
    if (tournament === undefined || match === undefined) return refuse(404, 'There is no such match.')
    // Covers byes too, which have a winner from the start.
    if (match.winnerId !== '') refuse(409, 'This match is decided already.')
    if (tournament.status !== 'in_progress') refuse(409, 'This tournament is over.')
    const winnerId = bodyText(request, 'winnerId')
    // An empty id marks a player who isn't known yet. Such a match can't be decided, even if the
    // other player is named as winner.
    if (match.players.includes('') || !match.players.includes(winnerId)) refuse(400, 'Choose one of the two players.')
    // In the order of the players, not winner first; a score left out counts as 0.
    const scores = ['player1Score', 'player2Score'].map((name) => readNumber(bodyField(request, name)) ?? 0) as [number, number]
    if (scores.some((score) => !Number.isInteger(score) || score < 0)) refuse(400, 'Scores are whole numbers.')
    // Turned to the winner's side: if the second player wins 0:2, first is 2 and second 0. Equal
    // scores are accepted.
    const [first, second] = match.players[0] === winnerId ? scores : [scores[1], scores[0]]
    if (first < second) refuse(400, 'The winner has fewer points than the other player.')
    // decide writes the result and any next round into what courseOf gives, so that has to share
    // the tournament's own match objects and array.
    const ranking = decide(courseOf(tournament), match, winnerId, scores)
    if (ranking !== null) finish(tournament, ranking)
    keep(request, 'tournament_result', tournament.id)
    // prizePaid is null until the last result, and even then if there is no prize pool.
    response.json({ success: true, prizePaid: ranking && tournament.prizePool > 0 ? centsText(tournament.prizePool) : null })
  })

  router.delete(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    const tournament = found(request.params.id)
    // A cancelled tournament has returned its fees already and a completed one has released them,
    // so neither gives them back here.
    if (!isOver(tournament)) for (const { userId } of tournament.entries) returnFee(context, tournament, userId)
    cups.delete(tournament.id)
    keep(request, 'tournament_delete', tournament.id)
    response.json({ success: true })
  })
}
