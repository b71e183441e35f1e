/*
 * Collects the paths worth opening in the demo, each with a line on what it shows. Fixed pages
 * come first, then two matches for each game that has a demo.
 */
import { games } from './games/registry'

/**
 * Follows the registry, so a game gets its two addresses as soon as its entry there has a `demo`;
 * without one it is left out.
 */
const matches = Object.entries(games)
  .filter(([, { demo }]) => demo !== undefined)
  .flatMap(([game]) => [
    { path: `/game/${game}/${game}-demo`, shows: `${game} against the platform` },
    { path: `/game/${game}/${game}-duel`, shows: `${game} between player and second player, others watch` },
  ])

/** Worth a visit beside the client's own pages; printed at the start. */
export const demoAddresses: { path: string; shows: string }[] = [
  { path: '/outbox', shows: 'the codes and mails that the platform sent' },
  { path: '/live', shows: 'messages, challenges and changes to send to a signed-in player' },
  { path: '/chat?user=u-201', shows: 'a friend who answers, unless you write "refuse", "silence", "later", "picture" or "voice"' },
  { path: '/challenge/c-play/play', shows: 'a running challenge of the player' },
  { path: '/challenge/c-watch/watch', shows: 'a match of others, to watch and bet on' },
  { path: '/play/kit-workshop', shows: 'a hosted game that makes every call of the game kit; /play/kit-workshop-abroad from another host' },
  ...matches,
]
