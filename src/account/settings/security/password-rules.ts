export const SHORTEST_PASSWORD = 6

interface PasswordChange {
  currentPassword: string
  newPassword: string
  confirmPassword: string
}

/** One message for each field that isn't right yet. */
export function passwordErrors({ currentPassword, newPassword, confirmPassword }: PasswordChange): Partial<PasswordChange> {
  return {
    ...(currentPassword === '' && { currentPassword: 'Current password is required' }),
    ...(newPassword.length < SHORTEST_PASSWORD && { newPassword: 'Password must be at least 6 characters' }),
    ...(confirmPassword !== newPassword && { confirmPassword: "Passwords don't match" }),
    ...(confirmPassword === '' && { confirmPassword: 'Please confirm your password' }),
  }
}

/** What is wrong with a new withdrawal password, by the catalogue's key; nothing when it can be sent. */
export function withdrawalPasswordFault({ newPassword, confirmPassword, currentPassword }: PasswordChange) {
  if (newPassword !== confirmPassword) return 'validation.passwordsMismatch'
  return newPassword === '' || currentPassword === '' ? 'validation.fillAllFields' : undefined
}
