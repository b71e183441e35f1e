import { Gift, Users } from 'lucide-react'
import { useState } from 'react'
import type { ChallengePlayer } from '@/competition/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardFooter, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'
import { GiftPickerSheet, type SendGift } from '@/matches/gifts/gift-picker-sheet'
import type { RoomChatLine } from '@/matches/room/room-records'
import { Participant } from '@/matches/side-panel/participant'
import { PointsDialog } from '@/matches/side-panel/points-dialog'
import { SideChat } from '@/matches/side-panel/side-chat'

interface MatchSidePanelProps {
  challengeId: string
  player1?: ChallengePlayer | null
  player2?: ChallengePlayer | null
  player3?: ChallengePlayer | null
  player4?: ChallengePlayer | null
  spectatorCount: number
  totalMoves?: number
  currentTurn?: string
  gameStatus?: string
  panelMode?: 'spectator' | 'player'
  onSendGift?: SendGift
  chatMessages?: readonly RoomChatLine[]
  supportCount?: number
  supportTotalText?: string
  giftCount?: number
  giftTotalText?: string
  /** Without it the chat is only read. False: the text hasn't gone out and stays. */
  onSendChat?: (text: string) => boolean
  canSendChat?: boolean
}

const noGift: SendGift = () => undefined

/** What goes on around a match: who plays, what spectators do, and the live chat. */
export function MatchSidePanel(props: MatchSidePanelProps) {
  const { challengeId, player1, player2, player3, player4, spectatorCount, panelMode = 'spectator' } = props
  const { chatMessages = [], onSendChat, canSendChat = false, onSendGift = noGift } = props
  const { localized } = useI18n()
  const [isPickingGift, setPickingGift] = useState(false)
  const [giftFor, setGiftFor] = useState<string>()
  const [isAddingPoints, setAddingPoints] = useState(false)
  const [pointsFor, setPointsFor] = useState<string | null>(null)
  const players = [player1, player2, player3, player4].filter((player) => player !== null && player !== undefined)
  const isSpectator = panelMode === 'spectator'

  const pickGift = (recipientId?: string) => {
    setGiftFor(recipientId)
    setPickingGift(true)
  }
  const addPoints = (playerId: string) => {
    setPointsFor(playerId)
    setAddingPoints(true)
  }

  return (
    <Card data-testid="match-side-panel">
      <CardHeader>
        <div className="flex items-center gap-2">
          <CardTitle className="me-auto">
            {isSpectator ? localized('Live Spectating', 'المشاهدة المباشرة') : localized('Match Panel', 'لوحة المباراة')}
          </CardTitle>
          <Badge variant="secondary" className="tabular">
            <Users aria-label={localized('Viewers', 'المشاهدون')} />
            {spectatorCount}
          </Badge>
        </div>
        <p className="text-sm text-muted-foreground">
          {isSpectator
            ? localized('A cleaner, faster match overview for spectators.', 'لوحة متابعة سريعة وواضحة للمشاهدين.')
            : localized('A clear split between real participants and live viewers.', 'توضيح المشاركين الفعليين والمشاهدين داخل المباراة.')}
        </p>
      </CardHeader>
      <CardContent className="flex flex-col gap-5 lg:max-h-[max(24rem,100dvh-18rem)] lg:overflow-y-auto lg:overscroll-contain lg:mask-b-from-[calc(100%-1.5rem)] lg:pb-6">
        <Standing {...props} players={players} />
        <section className="flex flex-col">
          <h4 className="flex items-center justify-between text-sm font-semibold">
            {localized('Participants', 'المشاركون')}
            <span className="tabular font-normal text-muted-foreground">{players.length}</span>
          </h4>
          <ul className="divide-y">
            {players.map((player, index) => (
              <Participant
                key={player.id}
                player={player}
                place={index + 1}
                onGift={() => pickGift(player.id)}
                onPoints={() => addPoints(player.id)}
              />
            ))}
          </ul>
        </section>
        <WatchSummary {...props} />
        <SideChat lines={chatMessages} onSend={onSendChat} canSend={canSendChat} />
      </CardContent>
      <CardFooter>
        <Button className="w-full" onClick={() => pickGift()} data-testid="open-gift-panel">
          <Gift aria-hidden />
          {localized('Send a Gift', 'إرسال هدية')}
        </Button>
      </CardFooter>

      <GiftPickerSheet
        open={isPickingGift}
        onClose={() => setPickingGift(false)}
        onSendGift={onSendGift}
        suggestedId={giftFor}
        player1Id={player1?.id}
        player1Name={player1?.username}
        player1Avatar={player1?.avatarUrl}
        player2Id={player2?.id}
        player2Name={player2?.username}
        player2Avatar={player2?.avatarUrl}
        player3Id={player3?.id}
        player3Name={player3?.username}
        player3Avatar={player3?.avatarUrl}
        player4Id={player4?.id}
        player4Name={player4?.username}
        player4Avatar={player4?.avatarUrl}
      />
      <PointsDialog
        challengeId={challengeId}
        open={isAddingPoints}
        targetId={pointsFor}
        onHide={() => setAddingPoints(false)}
        onEnd={() => {
          setAddingPoints(false)
          setPointsFor(null)
        }}
      />
    </Card>
  )
}

type StandingProps = Pick<MatchSidePanelProps, 'gameStatus' | 'totalMoves' | 'currentTurn'> & { players: readonly ChallengePlayer[] }

function Standing({ gameStatus, totalMoves = 0, currentTurn, players }: StandingProps) {
  const { localized } = useI18n()
  if (gameStatus === 'finished') return <p className="text-sm font-semibold">{localized('Match Ended', 'انتهت المباراة')}</p>
  if (gameStatus !== 'playing') return null
  const mover = players.find(({ id }) => id === currentTurn)?.username || localized('Player', 'لاعب')
  return (
    <div className="flex flex-col gap-1 text-sm">
      <p className="flex justify-between font-medium">
        {localized('Moves', 'الحركات')}
        <span className="tabular">{totalMoves}</span>
      </p>
      {currentTurn && (
        <p className="flex min-w-0 items-center gap-2 text-muted-foreground">
          <span className="size-2 shrink-0 rounded-full bg-success motion-safe:animate-pulse" />
          <span className="min-w-0 wrap-anywhere">
            <bdi>{mover}</bdi> {localized('is playing', 'يلعب الآن')}
          </span>
        </p>
      )}
    </div>
  )
}

type WatchSummaryProps = Pick<
  MatchSidePanelProps,
  'spectatorCount' | 'supportCount' | 'supportTotalText' | 'giftCount' | 'giftTotalText'
>

function WatchSummary(props: WatchSummaryProps) {
  const { spectatorCount, supportCount = 0, supportTotalText, giftCount = 0, giftTotalText } = props
  const { localized } = useI18n()
  return (
    <section className="flex flex-col gap-2">
      <h4 className="text-sm font-semibold">{localized('Watch Summary', 'ملخص المشاهدة')}</h4>
      <dl className="grid grid-cols-2 gap-2">
        <Figure label={localized('Viewers', 'المشاهدون')} value={spectatorCount} />
        <Figure label={localized('Supports', 'مرات الدعم')} value={supportCount} />
        <Figure label={localized('Support Value', 'قيمة الدعم')} value={supportTotalText || '0'} />
        <Figure label={localized('Gifts', 'الهدايا')} value={giftCount} />
        <Figure label={localized('Gift Value', 'قيمة الهدايا')} value={giftTotalText || '0 QDC'} className="col-span-2" />
      </dl>
    </section>
  )
}

function Figure({ label, value, className }: { label: string; value: string | number; className?: string }) {
  return (
    <div className={cn('flex min-w-0 flex-col rounded-md bg-muted px-3 py-2', className)}>
      <dt className="text-xs text-muted-foreground">{label}</dt>
      <dd className="text-sm font-semibold">
        <Money className="whitespace-normal wrap-anywhere">{value}</Money>
      </dd>
    </div>
  )
}
