import * as Events from '#framework/events';

/** One of the four ways of forging an equipment slot. */
export interface ForgeKind {
  readonly type: 1 | 2 | 3 | 4;
  /** Property of `EquipLevelInfo` that stores the level. */
  readonly level: 'intensifyLv' | 'gemLv' | 'castingLv' | 'newGemLv';
  /** Template for the keys of the hero attributes from this way of forging, see `GivenAtts`. */
  readonly template: string;
  readonly funcId: number;
  /** Type of the suit whose conditions count the forge levels. */
  readonly suitType: number;
  /** Event that is raised when the level has changed. */
  readonly event:
    | typeof Events.equipIntensified
    | typeof Events.equipGemmed
    | typeof Events.equipCast
    | typeof Events.equipCameoed;
  readonly redPoint: number;
  /** ID of the message shown at the highest level. */
  readonly maximum: string;
}

/** Intensifying, called 强化 in the game. */
export const INTENSIFY: ForgeKind = {
  type: 1,
  level: 'intensifyLv',
  template: 'HeroE_sId_{0}_qLv_{1}',
  funcId: 40010,
  suitType: 4,
  event: Events.equipIntensified,
  redPoint: 40100,
  maximum: 'equip_intensify_lv_max',
};

/** Refining, called 精炼 in the game. */
export const GEM: ForgeKind = {
  type: 2,
  level: 'gemLv',
  template: 'HeroE_sId_{0}_gemLv_{1}',
  funcId: 40020,
  suitType: 5,
  event: Events.equipGemmed,
  redPoint: 40200,
  maximum: 'equip_gem_lv_max',
};

/** Casting, called 铸魂 in the game. */
export const CASTING: ForgeKind = {
  type: 3,
  level: 'castingLv',
  template: 'HeroE_sId_{0}_castLv_{1}',
  funcId: 40030,
  suitType: 6,
  event: Events.equipCast,
  redPoint: 40300,
  maximum: 'equip_casting_lv_max',
};

/** Cameo gems, called 宝石镶嵌 in the game. */
export const CAMEO: ForgeKind = {
  type: 4,
  level: 'newGemLv',
  template: 'HeroE_sId_{0}_nGemLv_{1}',
  funcId: 40060,
  suitType: 7,
  event: Events.equipCameoed,
  redPoint: 40400,
  maximum: 'equip_gem_lv_max',
};

export const FORGE_KINDS = [INTENSIFY, GEM, CASTING, CAMEO];
