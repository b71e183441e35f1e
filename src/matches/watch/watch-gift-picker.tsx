/*
 * Spreads a challenge's four seats into the single props of the gift sheet and passes the other
 * props through untouched.
 */
import type { Challenge } from '@/competition/challenges/challenge-records'
import { GiftPickerSheet, type SendGift } from '@/matches/gifts/gift-picker-sheet'

interface WatchGiftPickerProps {
  challenge: Challenge
  open: boolean
  onClose: () => void
  onSendGift: SendGift
  disabled: boolean
}

/** Gifts for everybody who has a seat. */
export function WatchGiftPicker({ challenge, ...picker }: WatchGiftPickerProps) {
  // A seat's player record may be missing, hence the optional reads. The record's username comes
  // first; if it is missing or empty, the name stored on the challenge is used. Pictures have no
  // such fallback.
  const { player1, player2, player3, player4 } = challenge
  return (
    <GiftPickerSheet
      {...picker}
      player1Id={challenge.player1Id}
      player1Name={player1?.username || challenge.player1Name}
      player1Avatar={player1?.avatarUrl}
      player2Id={challenge.player2Id}
      player2Name={player2?.username || challenge.player2Name}
      player2Avatar={player2?.avatarUrl}
      player3Id={challenge.player3Id}
      player3Name={player3?.username || challenge.player3Name}
      player3Avatar={player3?.avatarUrl}
      player4Id={challenge.player4Id}
      player4Name={player4?.username || challenge.player4Name}
      player4Avatar={player4?.avatarUrl}
    />
  )
}
