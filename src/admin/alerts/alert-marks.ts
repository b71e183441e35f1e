import { useQuery } from '@tanstack/react-query'
import { alertKeys, UNREAD_ENTITIES } from '@/admin/alerts/alert-reads'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { readList, readText, recordOf } from '@/core/records/read-values'
import { useStaff } from '@/core/session/staff-session'

/** The ids of the records with unread alerts that lead to that page of the console. */
function useAdminAlertUnreadEntities(deepLink: string) {
  const { isSignedIn } = useStaff()
  return useQuery({
    queryKey: [UNREAD_ENTITIES, { deepLink }],
    enabled: isSignedIn && deepLink !== '',
    select: (answer: unknown) => ({ entityIds: readList(recordOf(answer).entityIds, readText) }),
    refetchInterval: 15_000,
    staleTime: 8000,
  })
}

interface AlertEntity {
  entityType: string
  entityId: string
}

function useMarkAlertsReadByEntity() {
  return useApiAction((entity: AlertEntity) => askApi('POST', '/api/admin/alerts/read-by-entity', entity), {
    refreshes: alertKeys,
    failed: null,
  })
}

/** For a page's rows: which of them have unread alerts, and what opening one does about it. */
export function useAlertMarks(deepLink: string, entityType: string) {
  const ids = useAdminAlertUnreadEntities(deepLink).data?.entityIds ?? []
  const { run } = useMarkAlertsReadByEntity()
  const isMarked = (id: string | number) => ids.includes(String(id))
  return {
    isMarked,
    markRead: (id: string | number) => {
      if (isMarked(id)) run({ entityType, entityId: String(id) })
    },
  }
}
