/*
 * Builds the table rows, shop offers, red points and texts for rebirth: grades 0 to 9, and four
 * sets of eight equipment pieces whose wearing depends on the grade. The data is computed once,
 * when the module loads, by mapping over grades, sets and slots. Numeric IDs tie the tables
 * together: a grade points to its reward, and a piece to its remains and to the next piece. Small
 * helpers compute those IDs for both the row that refers and the row that is referred to, so
 * change a numbering scheme in the helper and not in a table.
 */
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { Link } from '../pages';
import { powerFrom, powerSource, targets } from '../powerSources';
import { market, shop, soldIn } from '../shop/offers';
import { functions, group, itemIcon, messages, redPoints, table, titles } from '../table';

/**
 * Function ID that the opening row, the red points, the item source and the recommended power
 * share.
 */
const REBIRTH = 10_050;
const OPEN_AT = 43;
/**
 * Currency IDs. GOLD pays for upgrades, FAME buys pieces of the first set, and INGOT pays for
 * locked attributes and extra cultivation purchases.
 */
const [INGOT, GOLD, FAME] = [1, 3, 4];
const FAME_SHOP = 6001;
/** IDs of the items for rebirth equipment: `STONE` upgrades it, `DEW` replaces its random attributes. */
const [STONE, DEW] = [4121, 4122];
/**
 * ID of the first piece. With four sets of eight slots, the pieces take IDs from 3101 to 3138,
 * with gaps between the sets.
 */
const FIRST = 3101;
/**
 * Item subtype of rebirth equipment. The red points filter by the same value, so it must match the
 * subType of the equipment rows.
 */
const OF_FORMER_LIVES = 6;
/**
 * Highest grade. The grades table has one row more, because players start at grade 0.
 */
const GRADES = 9;
/**
 * Must equal the length of slots: the rewards wrap around at this number, and the red points count
 * up to it.
 */
const SLOTS = 8;

const gradeGains: Gains = { basePa: 120, baseHp: 1400, basePd: 70 };
/**
 * Grades 1 to 9 use drop groups 7281 to 7289. The welcome gift takes 7280 and the remains of
 * equipment start at 7290, so a tenth grade would collide with them.
 */
const reward = (grade: number) => 7280 + grade;

/**
 * A row holds what its grade gives and what the step to the next grade requires. Grade 2, for
 * example, has maxLevel 65, needLevel 53, exp 600 and drop group 7282. Spreading 0 or false adds
 * no fields, so grade 0 has no attributes or reward, and the last grade has no requirements.
 */
export const grades = table(
  'Reincarnate',
  Array.from({ length: GRADES + 1 }, (_, grade) => ({
    id: grade,
    maxLevel: grade === GRADES ? 100 : 55 + 5 * grade,
    ...(grade < GRADES && {
      needLevel: OPEN_AT + 5 * grade,
      exp: 200 * (grade + 1),
      useExp: 4000 * (grade + 1),
      getVal: 40 * (grade + 1),
    }),
    ...(grade && { attId: gives(127_000 + grade, gradeGains, grade), dropId: reward(grade) }),
  })),
);

const welcome = 7280;
/**
 * The welcome gift holds the pieces for slots 0 and 1, and the grades continue from slot 2. Grade
 * 1 gives item 3103 and grade 6 gives 3108, which completes the first set. Grades 7 to 9 wrap
 * around to slots 0, 1 and 2. The stones grow from 20 at grade 1 to 100 at grade 9.
 */
export const rewards = table('DropGroupData', [
  { id: welcome, data: [item(STONE, 20), item(DEW, 10), item(FIRST, 1), item(FIRST + 1, 1)] },
  ...Array.from({ length: GRADES }, (_, index) => ({
    id: reward(index + 1),
    data: [item(STONE, 20 + 10 * index), item(DEW, 10), item(FIRST + ((index + 2) % SLOTS), 1)],
  })),
]);

/**
 * The position in this list is the slot number, from which the item ID and equipPart follow.
 * Reordering entries would turn existing item IDs into other pieces.
 */
const slots: readonly (readonly [noun: string, picture: string, gains: Gains])[] = [
  ['剑', 'sword', { basePa: 140, critical: 10 }],
  ['冠', 'helmet', { baseHp: 800, basePd: 36 }],
  ['衣', 'armor', { baseHp: 1200, basePd: 60 }],
  ['带', 'belt', { baseHp: 900, resilience: 10 }],
  ['护腿', 'pants', { basePd: 56, parry: 10 }],
  ['靴', 'boots', { basePd: 42, hit: 10 }],
  ['护腕', 'glove', { basePa: 64, hit: 12 }],
  ['坠', 'necklace', { basePa: 82, penetration: 10 }],
];
/** ID of the item source "upgrade", which equipment tips show. */
const RAISED = 63;
export const source = table('ResSourceData', [
  {
    id: RAISED,
    name: '转生升阶',
    functionId: REBIRTH,
    linkType: Link.OPEN_PANEL,
    linkParam: 'RebirthView:1',
  },
]);

/** Equipment sets. Players make each set by upgrading the previous one. */
const sets = [
  { name: '前尘', look: 'ghost', desc: '前世所佩，拂尘犹新。' },
  { name: '忘川', look: 'river', desc: '渡过忘川，唯此物未湿。' },
  { name: '轮回', look: 'moon', desc: '六道轮转，终又重逢。' },
  { name: '涅槃', look: 'fire', desc: '浴火而出，光华更胜往昔。' },
];
/**
 * Set 2, slot 3 becomes 3101 + 20 + 3 = 3124. The step of ten leaves room for at most ten slots
 * per set.
 */
const pieceOf = (set: number, slot: number) => FIRST + 10 * set + slot;
const pieces = sets.flatMap((_, set) => slots.map((_, slot) => [set, slot] as const));
const brokenUp = (set: number) => 7290 + set;

/**
 * Each set doubles the factor for the attributes, so the sword's basePa of 140 gets the factors 1,
 * 2, 4 and 8. The required grades are 0, 2, 4 and 6, while the required level stays at 43. Pieces
 * of the first set name source 1; later sets name the upgrade source.
 */
export const equipment = table(
  'ItemData',
  pieces.map(([set, slot]) => {
    const [noun, picture, gains] = slots[slot];
    return {
      id: pieceOf(set, slot),
      name: sets[set].name + noun,
      type: 3,
      subType: OF_FORMER_LIVES,
      color: set + 3,
      icon: itemIcon(`${picture}_${sets[set].look}`),
      desc: sets[set].desc,
      equipPart: slot + 11,
      equipLv: set + 1,
      equipLevel: OPEN_AT,
      equipConditionLevel: OPEN_AT,
      equipConditionGrade: 2 * set,
      equipAtt: gives(pieceOf(set, slot), gains, 2 ** set),
      decomposeDropId: brokenUp(set),
      listType: 2,
      displayInBag: true,
      gainSource: [set ? RAISED : 1],
    };
  }),
);
/**
 * Stones from breaking up a piece: 5, 15, 45 and 135 for the four sets. This equals the 5 stones
 * of a first piece plus what its upgrades cost, for example 5 + 10 + 30 = 45 for the third set.
 * Keep the formula in step with the cost in upgrades, or breaking up pieces will lose or create
 * stones.
 */
export const remains = table(
  'DropGroupData',
  sets.map((_, set) => ({ id: brokenUp(set), data: [item(STONE, 5 * 3 ** set)] })),
);

/**
 * The steps cost 10, 30 and 90 stones and 20,000, 40,000 and 60,000 gold. Pieces of the last set
 * get neither nextItemId nor cost, which marks the end of the chain.
 */
export const upgrades = table(
  'ItemUpgradeData',
  pieces.map(([set, slot]) => {
    const id = pieceOf(set, slot);
    return {
      id,
      itemId: id,
      ...(set + 1 < sets.length && {
        nextItemId: pieceOf(set + 1, slot),
        cost: {
          item: { id: STONE, number: 10 * 3 ** set, marketId: STONE },
          money: { id: GOLD, number: 20_000 * (set + 1) },
        },
      }),
    };
  }),
);

export const materials = goods(
  99,
  [
    [STONE, '三生石', 'stone_soul', 4, '石上三生，刻着前世今生。'],
    [DEW, '忘忧露', 'dew', 4, '一滴忘忧，前尘尽洗。'],
  ],
  { gainSource: [1, 3] },
);
/**
 * Both materials need an offer here, because the upgrade and clear costs name them as marketId.
 */
export const offers = market([
  { id: STONE, price: 8 },
  { id: DEW, price: 15 },
]);
/**
 * Sells the first set alone; the later sets come from upgrades.
 */
export const fameShop = shop(
  FAME_SHOP,
  slots.map((_, slot) => [pieceOf(0, slot), 1, { money: [[FAME, 150]] }, { stock: 1 }] as const),
  61,
);

/**
 * Number of values for each random attribute. They rise evenly, so basePa runs from 30 to 300 in
 * steps of 30.
 */
const STEPS = 10;
/** Random attributes of the slots for rebirth equipment. */
export const drawn = table(
  'ReincarnateEquipAttData',
  Object.entries({
    basePa: 30,
    baseHp: 320,
    basePd: 18,
    critical: 6,
    hit: 6,
    parry: 6,
    resilience: 6,
    penetration: 6,
  }).map(([attName, gain], index) => ({
    id: index + 1,
    attName,
    data: Array.from({ length: STEPS }, (_, step) => ({ value: gain * (step + 1) })),
  })),
);

/**
 * The keys of REINC_LOCK_COST are the numbers of locked attributes. They stop at 3 because
 * REINC_ATTSLOT_NUM is 4 and one attribute has to stay unlocked, as the message
 * rebirth_can_not_lock_last_prop says. If you add an attribute slot, add a price here too.
 */
export const parameters = table('SystemParamData', {
  REINC_CULTIVATION_CHANGE_COUNT: 10,
  REINC_BUY_CULTIVATE_COST: { moneyType: INGOT, moneyNum: 20 },
  REINC_BUY_CULTIVATE_MAX_TIMES: 5,
  REINC_CLEAR_COST: { itemId: DEW, itemNum: 1, marketId: DEW },
  REINC_ATTSLOT_NUM: 4,
  REINC_LOCK_COST: {
    0: { moneyType: INGOT, num: 0 },
    1: { moneyType: INGOT, num: 10 },
    2: { moneyType: INGOT, num: 30 },
    3: { moneyType: INGOT, num: 60 },
  },
  REBIRTH_EQUIP_GET_WAY_LIST: [soldIn(FAME_SHOP)],
});

/**
 * The reward names the welcome drop group, so that row has to exist in rewards.
 */
export const opening = functions([
  {
    id: REBIRTH,
    name: '转生',
    picture: 'ouroboros',
    level: OPEN_AT,
    description: '历尽一世，再登一层。',
    openReward: welcome,
    openShow: true,
  },
]);

/**
 * Settings that several red points share. The parameter becomes 1:8 and follows SLOTS.
 */
const EACH_SLOT = { numType: 2, numTypeParam: `1:${SLOTS}` };
const OF_EQUIPMENT = { subTypeList: [OF_FORMER_LIVES], playerPropList: ['grade'] };
/**
 * The under fields form a tree: 30_107 is the root for rebirth and has one branch each for
 * cultivation (30_701), equipment (30_702) and random attributes (30_711). The lists name the data
 * that a point depends on, so a new cost also belongs in the list of its point.
 */
export const points = redPoints([
  // Hides the red point while rebirth is locked, because players can already own rebirth equipment.
  { code: 30_107, under: 30_000, funcIdList: [REBIRTH] },
  { code: 30_701, under: 30_107 },
  { code: 30_703, under: 30_701, funcIdList: [REBIRTH], playerPropList: ['level', 'cultivationVal'] },
  { code: 30_704, under: 30_701, funcIdList: [REBIRTH], playerPropList: ['exp', 'cultivateCount'] },
  { code: 30_702, under: 30_107 },
  { code: 30_707, under: 30_702, ...OF_EQUIPMENT },
  { code: 30_705, under: 30_702, ...EACH_SLOT },
  { code: 30_708, under: 30_705, itemIdList: [STONE], currencyList: [GOLD], playerPropList: ['grade'] },
  { code: 30_710, under: 30_705, ...OF_EQUIPMENT },
  { code: 30_711, under: 30_107 },
  { code: 30_709, under: 30_711, ...EACH_SLOT },
  { code: 30_706, under: 30_709, itemIdList: [DEW], currencyList: [INGOT] },
]);

/** Recommended power. It assumes one rebirth grade for every five player levels after rebirth was unlocked. */
export const advice = table('StrengthenDatas', [
  powerSource({
    id: 113,
    functionId: REBIRTH,
    linkParam: 'RebirthView:0',
    affectType: [670],
    data: targets(level => powerFrom([gradeGains], Math.max(1, Math.floor((level - OPEN_AT) / 5)))),
  }),
]);

/**
 * Uses the same picture file as the yin-yang page, under another name.
 */
export const pictures = group('ui_rebirth', { rebirth_figure: 'assets/res/ui/role/yinYang_figure.png' });
/**
 * The part after the colon is the same page number that linkParam uses, so RebirthView:1 is the
 * equipment page to which the item source links.
 */
export const windowTitles = titles({
  RebirthView: '转生',
  'RebirthView:1': '前世装备',
  'RebirthView:2': '装备洗练',
  RebirthExchangeWindow: '获取修为',
  RebirthPurchaseWindow: '购买次数',
  RebirthResolveWindow: '分解装备',
});

/**
 * The placeholders are positional. In the colored messages, $0 is the color and the values start
 * at $1, while the plain ones start with the value at $0.
 */
export const texts = messages('转生', {
  common_times: '{color:$0}{$1}次{/color}',
  rebirth_buy_exchange_times: '用于购买一次修为兑换',
  rebirth_can_not_lock_last_prop: '至少要留一条属性不锁定',
  rebirth_clear_action: '用于洗练',
  rebirth_cul_msg: '修为：{color:$0}{$1}/{$2}{/color}',
  rebirth_exc_cul_num: '修为 +{$0}',
  rebirth_exc_exp: '消耗经验：{color:$0}{$1}{/color}',
  rebirth_exc_num: '今日还可兑换：{color:$0}{$1}次{/color}',
  rebirth_grade_max: '已达最高转数',
  rebirth_grade_not_enough: '等级或转数不足，尚不能穿戴',
  rebirth_level_msg: '等级：{color:$0}{$1}/{$2}{/color}',
  rebirth_no_buy_num: '今日购买次数已用完',
  rebirth_lock_cost_prompt: '锁定{$0}条属性另需',
  rebirth_max_level: '本转等级上限：{$0}级',
  rebirth_no_cultivation: '修为不足',
  rebirth_no_equip_to_wear: '没有可以穿戴的前世装备',
  rebirth_no_exc_clear_props: '尚无洗练所得的属性',
  rebirth_no_exc_exp: '经验不足',
  rebirth_no_exc_num: '今日兑换次数已用完',
  rebirth_player_level_not_enough: '需达到{$0}转',
  rebirth_up_level_equip: '用于装备升阶',
  sys_player_lv: '等级不足',
  wear_equip: '请先穿戴装备',
  common_introduction_RebirthUpLevelStackViewSkin:
    '前世装备另有八个部位，可与今生装备同时生效。<br/>消耗三生石可将装备升阶。<br/>多余的装备可分解为三生石。',
  common_introduction_RebirthPerfectionStackViewSkin:
    '消耗忘忧露可为部位洗出新的属性，满意时点击替换。<br/>锁定的属性不会改变，但需额外花费。',
});
