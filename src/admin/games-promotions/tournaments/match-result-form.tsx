/*
 * Lets an admin pick the winner of one match, type both scores and send them to the server as the
 * result. The winner and the score texts live in local state, and the texts become whole numbers
 * only when the decision runs. Submitting passes the chosen id through useDecision to the POST
 * request, and the answer then supplies the wording of the success message. Whether the match is
 * already over is worked out from the match prop on each render and handed to the same hook.
 */
import { Crown } from 'lucide-react'
import { useState } from 'react'
import { type AdminMatch, isMatchOver, TOURNAMENTS } from '@/admin/games-promotions/tournaments/tournament-reads'
import { askOnce } from '@/admin/shared/ask-once'
import { useDecision } from '@/admin/shared/use-decision'
import { apiPath } from '@/core/api/api-path'
import { recordOf, textOf } from '@/core/records/read-values'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { staysAsSent } from '@/kit/form'
import { Notice } from '@/kit/notice'

interface MatchResultFormProps {
  match: AdminMatch
  nameOf: (userId: string, otherwise: string) => string
  /** What the champion is paid when this result decides the tournament; null where it can't. */
  prizePool: string | null
  /**
   * Handed to useDecision as well as to the Cancel button, which is disabled while a request is
   * being sent.
   */
  onClose: () => void
}

export function MatchResultForm({ match, nameOf, prizePool, onClose }: MatchResultFormProps) {
  // Empty until a player button is pressed. Submit is disabled for the empty value, so no result
  // goes out without a winner.
  const [winnerId, setWinnerId] = useState('')
  // Kept as text so a half-typed or cleared field survives; position 0 belongs to player1Id and
  // position 1 to player2Id.
  const [scores, setScores] = useState(['0', '0'])
  // This order ties each name to its entry in scores, so it must stay player 1 first.
  const players = [match.player1Id, match.player2Id].map((id, index) => ({ id, name: nameOf(id, `Player ${index + 1}`) }))
  const saving = useDecision(
    (winner: string) => {
      // Text that parses to no number counts as 0: ['3', ''] is sent as 3 and 0.
      const [player1Score = 0, player2Score = 0] = scores.map((score) => Number.parseInt(score, 10) || 0)
      return askOnce('POST', apiPath`/api/admin/tournaments/matches/${match.id}/result`, {
        winnerId: winner,
        player1Score,
        player2Score,
      })
    },
    {
      refreshes: [[TOURNAMENTS]],
      done: (answer) => {
        // An empty text adds nothing to the message, while '50.00' adds that the champion was paid
        // $50.00.
        const paid = textOf(recordOf(answer).prizePaid)
        return {
          title: 'Result Recorded',
          description: `Match result has been saved and bracket updated.${paid && ` The champion was paid $${paid}.`}`,
        }
      },
      failed: 'Request failed',
      isOver: isMatchOver(match),
      onClose,
    },
  )
  return (
    <>
      <div className="contents" {...staysAsSent(saving.isSending)}>
        <fieldset className="flex flex-col gap-2">
          <legend className="mb-2 text-sm font-medium">Select Winner</legend>
          <div className="grid grid-cols-2 gap-2">
            {players.map(({ id, name }) => (
              <Button
                key={id}
                variant={winnerId === id ? 'default' : 'outline'}
                aria-pressed={winnerId === id}
                className="h-auto min-h-14 min-w-0 whitespace-normal"
                onClick={() => setWinnerId(id)}
                data-testid={`button-winner-${id}`}
              >
                <Crown aria-hidden /> <bdi className="wrap-anywhere">{name}</bdi>
              </Button>
            ))}
          </div>
        </fieldset>
        <div className="grid grid-cols-2 gap-4">
          {players.map(({ id, name }, index) => (
            <NumberFormRow
              key={id}
              id={`score-${index + 1}`}
              isWhole
              label={`${name} Score`}
              value={scores[index]}
              onValueChange={(text) => setScores(scores.with(index, text))}
            />
          ))}
        </div>
      </div>
      {prizePool !== null && (
        <Notice tone="warning">This result can decide the tournament: its champion is then paid ${prizePool}.</Notice>
      )}
      <DialogFooter>
        <Button variant="outline" disabled={saving.isSending} onClick={onClose}>
          Cancel
        </Button>
        <Button
          loading={saving.isSending}
          disabled={winnerId === ''}
          onClick={() => saving.run(winnerId)}
          data-testid="button-submit-result"
        >
          {saving.isSending ? 'Saving...' : 'Submit Result'}
        </Button>
      </DialogFooter>
    </>
  )
}
