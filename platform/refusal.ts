/** An answer outside 2xx, thrown wherever a rule says no. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly errorCode?: string,
  ) {
    super(message)
  }
}

export function refuse(status: number, error: string, errorCode?: string): never {
  throw new Refusal(status, error, errorCode)
}

export function requireOrder(least: unknown, most: unknown): void {
  if (Number(least) > Number(most)) refuse(400, 'The smallest value is above the largest one.')
}
