/*
 * Builds the sandbox's rows for a spirit companion, its exteriors and the five slots of equipment
 * that strengthen it. The spirit is registered through fighter with six skills, and the exteriors
 * are further heroes that reuse its skills, AI and movement. Equipment feeds the spirit in two
 * ways: strength rows and souls rows give attributes per slot, and their levels also decide the
 * levels of the skills. Positions in the skills, exteriors and slots arrays yield the IDs that
 * link the tables, so they have to keep their order. The rows are built when the module is loaded.
 */
import type { SpiritGrade } from '#features/companions/spirits/tables';
import type { ExteriorStep } from '#player/tables';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { lasting } from '../lasting';
import { HURL, type Move, NUDGE, SCATTER, SHOVE, type TAP, TOSS } from '../moves';
import { market } from '../shop/offers';
import { functions, group, headOf, itemIcon, messages, redPoints, table, titles } from '../table';
import { fighter } from './fighters';

const [SPIRITS, COMPOSING, SOULS] = [90_100, 90_110, 90_120];
/** ID of the item that upgrades the level `forge` of a slot for spirit equipment. */
const SAND = 172;
/** ID of the item that upgrades the level `soul` of a slot for spirit equipment. */
const MARROW = 173;
const EQUIPMENT = 51;
const FIRST_PART = 75;

/**
 * A flying blow whose push is fixed to NUDGE; burst, in contrast, stays in front of the spirit and
 * lets the skill choose the push.
 */
const ball = (art: string, rate: number): Move['blows'][number] => ({
  art,
  ahead: 30,
  width: 50,
  flies: true,
  beats: [[rate, NUDGE]],
});
/**
 * TAP is imported as a type only, so it can describe the push here but cannot be passed as a
 * value.
 */
const burst = (art: string, rate: number, push: typeof TAP): Move['blows'][number] => ({
  art,
  ahead: 150,
  width: 150,
  height: 220,
  rangeY: 90,
  beats: [[rate, push]],
});
/**
 * A plain string, so the placeholder reaches the description unchanged instead of being
 * interpolated here.
 */
const HIT = '，造成攻击{$damageDependRate}%的伤害';

/**
 * Skills of the spirit. The level of the first skill depends on the `forge` levels of all equipment slots. The level of
 * each other skill depends on the `soul` level of one slot.
 */
const skills: Omit<Move, 'id'>[] = [
  {
    name: '灵光',
    desc: `吐出一团灵光${HIT}`,
    action: 'C_attack6',
    reach: [250, 70],
    cd: 1.5,
    blows: [ball('ball_light', 0.5)],
  },
  {
    name: '刃影',
    desc: `灵刃化影，斩向身前${HIT}`,
    action: 'C_attack5',
    reach: [200, 80],
    cd: 7,
    blows: [burst('slash_ice', 1.1, SHOVE)],
  },
  {
    name: '冠华',
    desc: `灵冠生辉，光华炸裂${HIT}`,
    action: 'C_attack5',
    reach: [220, 90],
    cd: 9,
    blows: [burst('burst_light', 1.3, TOSS)],
  },
  {
    name: '甲震',
    desc: `灵甲一震，掀翻敌人${HIT}`,
    action: 'C_attack5',
    reach: [200, 90],
    cd: 11,
    blows: [burst('earth', 1.4, HURL)],
  },
  {
    name: '佩鸣',
    desc: `玉佩清鸣，寒音穿空${HIT}`,
    action: 'C_attack6',
    reach: [300, 70],
    cd: 12,
    blows: [ball('wave_ice', 1.8)],
  },
  {
    name: '珠落',
    desc: `灵珠坠地，灵光四溢${HIT}`,
    action: 'C_attack5',
    reach: [260, 85],
    cd: 16,
    beginCd: 5,
    blows: [burst('great_burst_ice', 2.4, SCATTER)],
  },
];

const HERO = 4601;
/**
 * Shared by the spirit and its exteriors, so that changing the look does not change the size.
 */
const SIZE = [70, 90] as const;
/**
 * Spread into the spirit and into every exterior row, which keeps their speed and sound equal.
 */
const own = { moveSpeedX: 12, moveSpeedY: 7, appearSound: 'spirit' };
fighter({
  id: HERO,
  name: '阿离',
  res: 'spirit_1',
  quality: 5,
  intro: '器物用得久了，便会生出灵来。它不记得主人是谁，只记得要跟着你。',
  size: SIZE,
  hero: own,
  resources: { enter: undefined },
  skills,
});

/**
 * The place of an entry gives its hero ID (4602 to 4605), exterior ID (401 to 404) and item ID
 * (591 to 594). Append new entries, because moving one would tie its IDs to another look.
 */
const exteriors = [
  { name: '青丘', res: 'spirit_fox_4', quality: 3, desc: '九尾初生，一步一莲灯。' },
  { name: '梦蝶', res: 'spirit_moth_1', quality: 4, desc: '不知周之梦为蝴蝶，蝴蝶之梦为周。' },
  { name: '云鹤', res: 'spirit_crane_1', quality: 5, desc: '鹤鸣于九皋，声闻于天。' },
  { name: '玉麟', res: 'spirit_qilin_1', quality: 6, desc: '王者不出，麒麟不至。' },
];
const [FIRST_EXTERIOR, FIRST_EXTERIOR_ITEM, SPIRIT_EXTERIOR] = [401, 591, 4];
const EXTERIOR_LEVELS = 8;

/**
 * Yields 46010 to 46015. These IDs have to agree with the ones under which the skills of HERO are
 * registered.
 */
const skillList = skills.map((_, place) => 10 * HERO + place);
/**
 * Each guise equals the ID of the row that spiritResources builds for the same place, so the two
 * formulas must change together.
 */
export const heroes = table(
  'HeroData',
  exteriors.map(({ name, quality }, place) => ({
    ...{ id: HERO + 1 + place, name, rarity: quality, guise: HERO + 1 + place },
    ...{ skillList, ai: HERO, canMove: true, ...own },
  })),
);
export const spiritResources = table(
  'HeroResData',
  exteriors.map(({ res }, place) => ({
    ...{ id: HERO + 1 + place, res, bust: res, examRes: res, header: res, bhHeadIcon: headOf(res) },
    ...{ pivot: 1, width: SIZE[0], height: SIZE[1] },
  })),
);
/**
 * One item serves both to activate an exterior and to upgrade it.
 */
export const exteriorRows = table(
  'ExteriorData',
  exteriors.map(({ name, res, quality }, place) => {
    const mask = FIRST_EXTERIOR_ITEM + place;
    const gains = { basePa: 10 * quality, baseHp: 110 * quality };
    return {
      ...{ id: FIRST_EXTERIOR + place, heroId: HERO + 1 + place, name, type: SPIRIT_EXTERIOR, quality },
      ...{ exteriorRes: res, dragonBones: res, activationItem: mask, costNum: 1 },
      datas: Array.from({ length: EXTERIOR_LEVELS }, (_, index): ExteriorStep => {
        // The cost grows by one at every third level: 1 for levels 1 and 2, 2 for levels 3 to 5, 3
        // for levels 6 to 8. That makes 17 items over all rows. An exterior takes 20 attribute
        // IDs, so its 8 levels never reach the next one's block.
        const level = index + 1;
        const attId = gives(173_000 + 20 * place + level, gains, level);
        return { level, costItem: mask, costNum: 1 + Math.floor(level / 3), attId };
      }),
    };
  }),
);

/**
 * The gains are used twice, for wearing a piece and for strengthening its slot, so a change
 * affects both. The place sets the equipment part, the piece IDs and the skill that the slot
 * improves. Several constants below assume five slots in this order, such as EMPTY and LEARNING.
 */
const slots: { name: string; picture: string; gains: Gains; special: Gains }[] = [
  { name: '灵刃', picture: 'sword', gains: { basePa: 22 }, special: { paRate: 0.004 } },
  { name: '灵冠', picture: 'helmet', gains: { baseHp: 210, resilience: 2 }, special: { hpRate: 0.004 } },
  { name: '灵甲', picture: 'armor', gains: { basePd: 18, baseHp: 120 }, special: { pdRate: 0.004 } },
  { name: '灵佩', picture: 'jade', gains: { hit: 4, critical: 4 }, special: { damageIncreaseRate: 0.002 } },
  { name: '灵珠', picture: 'pearl', gains: { basePa: 10, parry: 4 }, special: { damageDecreaseRate: 0.002 } },
];
/** Numbers of the pictures for the empty slots of spirit equipment. */
const EMPTY = [0, 1, 2, 7, 8];
/**
 * The names count up by slot while the files do not: the name ending in 4 shows the picture ending
 * in 7.
 */
export const emptySlots = group(
  'ui_spirit',
  Object.fromEntries(
    EMPTY.map((picture, place) => [
      `wantedTreasure_bg_${place + 1}`,
      `assets/res/ui/common/wantedTreasure_bg_${picture}.png`,
    ]),
  ),
);

const GRADES = 8;
/**
 * The slot number, counted from 1, whose grades give an expRate instead of attributes, rewards and
 * buffs. The key spirit_slotId_5_special_desc in texts contains the same number.
 */
const LEARNING = 5;
/**
 * Unlike most formulas here, this one takes a slot counted from 1, so callers pass place + 1. The
 * five slots use 7211 to 7258.
 */
const pieceOf = (slot: number, grade: number) => 7200 + 10 * slot + grade;
/** Returns the player level that is required to wear spirit equipment of this grade. */
const levelOf = (grade: number) => 22 + 6 * grade;
const qualityOf = (grade: number) => Math.min(6, grade);
const CHINESE = '一二三四五六七八';

/** Grades of spirit equipment that also give special attributes. */
const SPECIAL = [1, 2, 4, 6];
/**
 * Together with SPECIAL and BUFFED, this covers each of the eight grades exactly once: attributes
 * at 1, 2, 4 and 6, a reward at 3 and 5, and a buff from 7. Keep the sets separate if a grade
 * should give one thing only.
 */
const REWARDED = [3, 5];
const BUFFED = 7;
const [FIRST_REWARD, FIRST_BUFF] = [91, 5651];
/**
 * The groups depend on the grade alone, so slots share them. Grade 3 gives 12 sand and 6 marrow,
 * grade 5 gives 20 and 10.
 */
export const rewards = table(
  'DropGroupData',
  REWARDED.map((grade, place) => ({
    id: FIRST_REWARD + place,
    data: [item(SAND, 4 * grade), item(MARROW, 2 * grade)],
  })),
);
export const buffs = table(
  'BuffDataNew',
  slots.map(({ name }, place) =>
    lasting({
      ...{ id: FIRST_BUFF + place, name: `${name}·共鸣`, sign: name, color: 6 },
      ...{ attribute: 'hpRate', values: [0.01, 0.02, 0.03] },
    }),
  ),
);

export const grades = table(
  'SoulSynthesizingData',
  slots.map(({ name, special }, place) => {
    const slot = place + 1;
    return {
      id: slot,
      name,
      propName: `${name}特性`,
      datas: Array.from({ length: GRADES }, (_, index): SpiritGrade => {
        const grade = index + 1;
        // A condition that is false spreads nothing, so a row has only the fields that its grade
        // earns. The buff level counts from the first buffed grade: 1 at grade 7 and 2 at grade 8.
        // The reward is found by position in REWARDED, the same order in which rewards numbers its
        // groups.
        const besides = {
          ...(SPECIAL.includes(grade) && {
            specialAttId: gives(174_000 + 10 * place + grade, special, grade),
          }),
          ...(REWARDED.includes(grade) && { reward: FIRST_REWARD + REWARDED.indexOf(grade) }),
          ...(grade >= BUFFED && { buffId: FIRST_BUFF + place, buffLevel: grade - BUFFED + 1 }),
        };
        // Three pieces of the grade below make one piece; grade 1 has no ingredient. The expRate
        // of the last slot goes from 0.02 to 0.16.
        return {
          level: grade,
          finalItem: pieceOf(slot, grade),
          synthesizingItem: grade > 1 ? pieceOf(slot, grade - 1) : 0,
          costNum: grade > 1 ? 3 : 0,
          ...(slot !== LEARNING && besides),
          ...(slot === LEARNING && { expRate: grade / 50 }),
        };
      }),
    };
  }),
);

const STRENGTH = 30;
/**
 * The rows include level 0, which gives no attributes and so has attId 0 without a call to gives.
 * From there the factor is half the level, up to 15 at level 30. A slot takes 40 attribute IDs,
 * which leaves room for its 30 levels.
 */
export const strength = table(
  'SoulStrengthenData',
  slots.map(({ name, gains }, place) => ({
    id: place + 1,
    name,
    emptyEquipId: pieceOf(place + 1, 1),
    strengthenItem: SAND,
    datas: Array.from({ length: STRENGTH + 1 }, (_, level) => ({
      level,
      costNum: 1 + Math.floor(level / 3),
      attId: level ? gives(175_000 + 40 * place + level, gains, level / 2) : 0,
    })),
  })),
);

const SOUL = 10;
const SOUL_GAINS = { basePa: 12, baseHp: 110 };
/**
 * The skill number counts from 1 and skips the first skill, so slot 1 drives skill 2 and slot 5
 * drives skill 6. Rounding up means that odd levels bring the improvement: level 0 gives skill
 * level 0, levels 1 and 2 give 1, and level 10 gives 5. The list of picture names needs one entry
 * per slot.
 */
export const souls = table(
  'SoulInjectionData',
  slots.map(({ name }, place) => ({
    id: place + 1,
    name,
    injectionItem: MARROW,
    skillRes: `spirit_skill_${['ice', 'light', 'wind', 'thunder', 'fire'][place]}`,
    // The slot's skill rises by one level for every two `soul` levels of the slot.
    datas: Array.from({ length: SOUL + 1 }, (_, level) => ({
      level,
      costNum: 1 + level,
      attId: level ? gives(176_000 + 20 * place + level, SOUL_GAINS, level) : 0,
      skill: place + 2,
      skilllv: Math.ceil(level / 2),
    })),
  })),
);

/**
 * Strengthening levels that all slots must reach for levels 1 to 10 of the first skill: skill
 * level 4 needs +7 everywhere. The last threshold equals STRENGTH; a higher one could not be
 * reached.
 */
const SKILL_CONDITIONS = [0, 2, 4, 7, 10, 14, 18, 22, 26, 30];
/**
 * The fashionId list repeats the IDs of exteriorRows, so a new entry in exteriors shows up in
 * both.
 */
export const spirits = table('SoulTreasureData', [
  {
    id: 1,
    heroId: HERO,
    name: '阿离',
    quality: 5,
    wearNum: slots.length,
    dragonBones: 'spirit_1',
    deformatRes: 'spirit_egg',
    fashionId: exteriors.map((_, place) => FIRST_EXTERIOR + place),
    datas: SKILL_CONDITIONS.map((actConditions, place) => ({ skillLv: place + 1, actConditions })),
  },
]);

export const materials = goods(
  99,
  [
    [SAND, '灵砂', 'sand_star', 3, '器灵装备强化所需，细看每一粒都在发光。'],
    [MARROW, '灵髓', 'flame_soul', 4, '注入器灵装备，可唤醒器灵的神通。'],
  ],
  { gainSource: [1, 3] },
);
/**
 * The item effect is shown only above quality 5, which one exterior has at present.
 */
export const masks = goods(
  54,
  exteriors.map(({ name, quality, desc }, place) => [
    FIRST_EXTERIOR_ITEM + place,
    `灵相·${name}`,
    `mask_${place + 1}`,
    quality,
    `${desc}可激活器灵外观，亦可用以强化。`,
    { showItemEffect: quality > 5 },
  ]),
  { gainSource: [1] },
);
/**
 * The const assertion on listType keeps the literal type 2, which would otherwise widen to number
 * inside the callback.
 */
export const pieces = table('ItemData', [
  ...slots.flatMap(({ name, picture, gains }, place) =>
    Array.from({ length: GRADES }, (_, index) => {
      // The factor grade * (grade + 1) goes from 2 to 72, so later grades gain more per step. The
      // required level appears in two fields and comes from one function to keep them equal.
      const grade = index + 1;
      return {
        id: pieceOf(place + 1, grade),
        name: `${CHINESE[index]}阶${name}`,
        type: 3,
        subType: EQUIPMENT,
        color: qualityOf(grade),
        icon: itemIcon(`${picture}_spirit_${grade}`),
        desc: `器灵所穿之物${grade < GRADES ? '，三件同阶可合成更高一阶' : ''}。`,
        listType: 2 as const,
        displayInBag: true,
        gainSource: [1],
        equipPart: FIRST_PART + place,
        equipLv: grade,
        equipLevel: levelOf(grade),
        equipConditionLevel: levelOf(grade),
        equipAtt: gives(177_000 + 10 * place + grade, gains, grade * (grade + 1)),
      };
    }),
  ),
]);

/**
 * Exterior items cost 25 times the square of their quality, 225 to 900, in money type 1. Pieces
 * triple in price per grade, like the number of pieces needed to combine them, and stop at grade
 * 7.
 */
export const offers = market([
  { id: SAND, price: 6 },
  { id: MARROW, price: 12 },
  ...exteriors.map(({ quality }, place) => ({
    id: FIRST_EXTERIOR_ITEM + place,
    price: 25 * quality ** 2,
    moneyType: 1,
  })),
  ...slots.flatMap((_, place) =>
    Array.from({ length: GRADES - 1 }, (_each, index) => ({
      id: pieceOf(place + 1, index + 1),
      price: 15 * 3 ** index,
    })),
  ),
]);

/** ID of the drop group with enough pieces of equipment to get the spirit. */
const WELCOME = 82;
/**
 * One piece of grade 1 for each slot matches the wearNum of the spirit. Those pieces need level
 * 28, which a player has long passed when the feature opens at 47.
 */
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [...slots.map((_, place) => item(pieceOf(place + 1, 1))), item(SAND, 12), item(MARROW, 4)],
  },
]);

const later = { isShowType: [], unOpenShowType: 1 };
export const opening = functions([
  {
    id: SPIRITS,
    name: '器灵',
    picture: 'floating-ghost',
    level: 47,
    description: '器物有灵，闻声而至。',
    openReward: WELCOME,
    openShow: true,
    flyTo: 'RWAN',
    unOpenShowType: 1,
  },
  { id: COMPOSING, name: '器灵合成', picture: 'magic-portal', level: 47, ...later },
  { id: SOULS, name: '器灵注灵', picture: 'soul', level: 47, ...later },
]);

const eachSlot = { numType: 2, numTypeParam: `1:${slots.length}` };
const eachGrade = { numType: 2, numTypeParam: `2:${GRADES}` };
const ROLE = 30_000;
const [TREE, WORN, ARMING, SHAPES, COMPOSE, SOUL_TREE] = [20_800, 30_114, 20_819, 20_823, 20_829, 20_839];
/**
 * Joined into one string because numTypeParam takes text; the item IDs below stay an array for
 * itemIdList.
 */
const shapeIds = exteriors.map((_, place) => FIRST_EXTERIOR + place).join(',');
const shapeItems = exteriors.map((_, place) => FIRST_EXTERIOR_ITEM + place);
/**
 * Parents come before their children in this list, and only ROLE is a parent that is not declared
 * in it. Points for grades and slots are nested when composing: one per grade, and below it one
 * per slot.
 */
export const points = redPoints([
  // Red points on the hero's page. They show that the player has better spirit equipment in the bag.
  { code: WORN, under: ROLE, funcIdList: [SPIRITS], ...eachSlot },
  { code: 30_115, under: WORN, subTypeList: [EQUIPMENT], playerPropList: ['level'] },
  // Red points of the spirit's window, grouped by tab.
  { code: TREE, under: ROLE, funcIdList: [SPIRITS] },
  { code: ARMING, under: TREE },
  { code: 20_820, under: ARMING },
  { code: 20_821, under: ARMING, ...eachSlot },
  { code: 20_822, under: 20_821, itemIdList: [SAND] },
  { code: SHAPES, under: ARMING },
  { code: 31_408, under: SHAPES, numType: 6, numTypeParam: shapeIds },
  { code: 31_409, under: 31_408, itemIdList: shapeItems },
  { code: 31_410, under: 31_408, itemIdList: shapeItems },
  { code: COMPOSE, under: TREE, funcIdList: [COMPOSING] },
  { code: 20_830, under: COMPOSE, ...eachGrade },
  { code: 20_831, under: 20_830, ...eachSlot },
  { code: 20_832, under: 20_831, subTypeList: [EQUIPMENT] },
  { code: SOUL_TREE, under: TREE, funcIdList: [SOULS] },
  { code: 20_840, under: SOUL_TREE, ...eachSlot },
  { code: 20_841, under: 20_840, itemIdList: [MARROW] },
]);

export const windowTitles = titles({
  SpiritExteriorView: '器灵外观',
});

/**
 * The placeholders stay literal here because the strings are not templates. The unlock text states
 * that the strengthening requirement applies to all slots, in line with SKILL_CONDITIONS.
 */
export const texts = messages('器灵', {
  spirit_skill_unlock_condition: '全部部位强化+{$0}',
  spirit_strenthen_lv: '强化{$0}',
  spirit_compose_grade_desc: '{$0}阶',
  spirit_slotId_5_special_desc: '{$0}阶灵珠，日有所悟',
  spirit_special_reward_condition: '达到{$0}后可领取奖励',
  spirit_award: '时的',
  spirit_soul_skill_name: '{$0}神通',
  spirit_soul_slot_name: '{$0}之灵',
  common_ability: '战力',
  common_level_string: '等级',
  common_introduction_SpiritStackViewSkin:
    '在角色页一键穿戴五件灵装，即可孵化器灵，它会随你一同战斗。<br/>用灵砂强化各部位，全部部位达到要求后，器灵的技能随之提升。',
  common_introduction_SpiritSoulStackViewSkin: '为各部位注入灵髓，唤醒器灵的神通。<br/>灵力越高，神通越强。',
});
