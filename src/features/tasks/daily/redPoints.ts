/** Codes of the red points in the daily window. `bindDailyRed` checks them, not `RedManager`. */
export const Red = {
  MISSIONS: 40_001,
  MENTOR: 40_002,
  TEAM: 40_003,
  HANG_UP: 40_004,
  PRESTIGE: 40_005,
  MISSIONS_DAILY: 40_006,
  MISSIONS_LIMITED: 40_007,
  MISSIONS_MONTH: 40_008,
  AWARD: 40_009,
  START_EXP: 40_011,
  RISE: 40_012,
  MENTOR_REWARD: 40_013,
  TEAM_REWARD: 40_014,
  RECOVER: 40_015,
} as const;
