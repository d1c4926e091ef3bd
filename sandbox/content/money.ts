import { itemIcon, messages, table } from './table';

const MAIN_STAGE = 2;
const MENTORS = 11;
const EXCHANGE = 14;
const BOWL = 65;
const MONTH_CARD = 66;

/**
 * Currencies. The first one has the ID 1. The columns are: player property, name, icon, quality, description, and the
 * IDs of the sources.
 */
const currencies = [
  ['ingot', '元宝', 'ingot', 5, '天下通行的宝货，可购万物。', [MONTH_CARD]],
  ['bindIngot', '绑定元宝', 'jade', 4, '刻有名字的元宝，只可自用。', [72_030, 70_051, 90_080]],
  ['gold', '金币', 'coin', 3, '走江湖处处要用的金币。', [EXCHANGE, MAIN_STAGE]],
  ['resort', '声望', 'token_fame', 3, '侠名远播，各派皆以礼相待。', [BOWL]],
  ['friendPoint', '友情点', 'friend', 3, '好友相赠的一片心意。', [64_032]],
  ['partyContri', '帮会贡献', 'guild', 3, '为帮会出力所得，可在帮会商店兑换。', [72_020]],
  ['fighterMathScore', '武道积分', 'arena', 4, '武道会上赢得的积分。', [61_040]],
  ['teachPoint', '师徒点', 'book_master', 3, '传道授业，教学相长。', [MENTORS]],
  ['kingPoint', '王者积分', 'vip_king', 4, '王者之战的荣光。', [61_050]],
  ['arenaPoint', '竞技点', 'duel', 4, '擂台上一招一式换来的点数。', [61_020]],
  ['fairylandPoint', '幻境点', 'moon', 4, '自太虚幻境中带出的一缕月华。', [62_060]],
  ['honorPoint', '荣誉', 'rank', 4, '为阵营奋战者方可佩戴。', [70_017]],
  ['fatePoint', '姻缘点', 'love', 4, '红线一牵，千里相逢。', [64_035]],
] as const;

const FIRST_ITEM = 11;
/** Returns the ID of the item that represents a currency. */
export const moneyItem = (kind: number): number => FIRST_ITEM + kind - 1;

/** Returns the path of the small icon beside an amount. Two currencies share their icons with the main interface. */
const purse = (picture: string) => {
  const shared: Record<string, string> = { ingot: 'diamond', coin: 'gold' };
  return `resource/assets/res/ui/common/currency_${shared[picture] ?? picture}.png`;
};

export const money = table(
  'MoneyListData',
  currencies.map(([propName, note, picture], index) => ({
    id: index + 1,
    note,
    itemId: moneyItem(index + 1),
    res: purse(picture),
    propName,
  })),
);

/** Items that represent currencies. They are never in the bag. */
export const moneyItems = table(
  'ItemData',
  currencies.map(([, name, picture, color, desc, gainSource], index) => ({
    id: moneyItem(index + 1),
    name,
    type: 1,
    subType: 99,
    color,
    icon: itemIcon(picture),
    desc,
    gainSource: [...gainSource],
  })),
);

/** Messages for players who can't pay, by currency. */
export const shortages = messages(
  '货币',
  Object.fromEntries(currencies.map(([, name], index) => [`money_short_${index + 1}`, `${name}不足`])),
);
