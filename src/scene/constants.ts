import { SceneType } from '#data/scenes';

/** Values of `wavePosType`: places where the camera stops for a wave. */
export const WavePlaces = { LISTED: 1, EVEN: 2, NONE: 3 } as const;

/** Keys of `boundarys`: the unit that the camera follows, all other heroes, and monsters. */
export const Mover = { MASTER: 1, HERO: 2, MONSTER: 3 } as const;

/**
 * Reasons for `clientLeaveScene`. With `NOW`, units leave immediately. With `AFTER_DEATH`, a dying unit first
 * finishes its death.
 */
export const Leave = { NOW: 1, FADE_OUT: 2, EXIT: 3, AFTER_DEATH: 4 } as const;

/** Flags that describe the effect of a buff, for example a critical hit. Several flags can be set. */
export const Report = {
  CRITICAL: 2,
  PARRIED: 4,
  IMMUNE: 8,
  REFLECTED: 16,
  LIFE_STEAL: 32,
  HEAL: 64,
  REMOVED: 128,
  EXECUTE: 256,
  SHIELDED: 512,
  PURSUIT: 1024,
  FATAL: 2048,
  PIERCING: 4096,
} as const;

/** Values of `monsterType`. Other monsters have no special type. */
export const MonsterType = { BOSS: 3, STRONG: 4 } as const;

/** Types of scenes with a series of bosses: demon slaying, dark tower and soul tower. */
export const BOSS_SERIES: readonly number[] = [
  SceneType.DEMON_SLAYING,
  SceneType.DARK_TOWER,
  SceneType.SOUL_TOWER,
];

/** ID of the bullet that kills all monsters except bosses. */
export const CLEARING_BULLET = 1001;

/** Number of the sound channel for fights. */
export const BATTLE_CHANNEL = 6;

/** Events for which the scripts of plots can wait. */
export const PlotEvent = {
  AVATAR_ENTERED: 'ZJRCH',
  AVATAR_LANDED: 'ZJDDQSH',
  SOLDIER_ENTERED: 'WJRCH',
  BOSS_ENTERED: 'BOSSRCH',
  TRANSFORM_READY: 'BSJNKSF',
  PET_READY: 'LCJNKSF',
  PERI_READY: 'MSJNKSF',
  WAVE_OVER: 'BCJSH',
  BATTLE_OVER: 'ZDJSH',
  BOSS_AVAILABLE: 'GQBOSSKTZ',
  BOSS_CHALLENGED: 'TZGQBOSS',
  TOWER_BOSS_WON: 'HAZTBOSSJSH',
  TOWER_BOSS_LOST: 'HAZTTZBOSSSB',
} as const;

/**
 * Values of `enterType` for pets and peris: the place where they appear. `SCREEN` is the centre of the view, and
 * `SCREEN_TOP` is above it. `BEFORE` and `BEHIND` are beside the player's avatar. `RIDING` and `CARRYING` are at the
 * avatar's position. With `BEFORE` and `RIDING`, the companion is drawn in front of the avatar, with `BEHIND` and
 * `CARRYING` behind it.
 */
export const EnterType = { SCREEN: 1, SCREEN_TOP: 2, BEFORE: 3, RIDING: 4, BEHIND: 5, CARRYING: 6 } as const;
