/** Whom each user follows. The player's friends are u-201, u-206 and u-209. */
export const followSeeds: Record<string, string[]> = {
  'u-101': ['u-201', 'u-206', 'u-209', 'u-204', 'u-211'],
  'u-102': ['u-201'],
  'u-201': ['u-101', 'u-102', 'u-206'],
  'u-202': ['u-101'],
  'u-205': ['u-101', 'u-102'],
  'u-206': ['u-101', 'u-201'],
  'u-209': ['u-101'],
  'u-210': ['u-102'],
}

/** Whom each user has asked to become a friend. */
export const requestSeeds: Record<string, string[]> = {
  'u-101': ['u-213'],
  'u-207': ['u-101'],
  'u-212': ['u-101'],
  'u-204': ['u-102'],
}
