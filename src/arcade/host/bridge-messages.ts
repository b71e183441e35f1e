import { isRecord } from '@/core/records/read-values'

/**
 * Games speak in one of two forms and are answered in theirs: objects with the result beside the id, or, as the kit at
 * "/games/jebo-sdk.js" does, JSON text with a type for every answer and the result under "payload".
 */
export type BridgeForm = 'object' | 'kit'

const REQUEST_TYPES = [
  'init',
  'get_player',
  'get_session_token',
  'debit',
  'credit',
  'end_session',
  'report_score',
  'close',
  'show_toast',
  'get_platform_info',
  'set_data',
  'get_data',
] as const

type RequestType = (typeof REQUEST_TYPES)[number] | 'ping'

/** The kit's types: what each one asks for, and the type of its answer. */
const KIT_TYPES = new Map<unknown, { asks: RequestType; reply: string }>([
  ['game_init', { asks: 'init', reply: 'init_response' }],
  ['game_ping', { asks: 'ping', reply: 'init_response' }],
  ['debit', { asks: 'debit', reply: 'debit_response' }],
  ['credit', { asks: 'credit', reply: 'credit_response' }],
  ['end_session', { asks: 'end_session', reply: 'session_end_response' }],
  ['report_score', { asks: 'report_score', reply: 'score_response' }],
  ['close_request', { asks: 'close', reply: '' }],
  ['show_toast', { asks: 'show_toast', reply: '' }],
  ['get_platform_info', { asks: 'get_platform_info', reply: 'get_platform_info_response' }],
  ['set_data', { asks: 'set_data', reply: 'set_data_response' }],
  ['get_data', { asks: 'get_data', reply: 'get_data_response' }],
])

/** The kit raises "ready" by itself. */
const KIT_EVENTS = { ready: null, balanceUpdate: 'balance_update', pause: 'pause', resume: 'resume' }

export type HostEvent = keyof typeof KIT_EVENTS

export interface GameRequest {
  form: BridgeForm
  asks: RequestType
  payload: Record<string, unknown> | undefined
  /** Goes back as it came. */
  id: unknown
  /** The type of the answer, in the kit's form. */
  reply: string
}

type Fields = Record<string, unknown>

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

/** Null for whatever isn't a game's request. */
export function readGameRequest(data: unknown): GameRequest | null {
  const isText = typeof data === 'string'
  const message = isText ? parsed(data) : data
  if (!isRecord(message) || message.source !== 'jebo-game-sdk') return null
  const payload = isRecord(message.payload) ? message.payload : undefined
  if (isText) {
    const kit = KIT_TYPES.get(message.type)
    return kit === undefined ? null : { form: 'kit', ...kit, payload, id: message.id }
  }
  const asks = REQUEST_TYPES.find((type) => type === message.type)
  return asks === undefined ? null : { form: 'object', asks, payload, id: message.id, reply: '' }
}

export function replyMessage({ form, reply, id }: GameRequest, fields: Fields): unknown {
  const source = 'jebo-platform'
  return form === 'kit' ? JSON.stringify({ source, type: reply, payload: fields, id }) : { source, id, ...fields }
}

/** Null where the form has no such event. */
export function eventMessage(form: BridgeForm, event: HostEvent, fields: Fields = {}): unknown {
  const source = 'jebo-platform'
  if (form === 'object') return { source, event, ...fields }
  const type = KIT_EVENTS[event]
  return type && JSON.stringify({ source, type, payload: fields })
}
