import { coins, gold, item, jade } from '../drops';
import { goods } from '../goods';
import { market, shop } from '../shop/offers';
import { functions, group, messages, redPoints, table, titles } from '../table';

const FATE = 64_035;
const [INGOT, BOUND_INGOT, GOLD, FATE_POINTS] = [1, 2, 3, 13];
/** ID of the item that upgrades the house. */
const BEAN = 331;

export const opening = functions([
  {
    id: FATE,
    name: '姻缘',
    picture: 'hearts',
    level: 22,
    description: '千里姻缘一线牵，名师高徒亦有缘。',
    openReward: 7101,
    openShow: true,
    at: 'cityFoot',
    order: 32,
  },
]);

/**
 * Codes of red points. `entry` is for the marriage icon in the city, the others are for the tabs of the marriage
 * window.
 */
export const reds = { entry: 10_023, house: 12_300, dungeon: 12_310, mentors: 12_320 } as const;
const each = { funcIdList: [FATE] };
export const points = redPoints([
  { code: reds.entry, under: 2, ...each },
  { code: reds.house, under: reds.entry, ...each },
  { code: 12_301, under: reds.house, itemIdList: [BEAN], ...each },
  { code: 12_302, under: reds.house, ...each },
  { code: 12_303, under: 12_302, ...each },
]);

export const materials = goods(99, [[BEAN, '红豆', 'bean_love', 3, '此物最相思，可用来装点爱巢。']]);
export const offers = market([{ id: BEAN, price: 5 }]);
export const beans = shop(3005, [[BEAN, 5, { money: [[FATE_POINTS, 20]] }, { stock: 10 }]], 11);

const points13 = (min: number) => coins(FATE_POINTS, min);
const [ORE, FINE_ORE, STAR_ORE, LOTUS] = [101, 102, 103, 108];

export const prizes = table('DropGroupData', [
  { id: 7101, data: [item(BEAN, 10), points13(50)] },
  // Rewards for the couple, by wedding type
  { id: 7111, data: [item(BEAN, 10), item(FINE_ORE, 5), points13(100)] },
  { id: 7112, data: [item(BEAN, 30), item(STAR_ORE, 2), points13(300), gold(50_000)] },
  { id: 7113, data: [item(BEAN, 80), item(STAR_ORE, 6), item(LOTUS, 10), points13(800)] },
  { id: 7114, data: [item(BEAN, 200), item(STAR_ORE, 15), item(LOTUS, 20), points13(2000)] },
  // Gifts of the wedding guests, and the guests' own rewards
  { id: 7121, data: [item(ORE, 5)] },
  { id: 7122, data: [item(BEAN, 3)] },
  { id: 7123, data: [item(STAR_ORE, 1)] },
  { id: 7131, data: [points13(5)] },
  { id: 7132, data: [points13(15)] },
  { id: 7133, data: [points13(40), jade(10)] },
]);

const NAMES = ['清雅之礼', '锦绣之礼', '盛世之礼', '天作之合'];
const kind = (id: number, buildLevel: number, moneyType: number, num: number) => ({
  ...{ id, buildLevel, moneyType, num },
  name: NAMES[buildLevel - 1],
  dropId: 7110 + buildLevel,
  showDropId: 7110 + buildLevel,
  buildRes: `house_${buildLevel}`,
  nameRes: `fate_wedding_name_${buildLevel}`,
  descRes: `fate_wedding_desc_${buildLevel}`,
  buildNameRes: `fate_house_name_${buildLevel}`,
  buildDescRes: `fate_house_desc_${buildLevel}`,
});
/** Wedding types. Each player can get the rewards of the last one only once. */
export const weddings = table('MarryPriceData', [
  kind(1, 1, GOLD, 100_000),
  kind(2, 2, BOUND_INGOT, 520),
  kind(3, 3, INGOT, 999),
  kind(100, 4, INGOT, 1999),
]);

export const gifts = table('MarryGiftData', [
  { id: 1, name: '一束野花', moneyType: GOLD, num: 10_000, dropId: 7121, dropId1: 7131 },
  { id: 2, name: '一捧红豆', moneyType: BOUND_INGOT, num: 20, dropId: 7122, dropId1: 7132 },
  { id: 3, name: '一对玉璧', moneyType: INGOT, num: 50, dropId: 7123, dropId1: 7133 },
]);

const writings: Record<string, readonly string[]> = {
  wedding_name: NAMES,
  wedding_desc: ['三五知己清茶一盏', '十里红妆鼓乐齐鸣', '满城灯火举世同贺', '日月为证天地为媒'],
  house_name: ['竹舍', '雅居', '华府', '仙宫'],
  house_desc: ['一檐风雨两人相守', '小院春深花开并蒂', '雕梁画栋琴瑟和鸣', '云海之上比翼双飞'],
};
export const pictures = group(
  'ui_pages',
  Object.fromEntries(
    Object.entries(writings).flatMap(([name, words]) =>
      words.map((word, index) => [
        `fate_${name}_${index + 1}`,
        `assets/res/text/${name.endsWith('desc') ? 'fate_desc' : 'wz'}_${word}.png`,
      ]),
    ),
  ),
);

const GRADES = ['初筑', '添瓦', '栽花', '引泉', '藏书', '抚琴', '观星', '望月', '听雪', '同心'];
/**
 * Attributes of the house: name, amount for every `baseAdd` points of experience, and amount for a new grade. The last
 * amount is multiplied by the number of the grade.
 */
const ATTRIBUTES = [
  ['baseHp', 30, 400],
  ['basePa', 3, 40],
  ['basePd', 2, 28],
  ['critical', 1, 12],
] as const;

export const houseGrades = table(
  'MarryBuildData',
  GRADES.map((name, index) => {
    const id = index + 1;
    return {
      id,
      name,
      exp: 100 * id,
      consumeItem: BEAN,
      consumeNumber: 1 + Math.floor(index / 2),
      itemMarketId: BEAN,
      upgradeExp: 15 + 5 * index,
      // The experience within a grade gives fewer attributes than the next grade.
      baseAdd: 20 * id,
      base: ATTRIBUTES.map(([property, num]) => ({ property, num })),
      // Each of the first four grades gives one attribute more than the previous one.
      upgrade: ATTRIBUTES.slice(0, id).map(([property, , num]) => ({ property, num: num * id })),
    };
  }),
);

export const windowTitles = titles({
  FateView: '姻缘',
  'FateView:0': '婚礼',
  'FateView:1': '爱巢',
  'FateView:2': '同心劫',
  'FateView:3': '师徒',
  FateWeddingWindowView: '求婚',
  FateWeddingProposeWindowView: '良缘天降',
  FateWeddingResultWindowView: '喜结良缘',
  FateWeddingBlessingWindowView: '江湖喜讯',
  FateHouseWindowView: '营造爱巢',
  FateHouseInfoWindowView: '爱巢属性',
  FateHouseExpWindowView: '伴侣心意',
});

export const texts = messages('姻缘', {
  fate_marry_cost_no_enough: '用于求婚',
  fate_build_level: '用于营造爱巢',
  fate_wish_msg: '用于祝福新人',
  fate_auto_up_grade_desc: '用于装点爱巢（每颗红豆{$0}绑定元宝）',
  pet_grade_up_label: '用于装点爱巢',
  fate_cash_no_enough: '货币不足，换一份心意吧',
  fate_no_mate_object: '请先选择心仪之人',
  fate_divorce_msg: '确定与{$0}解除姻缘吗？',
  fate_build_prop_desc: '需与{$0}相称的爱巢',
  marry_decline_msg: '对方婉拒了你的心意',
  marry_build_grade_full: '爱巢已装点至极',
  scramble_boss_no_owner: '虚位以待',
  common_introduction_FateWeddingStackViewSkin:
    '与互相关注的侠士可结为伴侣。<br/>求婚需备聘礼，对方婉拒时随信退回。<br/>婚礼越隆重，爱巢越华美，所得贺礼也越丰厚。<br/>解除姻缘后爱巢仍在，再结良缘时即可重新入住。',
  // Messages that only the server sends
  marry_already: '已有伴侣，不可再许终身',
  marry_other_already: '对方已有伴侣',
  marry_not_friends: '互相关注之后方可求婚',
  marry_not_grown: '对方还不能结缘',
  marry_no_mate: '与人结缘之后，方可营造爱巢',
  marry_asked_already: '已送出心意，静候佳音吧',
  marry_no_proposal: '这份心意已经作罢',
  marry_house_already: '已住在这样的居所里了',
  marry_wedding_over: '这对新人已各奔东西',
  marry_gift_given: '已经送过祝福了',
});
