import type { ItemData } from '#data/tables';
import { itemIcon, table } from '../table';

/** Values of an item's attributes, by name. */
type Gains = Record<string, number>;
type Piece = Omit<ItemData, 'type' | 'equipAtt'> & { gains: Gains };

/** Equipment slots of the hero: name of the piece, its picture, and its attributes in the first set. */
export const slots: readonly (readonly [noun: string, picture: string, gains: Gains])[] = [
  ['剑', 'sword', { basePa: 30, critical: 6 }],
  ['冠', 'helmet', { baseHp: 160, basePd: 8 }],
  ['衣', 'armor', { baseHp: 260, basePd: 14 }],
  ['带', 'belt', { baseHp: 180, resilience: 6 }],
  ['护腿', 'pants', { basePd: 16, parry: 8 }],
  ['靴', 'boots', { basePd: 15, hit: 9 }],
  ['护腕', 'glove', { basePa: 14, hit: 8 }],
  ['坠', 'necklace', { basePa: 18, penetration: 5 }],
];

/** Returns the same suit level for two, four, six and eight pieces. */
const suitLv = (level: number) => Array(4).fill(level).join();

/** Equipment sets. `level` is the required player level, `power` the factor for the attributes of the first set. */
const sets = [
  { name: '青竹', level: 1, subType: 3, power: 1, desc: '山下集市就能买到，胜在轻便。' },
  { name: '寒铁', level: 10, subType: 3, power: 2.5, desc: '寒潭之底的生铁所铸，触手冰凉。' },
  { name: '流云', level: 20, subType: 3, power: 5.3, desc: '云纹自生，行走时如履流云。' },
  { name: '赤霄', level: 30, subType: 3, power: 10, desc: '晚霞落入炉中，淬出这一抹赤色。' },
  { name: '凌虚', level: 40, subType: 4, power: 17.5, desc: '昔年剑仙凌虚子随身之物。' },
  { name: '落霞', level: 50, subType: 50, power: 25, desc: '与孤鹜齐飞，共长天一色。' },
];

export const powers = sets.map(({ power }) => power);
export const pieceOf = (set: number, slot: number) => 2001 + 10 * set + slot;

const worn: Piece[] = sets.flatMap(({ name, level, subType, power, desc }, set) =>
  slots.map(([noun, picture, gains], slot) => ({
    id: pieceOf(set, slot),
    name: name + noun,
    icon: itemIcon(`${picture}_${set + 1}`),
    color: set + 1,
    subType,
    equipPart: slot + 1,
    equipLv: set + 1,
    equipLevel: level,
    equipConditionLevel: level,
    decomposeDropId: 51 + set,
    ...(level >= 40 && { suitLv: suitLv(level / 10 - 3) }),
    // The client shows the description of red equipment in place of its name.
    desc: subType === 50 ? name + noun : desc,
    // Red equipment is an ingredient of recipes, so it is for sale.
    ...(subType === 50 && { gainSource: [1] }),
    gains: Object.fromEntries(Object.entries(gains).map(([name, value]) => [name, Math.ceil(value * power)])),
  })),
);

/** Returns the equipment of the best set that a player of this level can wear. */
export function bestPieces(level: number): Piece[] {
  const { equipLv } = worn.findLast(piece => piece.equipConditionLevel! <= level)!;
  return worn.filter(piece => piece.equipLv === equipLv);
}

type Rare = [
  name: string,
  picture: string,
  color: number,
  part: number,
  gain: string,
  by: number,
  desc: string,
];

/** Returns rows for rare equipment. Their item IDs start with `first`. */
const rare = (subType: number, first: number, rows: Rare[]): Piece[] =>
  rows.map(([name, picture, color, equipPart, gain, by, desc], index) => ({
    id: first + index,
    name,
    icon: itemIcon(picture),
    color,
    subType,
    equipPart,
    equipLv: 1,
    equipLevel: 1,
    equipConditionLevel: 1,
    decomposeDropId: 55,
    desc,
    gains: { [gain]: by },
  }));

const lent = rare(47, 3201, [['试剑木剑', 'sword_wooden', 3, 1, 'basePa', 90, '试剑大会所发，会毕即还。']]);
/** Equipment of the spirit. The IDs of the spirit's equipment slots start at 75. */
const ofSpirits = rare(51, 3501, [
  ['灵刃', 'blade_wind', 4, 75, 'basePa', 110, '以灵为刃，无形无质。'],
  ['灵佩', 'jade_pendant', 4, 78, 'baseHp', 700, '佩之可与战灵心意相通。'],
]);

const pieces = [...worn, ...lent, ...ofSpirits];

export const equipment = table(
  'ItemData',
  pieces.map(({ gains, ...row }) => ({
    ...row,
    type: 3,
    equipAtt: row.id,
    listType: 2,
    displayInBag: true,
  })),
);

/** Attributes of the equipment. The row's ID is the item ID. */
export const equipmentAttributes = table(
  'EquipRandomAttData',
  pieces.map(({ id, gains }) => ({
    id,
    type: 5,
    att: Object.entries(gains).map(([att, min]) => ({ att, min, max: min })),
  })),
);
