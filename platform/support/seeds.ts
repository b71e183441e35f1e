/*
 * Holds the support data a world begins with: past conversations, automatic replies, contacts and
 * the rules for files. The constants are templates only; supportSeeds hands out a deep copy, which
 * supportOf turns into live state. Conversations become tickets and messages there, while the
 * other parts are used as they are and later edited by staff.
 */
import type { SupportMessageDraft, SupportTicket } from './support'

interface AutoReply {
  id: string
  trigger: string
  response: string
  responseAr?: string
  isEnabled: boolean
}

export interface SupportContact {
  id: string
  type: string
  label: string
  value: string
  isActive: boolean
  displayOrder: number
}

/**
 * Times are relative to the world's clock: minutesAgo is when the conversation began, and its
 * messages follow one minute apart. With 4 and three messages, they were written 4, 3 and 2
 * minutes ago.
 */
interface ConversationSeed {
  userId: string
  status: SupportTicket['status']
  minutesAgo: number
  messages: SupportMessageDraft[]
}

const conversations: ConversationSeed[] = [
  {
    userId: 'u-101',
    status: 'active',
    minutesAgo: 1560,
    messages: [
      { senderType: 'user', content: 'Hi, my withdrawal of $40 has been pending since yesterday.' },
      {
        senderType: 'system',
        isAutoReply: true,
        content: 'Withdrawals are checked by hand and take up to 24 hours. You find their state in your wallet.',
      },
      { senderType: 'admin', content: 'Hello Omar, the bank asked for one more check. It is on its way now.' },
      { senderType: 'user', content: 'Perfect, thanks!' },
    ],
  },
  {
    userId: 'u-102',
    status: 'closed',
    minutesAgo: 4,
    messages: [
      { senderType: 'user', content: 'لم أستلم مكافأة البطولة.' },
      { senderType: 'admin', content: 'أضفناها الآن إلى رصيدك. نعتذر عن التأخير.' },
      { senderType: 'user', content: 'وصلت، شكرًا لكم.' },
    ],
  },
]

/**
 * Triggers are matched as parts of words, so "withdraw" also answers "withdrawal". A disabled
 * reply is skipped. None of these has the trigger "welcome", so a first message gets no greeting
 * until staff add one.
 */
const autoReplies: AutoReply[] = [
  {
    id: 'reply-1',
    trigger: 'withdraw',
    response: 'تُراجع طلبات السحب يدويًا خلال 24 ساعة. تجد حالتها في محفظتك.',
    responseAr: 'Withdrawals are checked by hand and take up to 24 hours. You find their state in your wallet.',
    isEnabled: true,
  },
  {
    id: 'reply-2',
    trigger: 'سحب',
    response: 'تُراجع طلبات السحب يدويًا خلال 24 ساعة. تجد حالتها في محفظتك.',
    isEnabled: true,
  },
  { id: 'reply-3', trigger: 'bonus', response: 'لا توجد مكافآت إيداع هذا الأسبوع.', isEnabled: false },
]

/**
 * The row's position gives both numbers, the id counting from 1 and the order from 0: the last row
 * is contact-10 with displayOrder 9. Several rows have no label, which the staff form has to
 * tolerate.
 */
const contacts: SupportContact[] = [
  ['whatsapp', 'Help desk', '+1 (555) 010-0142'],
  ['telegram', '', '@jebo_demo_desk'],
  ['email', '', 'support@example.com'],
  ['phone', '', '+1 555 010 0143'],
  ['facebook', '', 'jebo.demo.desk'],
  ['instagram', '', 'jebo.demo.desk'],
  ['twitter', '', 'jebo_demo_desk'],
  ['discord', 'Players and staff', 'jebo-demo-desk'],
  ['other', 'Questions and answers', 'help.example.com/players'],
  ['phone', 'Old number', '+1 555 010 0100'],
].map(([type = '', label = '', value = ''], index) => ({
  id: `contact-${index + 1}`,
  type,
  label,
  value,
  isActive: label !== 'Old number',
  displayOrder: index,
}))

export function supportSeeds() {
  // Without the deep copy, an edit in one world would show up in the next one started in the same
  // process.
  return structuredClone({
    conversations,
    autoReplies,
    contacts,
    media: { globalEnabled: true, blockedUsers: [] as string[] },
  })
}
