import { lazy } from 'react'
import { importAgain } from '@/core/releases/import-again'

type StepDialogModule = typeof import('@/account/sign-in/step-dialog')

let loading: Promise<StepDialogModule> | undefined

/** Loads the page's dialog; after a failed load the next call tries again. */
export function loadStepDialog(): Promise<StepDialogModule> {
  loading ??= importAgain(() => import('@/account/sign-in/step-dialog')).catch((error: unknown) => {
    loading = undefined
    throw error
  })
  return loading
}

export const StepDialog = lazy(loadStepDialog)
