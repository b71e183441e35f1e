import { useState } from 'react'
import { offeredMethods, type ProfileValues, type SecurityMethod } from '@/account/settings/profile/profile-values'
import { useSavedUser, useSettingsToasts } from '@/account/settings/use-settings-answers'
import { readJson } from '@/core/api/read-json'
import { readErrorBody } from '@/core/api/request-failure'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'

/** What proves that the account is the player's own. */
export interface SecurityProof {
  securityMethod: SecurityMethod
  securityCode: string
}

interface SaveRequest {
  values: ProfileValues
  proof?: SecurityProof
}

/** A save that the server holds back until its sender has proved who that is. */
export interface HeldSave {
  values: ProfileValues
  methods: SecurityMethod[]
  /** Counts how often the server has asked. */
  round: number
}

/** Answers the methods of proof that the server asks for; nothing when it has saved. */
async function sendProfile({ values, proof }: SaveRequest, takeUser: (answer: unknown) => Promise<void>) {
  try {
    const response = await sendApiRequest('PATCH', '/api/user/profile', { ...values, ...proof })
    await takeUser(await readJson(response))
    return null
  } catch (error) {
    const { errorCode, allowedMethods } = readErrorBody(error)
    if (errorCode !== 'SECURITY_VERIFICATION_REQUIRED') throw error
    return offeredMethods(allowedMethods)
  }
}

export function useProfileSave(onSaved: () => void) {
  const { t } = useI18n()
  const { success } = useSettingsToasts()
  const takeUser = useSavedUser()
  const [held, setHeld] = useState<HeldSave | null>(null)

  const { run, isSending } = useApiAction((request: SaveRequest) => sendProfile(request, takeUser), {
    done: (methods) =>
      methods === null
        ? success(t('settings.profileUpdated'))
        : { title: t('settings.security'), description: t('settings.verificationDescription') },
    failed: t('settings.profileUpdateFailed'),
    then: (methods, { values }) => {
      setHeld((before) => methods && { values, methods, round: (before?.round ?? 0) + 1 })
      if (methods === null) onSaved()
    },
  })
  return {
    isSaving: isSending,
    held,
    drop: () => setHeld(null),
    save: (values: ProfileValues) => {
      setHeld(null)
      run({ values })
    },
    confirm: (proof: SecurityProof) => held && run({ values: held.values, proof }),
  }
}
