import { useQuery } from '@tanstack/react-query'
import { type AdminDispute, isSettled } from '@/admin/disputes/dispute-reads'
import { type AdminTrade, adminTradesQuery } from '@/admin/disputes/p2p-reads'
import { PlayerName } from '@/admin/players/player-name'
import { momentText } from '@/admin/shared/moment-text'
import { Detail, DetailList } from '@/kit/detail-list'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Select } from '@/kit/select'
import { disputeWinner, shortId } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

interface Side {
  id: string
  name: string
  part: 'initiator' | 'respondent'
  /** Unknown until the trade has been read. */
  role?: 'buyer' | 'seller'
}

function roleIn(trade: AdminTrade | undefined, id: string, name: string): Side['role'] {
  if (trade === undefined) return undefined
  if (trade.buyerId === id || (trade.buyerId === '' && trade.buyerUsername === name)) return 'buyer'
  return trade.sellerId === id || (trade.sellerId === '' && trade.sellerUsername === name) ? 'seller' : undefined
}

function useSides({ tradeId, initiatorId, initiatorName, respondentId, respondentName }: AdminDispute) {
  const trade = useQuery(adminTradesQuery).data?.find(({ id }) => id === tradeId)
  const side = (part: Side['part'], id: string, name: string): Side => {
    return { id, name: name || id, part, role: roleIn(trade, id, name) }
  }
  return { trade, sides: [side('initiator', initiatorId, initiatorName), side('respondent', respondentId, respondentName)] }
}

/** Who disagrees about which trade, and what lies in escrow. */
export function DisputeFacts({ dispute }: { dispute: AdminDispute }) {
  const texts = useTradingTexts()
  const { trade, sides } = useSides(dispute)
  const winner = disputeWinner(dispute)
  // A closed dispute lets the trade go on.
  const isHeld = trade ? !['completed', 'cancelled'].includes(trade.status) : !isSettled(dispute.status)
  return (
    <DetailList>
      {sides.map(({ id, name, part, role }) => (
        <Detail key={part} label={part === 'initiator' ? 'Initiator:' : 'Respondent:'}>
          <PlayerName player={id}>{name}</PlayerName>
          {role && ` (${role})`}
        </Detail>
      ))}
      {dispute.tradeAmount !== '' && (
        <Detail label={winner ? 'Escrow:' : isHeld ? 'In escrow:' : 'Amount:'}>
          <span>
            <Money>{texts.amount(dispute.tradeAmount, dispute.currency || 'USD')}</Money>
            {winner && (
              <>
                {' went to '}
                <bdi>{winner}</bdi>
              </>
            )}
          </span>
        </Detail>
      )}
      {trade && (
        <Detail label="Trade:">
          <span className="flex flex-col items-end">
            <bdi>{`#${shortId(trade.id)} • ${trade.status}`}</bdi>
            <bdi className="text-xs font-normal text-muted-foreground">
              {`${texts.money(trade.totalPrice, trade.fiatCurrency)} by ${trade.paymentMethod || '–'}, ${momentText(trade.createdAt)}`}
            </bdi>
          </span>
        </Detail>
      )}
      <Detail label="Created:">{momentText(dispute.createdAt)}</Detail>
    </DetailList>
  )
}

interface WinnerRowProps {
  dispute: AdminDispute
  value: string
  onValueChange: (userId: string) => void
  testId: string
}

/** Names who would get the escrow with each choice. */
export function WinnerRow({ dispute, value, onValueChange, testId }: WinnerRowProps) {
  const texts = useTradingTexts()
  const { sides } = useSides(dispute)
  const sum = texts.amount(dispute.tradeAmount, dispute.currency || 'USD')
  const outcome = ({ part, role }: Side) =>
    role === undefined ? ` (${part}): gets ${sum}` : `, ${role}: gets ${sum}${role === 'seller' ? ' back' : ''}`
  return (
    <FormRow label="Winner" htmlFor="dispute-winner">
      <Select
        id="dispute-winner"
        value={value}
        onValueChange={onValueChange}
        options={sides.map((side) => ({ value: side.id, label: side.name + outcome(side) }))}
        placeholder="Select winner"
        triggerTestId={testId}
      />
    </FormRow>
  )
}
