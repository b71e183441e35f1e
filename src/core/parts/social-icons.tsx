import { Globe, Phone } from 'lucide-react'
import type { ReactNode } from 'react'

/** Plain signs in the current text colour, on a field of 24 by 24. */
const SIGNS: Record<string, ReactNode> = {
  SiGoogle: <path d="M19.6 7.4A9 9 0 1 0 21 12h-8.6" fill="none" stroke="currentColor" strokeWidth="3.4" />,
  SiFacebook: <path d="M17.4 4.2h-2a4 4 0 0 0-4 4V22M7.2 12.4h9" fill="none" stroke="currentColor" strokeWidth="3.6" />,
  SiTelegram: <path d="M21.8 3.1 1.9 10.9l6 2.3L18 6.6l-7.9 8.1-.3 5.6 3.2-3.3 4.3 3.2z" fill="currentColor" />,
  SiWhatsapp: (
    <>
      <path d="M3 21.2l1.3-4.7a9 9 0 1 1 3.4 3.3z" fill="none" stroke="currentColor" strokeWidth="2" />
      <path
        d="M8.9 7.4c-1.3 1-1 3.2 1 5.3s4.3 2.7 5.4 1.3l.3-1-2-1.2-1 1c-1.2-.5-2.1-1.4-2.6-2.6l1-1-1.1-2z"
        fill="currentColor"
      />
    </>
  ),
  SiX: (
    <path
      d="M4.5 3.5h3.7l11.3 17h-3.7zM19.3 3.5l-6.5 7.3M10.7 13.3l-6.3 7.2"
      fill="none"
      stroke="currentColor"
      strokeWidth="1.9"
    />
  ),
  SiApple: (
    <path
      d="M15.8 2c.1 2-1.6 3.9-3.5 3.9C12 4 13.9 2.1 15.8 2zM12.2 7.3c.9 0 2-1 3.8-1 1.5 0 3 .8 3.9 2.1-3.2 1.9-2.7 6.2.7 7.5-.9 2.4-2.7 5.6-4.7 5.6-1.3 0-1.9-.8-3.5-.8s-2.2.8-3.5.8C6 21.5 3.5 16.3 3.5 12.3c0-3.8 2.4-5.9 4.8-5.9 1.6 0 2.9 1 3.9.900z"
      fill="currentColor"
    />
  ),
  SiDiscord: (
    <path
      fillRule="evenodd"
      d="M8.8 4.5a17 17 0 0 0-4.3 1.4C1.9 9.7 1.2 13.5 1.5 17.2a17 17 0 0 0 5.2 2.7l1.2-2.1a10.5 10.5 0 0 0 8.2 0l1.2 2.1a17 17 0 0 0 5.2-2.7c.4-4.3-.7-8-3-11.3a17 17 0 0 0-4.3-1.4l-.6 1.3a15 15 0 0 0-5.2 0zM8.5 15.2a2 2.2 0 1 1 0-4.4 2 2.2 0 0 1 0 4.4zm7 0a2 2.2 0 1 1 0-4.4 2 2.2 0 0 1 0 4.4z"
      fill="currentColor"
    />
  ),
  SiLinkedin: (
    <>
      <circle cx="5" cy="4.8" r="2.2" fill="currentColor" />
      <path d="M5 9v12M11.5 9v12M11.5 14.5a3.8 3.8 0 0 1 7.6 0V21" fill="none" stroke="currentColor" strokeWidth="3.6" />
    </>
  ),
  SiGithub: (
    <path
      d="M12 2.2a10 10 0 0 0-3.2 19.5c.5.1.7-.2.7-.5v-2.1c-2.8.6-3.4-1.2-3.4-1.2-.5-1.1-1.1-1.5-1.1-1.5-.9-.6.1-.6.1-.6 1 .1 1.5 1 1.5 1 .9 1.5 2.4 1.1 2.9.8.1-.6.4-1.1.7-1.3-2.2-.3-4.6-1.1-4.6-5 0-1.1.4-2 1-2.7-.1-.3-.4-1.3.1-2.6 0 0 .8-.3 2.7 1a9.5 9.5 0 0 1 5 0c1.9-1.3 2.7-1 2.7-1 .5 1.3.2 2.3.1 2.6.6.7 1 1.6 1 2.7 0 3.9-2.4 4.7-4.6 5 .4.3.7.9.7 1.8v2.7c0 .3.2.6.7.5A10 10 0 0 0 12 2.2z"
      fill="currentColor"
    />
  ),
  SiTiktok: (
    <path
      d="M13.7 2.5v13.2a3.8 3.8 0 1 1-3.8-3.8M13.7 3c.3 3.2 2.5 5.3 5.8 5.5"
      fill="none"
      stroke="currentColor"
      strokeWidth="3.2"
    />
  ),
  SiInstagram: (
    <>
      <rect x="3" y="3" width="18" height="18" rx="5" fill="none" stroke="currentColor" strokeWidth="2.2" />
      <circle cx="12" cy="12" r="4" fill="none" stroke="currentColor" strokeWidth="2.2" />
      <circle cx="17" cy="7" r="1.3" fill="currentColor" />
    </>
  ),
}

export const hasSocialIcon = (name: string): boolean => Object.hasOwn(SIGNS, name)

/** A provider's icon by its stored name. */
export function SocialIcon({ name }: { name: string }) {
  if (name === 'Phone') return <Phone aria-hidden />
  const sign = hasSocialIcon(name) ? SIGNS[name] : undefined
  if (sign === undefined) return <Globe aria-hidden />
  return (
    <svg viewBox="0 0 24 24" aria-hidden>
      {sign}
    </svg>
  )
}
