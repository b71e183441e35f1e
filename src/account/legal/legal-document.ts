import type { LucideIcon } from 'lucide-react'

/** One text per language that the legal documents are written in. */
export interface Bilingual {
  en: string
  ar: string
}

interface LabelledItem {
  label: Bilingual
  text: Bilingual
}

export type LegalBlock =
  | { kind: 'paragraph'; text: Bilingual }
  | { kind: 'list'; heading?: Bilingual; items: readonly (Bilingual | LabelledItem)[] }

interface LegalSection {
  title: Bilingual
  blocks: readonly LegalBlock[]
}

export interface LegalDocument {
  icon: LucideIcon
  title: Bilingual
  updated: Bilingual
  sections: readonly LegalSection[]
}

/** An English text with its Arabic counterpart. */
export const both = (en: string, ar: string): Bilingual => ({ en, ar })

export const paragraph = (en: string, ar: string): LegalBlock => ({ kind: 'paragraph', text: both(en, ar) })

export const list = (...items: readonly (Bilingual | LabelledItem)[]): LegalBlock => ({ kind: 'list', items })

export const lastUpdated = both('Last Updated: February 25, 2026', 'آخر تحديث: 25 فبراير 2026')
