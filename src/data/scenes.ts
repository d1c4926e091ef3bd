/** Types of scenes, as in the table RoomData. Fights in the first group are calculated by the client. */
export const SceneType = {
  MAIN_STAGE: 1,
  PLOT: 2,
  MATERIAL_DUNGEON: 3,
  PERSONAL_BOSS: 7,
  TOWER: 9,
  LADDER: 10,
  DREAM: 11,
  LIMITED_CHALLENGE: 13,
  ESCORT: 14,
  TEAM_DUNGEON: 15,
  ABYSS: 18,
  DUEL_KING: 19,
  MENTOR_DUNGEON: 21,
  KING_HONOR_ROBOT: 22,
  OVERLORD: 24,
  SCRAMBLE_BOSS: 25,
  SPECIAL_BOSS: 26,
  DEMON_SLAYING: 27,
  DARK_TOWER: 28,
  SOUL_TOWER: 29,

  // The server calculates these fights.
  WORLD_BOSS: 100,
  GUILD_BEAST: 101,
  BLOODY_BATTLE: 103,
  BATTLEGROUND_FIGHT: 104,
  CROSS_BOSS: 107,
  GUILD_STAGE: 108,
  CAMP_FIGHT: 109,
  MARRIAGE_DUNGEON: 110,
  KING_HONOR: 111,
  UNDERTOWN: 113,
  BEFAIL_BOSS: 114,
  MONSTER_NIAN: 115,
  WANTED_ORDER: 116,
  OUTSIDE_BOSS: 117,

  // Cities
  GUILD_CITY: 201,
  BATTLEGROUND: 301,
  CROSS_BOSS_CITY: 302,
  THREE_CAMPS: 303,
  PASSION_CHAT: 305,
} as const;

/** Result of a battle, as the server sends it. */
export const Outcome = { VICTORY: 1, DEFEAT: 2 } as const;
