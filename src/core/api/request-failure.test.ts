/*
 * Checks which words `failureText` picks: `error` before `message`, and the caller's own text
 * where the body is empty, no JSON or without a text, or the error is no `RequestFailure`.
 */
import { expect, test } from 'vitest'
import { failureText, RequestFailure } from '@/core/api/request-failure'

test.each([
  [new RequestFailure(400, '{"error":"Too little money.","message":"Bad request"}'), 'Too little money.'],
  [new RequestFailure(404, '{"message":"No such game."}'), 'No such game.'],
  [new RequestFailure(500, '{"error":{"code":7}}'), 'Not saved'],
  [new RequestFailure(502, '<html><h1>Bad gateway</h1></html>'), 'Not saved'],
  [new RequestFailure(503, ''), 'Not saved'],
  [new TypeError('Failed to fetch'), 'Not saved'],
])('%s reads as "%s"', (error, text) => expect(failureText(error, 'Not saved')).toBe(text))
