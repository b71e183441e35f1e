import { useLocation } from 'wouter'

/** Leads a visitor to the sign-in page, and from there back to this one. */
export function useWayToSignIn() {
  const [, navigate] = useLocation()
  return () => navigate('/', { state: { wanted: location.pathname + location.search } })
}
