import { Bell, CreditCard, KeyRound, type LucideIcon, Mail, MessageSquare, Send, UserRound } from 'lucide-react'

export type IntegrationCategory = 'auth' | 'notification' | 'payment'

export interface ExternalIntegration {
  id: string
  name: string
  nameAr: string
  description: string
  descriptionAr: string
  category: IntegrationCategory
  icon: LucideIcon
  requiredEnvVars: string[]
  documentationUrl: string
}

export const integrationCategories: Readonly<Record<IntegrationCategory, { text: string; textAr: string; icon: LucideIcon }>> = {
  auth: { text: 'Authentication', textAr: 'المصادقة', icon: KeyRound },
  notification: { text: 'Notifications', textAr: 'الإشعارات', icon: Bell },
  payment: { text: 'Payments', textAr: 'المدفوعات', icon: CreditCard },
}

export const integrationCatalogue: readonly ExternalIntegration[] = [
  {
    id: 'twilio',
    name: 'Twilio SMS',
    nameAr: 'رسائل تويليو',
    description: 'Send OTP codes and notifications via SMS',
    descriptionAr: 'إرسال رموز التحقق والإشعارات عبر الرسائل القصيرة',
    category: 'notification',
    icon: MessageSquare,
    requiredEnvVars: ['TWILIO_ACCOUNT_SID', 'TWILIO_AUTH_TOKEN', 'TWILIO_PHONE_NUMBER'],
    documentationUrl: 'https://www.twilio.com/docs/sms',
  },
  {
    id: 'sendgrid',
    name: 'SendGrid Email',
    nameAr: 'بريد سيند جريد',
    description: 'Send transactional emails and notifications',
    descriptionAr: 'إرسال رسائل البريد الإلكتروني والإشعارات',
    category: 'notification',
    icon: Mail,
    requiredEnvVars: ['SENDGRID_API_KEY', 'SENDGRID_FROM_EMAIL'],
    documentationUrl: 'https://docs.sendgrid.com',
  },
  {
    id: 'google_oauth',
    name: 'Google Sign-In',
    nameAr: 'تسجيل دخول جوجل',
    description: 'Allow users to sign in with Google accounts',
    descriptionAr: 'السماح للمستخدمين بتسجيل الدخول بحسابات جوجل',
    category: 'auth',
    icon: UserRound,
    requiredEnvVars: [
      'GOOGLE_CLIENT_ID',
      'GOOGLE_CLIENT_SECRET',
      'GOOGLE_SCOPES',
      'GOOGLE_ANDROID_CLIENT_ID',
      'GOOGLE_CLIENT_ID_ANDROID',
      'GOOGLE_ANDROID_PACKAGE_NAME',
      'GOOGLE_ANDROID_SHA1',
    ],
    documentationUrl: 'https://developers.google.com/identity/gsi/web',
  },
  {
    id: 'facebook_oauth',
    name: 'Facebook Login',
    nameAr: 'تسجيل دخول فيسبوك',
    description: 'Allow users to sign in with Facebook accounts',
    descriptionAr: 'السماح للمستخدمين بتسجيل الدخول بحسابات فيسبوك',
    category: 'auth',
    icon: UserRound,
    requiredEnvVars: ['FACEBOOK_APP_ID', 'FACEBOOK_APP_SECRET'],
    documentationUrl: 'https://developers.facebook.com/docs/facebook-login/web',
  },
  {
    id: 'telegram_oauth',
    name: 'Telegram Login',
    nameAr: 'تسجيل دخول تيليجرام',
    description: 'Allow users to sign in with Telegram accounts',
    descriptionAr: 'السماح للمستخدمين بتسجيل الدخول بحسابات تيليجرام',
    category: 'auth',
    icon: Send,
    requiredEnvVars: ['TELEGRAM_BOT_TOKEN'],
    documentationUrl: 'https://core.telegram.org/widgets/login',
  },
  {
    id: 'twitter_oauth',
    name: 'Twitter/X Login',
    nameAr: 'تسجيل دخول تويتر',
    description: 'Allow users to sign in with Twitter/X accounts',
    descriptionAr: 'السماح للمستخدمين بتسجيل الدخول بحسابات تويتر',
    category: 'auth',
    icon: UserRound,
    requiredEnvVars: ['TWITTER_API_KEY', 'TWITTER_API_SECRET'],
    documentationUrl: 'https://developer.x.com/en/docs/authentication/oauth-2-0',
  },
  {
    id: 'stripe',
    name: 'Stripe Payments',
    nameAr: 'مدفوعات سترايب',
    description: 'Accept credit card and online payments',
    descriptionAr: 'قبول بطاقات الائتمان والمدفوعات الإلكترونية',
    category: 'payment',
    icon: CreditCard,
    requiredEnvVars: ['STRIPE_SECRET_KEY', 'STRIPE_PUBLISHABLE_KEY', 'STRIPE_WEBHOOK_SECRET'],
    documentationUrl: 'https://docs.stripe.com',
  },
  {
    id: 'firebase_push',
    name: 'Firebase Push Notifications',
    nameAr: 'إشعارات فايربيس',
    description: 'Send push notifications to mobile devices',
    descriptionAr: 'إرسال إشعارات فورية للهواتف المحمولة',
    category: 'notification',
    icon: Bell,
    requiredEnvVars: ['FIREBASE_PROJECT_ID', 'FIREBASE_PRIVATE_KEY', 'FIREBASE_CLIENT_EMAIL'],
    documentationUrl: 'https://firebase.google.com/docs/cloud-messaging',
  },
]
