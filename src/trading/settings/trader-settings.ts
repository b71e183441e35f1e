import { queryOptions } from '@tanstack/react-query'
import { useState } from 'react'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'

/** The least and the most that a trader wants to buy and sell. */
export const tradeLimitNames = ['minBuy', 'maxBuy', 'minSell', 'maxSell'] as const
export type TradeLimits = Record<(typeof tradeLimitNames)[number], string>

/** One request saves one of them. */
export type SettingsChange = Partial<
  Pick<
    P2PUserSettings,
    'p2pUsername' | 'autoReplyEnabled' | 'autoReplyMessage' | 'notifyOnTrade' | 'notifyOnDispute' | 'notifyOnMessage'
  >
>

export type P2PUserSettings = Read<typeof readTraderSettings>

function readTraderSettings(answer: unknown) {
  const record = recordOf(answer)
  const limits = recordOf(record.tradeLimits)
  return {
    p2pUsername: textOf(record.p2pUsername),
    /** Until the one change of the name is spent. */
    canChangeP2PUsername: record.canChangeP2PUsername === true,
    autoReplyEnabled: record.autoReplyEnabled === true,
    autoReplyMessage: textOf(record.autoReplyMessage),
    tradeLimits: {
      minBuy: textOf(limits.minBuy),
      maxBuy: textOf(limits.maxBuy),
      minSell: textOf(limits.minSell),
      maxSell: textOf(limits.maxSell),
    },
    preferredCurrencies: readList(record.preferredCurrencies, readText),
    notifyOnTrade: record.notifyOnTrade === true,
    notifyOnDispute: record.notifyOnDispute === true,
    notifyOnMessage: record.notifyOnMessage === true,
  }
}

export const traderSettingsQuery = queryOptions({ queryKey: ['/api/p2p/settings'], select: readTraderSettings })

/** What a typed name would be saved as. */
export const usernameCandidate = (typed: string): string => typed.trim().toLowerCase()

export const isValidUsername = (name: string): boolean => /^[a-z0-9_]{4,24}$/.test(name)

/** `isSaving` lasts until the page shows what was saved: the name can be changed only once, so a second press must not go out. */
export function useSettingsSave() {
  const { t } = useI18n()
  const { run, isBusy } = useApiAction((change: SettingsChange) => sendApiRequest('PATCH', '/api/p2p/settings', change), {
    refreshes: [['/api/p2p/settings'], ['/api/p2p/profile']],
    done: { title: t('common.success'), description: t('p2p.settings.saved') },
  })
  return { save: run, isSaving: isBusy }
}

/** The name that is being typed; a newly stored one takes its place. */
export function useTypedUsername(stored: string) {
  const [{ typed, from }, setName] = useState({ typed: stored, from: stored })
  if (from !== stored) setName({ typed: stored, from: stored })
  return { typed, type: (text: string) => setName({ typed: text, from: stored }) }
}
