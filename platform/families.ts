import type { Router } from 'express'
import { accountSettings } from './account-settings/endpoints'
import { catalogue } from './catalogue/endpoints'
import { challenges } from './challenges/endpoints'
import { chat } from './chat/endpoints'
import { rankings } from './competition/rankings'
import { tournaments } from './competition/tournaments'
import { complaints } from './complaints/endpoints'
import type { PlatformContext } from './context'
import { externalGames } from './external-games/endpoints'
import { friends } from './friends/endpoints'
import { gifts } from './gifts/endpoints'
import { live } from './live/endpoints'
import { outboxPage } from './live/outbox-page'
import { matchmaking } from './matchmaking/endpoints'
import { notifications } from './notifications/endpoints'
import { push } from './notifications/push'
import { release } from './settings/release'
import { settings } from './settings/endpoints'
import { players } from './players/endpoints'
import { rewards } from './rewards/endpoints'
import { auth } from './sign-in/auth'
import { passwordReset } from './sign-in/password-reset'
import { registration } from './sign-in/registration'
import { signInCodes } from './sign-in/sign-in-codes'
import { social } from './sign-in/social'
import { support } from './support/endpoints'
import { disputes } from './trading/dispute-endpoints'
import { trading } from './trading/endpoints'
import { tradingSettings } from './trading-settings/endpoints'
import { messageTranslation } from './translation/endpoints'
import { staffAgent } from './agent/staff-agent'
import { announcements } from './announcements/announcements'
import { staffGames } from './catalogue/staff-games'
import { staffChallengeSettings } from './challenges/staff-challenge-settings'
import { staffChallenges } from './challenges/staff-challenges'
import { staffSupportSettings } from './challenges/staff-support-settings'
import { staffChatFeatures } from './chat/staff-chat-features'
import { staffChatRules } from './chat/staff-chat-rules'
import { staffTournaments } from './competition/staff-tournaments'
import { staffExternalGames } from './external-games/staff-external-games'
import { staffGameSections } from './game-sections/staff-game-sections'
import { staffGiftMonitor } from './gifts/staff-gift-monitor'
import { staffGifts } from './gifts/staff-gifts'
import { staffBroadcasts } from './notifications/staff-broadcasts'
import { staffBadges } from './players/staff-badges'
import { staffStatistics } from './players/staff-statistics'
import { staffAdvertisements } from './rewards/staff-advertisements'
import { staffFreePlay } from './rewards/staff-free-play'
import { staffAppSettings } from './settings/staff-app-settings'
import { staffIntegrations } from './settings/staff-integrations'
import { staffLanguages } from './settings/staff-languages'
import { staffSections } from './settings/staff-sections'
import { staffSeo } from './settings/staff-seo'
import { staffSignInMethods } from './settings/staff-sign-in-methods'
import { staffSocialPlatforms } from './settings/staff-social-platforms'
import { staffAuditLog } from './staff/staff-audit-log'
import { staffContacts } from './support/staff-contacts'
import { staffReplies } from './support/staff-replies'
import { staffTickets } from './support/staff-tickets'
import { staffFreezeProgram } from './trading-settings/staff-freeze-program'
import { staffIdVerification } from './trading-settings/staff-id-verification'
import { staffPermissions } from './trading-settings/staff-permissions'
import { staffTradingRules } from './trading-settings/staff-trading-rules'
import { staffDisputes } from './trading/staff-disputes'
import { staffTrading } from './trading/staff-trading'
import { staffUsers } from './users/staff-users'
import { staffCurrency } from './wallet/staff-currency'
import { staffPaymentMethods } from './wallet/staff-payment-methods'
import { staffPaymentSecurity } from './wallet/staff-payment-security'
import { staffTransactions } from './wallet/staff-transactions'
import { staffAlerts } from './staff/staff-alerts'
import { staffOperations } from './staff/operations'
import { staffSignIn } from './staff/sign-in'
import { uploads } from './uploads/endpoints'
import { users } from './users/endpoints'
import { coins } from './wallet/coin-endpoints'
import { wallet } from './wallet/endpoints'

/** What the staff console reads and changes, a file for each of its pages. */
const staffFamilies = [
  // First, since it answers in the place of others.
  staffOperations,
  staffSignIn,
  staffAlerts,
  staffTransactions,
  staffStatistics,
  staffGiftMonitor,
  staffGifts,
  staffAuditLog,
  staffUsers,
  staffIdVerification,
  staffBadges,
  staffCurrency,
  staffPaymentMethods,
  staffPaymentSecurity,
  staffTrading,
  staffDisputes,
  staffTradingRules,
  staffFreezeProgram,
  staffPermissions,
  staffGames,
  staffChallengeSettings,
  staffChallenges,
  staffSupportSettings,
  staffExternalGames,
  staffGameSections,
  staffAdvertisements,
  staffFreePlay,
  staffTournaments,
  staffTickets,
  staffReplies,
  staffContacts,
  staffChatRules,
  staffChatFeatures,
  staffAgent,
  staffBroadcasts,
  announcements,
  staffAppSettings,
  staffSignInMethods,
  staffSocialPlatforms,
  staffSections,
  staffSeo,
  staffLanguages,
  staffIntegrations,
]

/** Every family of endpoints; each one adds its routes to the router. The first address that fits wins. */
export const families: ((router: Router, context: PlatformContext) => void)[] = [
  ...staffFamilies,
  accountSettings,
  auth,
  signInCodes,
  registration,
  passwordReset,
  social,
  settings,
  release,
  wallet,
  coins,
  notifications,
  push,
  support,
  messageTranslation,
  chat,
  uploads,
  live,
  outboxPage,
  challenges,
  matchmaking,
  catalogue,
  externalGames,
  gifts,
  trading,
  disputes,
  tradingSettings,
  players,
  tournaments,
  rankings,
  rewards,
  complaints,
  friends,
  // Last, since "/api/users/:id" fits many addresses.
  users,
]
