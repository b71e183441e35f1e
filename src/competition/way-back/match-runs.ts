import { storedSetting } from '@/core/storage/stored-setting'

/** Whether the player had a running match when that was last known: the way back to it comes later than the header. */
export const matchRuns = storedSetting('jebo_match_runs', false)
