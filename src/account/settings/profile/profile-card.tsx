/*
 * Shows the signed-in user's pictures above the form for names and contacts, and renders nothing
 * while there is no user, so both children can count on one.
 */
import { ProfileForm } from '@/account/settings/profile/profile-form'
import { ProfilePictures } from '@/account/settings/profile/profile-pictures'
import { useAuth } from '@/core/session/auth-provider'
import { Card, CardContent } from '@/kit/card'

export function ProfileCard() {
  const { user } = useAuth()
  if (user === null) return null
  return (
    <Card className="gap-5 overflow-hidden pt-0 sm:pt-0">
      <ProfilePictures user={user} />
      <CardContent>
        <ProfileForm user={user} />
      </CardContent>
    </Card>
  )
}
