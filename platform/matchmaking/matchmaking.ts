/*
 * Keeps the waiting searches, the open invitations and the matches that came of them. A search
 * takes whoever waits for the same game, or queues until a player or the clock brings an opponent;
 * an invitation lasts until it is answered or expires. Both end in pair, which creates the match
 * among the world's matches and notes it in found, where the status and the reports read it. The
 * caller mostly gets the result as a return value, the other side through tell.
 */
import { isoTime } from '../clock'
import type { Match } from '../games/match'
import { matchesOf } from '../games/matches'
import { games } from '../games/registry'
import { catalogueOf, isPlayed } from '../catalogue/games'
import { refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'

/**
 * A timer recognises its search by this very object, so an entry must not be copied or replaced
 * while it waits.
 */
interface Entry {
  userId: string
  gameId: string
  createdAt: number
}

interface Invitation {
  id: string
  gameId: string
  from: string
  to: string
  createdAt: number
}

type Tell = (userId: string, frame: object) => void

const OPPONENT_COMES_AFTER = 6000
const FRIEND_ANSWERS_AFTER = 4000
const INVITATION_LASTS = 10 * 60_000

/** Pairs players without a stake: by a queue for each game, or by invitation. */
class Matchmaking {
  /** Milliseconds until somebody of the platform queues too; null leaves players to each other. */
  opponentAfter: number | null = OPPONENT_COMES_AFTER
  /**
   * One list for all games, oldest first, with at most one entry per user, since search removes
   * the earlier one.
   */
  private readonly queue: Entry[] = []
  private readonly invitations = new Map<string, Invitation>()
  /**
   * By match id, with the catalogue's id for the game, because the match is created with the key
   * alone. Finished matches stay in here; statusOf leaves them out by their outcome.
   */
  private readonly found = new Map<string, { gameId: string; match: Match }>()
  private readonly matches
  /**
   * Swallows frames until open replaces it.
   */
  private tell: Tell = () => {}

  constructor(private readonly world: World) {
    this.matches = matchesOf(world)
  }

  open(tell: Tell): void {
    this.tell = tell
  }

  /** The games that have a match screen. */
  available() {
    // A game needs an entry with a demo in the registry too, as pair takes the options of the
    // match from there.
    const listed = catalogueOf(this.world).multiplayer.filter(
      (game) => isPlayed(game) && games[game.key]?.demo !== undefined,
    )
    return listed.map(({ id, key, nameEn }) => ({ id, key, name: nameEn }))
  }

  /**
   * The queue count covers all games, not just the one searched for.
   */
  statusOf(userId: string) {
    const entry = this.queue.find((queued) => queued.userId === userId)
    const invitations = [...this.invitations.values()]
    const running = [...this.found.values()].filter(({ match }) => match.seats(userId) && match.outcome === null)
    return {
      inQueue: entry ? { createdAt: isoTime(entry.createdAt) } : null,
      queueCount: this.queue.length,
      pendingInvites: invitations.filter(({ to }) => to === userId).map((invitation) => this.invitationFor(invitation)),
      sentInvites: invitations.filter(({ from }) => from === userId).map((invitation) => this.invitationFor(invitation)),
      activeMatches: running.map(({ match }) => this.report(match.id)),
    }
  }

  /** Answers the match at once when somebody waits already. */
  search(userId: string, gameId: string): object | null {
    // Checked first, so that asking for an unknown game doesn't cost the player the place in the
    // queue.
    this.requireGame(gameId)
    // Also keeps players from meeting themselves when they search for the same game twice.
    this.leaveQueue(userId)
    const other = this.queue.find((queued) => queued.gameId === gameId)
    if (other !== undefined) {
      this.leaveQueue(other.userId)
      const match = this.pair(gameId, other.userId, userId)
      // Only the one who waited needs the frame; the caller gets the same report as the result.
      this.tell(other.userId, { type: 'match_found', data: match })
      return match
    }
    const entry = { userId, gameId, createdAt: this.world.clock.now() }
    this.queue.push(entry)
    this.tell(userId, { type: 'matchmaking_queued' })
    // The timer isn't stopped when the player leaves. Search at 0 s, cancel, search again at 3 s:
    // the first timer finds its entry gone at 6 s, and the opponent comes at 9 s.
    if (this.opponentAfter !== null) this.world.clock.after(this.opponentAfter, () => this.sendOpponent(entry))
    return null
  }

  cancel(userId: string): void {
    if (this.leaveQueue(userId)) this.tell(userId, { type: 'matchmaking_cancelled' })
  }

  invite(userId: string, gameId: string, accountId: string): void {
    this.requireGame(gameId)
    const friend = this.world.playerCalled(accountId)
    if (friend === undefined) return refuse(404, 'No player has this account ID or username.')
    if (friend.id === userId) refuse(400, 'You cannot invite yourself.')
    const between = (from: string, to: string) =>
      [...this.invitations.values()].find((other) => other.from === from && other.to === to && other.gameId === gameId)
    // Whoever invites back has said yes.
    const theirs = between(friend.id, userId)
    // The answer tells the friend, and this frame tells the caller, so both sides learn of the
    // match.
    if (theirs !== undefined) return this.tell(userId, { type: 'match_found', data: this.answer(userId, theirs.id, true) })
    const known = between(userId, friend.id)
    // A repeated invitation reminds the friend of the one that is open; it keeps its id and its
    // original end.
    if (known !== undefined) return this.tell(friend.id, { type: 'game_invite', data: this.invitationFor(known) })
    const id = `i-${this.world.clock.now()}-${this.invitations.size + 1}`
    const invitation = { id, gameId, from: userId, to: friend.id, createdAt: this.world.clock.now() }
    this.invitations.set(id, invitation)
    // Expires without a frame. If it was answered before, there is nothing left to delete.
    this.world.clock.after(INVITATION_LASTS, () => this.invitations.delete(id))
    this.tell(friend.id, { type: 'game_invite', data: this.invitationFor(invitation) })
    // A friend who can sign in answers in person; for the others the clock does it.
    if (this.world.canSignIn(friend.id)) return
    // Who is online comes; the others are busy.
    this.world.clock.after(FRIEND_ANSWERS_AFTER, () => this.answer(friend.id, id, friend.isOnline))
  }

  /**
   * Only the invited player may answer. An unknown id and somebody else's invitation get the same
   * refusal.
   */
  answer(userId: string, id: string, accepted: boolean): object | undefined {
    const invitation = this.invitations.get(id)
    if (invitation?.to !== userId) return refuse(404, 'This invitation is gone.')
    // Removed before the pairing, so that a second answer finds nothing to accept.
    this.invitations.delete(id)
    const match = accepted ? this.pair(invitation.gameId, invitation.from, userId, id) : undefined
    // The inviter hears of a refusal too, then without a match.
    this.tell(invitation.from, { type: 'invite_response', data: { accepted, match } })
    return match
  }

  private invitationFor({ id, gameId, from, to, createdAt }: Invitation) {
    const game = catalogueOf(this.world).multiplayer.find((each) => each.id === gameId)
    const person = (userId: string) => ({ username: this.matches.nameOf(userId) })
    return { id, createdAt: isoTime(createdAt), sender: person(from), friend: person(to), game: { name: game?.nameEn, nameAr: game?.nameAr } }
  }

  private sendOpponent(entry: Entry): void {
    // Compares the object itself: a newer search by the same player doesn't count as this one.
    if (!this.queue.includes(entry)) return
    this.leaveQueue(entry.userId)
    // Players who can sign in are left out, or they would land in a match that they never asked
    // for.
    const strangers = [...this.world.users.values()].filter(
      ({ id, isOnline, role }) => isOnline && role === 'player' && !this.world.canSignIn(id),
    )
    // Among five, a random 0.5 gives index 2. An empty list gives index 0 and so undefined.
    const stranger = strangers[Math.floor(this.world.random() * strangers.length)]
    if (stranger === undefined) return
    this.tell(entry.userId, { type: 'match_found', data: this.pair(entry.gameId, entry.userId, stranger.id) })
  }

  private pair(gameId: string, one: string, other: string, id?: string) {
    const { key } = this.requireGame(gameId)
    // Card tables have four seats: the platform sits across from both.
    const company = games[key]?.demo?.seats === 4 ? ['bot-1', 'bot-2'] : []
    // The number of seats only decides on the company and is kept out of the options. The fallback
    // is for the types: requireGame lets no game without a demo through.
    const { seats: _seats, ...options } = games[key]?.demo ?? { seats: 2 }
    // Only those who can sign in are waited for; a stranger never opens the board and would hold
    // up the clocks. The method is passed without its object, so it has to work without "this".
    const awaits = [one, other].filter(this.world.canSignIn)
    const match = this.matches.create({ ...options, id, game: key, players: [one, other, ...company], awaits })
    this.found.set(match.id, { gameId, match })
    return this.report(match.id)
  }

  /**
   * The one description of a match for results, frames and the status. The two people come first
   * among the players, so the bots of a card table aren't named.
   */
  private report(id: string) {
    const { gameId, match } = this.found.get(id) ?? refuse(404, 'There is no such match.')
    const [player1, player2] = match.players.map((player) => {
      const user = this.world.users.get(player)
      return { username: user?.username, nickname: user?.nickname, avatarUrl: user?.profilePicture ?? null, vipLevel: user?.vipLevel ?? 0 }
    })
    const { name } = this.requireGame(gameId)
    return { id, gameId, game: { name }, startedAt: isoTime(match.startedAt), clocksStand: match.isAwaiting, player1, player2 }
  }

  /**
   * Searches the available games, so a game that is listed without a match screen is refused like
   * an unknown one.
   */
  private requireGame(gameId: string) {
    return this.available().find(({ id }) => id === gameId) ?? refuse(404, 'This game has no matches.')
  }

  /**
   * Tells whether there was an entry, on which cancel bases its frame.
   */
  private leaveQueue(userId: string): boolean {
    const index = this.queue.findIndex((queued) => queued.userId === userId)
    if (index >= 0) this.queue.splice(index, 1)
    return index >= 0
  }
}

/**
 * Routes and tests reach the same matchmaking of a world through this, so a changed opponentAfter
 * works for requests too.
 */
export const matchmakingOf = worldPart((world) => new Matchmaking(world))
