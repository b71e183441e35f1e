/*
 * Shows a dialog with one player's account facts, drawn from two sources: the seat in the
 * challenge, which is there at once, and the account answer, which comes later and wins where it
 * has a value. The parent owns which player is chosen and passes the id down; the dialog keeps its
 * own copy of the last one and hands it to the body, which runs the query and offers the friend
 * request. Closing only calls back, so the dialog stays open until the parent sets the id to null.
 */
import { useQuery } from '@tanstack/react-query'
import { Sparkles, UserPlus } from 'lucide-react'
import { useState } from 'react'
import { type Challenge, challengeSeats } from '@/challenges/challenge-records'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { personName } from '@/core/records/person-name'
import { readNumber, readText, recordOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { tints } from '@/kit/tints'
import { unnamedSeat } from '@/matches/room/seat-names'

/**
 * Turns empty texts into undefined, because Snapshot chains its fallbacks with ??, which would
 * accept an empty string as a value. A username of "" would otherwise hide the seat's name. The
 * level is passed on as it was read, so a 0 here wins over the level of the seat.
 */
function readProfile(answer: unknown) {
  const profile = recordOf(answer)
  return {
    avatarUrl: readText(profile.avatarUrl) || undefined,
    username: personName(profile) || undefined,
    accountId: readText(profile.accountId) || undefined,
    vipLevel: readNumber(profile.vipLevel),
    status: readText(profile.status) || undefined,
  }
}

interface PlayerProfileProps {
  challenge: Challenge
  /** Null closes it. */
  playerId: string | null
  /**
   * Has to set playerId to null in the parent, as nothing in here closes the dialog by itself.
   */
  onClose: () => void
}

/** A seated player at a glance, and the way to become friends. */
export function PlayerProfile({ challenge, playerId, onClose }: PlayerProfileProps) {
  const { localized } = useI18n()
  // The closing dialog still shows the last player while it fades.
  const [shownId, setShownId] = useState(playerId)
  // Setting state while rendering makes React render again at once with the new id, before the old
  // player is painted. The comparison stops the loop, and the null check keeps the last id when
  // the dialog closes: with "7" shown and null coming in, shownId stays "7".
  if (playerId !== null && playerId !== shownId) setShownId(playerId)
  return (
    <Dialog open={playerId !== null} onOpenChange={onClose}>
      <DialogContent className="max-w-sm" data-testid="watch-profile">
        <DialogHeader>
          <DialogTitle>{localized('Player Profile', 'ملف اللاعب')}</DialogTitle>
          <DialogDescription>{localized('Quick account snapshot', 'ملخص سريع للحساب')}</DialogDescription>
        </DialogHeader>
        {shownId !== null && <Snapshot key={shownId} challenge={challenge} playerId={shownId} onClose={onClose} />}
      </DialogContent>
    </Dialog>
  )
}

/**
 * The caller gives this the player's id as its key, so another player mounts a fresh body and a
 * request under way for the last one doesn't show as busy on the next.
 */
function Snapshot({ challenge, playerId, onClose }: PlayerProfileProps & { playerId: string }) {
  const { localized } = useI18n()
  const { user } = useAuth()
  // There is no query function here, so the query client's default one has to fetch by this key.
  // The cache holds the raw answer, and readProfile runs over it for this component only.
  const { data: profile } = useQuery({ queryKey: ['/api/users', playerId], select: readProfile })
  // Undefined when the id holds no seat in the challenge; the name, picture and level then rest on
  // the account answer alone.
  const seat = challengeSeats(challenge).find(({ id }) => id === playerId)
  // The account's name comes first, then the seat's, then a text for an unnamed seat, and a dash
  // when there is no seat either. While the query loads, a seat named "Sam" therefore already
  // shows "Sam".
  const name = profile?.username ?? (seat && (seat.name || unnamedSeat(seat.seat, localized))) ?? '–'
  // The user's id is made a string because playerId is one, and a strict comparison of 5 with "5"
  // would take the viewers for somebody else. Signed out this is false, so no friend request is
  // offered.
  const isOther = user !== null && String(user.id) !== playerId
  return (
    <>
      <div className="flex min-w-0 items-center gap-3">
        <Avatar src={profile?.avatarUrl ?? seat?.player?.avatarUrl} name={name} size={56} />
        <div className="flex min-w-0 flex-col">
          <span dir="auto" className="max-w-full self-start truncate font-semibold">
            {name}
          </span>
          <span className="text-sm text-muted-foreground">
            ID: <bdi className="font-mono">{profile?.accountId ?? '-'}</bdi>
          </span>
        </div>
      </div>
      <div className="grid grid-cols-2 gap-2 text-sm">
        <Fact label={localized('Level', 'المستوى')}>{profile?.vipLevel ?? seat?.player?.vipLevel ?? 0}</Fact>
        <Fact label={localized('Status', 'الحالة')}>{profile?.status ?? 'active'}</Fact>
      </div>
      <div className="flex gap-3 rounded-md bg-muted p-3 text-sm">
        <Sparkles className={cn('size-5 shrink-0', tints.amber.text)} aria-hidden />
        <p>
          <b className="block font-medium">{localized('Account Perks', 'مزايا الحساب')}</b>
          <span className="text-muted-foreground">
            {localized(
              'VIP badges, better visibility priority, and faster social support',
              'شارات VIP وأولوية ظهور ودعم اجتماعي أسرع',
            )}
          </span>
        </p>
      </div>
      <DialogFooter>
        <Button variant="secondary" onClick={onClose}>
          {localized('Close', 'إغلاق')}
        </Button>
        {isOther && <FriendRequest playerId={playerId} />}
      </DialogFooter>
    </>
  )
}

function Fact({ label, children }: { label: string; children: string | number }) {
  return (
    <p className="flex min-w-0 flex-col rounded-md bg-muted px-3 py-2">
      <span className="text-xs text-muted-foreground">{label}</span>
      <bdi className="truncate font-medium">{children}</bdi>
    </p>
  )
}

/**
 * Stands apart from Snapshot so that the action exists only when the button does, which is for
 * signed-in viewers looking at somebody else.
 */
function FriendRequest({ playerId }: { playerId: string }) {
  // Arabic takes its button text from this component; every other language goes through the
  // translation key.
  const { t, language } = useI18n()
  const request = useApiAction(() => sendApiRequest('POST', apiPath`/api/users/friend-request/${playerId}`), {
    done: t('friends.requestSentSuccess'),
    refreshes: [['/api/users/friend-requests/outgoing']],
  })
  return (
    <Button loading={request.isBusy} onClick={() => request.run()} data-testid="watch-send-friend-request">
      <UserPlus aria-hidden />
      {language === 'ar' ? 'إرسال طلب صداقة' : t('friends.addFriend')}
    </Button>
  )
}
