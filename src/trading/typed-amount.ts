import { withPoint } from '@/core/money/money'

/** What somebody typed as an amount, with as many decimals as they like; nothing for what could be read in two ways, such as "1,000". */
export function typedAmount(text: string): number | undefined {
  const amount = withPoint(text)
  return /^(\d+(\.\d*)?|\.\d+)$/.test(amount.trim()) ? Number(amount) : undefined
}
