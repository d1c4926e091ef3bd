/*
 * Derives all VIP levels from the list `points`, where the position of an entry is the level, from
 * 0 to 15. `rightsOf` computes the benefits of a level, and `vipLevels` uses them twice: as fields
 * of the row and as the source of the lines that describe the level. Each level above 0 also has a
 * gift, whose drop group in `vipGifts` is tied to the level row by its ID. A change to a formula
 * in `rightsOf` therefore changes data and description together.
 */
import { sweep as specialSweep } from '../bosses/special';
import { gold, item } from '../drops';
import { group, messages, redPoints, table } from '../table';

/** VIP points that each level requires. Players get one point for each tenth of a yuan. */
const points = [
  0, 60, 300, 1000, 2000, 5000, 10_000, 20_000, 30_000, 50_000, 80_000, 120_000, 180_000, 260_000, 360_000,
  500_000,
];
/** First VIP level that is called SVIP. */
const FIRST_SUPER = 13;
/**
 * The gift of level n is drop group `GIFTS + n`, so the IDs run from 19_101 to 19_115. `vipGifts`
 * and `giftId` must use the same sum.
 */
const GIFTS = 19_100;
const HOUR = 3600;

/**
 * `slice(1)` leaves out level 0, which has no gift, so `index + 1` is the level. Level 4 has index
 * 3 and gets 40 of item 101, 5 of item 201 and 80_000 gold.
 */
export const vipGifts = table(
  'DropGroupData',
  points.slice(1).map((_, index) => ({
    id: GIFTS + index + 1,
    data: [
      item(101, 10 * (index + 1)),
      item(201 + (index % 3), 2 + index),
      item(401, 1),
      gold(20_000 * (index + 1)),
    ],
  })),
);

/** VIP levels that let players skip, sweep or worship everything with one tap. */
export const atOnce = { passing: 3, sweeping: 4, worship: 5 } as const;

/** Returns the benefits of a VIP level. The VIP window lists them, too. */
const rightsOf = (lv: number) => ({
  arenaBuyCount: 2 + lv,
  qualifyingBuyCount: lv,
  materialSweepCount: Math.ceil(lv / 2),
  fieldBuyCount: 1 + lv,
  bagResolve: 9 + 6 * lv,
  addOfflineTime: lv >= 2 ? HOUR * lv : 0,
  partyCollectRestNum: 1 + Math.floor(lv / 3),
  partyFightRestNum: 1 + Math.floor(lv / 3),
  oneKeyWorship: Number(lv >= atOnce.worship),
  moneyConverTimes: 2 + 2 * lv,
  personalBossMop: Number(lv >= atOnce.sweeping),
  encounterMop: Number(lv >= atOnce.sweeping),
  partyBossBuyCount: Math.ceil(lv / 2),
  oneStage: Number(lv >= atOnce.passing),
  killDevilBuyCount: 1 + Math.floor(lv / 2),
  canFairylandMop: Number(lv >= atOnce.passing),
});

export const vipLevels = table(
  'VipData',
  points.map((exp, lv) => {
    const isSuper = lv >= FIRST_SUPER;
    const rights = rightsOf(lv);
    // Benefits that a level lacks are 0 or false here, and `filter(Boolean)` removes them before
    // the lines are joined. At level 4, players get 10 exchanges, 2 extra challenges, 33 items at
    // a time and 4 hours offline.
    const lines = [
      `金币兑换每日${rights.moneyConverTimes}次`,
      `材料副本每日可多购${rights.materialSweepCount}次挑战`,
      `每次可分解${rights.bagResolve}件装备`,
      rights.addOfflineTime && `离线全额收益延长${rights.addOfflineTime / HOUR}小时`,
      rights.oneStage && '试炼塔、幻境与深渊可一键通关',
      rights.canFairylandMop && '满星幻境可一键扫荡',
      rights.encounterMop && '江湖榜可一键扫荡',
      rights.personalBossMop && '个人首领可一键扫荡',
      rights.oneKeyWorship && '排行榜可一键膜拜',
      lv >= specialSweep.vip && '奇兽录可一键扫荡',
      isSuper && '可购SVIP商店珍品',
    ];
    // Levels 1 to 6 share `showLv` 0, and level 15 has 9. `svipLv` counts from 1, so level 13 is
    // SVIP 1. For level 0, spreading `lv && …` adds nothing, so its row has no gift fields.
    return {
      id: lv + 1,
      lv,
      // VIP level 0 has no page in the VIP window.
      showLv: lv ? Math.max(0, lv - 6) : 99,
      showtype: isSuper ? 2 : 1,
      svipLv: isSuper ? lv - FIRST_SUPER + 1 : 0,
      exp,
      desc: lines.filter(Boolean).join('|'),
      viewDescText: '超值礼包，仅此一份',
      ...(lv && { giftId: GIFTS + lv, giftPrice: 30 * lv, moneyNum: 30 * lv }),
      ...rights,
    };
  }),
);

export const vipPoints = redPoints([{ code: 26_504, under: 1 }]);

export const vipTexts = messages('VIP', {
  boss_personal_svip_tip: 'SVIP{$0}可一键扫荡个人首领',
  boss_personal_vip_tip: 'VIP{$0}可一键扫荡个人首领',
  client_svip_arena_add: 'SVIP{$0}每日可购买{$1}次',
  client_svip_exc_gold_count: 'SVIP{$0}每日可多兑换{$1}次',
  client_vip_arena_add: 'VIP{$0}每日可购买{$1}次',
  client_vip_arena_add_max: '已享最高购买次数',
  client_vip_buy_confirm: '是否花费{$0}元宝购买此礼包？',
  client_vip_exc_gold_count: 'VIP{$0}每日可多兑换{$1}次',
  client_vip_exc_gold_max: '已享最高兑换次数',
  client_vip_lv_no: 'VIP等级或元宝不足，前往充值可提升',
  cut_soul_svip_msg: 'SVIP{$0}可多购买{$1}次',
  cut_soul_vip_max_msg: '已享最高购买次数',
  cut_soul_vip_msg: 'VIP{$0}可多购买{$1}次',
  material_times_svip: 'SVIP{$0}每日可多购{$1}次挑战',
  material_times_vip: 'VIP{$0}每日可多购{$1}次挑战',
  party_boss_svip_add_tip: 'SVIP{$0}可购买{$1}次',
  party_boss_vip_add_tip: 'VIP{$0}可购买{$1}次',
  svip_encounter_mop: 'SVIP{$0}可一键扫荡江湖榜',
  svip_level_up_msg: '恭喜升至SVIP{$0}，新特权已开启',
  vip_charge_msg: '充值已到账，VIP经验+{$0}',
  vip_encounter_mop: 'VIP{$0}可一键扫荡江湖榜',
  vip_level_up_msg: '恭喜升至VIP{$0}，新特权已开启',
  vip_need_more_svip: 'SVIP{$0}可一键膜拜',
  vip_need_more_vip: 'VIP{$0}可一键膜拜',
});

/** Pictures with texts that the VIP windows use by name. */
export const vipWords = group(
  'ui_pages',
  Object.fromEntries(
    [
      ...[1, 5, 7, 10, 12, 13, 14, 15].map(number => `vip_text_${number}`),
      'recharge_word_2',
      'recharge_word_7',
    ].map(name => [name, `assets/res/ui/vip/${name}.png`]),
  ),
);
