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
