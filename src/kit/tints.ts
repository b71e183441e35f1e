const tint = (family: string) => ({
  /** For text and icons. */
  text: `tint ${family} text-(--tint-text)`,
  /** For badges and icon tiles. */
  soft: `tint ${family} bg-(--tint)/15 text-(--tint-strong)`,
  /** Like `soft`, where a picture or another colour may lie behind it. */
  opaque: `tint ${family} bg-[color-mix(in_oklab,var(--tint)_18%,var(--card))] text-(--tint-strong)`,
  border: `tint ${family} border-(--tint)/30`,
  /** With `bg-linear-to-br` or its like. */
  gradient: `tint ${family} from-(--tint)/20 to-(--tint)/10`,
})

/** The families of colour that mean a level, a gift, a game or a kind, never a state: those have tokens of their own. */
export const tints = {
  amber: tint('tint-amber'),
  blue: tint('tint-blue'),
  cyan: tint('tint-cyan'),
  emerald: tint('tint-emerald'),
  fuchsia: tint('tint-fuchsia'),
  gray: tint('tint-gray'),
  green: tint('tint-green'),
  indigo: tint('tint-indigo'),
  lime: tint('tint-lime'),
  orange: tint('tint-orange'),
  pink: tint('tint-pink'),
  purple: tint('tint-purple'),
  red: tint('tint-red'),
  rose: tint('tint-rose'),
  sky: tint('tint-sky'),
  slate: tint('tint-slate'),
  teal: tint('tint-teal'),
  violet: tint('tint-violet'),
  yellow: tint('tint-yellow'),
}

export type Tint = keyof typeof tints
