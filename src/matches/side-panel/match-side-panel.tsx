import { Gift, Users } from 'lucide-react'
import { useState } from 'react'
import { type ChallengePlayer, type ChallengeSupport, formatChallengeAmount } from '@/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardFooter, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'
import { GiftPickerSheet, type SendGift } from '@/matches/gifts/gift-picker-sheet'
import { tally } from '@/matches/room/received-gifts'
import { Participant } from '@/matches/side-panel/participant'
import { PointsDialog } from '@/matches/side-panel/points-dialog'
import { SideChat, type SideChatField } from '@/matches/side-panel/side-chat'
import type { PlayScene } from '@/matches/table/play-scene'

interface MatchSidePanelProps {
  scene: PlayScene
  chat: readonly GameChatMessage[]
  supports: readonly ChallengeSupport[]
  /** With its currency. */
  giftTotalText: string
  onSendGift: SendGift
  /** Absent where the chat can only be read. */
  chatField?: SideChatField
}

/** What goes on around a match: who plays, what spectators do, and the live chat. */
export function MatchSidePanel(props: MatchSidePanelProps) {
  const { scene, chat, onSendGift, chatField } = props
  const { seats, session, isSpectator } = scene
  const { localized } = useI18n()
  const [isPickingGift, setPickingGift] = useState(false)
  const [giftFor, setGiftFor] = useState<string>()
  const [isAddingPoints, setAddingPoints] = useState(false)
  const [pointsFor, setPointsFor] = useState<string | null>(null)
  const players = seats.flatMap(({ player }) => player ?? [])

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
            {session?.spectatorCount ?? 0}
          </Badge>
        </div>
        <p className="text-sm text-muted-foreground">
          {isSpectator
            ? localized('A cleaner, faster match overview for spectators.', 'لوحة متابعة سريعة وواضحة للمشاهدين.')
            : localized(
                'A clear split between real participants and live viewers.',
                'توضيح المشاركين الفعليين والمشاهدين داخل المباراة.',
              )}
        </p>
      </CardHeader>
      <CardContent className="flex flex-col gap-5 lg:max-h-[max(24rem,100dvh-20.5rem)]">
        {/* Beside the board this part scrolls, and the chat below stays in sight. */}
        <div className="flex min-h-0 flex-col gap-5 lg:overflow-y-auto lg:overscroll-contain lg:mask-b-from-[calc(100%-1.5rem)] lg:pb-6">
          <Standing scene={scene} players={players} />
          <section className="flex flex-col">
            <h3 className="flex items-center justify-between text-sm font-semibold">
              {localized('Participants', 'المشاركون')}
              <span className="tabular font-normal text-muted-foreground">{players.length}</span>
            </h3>
            <ul className="divide-y">
              {players.map((player, index) => (
                <Participant
                  key={player.id}
                  player={player}
                  place={index + 1}
                  onGift={player.id === scene.userId ? undefined : () => pickGift(player.id)}
                  onPoints={() => addPoints(player.id)}
                />
              ))}
            </ul>
          </section>
          <WatchSummary {...props} />
        </div>
        <SideChat lines={chat} field={chatField} />
      </CardContent>
      <CardFooter>
        <Button className="w-full" onClick={() => pickGift()} data-testid="open-gift-panel">
          <Gift aria-hidden />
          {localized('Send a Gift', 'إرسال هدية')}
        </Button>
      </CardFooter>

      <GiftPickerSheet
        seats={seats}
        open={isPickingGift}
        onClose={() => setPickingGift(false)}
        onSendGift={onSendGift}
        suggestedId={giftFor}
      />
      <PointsDialog
        challengeId={scene.challenge.id}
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

function Standing({ scene: { session }, players }: { scene: PlayScene; players: readonly ChallengePlayer[] }) {
  const { localized } = useI18n()
  if (session?.status === 'finished') return <p className="text-sm font-semibold">{localized('Match Ended', 'انتهت المباراة')}</p>
  if (session?.status !== 'playing') return null
  const { totalMoves, currentTurn } = session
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

type WatchSummaryProps = Pick<MatchSidePanelProps, 'scene' | 'supports' | 'giftTotalText'>

function WatchSummary({ scene: { challenge, session, room }, supports, giftTotalText }: WatchSummaryProps) {
  const { localized } = useI18n()
  const backed = tally(supports)
  return (
    <section className="flex flex-col gap-2">
      <h3 className="text-sm font-semibold">{localized('Watch Summary', 'ملخص المشاهدة')}</h3>
      <dl className="grid grid-cols-2 gap-2">
        <Figure label={localized('Viewers', 'المشاهدون')} value={session?.spectatorCount ?? 0} />
        <Figure label={localized('Supports', 'مرات الدعم')} value={backed.count} />
        <Figure
          label={localized('Support Value', 'قيمة الدعم')}
          value={formatChallengeAmount(backed.total, challenge.currencyType)}
        />
        <Figure label={localized('Gifts', 'الهدايا')} value={room.gifts.count} />
        <Figure label={localized('Gift Value', 'قيمة الهدايا')} value={giftTotalText} className="col-span-2" />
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
