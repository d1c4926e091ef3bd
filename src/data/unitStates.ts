/** Main states of a unit in a fight. A unit has exactly one of them. */
export const State = {
  NONE: 0,
  STOP: 1,
  RUN: 2,
  SKILL: 3,
  DEFENCE: 4,
  /** Unused in this project, but kept for extensions. */
  FLY: 5,
  /** Unused in this project, but kept for extensions. */
  FIX: 6,
  DEAD: 7,
  IDLE: 8,
  ENTER: 9,
  EXEUNT: 10,
  CHARGE: 11,
  /** Unused in this project, but kept for extensions. */
  FLOAT_DOWN: 12,
  FLY_LAND: 13,
  LAND_IDLE: 14,
  RANDOM: 15,
  RELIVE: 16,
  TRANS_ENTER: 17,
} as const;

/**
 * Additional states of a unit, which can have several of them. If one of the first four was added several times, it
 * only ends when it was removed the same number of times.
 */
export const Control = {
  /** Hits don't interrupt the unit. */
  BATI: 1,
  FROZEN: 2,
  /** The unit is invincible. */
  WUDI: 3,
  LOCK: 4,
  HIT_STIFF: 100,
  IN_AIR: 101,
  LYING: 102,
  HURT: 103,
} as const;
