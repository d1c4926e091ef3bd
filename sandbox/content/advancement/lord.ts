/*
 * Defines the items, prices and texts for changing a player's name, sex and portrait. Each of the
 * two items is created, offered on the market and entered as the cost of its change under the same
 * ID. Portraits come from one list, whose positions give both the row IDs and the names that
 * connect rows with picture files.
 */
import { goods } from '../goods';
import { market } from '../shop/offers';
import { group, messages, table, titles } from '../table';

const [NAME_CARD, SEX_PILL] = [4221, 4222];

export const items = goods(
  99,
  [
    [NAME_CARD, '改名帖', 'scroll_2', 5, '换一个名号，重走一遍江湖。可在「玩家信息」中使用。'],
    [SEX_PILL, '阴阳丹', 'pill', 5, '服下之后，阴阳易转。可在「玩家信息」中使用。'],
  ],
  { gainSource: [1] },
);
export const offers = market([
  { id: NAME_CARD, price: 100 },
  { id: SEX_PILL, price: 200 },
]);
export const costs = table('SystemParamData', {
  CHANGE_NAME_COST_ITEM_ID: NAME_CARD,
  CHANGE_SEX_COST_ITEM_ID: SEX_PILL,
});

/**
 * Decides how the threshold in `heads` is meant: as a player level or a VIP level. Entries with
 * `FREE` have the threshold 0.
 */
const [LEVEL, VIP, FREE] = [1, 3, 4];
type Head = readonly [name: string, style: number, threshold: number, desc: string];
/**
 * The position fixes a portrait's ID and picture, so inserting an entry shifts those after it. The
 * first two must stay first, because `pictures` takes their files from another series.
 */
const heads: readonly Head[] = [
  ['少侠', FREE, 0, '初出茅庐，意气风发。'],
  ['女侠', FREE, 0, '青衫仗剑，英姿飒爽。'],
  ['剑客', LEVEL, 20, '一剑光寒十四州。'],
  ['琴师', LEVEL, 30, '曲终人不见。'],
  ['道人', LEVEL, 40, '云深不知处。'],
  ['侯爷', VIP, 1, '朱门绣户，广结豪杰。'],
  ['王侯', VIP, 4, '一诺千金，四海宾服。'],
  ['将军', LEVEL, 60, '醉里挑灯看剑。'],
  ['谋士', LEVEL, 80, '运筹于帷幄之中。'],
  ['仙子', VIP, 8, '云想衣裳花想容。'],
];
export const headRows = table(
  'LeaderHeadPic',
  heads.map(([headName, headActivationStyle, headActivationData, headdes], index) => ({
    id: index + 1,
    headPic: `lord_${index + 1}`,
    headName,
    headdes,
    headActivationStyle,
    headActivationData,
  })),
);
/**
 * The keys must equal `headPic` in the rows. Index 1 maps `lord_2` to `avatar_2.png`, while index
 * 2 maps `lord_3` to `lord_3.png`.
 */
export const pictures = group(
  'ui_pages',
  Object.fromEntries(
    // The first two pictures show the avatars that players can choose.
    heads.map((_, index) => [
      `lord_${index + 1}`,
      `assets/res/icon/head/${index < 2 ? 'avatar' : 'lord'}_${index + 1}.png`,
    ]),
  ),
);
export const windowTitles = titles({
  LordChangeHeadWindow: '更换头像',
  LordChangeNameWindow: '更改名号',
  LordChangeSexWindow: '阴阳易转',
});

export const texts = messages('形象', {
  lord_name_taken: '已有人用了这个名号',
  lord_head_icon_player_level_open: '{$0}解锁',
  lord_head_icon_player_main_round_open: '通关主线{$0}解锁',
  common_default_open: '默认解锁',
  load_sex_repeat_msg: '你已是此性别',
  load_sex_change_success: '阴阳易转，已成新身',
  welfarehall_daily_benefits_online_reward_progress: '{color:$2}{$0}/{$1}{/color}',
});
