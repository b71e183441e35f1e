import { createContext, type ReactNode, useContext, useEffect, useState, useSyncExternalStore } from 'react'
import { dropUserReads } from '@/core/api/query-client'
import { Session } from '@/core/session/session'
import { onSessionUserChange } from '@/core/session/session-events'

const SessionContext = createContext<Session | null>(null)

export function AuthProvider({ children }: { children: ReactNode }) {
  const [session] = useState(() => new Session())
  useEffect(() => session.start(), [session])
  useEffect(() => onSessionUserChange(dropUserReads), [])
  return <SessionContext value={session}>{children}</SessionContext>
}

export function useAuth() {
  const session = useContext(SessionContext)
  if (session === null) throw new Error('useAuth must be used within AuthProvider')
  const state = useSyncExternalStore(session.subscribe, session.snapshot)
  return {
    ...state,
    isAuthenticated: state.user !== null,
    login: session.login,
    loginByAccount: session.loginByAccount,
    loginByPhone: session.loginByPhone,
    loginByEmail: session.loginByEmail,
    requestIdentifierOtp: session.requestIdentifierOtp,
    verifyIdentifierOtp: session.verifyIdentifierOtp,
    verifyTwoFactorChallenge: session.verifyTwoFactorChallenge,
    oneClickRegister: session.oneClickRegister,
    confirmOneClickLogin: session.confirmOneClickLogin,
    register: session.register,
    logout: session.logout,
    updateUser: session.updateUser,
    refreshUser: session.refreshUser,
  }
}
