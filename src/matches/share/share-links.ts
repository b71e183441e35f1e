export interface ShareTarget {
  name: string
  /** Of `SocialIcon`. */
  icon: string
  link: (text: string, url: string) => string
}

const encoded = encodeURIComponent

/** The services that a match can be posted through, in the order of the menu. */
export const SHARE_TARGETS: readonly ShareTarget[] = [
  { name: 'WhatsApp', icon: 'SiWhatsapp', link: (text, url) => `https://wa.me/?text=${encoded(`${text} ${url}`)}` },
  {
    name: 'Facebook',
    icon: 'SiFacebook',
    link: (text, url) => `https://www.facebook.com/sharer/sharer.php?u=${encoded(url)}&quote=${encoded(text)}`,
  },
  {
    name: 'X (Twitter)',
    icon: 'SiX',
    link: (text, url) => `https://x.com/intent/tweet?text=${encoded(text)}&url=${encoded(url)}`,
  },
  {
    name: 'Telegram',
    icon: 'SiTelegram',
    link: (text, url) => `https://t.me/share/url?url=${encoded(url)}&text=${encoded(text)}`,
  },
]

/** Opens a small window that can't reach this one. */
export function openShareWindow(link: string): void {
  const opened = window.open(link, '_blank', 'width=600,height=400')
  if (opened) opened.opener = null
}
