import type { ItemData } from '#data/tables';
import { itemIcon, table } from './table';

/** Effects of items (`useEffect`). The column `misc` contains the values for each effect. */
export const effects = {
  /** Gives experience points. */
  experience: 1,
  /** Gives the content of drop groups. */
  drops: 2,
  /** Gives VIP points. */
  vip: 3,
  /** Gives tower power (stamina), which players need to call bosses in towers. */
  towerPower: 5,
  /** Gives one more challenge of world bosses, and one of outside bosses. */
  bossTimes: 6,
  /** Gives one of several drop groups, which the player chooses. */
  choice: 7,
  /** Gives temporary experience for a promotion system. Each of these items only works at one level of the system. */
  promotion: 9,
  /** Gives the experience for one level of a promotion system. */
  grade: 10,
  /**
   * Gives the experience that the player's current level requires. The client asks first, because the item is worth
   * more at higher levels.
   */
  level: 14,
  /** Opens a window, in which the player can open several boxes. */
  box: 21,
  /** Gives contribution points when the item is donated to the guild. */
  donation: 22,
};

export type Good = [
  id: number,
  name: string,
  picture: string,
  color: number,
  desc: string,
  more?: Partial<ItemData>,
];

/**
 * Adds items of a sub-type. Sub-type 99 is for materials. `shared` contains columns that all these items have in
 * common.
 */
export const goods = (subType: number, rows: Good[], shared: Partial<ItemData> = {}) =>
  table(
    'ItemData',
    rows.map(([id, name, picture, color, desc, more]) => ({
      id,
      name,
      type: 1,
      subType,
      color,
      icon: itemIcon(picture),
      desc,
      listType: 1,
      displayInBag: true,
      ...shared,
      ...more,
    })),
  );

export const materials = goods(99, [
  [24, '经验', 'exp', 3, '斩妖除魔所得的阅历。', { listType: undefined, displayInBag: false }],
  [26, '分享币', 'share', 2, '与好友分享江湖见闻所得。', { gainSource: [13] }],
  [28, '斩魂令', 'soul_token', 3, '斩魂时可立即完成一次修炼。'],
  [37, '奖池份额', 'treasure_star', 6, '瓜分奖池的凭证。'],
  [61, '月华石', 'moon_stone', 4, '夜夜吸纳月华的灵石，活动期间可在月宫祈愿。'],
  [63, '金骰子', 'dice', 4, '活动期间掷出几点，便走几步。'],
  [101, '强化石', 'ore', 2, '强化装备所用，铁匠铺里最常见的矿石。', { gainSource: [1, 2, 8] }],
  [102, '精炼石', 'ore_fine', 3, '百炼成钢，方得此石。', { gainSource: [1, 3, 8] }],
  [
    103,
    '天外陨铁',
    'ore_star',
    5,
    '自九天坠落，入炉七日不化。铸魂所需。',
    { gainSource: [1, 3, 8, 10], showItemEffect: true },
  ],
  [104, '灵宠丹', 'pill_pet', 3, '灵宠最爱的丹药，服后经验大增。', { gainSource: [1, 2] }],
  [105, '化形草', 'herb', 4, '灵宠化形升星之物，生于绝壁。', { gainSource: [1, 3, 8] }],
  [107, '仙羽', 'feather', 3, '仙侣临凡时落下的一片羽毛。', { gainSource: [1, 2] }],
  [108, '瑶池莲子', 'lotus', 4, '仙侣升星所需，千年一熟。', { gainSource: [1, 3, 8] }],
  [111, '龙鳞', 'scale', 5, '东海老龙百年一换的鳞片，坚逾精钢。装备升星所需。', { gainSource: [1, 8] }],
  [112, '凤羽', 'phoenix', 5, '浴火之后犹带余温。可在神兵铺换取神装。', { gainSource: [1, 8] }],
  [124, '福袋券', 'ticket_gift', 3, '活动期间可换取福袋。', { gainSource: [12] }],
  [251, '争夺令', 'token', 4, '持此令者，可参与首领争夺。', { gainSource: [1] }],
  [301, '清香', 'herb_incense', 2, '帮会祭祀所用的清香。'],
  [302, '檀香', 'wood_incense', 3, '帮会祭祀所用的檀香。'],
  [303, '龙涎香', 'fire_incense', 5, '帮会祭祀所用，香传十里。'],
  [318, '祭天令', 'medal', 4, '开启帮会祭天大典。', { gainSource: [9] }],
  [11000, '云游宝图', 'map', 4, '图上所绘之处，皆有奇遇。'],
]);

/** Columns of the items that give tower power. */
const vigour = { useEffect: effects.towerPower, misc: [20], gainSource: [1] };

export const usables = goods(
  3,
  [
    [
      25,
      'VIP点',
      'vip',
      4,
      '使用后增加10点VIP经验。',
      { useEffect: effects.vip, misc: [10], remindUse: true },
    ],
    [40, '体力丹', 'pill_life', 3, '服后神完气足，可再战黑塔。', vigour],
    [
      204,
      '一袋金币',
      'bag',
      2,
      '打开可得10000金币。',
      { useEffect: effects.drops, misc: [11], remindUse: true },
    ],
    [
      ...([205, '洗髓丹', 'medicine', 5] as const),
      '服下可得当前一整级所需的经验，等级越高越划算。现在就服用吗？',
      { useEffect: effects.level },
    ],
    [
      ...([444, '挑战令', 'token_battle', 3, '使用后，世界首领与野外首领各增加一次挑战次数。'] as const),
      { useEffect: effects.bossTimes, gainSource: [1] },
    ],
    [1085, '镇魂丹', 'pill_soul', 3, '服后可再入镇魂塔。', vigour],
  ],
  // Players can use several of these items with one tap.
  { isBatch: true },
);

export const elixirs = goods(
  3,
  [
    [201, '小经验丹', 'potion', 2, '使用后获得1000点经验。', { misc: [1000] }],
    [202, '中经验丹', 'potion_2', 3, '使用后获得5000点经验。', { misc: [5000] }],
    [203, '大经验丹', 'potion_3', 4, '使用后获得20000点经验。', { misc: [20_000] }],
  ],
  { useEffect: effects.experience, isBatch: true, remindUse: true },
);

export const randomBoxes = goods(
  1,
  [
    [401, '青木宝箱', 'chest_1', 2, '打开后随机获得一件宝物。', { misc: [21] }],
    [402, '玄铁宝箱', 'chest_2', 3, '打开后随机获得一件珍宝。', { misc: [22] }],
    [403, '鎏金宝箱', 'chest_3', 5, '打开后随机获得一件奇珍。', { misc: [23] }],
    [571, '温泉礼盒', 'gift_spring', 3, '泡点时飘来的小礼盒。', { misc: [25] }],
  ],
  { useEffect: effects.drops, isBatch: true, remindUse: true },
);

export const chosenBoxes = goods(
  2,
  [[411, '金装自选箱', 'chest_sword', 5, '任选一件金装。', { misc: [31, 32, 33] }]],
  { useEffect: effects.choice, isBatch: true, remindUse: true },
);

export const caskets = goods(2, [[412, '百宝匣', 'casket_box', 4, '匣中百宝，一开便知。', { misc: [24] }]], {
  gainSource: [1],
  useEffect: effects.box,
  isBatch: true,
  remindUse: true,
});

/**
 * Returns the columns for items that require a minimum player level. These items have no red point, because it would
 * already appear before the player reaches the level.
 */
const from = (level: number) => ({ levelLimitMin: level, equipConditionLevel: level, remindUse: false });

export const gifts = goods(
  15,
  [
    [421, '新手礼包', 'gift', 3, '初入江湖的一份心意。', { misc: [41] }],
    [422, '十级礼包', 'gift_10', 4, '小有所成，再接再厉。', { misc: [42], ...from(10) }],
    [423, '二十级礼包', 'gift_20', 4, '名动一方，当浮一大白。', { misc: [43], ...from(20) }],
  ],
  { useEffect: effects.drops, remindUse: true },
);

export const oddments = goods(60, [
  [601, '破损的法宝', 'talisman_old', 3, '灵气已散，可分解为材料。', { disappearDropId: 13 }],
]);
/** Items that are used as soon as the player gets them. */
export const instant = goods(53, [
  [
    611,
    '天降福缘',
    'star',
    3,
    '得到时立即生效。',
    { useEffect: effects.experience, misc: [500], isBatch: true },
  ],
]);
export const perishable = goods(
  99,
  [[621, '桃花糕', 'peach', 2, '吃下可得2000点经验，三日之内不吃便坏了。']],
  {
    useEffect: effects.experience,
    misc: [2000],
    isBatch: true,
    remindUse: true,
    disappear: true,
    existSeconds: 3 * 86_400,
    disappearDropId: 12,
  },
);
