export type ThemeRarity = 'free' | 'common' | 'rare' | 'epic' | 'legendary'

export interface ThemeUnlockRule {
  type: 'free' | 'gamesPlayed' | 'gamesWon' | 'winStreak' | 'vipLevel' | 'chessWon'
  value: number
  labelEn: string
  labelAr: string
}

export interface BoardTheme {
  id: string
  name: string
  nameAr: string
  description: string
  descriptionAr: string
  lightSquare: string
  darkSquare: string
  /** Laid over the square's own colour, as `lastMoveBg` is. */
  selectedBg: string
  lastMoveBg: string
  legalMoveDot: string
  captureRing: string
  checkGlow: string
  borderColor: string
  /** Coordinates on light squares; `labelDark` those on dark ones. */
  labelLight: string
  labelDark: string
  pieceFilter?: string
  boardBg?: string
  rarity: ThemeRarity
  unlock: ThemeUnlockRule
  preview: string
}

const free: ThemeUnlockRule = { type: 'free', value: 0, labelEn: 'Free', labelAr: 'مجاني' }

function glow(centre: string, edge = 'rgba(255,0,0,0)'): string {
  return `radial-gradient(ellipse at center, ${centre} 0%, ${edge} 70%)`
}

function halves(first: string, second: string): string {
  return `linear-gradient(135deg, ${first} 50%, ${second} 50%)`
}

type DerivedColour = 'captureRing' | 'labelLight' | 'labelDark' | 'preview'

/** The colours that a theme doesn't name follow from those of its squares. */
const theme = (own: Omit<BoardTheme, DerivedColour> & Partial<BoardTheme>): BoardTheme => ({
  captureRing: own.legalMoveDot,
  labelLight: own.darkSquare,
  labelDark: own.lightSquare,
  preview: halves(own.lightSquare, own.darkSquare),
  ...own,
})

const classic = theme({
  id: 'classic',
  name: 'Classic',
  nameAr: 'كلاسيكي',
  description: 'Traditional amber wood board',
  descriptionAr: 'رقعة خشبية كهرمانية تقليدية',
  lightSquare: '#f0d9b5',
  darkSquare: '#b58863',
  selectedBg: 'rgba(20, 85, 200, 0.5)',
  lastMoveBg: 'rgba(255, 255, 0, 0.4)',
  legalMoveDot: 'rgba(0, 0, 0, 0.25)',
  checkGlow: glow('rgba(255,0,0,0.6)'),
  borderColor: '#8b6914',
  rarity: 'free',
  unlock: free,
})

export const BOARD_THEMES: readonly BoardTheme[] = [
  classic,
  theme({
    id: 'forest',
    name: 'Forest',
    nameAr: 'الغابة',
    description: 'Natural green tones',
    descriptionAr: 'ألوان خضراء طبيعية',
    lightSquare: '#eeeed2',
    darkSquare: '#769656',
    selectedBg: 'rgba(20, 85, 30, 0.5)',
    lastMoveBg: 'rgba(155, 199, 0, 0.41)',
    legalMoveDot: 'rgba(0, 0, 0, 0.2)',
    checkGlow: glow('rgba(255,0,0,0.6)'),
    borderColor: '#4a7030',
    rarity: 'free',
    unlock: free,
  }),
  theme({
    id: 'ocean',
    name: 'Ocean',
    nameAr: 'المحيط',
    description: 'Cool blue sea tones',
    descriptionAr: 'ألوان بحرية زرقاء',
    lightSquare: '#dee3e6',
    darkSquare: '#8ca2ad',
    selectedBg: 'rgba(20, 85, 200, 0.5)',
    lastMoveBg: 'rgba(0, 150, 255, 0.3)',
    legalMoveDot: 'rgba(0, 0, 0, 0.2)',
    checkGlow: glow('rgba(255,50,50,0.6)'),
    borderColor: '#5a7a8a',
    rarity: 'free',
    unlock: free,
  }),
  theme({
    id: 'marble',
    name: 'Marble',
    nameAr: 'رخام',
    description: 'Elegant white marble',
    descriptionAr: 'رخام أبيض أنيق',
    lightSquare: '#f5f5f0',
    darkSquare: '#b0b0a8',
    selectedBg: 'rgba(100, 100, 200, 0.4)',
    lastMoveBg: 'rgba(180, 180, 0, 0.3)',
    legalMoveDot: 'rgba(0, 0, 0, 0.18)',
    checkGlow: glow('rgba(255,0,0,0.6)'),
    borderColor: '#888880',
    labelLight: '#999990',
    labelDark: '#f0f0e8',
    rarity: 'common',
    unlock: { type: 'gamesPlayed', value: 5, labelEn: 'Play 5 games', labelAr: 'العب 5 مباريات' },
  }),
  theme({
    id: 'walnut',
    name: 'Walnut',
    nameAr: 'جوز',
    description: 'Rich dark wood',
    descriptionAr: 'خشب جوز داكن فاخر',
    lightSquare: '#d2a86b',
    darkSquare: '#6b3a1f',
    selectedBg: 'rgba(255, 170, 0, 0.5)',
    lastMoveBg: 'rgba(255, 200, 0, 0.35)',
    legalMoveDot: 'rgba(255, 255, 255, 0.3)',
    checkGlow: glow('rgba(255,60,60,0.7)'),
    borderColor: '#4a2810',
    rarity: 'common',
    unlock: { type: 'gamesPlayed', value: 15, labelEn: 'Play 15 games', labelAr: 'العب 15 مباراة' },
  }),
  theme({
    id: 'midnight',
    name: 'Midnight',
    nameAr: 'منتصف الليل',
    description: 'Dark navy elegance',
    descriptionAr: 'أناقة كحلية داكنة',
    lightSquare: '#c8ccd0',
    darkSquare: '#2c3e50',
    selectedBg: 'rgba(52, 152, 219, 0.5)',
    lastMoveBg: 'rgba(52, 152, 219, 0.3)',
    legalMoveDot: 'rgba(255, 255, 255, 0.35)',
    checkGlow: glow('rgba(255,60,60,0.7)'),
    borderColor: '#1a252f',
    rarity: 'common',
    unlock: { type: 'gamesPlayed', value: 30, labelEn: 'Play 30 games', labelAr: 'العب 30 مباراة' },
  }),
  theme({
    id: 'rosegold',
    name: 'Rose Gold',
    nameAr: 'ذهب وردي',
    description: 'Luxurious pink gold tones',
    descriptionAr: 'ألوان ذهبية وردية فاخرة',
    lightSquare: '#f8e8e0',
    darkSquare: '#c4836a',
    selectedBg: 'rgba(196, 131, 106, 0.6)',
    lastMoveBg: 'rgba(248, 200, 180, 0.5)',
    legalMoveDot: 'rgba(120, 50, 30, 0.3)',
    checkGlow: glow('rgba(255,0,0,0.6)'),
    borderColor: '#a0604a',
    rarity: 'rare',
    unlock: { type: 'gamesWon', value: 5, labelEn: 'Win 5 games', labelAr: 'اربح 5 مباريات' },
  }),
  theme({
    id: 'emerald',
    name: 'Emerald',
    nameAr: 'زمرد',
    description: 'Rich emerald crystal board',
    descriptionAr: 'رقعة كريستال زمردية فاخرة',
    lightSquare: '#d4edda',
    darkSquare: '#28744a',
    selectedBg: 'rgba(40, 116, 74, 0.6)',
    lastMoveBg: 'rgba(100, 220, 140, 0.4)',
    legalMoveDot: 'rgba(0, 50, 20, 0.3)',
    checkGlow: glow('rgba(255,50,0,0.6)'),
    borderColor: '#1a5030',
    rarity: 'rare',
    unlock: { type: 'gamesWon', value: 15, labelEn: 'Win 15 games', labelAr: 'اربح 15 مباراة' },
  }),
  theme({
    id: 'royal',
    name: 'Royal',
    nameAr: 'ملكي',
    description: 'Purple and gold royalty',
    descriptionAr: 'بنفسجي وذهبي ملكي',
    lightSquare: '#e8dcf0',
    darkSquare: '#6b3fa0',
    selectedBg: 'rgba(180, 140, 255, 0.5)',
    lastMoveBg: 'rgba(180, 140, 255, 0.3)',
    legalMoveDot: 'rgba(50, 0, 80, 0.3)',
    checkGlow: glow('rgba(255,200,0,0.6)', 'rgba(255,150,0,0)'),
    borderColor: '#4a2a70',
    rarity: 'rare',
    unlock: { type: 'gamesWon', value: 30, labelEn: 'Win 30 games', labelAr: 'اربح 30 مباراة' },
  }),
  theme({
    id: 'ice',
    name: 'Ice Crystal',
    nameAr: 'كريستال ثلجي',
    description: 'Frozen ice beauty',
    descriptionAr: 'جمال الثلج المتجمد',
    lightSquare: '#e8f4f8',
    darkSquare: '#5ba4c9',
    selectedBg: 'rgba(91, 164, 201, 0.5)',
    lastMoveBg: 'rgba(150, 220, 255, 0.4)',
    legalMoveDot: 'rgba(0, 50, 100, 0.3)',
    checkGlow: glow('rgba(255,100,100,0.6)'),
    borderColor: '#3a7a9a',
    rarity: 'epic',
    unlock: { type: 'winStreak', value: 5, labelEn: '5 win streak', labelAr: '5 انتصارات متتالية' },
  }),
  theme({
    id: 'obsidian',
    name: 'Obsidian',
    nameAr: 'سبج',
    description: 'Dark volcanic glass',
    descriptionAr: 'زجاج بركاني داكن',
    lightSquare: '#5a5a5a',
    darkSquare: '#1a1a1a',
    selectedBg: 'rgba(200, 200, 200, 0.3)',
    lastMoveBg: 'rgba(255, 255, 255, 0.15)',
    legalMoveDot: 'rgba(255, 255, 255, 0.35)',
    checkGlow: glow('rgba(255,50,50,0.7)'),
    borderColor: '#0a0a0a',
    labelDark: '#888',
    pieceFilter: 'drop-shadow(0 0 2px rgba(255,255,255,0.5))',
    rarity: 'epic',
    unlock: { type: 'winStreak', value: 10, labelEn: '10 win streak', labelAr: '10 انتصارات متتالية' },
  }),
  theme({
    id: 'cherry',
    name: 'Cherry Blossom',
    nameAr: 'زهر الكرز',
    description: 'Soft pink blossoms',
    descriptionAr: 'أزهار وردية ناعمة',
    lightSquare: '#fce4ec',
    darkSquare: '#e57398',
    selectedBg: 'rgba(229, 115, 152, 0.5)',
    lastMoveBg: 'rgba(255, 183, 213, 0.5)',
    legalMoveDot: 'rgba(100, 0, 30, 0.25)',
    checkGlow: glow('rgba(255,0,0,0.5)'),
    borderColor: '#c0506a',
    rarity: 'epic',
    unlock: { type: 'chessWon', value: 50, labelEn: 'Win 50 chess games', labelAr: 'اربح 50 مباراة شطرنج' },
  }),
  theme({
    id: 'golden',
    name: 'Golden Luxury',
    nameAr: 'ذهبي فاخر',
    description: 'Pure gold luxury board',
    descriptionAr: 'رقعة ذهبية فاخرة',
    lightSquare: '#fdf0d0',
    darkSquare: '#c9a23a',
    selectedBg: 'rgba(201, 162, 58, 0.6)',
    lastMoveBg: 'rgba(255, 215, 0, 0.4)',
    legalMoveDot: 'rgba(100, 70, 0, 0.35)',
    checkGlow: glow('rgba(255,0,0,0.6)'),
    borderColor: '#a08020',
    rarity: 'legendary',
    unlock: { type: 'vipLevel', value: 1, labelEn: 'VIP Level 1', labelAr: 'مستوى VIP 1' },
  }),
  theme({
    id: 'neon',
    name: 'Neon Cyber',
    nameAr: 'نيون سايبر',
    description: 'Futuristic neon glow',
    descriptionAr: 'توهج نيون مستقبلي',
    lightSquare: '#1a1a2e',
    darkSquare: '#0f0f1a',
    selectedBg: 'rgba(0, 255, 255, 0.3)',
    lastMoveBg: 'rgba(0, 255, 150, 0.2)',
    legalMoveDot: 'rgba(0, 255, 255, 0.5)',
    captureRing: 'rgba(255, 0, 255, 0.5)',
    checkGlow: glow('rgba(255,0,100,0.7)', 'rgba(255,0,100,0)'),
    borderColor: '#00ffff',
    labelLight: '#00cccc',
    labelDark: '#00ffff',
    pieceFilter: 'drop-shadow(0 0 4px rgba(0,255,255,0.6))',
    boardBg: 'linear-gradient(135deg, #0a0a20, #1a0a30)',
    rarity: 'legendary',
    unlock: { type: 'vipLevel', value: 3, labelEn: 'VIP Level 3', labelAr: 'مستوى VIP 3' },
    preview: halves('#1a1a2e', '#00ffff'),
  }),
  theme({
    id: 'cosmic',
    name: 'Cosmic',
    nameAr: 'كوني',
    description: 'Galaxy space board',
    descriptionAr: 'رقعة فضائية مجرّية',
    lightSquare: '#2d1b69',
    darkSquare: '#0d0628',
    selectedBg: 'rgba(150, 100, 255, 0.4)',
    lastMoveBg: 'rgba(100, 50, 200, 0.3)',
    legalMoveDot: 'rgba(200, 150, 255, 0.5)',
    checkGlow: glow('rgba(255,100,200,0.7)', 'rgba(255,0,150,0)'),
    borderColor: '#6a3fa0',
    labelLight: '#6a3fa0',
    labelDark: '#c8a0ff',
    pieceFilter: 'drop-shadow(0 0 3px rgba(200,150,255,0.7))',
    boardBg: 'linear-gradient(135deg, #0d0628, #2d1b69, #0d0628)',
    rarity: 'legendary',
    unlock: { type: 'vipLevel', value: 5, labelEn: 'VIP Level 5', labelAr: 'مستوى VIP 5' },
  }),
]

export function defaultBoardTheme(): BoardTheme {
  return classic
}
