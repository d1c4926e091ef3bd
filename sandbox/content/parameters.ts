import { table } from './table';

/** Parameters whose values operators can change. The client has the same default values. */
export const defaults = table('SystemParamData', {
  BOSS_PERSONAL_CHALLEGE_MAX_NUM: 1,
  COLLECT_AWARD: 227,
  CUTSOUL_SPEEDUP: { itemId: 28, num: 1, marketId: 222 },
  CUTSOUlEXP_ADDATT: 20,
  CUTSOUl_BOSS_MAXNUM_TIME: { countMax: 5 },
  DART_CAR_COST_TIME: 900,
  DART_CAR_MAX_LV_COST: 200,
  DART_CAR_NUM: 3,
  DART_CAR_PAGE_LIMIT: 5,
  DART_CAR_RECORD_MAX_NUM: 10,
  DART_CAR_SPEED: 12_000,
  FOCUS_AWARD: 227,
  GIVE_HAND_TIMES: 10,
  GUIDE_AWARD: 227,
  HERO_CHARGE_SPEED: 1,
  HERO_EQUIPS_UP: 300,
  KING_REFLASH_CD: 5,
  MOVE_TARGET_CHECK_RANGE: 30,
  OFFER_AUTO_CHALLENGE_TIME: 10,
  ONE_CLICK_UP_TIMEOUT: 500,
  ROB_DART_CAR_NUM: 3,
  SCRAMBLE_BOSS_MARKET_ID: 242,
  SCRAMBLE_BOSS_REFRESH_TIME: 1800,
  SCRAMBLE_BOSS_RESET_TIME: 1500,
  SEEK_HELP_TIMES: 10,
  START_GAME_AUTO_TIME: 5,
  THREE_RUN_SPEED: 10,
  VIP_POINT_ITEM_ID: 25,
  WORLD_MSG_SECONDS: 10,
});

export const rules = table('SystemParamData', {
  BOSS_HP_BAR_NUM: {
    1: { min: 0, max: 10_000, barNum: 1 },
    2: { min: 10_001, max: 1_000_000, barNum: 5 },
    3: { min: 1_000_001, max: 1_000_000_000, barNum: 20 },
  },
  // Minimum distance of units from the edge of the screen, in pixels. Bosses are wider than heroes.
  BOUNDARY_WIDTH: { master: 70, hero: 70, monster: 120 },
  HERO_MOVE_DATUM_LINE: { left: 0.19 },
  BAG_NUM_LIMIT_WARNING: { 1: 5, 2: 5 },
  INGOT_EXCHANGE_RATIO: 10,
});

/** Positions of figures in windows, for example when an item unlocks a companion. */
export const places = table('SystemParamData', {
  ACTIVATE_ITEM_EFFECT_POS: {
    hero: { top: 346, bottom: 30, scale: 1 },
    pet: { top: 296, bottom: 30, scale: 1 },
    peri: { top: 296, bottom: 10, scale: 1 },
    title: { top: 120, bottom: 40, scale: 1 },
    exterior: { top: 346, bottom: 30, scale: 1 },
    // Items that unlock exteriors of war spirits, whose figures are larger.
    ...Object.fromEntries([7305, 7306, 7307, 7308].map(id => [id, { top: 346, bottom: 30, scale: 0.75 }])),
  },
  RECHARGE_PRE_ITEM_EFFECT_POS: {
    hero: { top: 300, bottom: 40, scale: 1 },
    pet: { top: 220, bottom: 40, scale: 1 },
  },
  SEEK_ALTAR_SPECIAL_EFFECT_POS: { hero: { ey: 0, sy: 60, ty: 0, minscale: 0.3, maxscale: 1 } },
});
