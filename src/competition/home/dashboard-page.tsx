import { StaffDashboard } from '@/competition/home/staff-dashboard'
import { UserDashboard } from '@/competition/home/user-dashboard'
import { useAuth } from '@/core/session/auth-provider'

/** Staff accounts of the player app see the platform's figures, everybody else their own. */
export default function DashboardPage() {
  const { user } = useAuth()
  return user?.role === 'admin' ? <StaffDashboard /> : <UserDashboard user={user} />
}
