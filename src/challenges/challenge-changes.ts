/*
 * Sends a user's changes to challenges and to the challengers they follow. Creating and joining
 * pass through orRefusal and give the challenge read from the answer, while the other calls return
 * the result of sendApiRequest as it is.
 */
import type { Challenge, ChallengeCreateRequest } from '@/challenges/challenge-records'
import { readChallenge } from '@/challenges/challenge-records'
import { orRefusal } from '@/challenges/use-stake-refusal'
import { apiPath } from '@/core/api/api-path'
import { readJson } from '@/core/api/read-json'
import { sendApiRequest } from '@/core/api/send-api-request'

/**
 * Gives null when the answer isn't a record with a usable id, so callers have to handle a missing
 * challenge.
 */
async function readAnswer(response: Response): Promise<Challenge | null> {
  return readChallenge(await readJson(response))
}

export const createChallenge = async (request: ChallengeCreateRequest) =>
  readAnswer(await orRefusal(sendApiRequest('POST', '/api/challenges', request)))

export const joinChallenge = async (id: string) =>
  readAnswer(await orRefusal(sendApiRequest('POST', apiPath`/api/challenges/${id}/join`)))

/** Cancels a waiting challenge or leaves a running one. */
export const withdrawFromChallenge = (id: string) => sendApiRequest('POST', apiPath`/api/challenges/${id}/withdraw`)

export const followChallenger = (followedId: string) => sendApiRequest('POST', '/api/challenger-follows', { followedId })

export const unfollowChallenger = (followedId: string) =>
  sendApiRequest('DELETE', apiPath`/api/challenger-follows/${followedId}`)
