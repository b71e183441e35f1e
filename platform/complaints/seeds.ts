/*
 * Lists the complaints a new world starts with, as plain data without fixed dates. `complaintsOf`
 * turns each into a full complaint, taking ticket number, times and deadline from its age and its
 * place in the list. The array therefore has to stay sorted from newest to oldest. Only a type is
 * imported here, so there is no circular import at run time although the other module reads this
 * array.
 */
import type { Complaint } from './complaints'

/**
 * Files six of the seven, so that this account meets every status.
 */
const PLAYER = 'u-101'
/**
 * Has a single open complaint, in Arabic.
 */
const SECOND = 'u-102'
/**
 * The sender of each answer in the threads below.
 */
const SUPPORT = 'u-103'

/**
 * Leaves out what is derived, so a seed cannot contradict its own age.
 */
type ComplaintSeed = Pick<Complaint, 'id' | 'userId' | 'subject' | 'description' | 'category' | 'priority' | 'status'> & {
  /**
   * Together with the priority this decides whether a complaint is late. High allows 24 hours, so
   * one filed 2 hours ago has 22 left; urgent allows 4, so one filed 73 hours ago is 69 hours
   * over.
   */
  hoursAgo: number
  /**
   * Oldest first. The position gives the id, such as "complaint-progress-3", and the time, 18
   * minutes per place, so a long thread needs a complaint old enough to hold it. Seeded answers
   * are not announced, because they do not pass through `writeToComplaint`.
   */
  messages: [senderId: string, message: string][]
}

/** One in every state for the player; newest first. */
export const complaintSeeds: ComplaintSeed[] = [
  {
    id: 'complaint-open',
    userId: PLAYER,
    subject: 'Deposit of $20.00 is missing',
    description: 'I sent $20.00 by bank transfer this morning. The bank says it went out, but my balance has not changed.',
    category: 'financial',
    priority: 'high',
    status: 'open',
    hoursAgo: 2,
    messages: [],
  },
  {
    id: 'complaint-second',
    userId: SECOND,
    subject: 'الطرف الآخر لا يرد في صفقة P2P',
    description: 'دفعت المبلغ قبل ساعة ولم يحرر البائع العملة حتى الآن.',
    category: 'financial',
    priority: 'urgent',
    status: 'open',
    hoursAgo: 3,
    messages: [[SECOND, 'أرفقت صورة التحويل في محادثة الصفقة.']],
  },
  {
    id: 'complaint-assigned',
    userId: PLAYER,
    subject: 'My opponent left and I still lost',
    description: 'Backgammon against diego_ramos, yesterday around 21:00. He closed the game when I was ahead.',
    category: 'game',
    priority: 'medium',
    status: 'assigned',
    hoursAgo: 20,
    messages: [[SUPPORT, 'Thank you for telling us. I am looking at the record of this match.']],
  },
  {
    id: 'complaint-progress',
    userId: PLAYER,
    subject: 'The board stays empty on my old phone after the last update, only the dice can be seen',
    description: 'Android 9, Chrome 110. It worked last week.\n\nReloading helps for one move, then the board is gone again.',
    category: 'technical',
    priority: 'low',
    status: 'in_progress',
    hoursAgo: 49,
    messages: [
      [SUPPORT, 'Which game is it, and does it happen on Wi-Fi too?'],
      [PLAYER, 'Backgammon and domino. Yes, on Wi-Fi and mobile data.'],
      [SUPPORT, 'We can see it here now. A repair is being tested, it should reach you this week.'],
      [PLAYER, 'Great, thank you!'],
    ],
  },
  {
    id: 'complaint-escalated',
    userId: PLAYER,
    subject: 'Withdrawal sent to the wrong wallet',
    description: 'The address in the confirmation is not the one that I had entered.',
    category: 'financial',
    priority: 'urgent',
    status: 'escalated',
    hoursAgo: 73,
    messages: [
      [SUPPORT, 'This goes to our payments team right away. Please do not start another withdrawal until they have written to you.'],
      [PLAYER, 'I have changed my password as well.'],
    ],
  },
  {
    id: 'complaint-resolved',
    userId: PLAYER,
    subject: 'Cannot change my phone number',
    description: 'The code never arrives at the new number.',
    category: 'account',
    priority: 'medium',
    status: 'resolved',
    hoursAgo: 220,
    messages: [
      [SUPPORT, 'The country code was missing. I have corrected it, please try once more.'],
      [PLAYER, 'Works now.'],
    ],
  },
  {
    id: 'complaint-closed',
    userId: PLAYER,
    subject: 'Rude messages in the lobby',
    description: 'Somebody writes insults after every match.',
    category: 'other',
    priority: 'low',
    status: 'closed',
    hoursAgo: 610,
    messages: [[SUPPORT, 'This player has been warned. You can also block players on their profile.']],
  },
]
