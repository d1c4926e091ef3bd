import type { ItemData } from '#data/tables';
import { item } from './drops';
import { itemIcon, table } from './table';

const roll = (att: string, min: number, max: number) => ({ att, min, max });

/** Equipment that monsters drop. Its attributes are random. */
const pieces: {
  row: Partial<ItemData> & Pick<ItemData, 'name'>;
  picture: string;
  att: ReturnType<typeof roll>[];
}[] = [
  {
    row: { name: '寻幽剑', equipPart: 1, desc: '古洞深处所得，剑上铭文已不可考。' },
    picture: 'sword_ancient',
    att: [roll('basePa', 125, 165), roll('critical', 15, 30)],
  },
  {
    row: { name: '寻幽甲', equipPart: 3, desc: '甲片如鳞，千年不锈。' },
    picture: 'armor_ancient',
    att: [roll('baseHp', 950, 1300), roll('basePd', 45, 70), roll('resilience', 15, 30)],
  },
  {
    row: { name: '寻幽靴', equipPart: 6, desc: '踏过忘川水，不沾人间尘。' },
    picture: 'boots_ancient',
    att: [roll('basePd', 83, 84), roll('hit', 25, 26)],
  },
];

const FIRST = 2101;
/**
 * Item IDs of the equipment that monsters drop. Each piece counts for the suit of its level, and gives about as much
 * power as the suit's other pieces.
 */
export const findIds = pieces.map((_, index) => FIRST + index);
const SURE = 9001;
const LUCKY = 9011;

/**
 * Additional random values. They only increase attributes that the piece already has, because its tip shows no others.
 */
const more = pieces.flatMap(({ att }, index) => {
  const rolls = att.map(each => roll(each.att, Math.ceil(0.1 * each.max), Math.ceil(0.3 * each.max)));
  return [
    { id: SURE + index, type: 1, att: rolls.slice(0, 1) },
    { id: LUCKY + index, type: 1, att: rolls.slice(1) },
  ];
});

export const finds = table(
  'ItemData',
  pieces.map(({ row, picture }, index) => ({
    id: FIRST + index,
    type: 3,
    subType: 3,
    color: 4,
    icon: itemIcon(picture),
    equipLv: 3,
    equipLevel: 20,
    equipConditionLevel: 20,
    equipAtt: FIRST + index,
    equipAttGroup: [
      { id: [SURE + index], rate: [1] },
      { id: [LUCKY + index], rate: [0.3] },
    ],
    decomposeDropId: 53,
    listType: 2,
    displayInBag: true,
    ...row,
  })),
);

export const rolls = table('EquipRandomAttData', [
  ...pieces.map(({ att }, index) => ({ id: FIRST + index, type: 4, att })),
  ...more,
]);

export const draws = table(
  'EquipAttGroupData',
  more.map(({ id }) => ({ id, randomAtt: [{ id }] })),
);

export const chestDrops = table('DropGroupData', [
  { id: 61, data: pieces.map((_, index) => item(FIRST + index)) },
]);

export const chests = table('ItemData', [
  {
    id: 404,
    name: '寻幽宝匣',
    type: 1,
    subType: 1,
    color: 4,
    icon: itemIcon('chest_ancient'),
    desc: '打开后随机获得一件寻幽装备，属性各有不同。',
    listType: 1,
    displayInBag: true,
    remindUse: true,
    isBatch: true,
    useEffect: 2,
    misc: [61],
  },
]);
