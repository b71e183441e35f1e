import { createContext, type ReactNode, useContext, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react'
import { dropUserReads } from '@/core/api/query-client'
import { isStaffPath } from '@/core/links/staff-path'
import { cancelWebPush } from '@/core/session/cancel-web-push'
import { Session } from '@/core/session/session'
import { onSessionEnd, onSessionUserChange } from '@/core/access/session-events'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast-manager'

const SessionContext = createContext<Session | null>(null)

/** Pages and pictures of a player leave the device's copies with that player. */
function clearCopies(): void {
  navigator.serviceWorker?.controller?.postMessage({ type: 'SIGNED_OUT' })
}

export function AuthProvider({ children }: { children: ReactNode }) {
  const { t } = useI18n()
  const [session] = useState(() => new Session())
  const tellEnd = useEffectEvent(() =>
    toast({ title: t('common.sessionEnded') }),
  )
  useEffect(() => onSessionUserChange(() => dropUserReads({ isConsoleOpen: isStaffPath(location.pathname) })), [])
  useEffect(() => onSessionUserChange(() => void cancelWebPush()), [])
  useEffect(() => onSessionUserChange(clearCopies), [])
  useEffect(() => onSessionEnd(() => tellEnd()), [])
  useEffect(() => session.start(), [session])
  return <SessionContext value={session}>{children}</SessionContext>
}

export function useAuth() {
  const session = useContext(SessionContext)
  if (session === null) throw new Error('useAuth must be used within AuthProvider')
  const state = useSyncExternalStore(session.subscribe, session.snapshot)
  return {
    ...state,
    isAuthenticated: state.user !== null,
    ...session.calls,
    confirmOneClickLogin: session.confirmOneClickLogin,
    logout: session.logout,
    updateUser: session.updateUser,
    refreshUser: session.refreshUser,
    tryAgain: session.tryAgain,
    holdPage: session.holdPage,
    awaitsPlayer: session.awaitsPlayer,
  }
}
