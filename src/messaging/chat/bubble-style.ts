/*
 * Defines the looks of chat bubbles and remembers which one the player chose on this device. The
 * hook reads the stored name once, checks it against the table of looks and writes each choice
 * back.
 */
import { useEffect, useState } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'
import type { TranslationKey } from '@/core/translation/english'

/**
 * Renaming this key would lose the choices already stored.
 */
const STYLE_KEY = 'jebo_chat_bubble_style'

interface BubbleLook {
  label: TranslationKey
  own: string
  other: string
  text: string
  /** The line of details of own messages, and its ticks once they are read. */
  ownDetails: string
  read: string
}

const large = 'rounded-2xl px-3.5 py-2.5 text-base'
const faded = 'text-foreground/80'

export type BubbleStyle = 'vivid' | 'classic' | 'compact'

/**
 * The Record type demands a look for each style. The keys are also what gets stored, so a renamed
 * style turns stored choices back into 'vivid'.
 */
export const bubbleLooks: Record<BubbleStyle, BubbleLook> = {
  vivid: {
    label: 'chat.vividBubbles',
    own: `${large} rounded-br-sm border border-primary/30 bg-transparent bg-linear-to-br from-primary/30 to-primary/15 shadow-md shadow-black/10`,
    other: `${large} rounded-bl-sm border bg-transparent bg-linear-to-br from-card to-muted shadow-sm shadow-black/5`,
    text: 'text-[0.9375rem]/6',
    ownDetails: faded,
    read: 'text-info',
  },
  classic: {
    label: 'chat.classicBubbles',
    own: `${large} rounded-br-sm bg-primary text-primary-foreground`,
    other: `${large} rounded-bl-sm bg-muted`,
    text: 'text-[0.9375rem]/6',
    ownDetails: 'text-primary-foreground',
    read: 'text-sky-200 dark:text-blue-800',
  },
  compact: {
    label: 'chat.compactBubbles',
    own: 'rounded-lg rounded-br-sm border border-primary/40 bg-primary/15 px-2.5 py-1.5',
    other: 'rounded-lg rounded-bl-sm border bg-card px-2.5 py-1.5',
    text: 'text-[13px]/5',
    ownDetails: faded,
    read: 'text-info',
  },
}

/**
 * Checks own keys only: with `in`, a stored 'toString' would pass as a style.
 */
const isStyle = (value: string | null): value is BubbleStyle => value !== null && Object.hasOwn(bubbleLooks, value)

/**
 * The choice is state of the calling component. Another caller that is already mounted doesn't
 * learn of a change.
 */
export function useBubbleStyle(): [BubbleStyle, (style: BubbleStyle) => void] {
  const [style, setStyle] = useState<BubbleStyle>(() => {
    const stored = safeStorage.local.get(STYLE_KEY)
    return isStyle(stored) ? stored : 'vivid'
  })
  // Runs after the first render too, so a missing or unknown stored value is replaced by 'vivid'.
  useEffect(() => {
    safeStorage.local.set(STYLE_KEY, style)
  }, [style])
  return [style, setStyle]
}
