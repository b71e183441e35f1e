import { useLocation, useSearch } from 'wouter'

/** The chosen tab stands in the address, so that a reload finds it again; the first one needs no name there. */
export function useTabInAddress<Tab extends string>(tabs: readonly [Tab, ...Tab[]]): [tab: Tab, choose: (tab: string) => void] {
  const asked = new URLSearchParams(useSearch()).get('tab')
  const [path, navigate] = useLocation()
  const choose = (tab: string) => navigate(tab === tabs[0] ? path : `${path}?tab=${tab}`, { replace: true, state: history.state })
  return [tabs.find((tab) => tab === asked) ?? tabs[0], choose]
}
