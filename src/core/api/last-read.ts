import type { UseQueryResult } from '@tanstack/react-query'

/** For money: what couldn't be read again isn't known, whatever it was before. */
export const lastRead = <Data>({ data, isError }: Pick<UseQueryResult<Data>, 'data' | 'isError'>): Data | undefined =>
  isError ? undefined : data
