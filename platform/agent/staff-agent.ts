/*
 * Adds the staff routes for the AI agent under one path prefix. Each handler calls requireStaff
 * before anything else and ignores or merely reads its result, so a refusal has to leave the
 * handler by throwing. The figures are worked out from agentMatches(world) on every request, while
 * the run state, the tuning counter and the snapshots live on one agent object shared by all
 * handlers. The three handlers that change that object write to the audit after the change, and
 * answer last.
 */
import type { Router } from 'express'
import { readList, readText } from '../../src/core/records/read-values'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { type AgentMatch, agentMatches, agentOf, winRate } from './agent'

const PATH = '/api/admin/ai-agent'

export function staffAgent(router: Router, context: PlatformContext): void {
  const { world, clock, requireStaff, refuse } = context
  // Fetched once, when the routes are added, and kept by the closures below. Changes must be made
  // inside this object; putting another in its place would leave the handlers reading the old one.
  const agent = agentOf(world)
  // A function rather than a value, so that each answer carries the source and the time of its own
  // request.
  const stamp = () => ({ source: agent.source, generatedAt: isoTime(clock.now()) })
  // Read anew at each call, which lets the POST handler answer with the state it has just written.
  const runtime = () => ({
    enabled: agent.isRunning,
    changedBy: agent.changedBy,
    changedAt: agent.changedAt,
    reason: agent.reason,
  })

  router.get(`${PATH}/report`, (request, response) => {
    requireStaff(request)
    const matches = agentMatches(world)
    // Learning events are matches plus tunings: 40 matches and 2 tunings give 42.
    response.json({
      ...stamp(),
      external: {
        report: {
          learning: { totalEvents: matches.length + agent.tunings },
          performance: { totalGames: matches.length, aiWinRate: winRate(matches) },
        },
      },
      localFallback: { summary: { totalTrackedMoves: matches.reduce((sum, { moves }) => sum + moves, 0) } },
      connection: { enabled: agent.source === 'ai-service', baseUrl: '-', timeoutMs: 8000 },
    })
  })

  router.get(`${PATH}/capabilities`, (request, response) => {
    requireStaff(request)
    response.json({
      ...stamp(),
      capabilities: {
        agentName: 'ZEP9',
        privacyMode: 'aggregates-only',
        autonomousLearning: { enabled: true, methods: ['result-feedback', 'opening-weights'] },
        runtimeControl: { enabled: true },
        dataAnalyst: { enabled: true },
      },
    })
  })

  router.get(`${PATH}/data-summary`, (request, response) => {
    requireStaff(request)
    const matches = agentMatches(world)
    const count = (isCounted: (match: AgentMatch) => boolean) => matches.filter(isCounted).length
    response.json({
      ...stamp(),
      summary: {
        matches: matches.length,
        aiWins: count(({ isWon }) => isWon),
        draws: count(({ isDraw }) => isDraw),
        abandons: count(({ isAbandoned }) => isAbandoned),
        aiWinRate: winRate(matches),
        isRunning: agent.isRunning,
      },
      insights: { games: [...new Set(matches.map(({ gameType }) => gameType))] },
      decisionAverages: { tunings: agent.tunings },
    })
  })

  router.get(`${PATH}/runtime`, (request, response) => {
    requireStaff(request)
    response.json({ ...stamp(), runtime: runtime(), healthStatus: agent.isRunning ? 'healthy' : 'stopped' })
  })

  router.post(`${PATH}/runtime`, (request, response) => {
    const { username } = requireStaff(request)
    const enabled = bodyField(request, 'enabled')
    // Only a real boolean passes. The text 'true' or an absent field is refused before anything on
    // the agent changes.
    if (typeof enabled !== 'boolean') return refuse(400, 'Start or stop the agent.')
    Object.assign(agent, {
      isRunning: enabled,
      changedBy: username,
      changedAt: isoTime(clock.now()),
      reason: bodyText(request, 'reason'),
    })
    // The reason is read back from the agent, so this has to follow the assignment above; before
    // it, the audit would get the previous reason.
    audit(context, request, enabled ? 'agent_start' : 'agent_stop', { entityType: 'agent', reason: agent.reason })
    response.json({ ...stamp(), runtime: runtime(), healthStatus: enabled ? 'healthy' : 'stopped' })
  })

  router.post(`${PATH}/self-tune`, (request, response) => {
    requireStaff(request)
    // Counts distinct game types, not matches: three matches of chess and one of domino give 2.
    const tunedStrategies = new Set(agentMatches(world).map(({ gameType }) => gameType)).size
    agent.tunings += 1
    audit(context, request, 'agent_tune', { entityType: 'agent' })
    response.json({ ...stamp(), tunedStrategies })
  })

  router.post(`${PATH}/data-query`, (request, response) => {
    requireStaff(request)
    const text = (name: string) => bodyText(request, name)
    const [groupBy, gameType, from, to] = [text('groupBy'), text('gameType'), text('from'), text('to')]
    // Partial makes a lookup possibly undefined, which is what lets the type checker accept the
    // fallback to refuse below.
    const groups: Partial<Record<string, { column: string; groupOf: (match: AgentMatch) => string }>> = {
      game: { column: 'gameType', groupOf: (match) => match.gameType },
      day: { column: 'day', groupOf: ({ day }) => day },
      // The agent plays with one strength.
      difficulty: { column: 'difficulty', groupOf: () => 'standard' },
    }
    const { column, groupOf } = groups[groupBy] ?? refuse(400, 'Group by game, day or difficulty.')
    // An empty text sets no limit. Days are compared as text with both ends included, so the
    // bounds must be written in the same form as match.day; equal bounds leave a single day.
    const matches = agentMatches(world).filter(
      (match) =>
        (gameType === '' || match.gameType === gameType) && (from === '' || match.day >= from) && (to === '' || match.day <= to),
    )
    // Groups come from the filtered matches themselves, so each row has at least one match and a
    // day without matches gets no row.
    const rows = [...new Set(matches.map(groupOf))].sort().map((group) => {
      const own = matches.filter((match) => groupOf(match) === group)
      const aiWins = own.filter(({ isWon }) => isWon).length
      const draws = own.filter(({ isDraw }) => isDraw).length
      // Human wins are what is left of the finished matches: 10 over, 6 won by the agent and 1
      // drawn leave 3. Matches still being played count under matches but not here.
      const over = own.filter(({ isOver }) => isOver).length
      const abandons = own.filter(({ isAbandoned }) => isAbandoned).length
      return {
        [column]: group,
        matches: own.length,
        aiWins,
        humanWins: over - aiWins - draws,
        draws,
        abandons,
        aiWinRate: winRate(own),
      }
    })
    // Filters are echoed only when they were set, since spreading an empty text adds no field.
    response.json({
      ...stamp(),
      query: { groupBy, metric: 'results', ...(gameType && { gameType }), ...(from && { from }), ...(to && { to }) },
      data: { columns: [column, 'matches', 'aiWins', 'humanWins', 'draws', 'abandons', 'aiWinRate'], rows },
    })
  })

  router.post(`${PATH}/chat`, (request, response) => {
    requireStaff(request)
    const message = bodyText(request, 'message').trim()
    if (message === '') refuse(400, 'Write a message.')
    const matches = agentMatches(world)
    const state = agent.isRunning ? 'running' : 'stopped'
    // The reply is put together from the agent's state and its matches; the words of the message
    // don't enter into it.
    response.json({
      ...stamp(),
      reply: `ZEP9 is ${state}. It has played ${matches.length} matches and won ${winRate(matches)}% of the finished ones.`,
      intent: 'performance_summary',
      intentConfidence: 0.62,
      actions: [{ action: 'read_report' }],
    })
  })

  router.post(`${PATH}/project-snapshot`, (request, response) => {
    requireStaff(request)
    const snapshot = {
      notes: bodyText(request, 'notes').trim(),
      tags: readList(bodyField(request, 'tags'), readText).slice(0, 20),
    }
    // Either part is enough: tags without notes are kept, and so are notes without tags. Notes of
    // blanks alone were trimmed to nothing above.
    if (snapshot.notes === '' && snapshot.tags.length === 0) refuse(400, 'There is nothing to keep.')
    agent.snapshots.push({ ...snapshot, at: isoTime(clock.now()) })
    audit(context, request, 'agent_snapshot', { entityType: 'agent' })
    response.json({ success: true })
  })
}
