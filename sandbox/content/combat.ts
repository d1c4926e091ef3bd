import type { AISkill, CombatAI, HeroData, HeroResData } from '../../src/data/tables';
import { buff, effect, move, moveRows, NUDGE, SCATTER, SHOVE, TAP, TOSS } from './moves';
import { messages, table } from './table';

// Effects that the code names

effect('hit_light', { id: 1 });
effect('burst_light', { id: 3, backAction: 'back' });
effect('burst_light', { id: 103 });
effect('burst_fire', { id: 3101 });

// Buffs that last

const lasting = { buffType: 2 };
const harmful = { buffType: 1 };

const frozen = buff(
  { id: 11, name: '冰封', ...harmful, duration: [1800], addState: [2], superType: 0 },
  { buffEffectId: effect('buff_ice', { color: 0x9fd8ff }) },
);
const burning = buff(
  {
    id: 12,
    name: '灼烧',
    ...harmful,
    duration: [3000],
    actionInterval: 500,
    damage: { effectType: 1, type: 1, dependAttr: 'pa', dependRate: [0.16] },
  },
  { buffEffectId: effect('buff_fire') },
);
const poisoned = buff(
  {
    id: 13,
    name: '中毒',
    ...harmful,
    duration: [4000],
    actionInterval: 800,
    superType: 1,
    maxSuper: 3,
    damage: { effectType: 1, type: 1, dependAttr: 'pa', dependRate: [0.12] },
  },
  { buffEffectId: effect('buff_poison', { color: 0xb6f09a }) },
);
const shielded = buff(
  {
    id: 14,
    name: '灵盾',
    ...lasting,
    duration: [8000],
    added: [{ attribute: 'shield', dependAttr: 'maxHp', dependRate: [0.18] }],
  },
  { buffEffectId: effect('buff_shield_light') },
);
const steady = buff(
  { id: 15, name: '霸体', ...lasting, duration: [3500], addState: [1] },
  { buffEffectId: effect('buff_power_gold', { color: 0xffd98a }) },
);
const weakened = buff(
  {
    id: 16,
    name: '破甲',
    ...harmful,
    duration: [5000],
    added: [{ attribute: 'pdRate', value: [-0.3] }],
  },
  { buffEffectId: effect('buff_dark') },
);
/** Every boss has it after a while. */
buff(
  {
    id: 19,
    name: '狂暴',
    ...lasting,
    duration: [-1],
    added: [
      { attribute: 'paRate', value: [0.5] },
      { attribute: 'damageIncreaseRate', value: [0.3] },
    ],
  },
  { buffEffectId: effect('buff_rage_fire', { color: 0xff8f7a }) },
);
const comboBuff = (id: number, rate: number) =>
  buff({
    id,
    name: '连击',
    desc: `攻击 +${Math.round(100 * rate)}%`,
    ...lasting,
    duration: [-1],
    added: [{ attribute: 'paRate', value: [rate] }],
  });

// Clears the field for the boss: whoever stands there loses all he has.
buff({
  id: 1001,
  name: '清场',
  buffType: 3,
  duration: [0],
  damage: { effectType: 1, type: 3, dependTargetType: 1, dependAttr: 'maxHp', dependRate: [20] },
});

// Skills

const avatar1 = [
  move({
    id: 1064031,
    name: '落霞斩',
    desc: '剑光三落，震飞周围的敌人',
    action: 'C_skill6',
    reach: [260, 90],
    cd: 22,
    beginCd: 8,
    steps: 1,
    nameEffect: 'skillname_落霞斩_fire',
    mask: 0.45,
    blows: [
      { art: 'slash_fire', width: 190, rangeY: 110, beats: [[1.6, TAP]] },
      { art: 'slash_fire', width: 190, rangeY: 110, beats: [[1.6, TAP]] },
      { art: 'burst_fire', ahead: 120, width: 240, height: 260, rangeY: 130, beats: [[3.2, SCATTER]] },
    ],
  }),
  move({
    id: 101,
    name: '横扫',
    desc: '挥剑横扫身前的敌人',
    action: 'C_attack1',
    reach: [150, 50],
    steps: 1,
    blows: [{ art: 'slash_ice', ahead: 60, width: 105, beats: [[1, TAP]] }],
  }),
  move({
    id: 102,
    name: '上挑',
    desc: '自下而上，将敌人挑到空中',
    action: 'C_attack2',
    reach: [150, 50],
    cd: 3,
    steps: 1,
    blows: [{ art: 'slash_ice', ahead: 60, width: 105, height: 220, beats: [[1.1, TOSS]] }],
  }),
  move({
    id: 103,
    name: '穿云刺',
    desc: '突进一剑，推开敌人',
    action: 'C_attack3',
    reach: [210, 50],
    cd: 4,
    steps: 1.6,
    blows: [{ art: 'stab_ice', ahead: 110, width: 130, beats: [[1.5, SHOVE]] }],
  }),
  move({
    id: 104,
    name: '剑气纵横',
    desc: '三道剑气贯穿前方的敌人',
    action: 'C_skill1',
    reach: [360, 50],
    cd: 9,
    beginCd: 3,
    blows: [0.7, 0.7, 0.9].map(rate => ({
      art: 'wave_wind',
      ahead: 90,
      width: 90,
      beats: [
        [rate, NUDGE],
        [rate, NUDGE],
        [rate, TAP],
      ] as const,
    })),
  }),
  move({
    id: 105,
    name: '天落',
    desc: '跃起斩下，震碎脚下的大地',
    action: 'C_skill3',
    reach: [200, 70],
    cd: 13,
    beginCd: 6,
    steps: 1,
    blows: [
      {
        art: 'earth',
        ahead: 110,
        width: 170,
        rangeY: 100,
        beats: [
          [1.4, TAP],
          [2.4, SCATTER],
        ],
      },
    ],
  }),
];

const avatar2 = [
  1064031,
  move({
    id: 201,
    name: '灵羽',
    desc: '以灵羽点向身前的敌人',
    action: 'C_attack1',
    reach: [160, 50],
    steps: 0.6,
    blows: [{ art: 'slash_light', ahead: 70, width: 105, beats: [[0.95, TAP]] }],
  }),
  move({
    id: 202,
    name: '冰魄珠',
    desc: '掷出寒珠，击穿一路敌人',
    action: 'C_attack6',
    reach: [340, 50],
    cd: 4,
    blows: [
      {
        art: 'ball_ice',
        ahead: 70,
        width: 75,
        beats: [
          [0.6, TAP],
          [0.6, TAP],
          [0.8, SHOVE],
        ],
      },
    ],
  }),
  move({
    id: 203,
    name: '霜天',
    desc: '冰晶破土而出，冻结敌人',
    action: 'C_skill4',
    reach: [330, 80],
    cd: 11,
    beginCd: 4,
    falls: 3,
    blows: [{ art: 'ice', hasBack: true, width: 120, rangeY: 0, brings: frozen, beats: [[0]] }],
  }),
  move({
    id: 204,
    name: '天雷引',
    desc: '引下三道天雷',
    action: 'C_skill5',
    reach: [360, 100],
    cd: 12,
    beginCd: 6,
    falls: 3,
    blows: [0, 1, 2].map(() => ({
      art: 'thunder',
      width: 110,
      height: 260,
      rangeY: 0,
      beats: [
        [1.1, TAP],
        [1.4, TOSS],
      ] as const,
    })),
  }),
  move({
    id: 205,
    name: '回春',
    desc: '为全队恢复生命',
    action: 'C_skill2',
    reach: [420, 200],
    cd: 16,
    beginCd: 10,
    blows: [{ art: 'heal', hasBack: true, width: 500, height: 500, rangeY: 0, whom: 2, beats: [[2.2]] }],
  }),
];

const soldier1 = [
  move({
    id: 301,
    name: '重劈',
    desc: '抡起兵刃重重劈下',
    action: 'C_attack1',
    reach: [160, 50],
    steps: 1,
    blows: [{ art: 'slash_blood', ahead: 65, width: 110, beats: [[1.05, TAP]] }],
  }),
  move({
    id: 302,
    name: '回旋',
    desc: '回身两斩',
    action: 'C_attack4',
    reach: [160, 50],
    cd: 5,
    steps: 1,
    blows: [
      { art: 'slash_blood', ahead: 40, width: 130, rangeY: 70, beats: [[0.9, TAP]] },
      { art: 'slash_blood', ahead: 40, width: 130, rangeY: 70, beats: [[1.3, SHOVE]] },
    ],
  }),
  move({
    id: 303,
    name: '战吼',
    desc: '立起护盾，稳住阵脚',
    action: 'C_attack6',
    reach: [300, 200],
    cd: 15,
    beginCd: 5,
    blows: [{ art: 'heal_gold', hasBack: true, width: 30, whom: 3, brings: shielded, beats: [[0]] }],
  }),
];

/** What beasts do, by what they are. */
const bite = (id: number, art: string, rate: number, more: Partial<Parameters<typeof move>[0]> = {}) =>
  move({
    id,
    name: '扑咬',
    desc: '扑上去撕咬',
    action: 'C_attack1',
    reach: [145, 45],
    cd: 1.6,
    steps: 1,
    levels: 1,
    blows: [{ art, ahead: 55, width: 80, height: 130, rangeY: 55, beats: [[rate, TAP]] }],
    ...more,
  });
/** From further off, so that a pack does not stand in one place. */
const leap = (id: number, art: string, rate: number) =>
  bite(id, art, rate, {
    name: '飞扑',
    desc: '从远处飞扑而来',
    action: 'C_attack3',
    reach: [215, 45],
    cd: 5,
    steps: 2.2,
    blows: [{ art, ahead: 75, width: 85, height: 130, rangeY: 55, beats: [[rate, SHOVE]] }],
  });
const slam = (id: number, rate: number) =>
  move({
    id,
    name: '震地',
    desc: '砸向地面',
    action: 'C_attack5',
    reach: [150, 50],
    cd: 3.2,
    levels: 1,
    blows: [
      {
        art: 'earth',
        ahead: 80,
        width: 110,
        rangeY: 60,
        beats: [
          [rate / 2, TAP],
          [rate, SHOVE],
        ],
      },
    ],
  });
const spit = (id: number, art: string, rate: number, brings?: number, far = 330) =>
  move({
    id,
    name: '吐息',
    desc: '从远处喷吐',
    action: 'C_attack6',
    reach: [far, 45],
    cd: 3,
    levels: 1,
    blows: [
      {
        art,
        ahead: 60,
        width: 60,
        height: 120,
        rangeY: 55,
        brings,
        beats: [[rate], [rate, TAP], [rate, TAP]],
      },
    ],
  });

/** Bosses strike wide, one can see it coming, and it hurts. */
const sweep = (id: number, art: string, rate: number) =>
  move({
    id,
    name: '横扫千军',
    desc: '扫开身前的一切',
    action: 'C_attack1',
    reach: [230, 40],
    cd: 2.2,
    steps: 1,
    levels: 1,
    blows: [{ art, ahead: 110, width: 170, height: 240, rangeY: 60, beats: [[rate, SHOVE]] }],
  });

const king = [
  sweep(501, 'slash_blood', 1),
  move({
    id: 502,
    name: '裂地',
    desc: '大地从脚下裂开',
    action: 'C_skill3',
    reach: [280, 90],
    cd: 9,
    beginCd: 4,
    levels: 1,
    nameEffect: 'skillname_裂地_earth',
    mask: 0.3,
    blows: [
      {
        art: 'earth',
        ahead: 150,
        width: 230,
        rangeY: 110,
        beats: [
          [1.1, TAP],
          [2, SCATTER],
        ],
      },
    ],
  }),
  move({
    id: 503,
    name: '咆哮',
    desc: '敌人胆寒，破绽百出',
    action: 'C_attack6',
    reach: [400, 200],
    cd: 16,
    beginCd: 9,
    levels: 1,
    blows: [
      { art: 'burst_blood', width: 380, height: 260, rangeY: 200, brings: weakened, beats: [[0, SHOVE]] },
    ],
  }),
];
const dragon = [
  sweep(511, 'claw_wind', 0.95),
  move({
    id: 512,
    name: '龙息',
    desc: '三道烈焰横贯战场',
    action: 'C_skill1',
    reach: [420, 50],
    cd: 8,
    beginCd: 4,
    levels: 1,
    nameEffect: 'skillname_龙息_fire',
    mask: 0.3,
    blows: [0, 1, 2].map(() => ({
      art: 'wave_fire',
      ahead: 140,
      width: 110,
      height: 200,
      rangeY: 60,
      brings: burning,
      beats: [[0], [0.5, TAP], [0.7, SHOVE]] as const,
    })),
  }),
  move({
    id: 513,
    name: '雷池',
    desc: '在四周降下雷霆',
    action: 'C_skill5',
    reach: [300, 120],
    cd: 13,
    beginCd: 9,
    levels: 1,
    blows: [160, -160].map(ahead => ({
      art: 'thunder',
      ahead,
      width: 150,
      height: 280,
      rangeY: 130,
      beats: [
        [0.8, TAP],
        [1.6, TOSS],
      ] as const,
    })),
  }),
];
const phoenix = [
  sweep(521, 'slash_fire', 0.9),
  move({
    id: 522,
    name: '流火',
    desc: '流火如雨',
    action: 'C_skill2',
    reach: [360, 100],
    cd: 9,
    beginCd: 4,
    levels: 1,
    nameEffect: 'skillname_流火_fire',
    mask: 0.3,
    blows: [120, 240, 360].map(ahead => ({
      art: 'rain_fire',
      ahead,
      width: 120,
      height: 300,
      rangeY: 120,
      brings: burning,
      beats: [[0], [0.6, TAP], [0.9, TOSS]] as const,
    })),
  }),
  move({
    id: 523,
    name: '涅槃',
    desc: '浴火重生',
    action: 'C_skill4',
    reach: [400, 200],
    cd: 26,
    beginCd: 18,
    levels: 1,
    blows: [
      { art: 'heal_fire', hasBack: true, width: 20, whom: 12, beats: [[4]] },
      { art: 'burst_fire', width: 260, height: 260, rangeY: 150, beats: [[1.8, SCATTER]] },
    ],
  }),
];

// Who fights, and how he chooses

const headOf = (res: string) => `resource/assets/res/icon/head/${res}.png`;

const ais: CombatAI[] = [];
const looks: HeroResData[] = [];
const heroes: HeroData[] = [];
let entries = 0;

/** The later a skill stands in its list, the rarer it comes: so the AI asks for it first. */
function fighter(
  id: number,
  name: string,
  res: string,
  size: readonly [width: number, height: number],
  skills: readonly number[],
  hero: Partial<HeroData> = {},
): void {
  const own = skills.filter(skillId => skillId !== 1064031);
  const skillList = own
    .toReversed()
    .map((skillId): AISkill => ({ id: ++entries, skillId, rate: skillId === own[0] ? 1 : 0.7 }));
  ais.push({ id, skillList });
  looks.push({
    id,
    res,
    bust: res,
    examRes: res,
    header: res,
    bhHeadIcon: headOf(res),
    pivot: 1,
    width: size[0],
    height: size[1],
  });
  heroes.push({ id, name, rarity: 1, guise: id, skillList: [...skills], ai: id, canMove: true, ...hero });
}

const HERO_SPEED = { moveSpeedX: 11, moveSpeedY: 6, teleDistance: 420 };
fighter(1, '剑客', 'avatar_1', [64, 150], avatar1, {
  ...HERO_SPEED,
  rarity: 4,
  isShowTitle: true,
  isShowHalo: true,
});
fighter(2, '灵女', 'avatar_2', [60, 145], avatar2, {
  ...HERO_SPEED,
  rarity: 4,
  isShowTitle: true,
  isShowHalo: true,
});
fighter(11, '铁卫', 'soldier_1', [70, 155], soldier1, { ...HERO_SPEED, rarity: 3, element: 1 });
fighter(12, '青锋', 'soldier_2', [66, 150], soldier1, { ...HERO_SPEED, rarity: 3, element: 3 });
fighter(21, '炎魔', 'trans_fire_1', [84, 180], avatar1, { ...HERO_SPEED, rarity: 5, bati: true });

/** Few live long enough to be steeled by blows, but those that guard a round do. */
const BEAST = { moveSpeedX: 6, moveSpeedY: 3.5, batiNum: 7, batiBuff: steady };
fighter(2001, '山狼', 'wolf_1', [90, 90], [bite(401, 'claw_blood', 1), leap(411, 'claw_blood', 1.2)], {
  ...BEAST,
  moveSpeedX: 8,
  element: 3,
});
fighter(2002, '石傀', 'golem_1', [100, 130], [slam(402, 1.5)], {
  ...BEAST,
  moveSpeedX: 4,
  element: 1,
  batiNum: 4,
  batiBuff: steady,
});
fighter(2003, '夜蝠', 'bat_1', [80, 100], [bite(403, 'claw_dark', 0.8), leap(413, 'claw_dark', 1)], {
  ...BEAST,
  moveSpeedX: 9,
  element: 2,
});
fighter(
  2004,
  '青鳞蛇',
  'snake_1',
  [90, 90],
  [bite(404, 'claw_poison', 0.8), spit(414, 'ball_poison', 0.4, poisoned)],
  {
    ...BEAST,
    element: 3,
  },
);
fighter(
  2005,
  '游魂',
  'ghost_1',
  [70, 110],
  [spit(405, 'ball_dark', 0.45, weakened), spit(415, 'ball_dark', 0.5, undefined, 240)],
  {
    ...BEAST,
    element: 2,
  },
);
fighter(
  2006,
  '毒菇',
  'mushroom_1',
  [80, 80],
  [spit(406, 'poison', 0.4, poisoned), spit(416, 'poison', 0.5, undefined, 240)],
  {
    ...BEAST,
    moveSpeedX: 4,
    element: 3,
  },
);
fighter(
  2007,
  '赤狐',
  'fox_1',
  [90, 90],
  [bite(407, 'claw_fire', 0.9), leap(427, 'claw_fire', 1.1), spit(417, 'ball_fire', 0.5)],
  {
    ...BEAST,
    moveSpeedX: 8,
    element: 1,
  },
);
fighter(2008, '山魈', 'ogre_1', [100, 150], [slam(408, 1.7), bite(418, 'slash_earth', 1.2)], {
  ...BEAST,
  moveSpeedX: 5,
  element: 1,
  batihpNum: 30,
  batihpBuff: steady,
});
fighter(2009, '甲虫', 'beetle_1', [100, 80], [bite(409, 'hit_earth', 1), leap(419, 'hit_earth', 1.2)], {
  ...BEAST,
  teleDistance: 320,
  element: 2,
});
fighter(2010, '风鹤', 'crane_1', [80, 130], [spit(410, 'wave_wind', 0.45), bite(420, 'claw_wind', 0.9)], {
  ...BEAST,
  moveSpeedX: 8,
  element: 3,
});

const BOSS = {
  moveSpeedX: 6,
  moveSpeedY: 4,
  rarity: 5,
  isShowTitle: true,
  isShowHalo: true,
  bati: true,
};
fighter(3001, '山魈王', 'boss_king_1', [210, 240], king, {
  ...BOSS,
  element: 1,
  enterDialogue: ['此山是我开！', '凡人，止步！'],
});
fighter(3002, '青蛟', 'boss_dragon_1', [210, 230], dragon, {
  ...BOSS,
  element: 2,
  enterDialogue: ['吾乃此水之主。'],
});
fighter(3003, '赤凰', 'boss_phoenix_1', [200, 230], phoenix, {
  ...BOSS,
  element: 3,
  enterDialogue: ['灰烬之中，自有新生。'],
});

moveRows.bullets.push({
  id: 1001,
  artNumber: effect('burst_light', { id: 103 }),
  hit: { type: 1 },
  bullets: [{ buffId: 1001, ...SCATTER }],
});

// Tables

/** Their pictures are drawn after what they are called. */
const pictured = <T extends { name?: string }>(rows: readonly T[], kind: 'skill' | 'buff') =>
  rows.map(row => ({ icon: `resource/assets/res/icon/${kind}/${kind}_${row.name}.png`, ...row }));

export const skills = table('SkillDataNew', pictured(moveRows.skills, 'skill'));
export const skillLooks = table('SkillResData', moveRows.looks);
export const bullets = table('BulletDataNew', moveRows.bullets);
export const heroTable = table('HeroData', heroes);
export const heroLooks = table('HeroResData', looks);
export const combatAI = table('CombatAI', ais);

export const avatars = table('AvatarData', [
  { id: 1, heroId: 1, weapon: 'weapon_sword', heroIcon: headOf('avatar_1') },
  { id: 2, heroId: 2, weapon: 'weapon_fan', heroIcon: headOf('avatar_2') },
]);
export const soldiers = table('SoldierData', [
  { id: 1, heroId: 11, head: headOf('soldier_1') },
  { id: 2, heroId: 12, head: headOf('soldier_2') },
]);
export const warSpirits = table('WarSpirit', [
  { id: 1, heroId: 21, cd: 45_000, beginCd: 15_000, continuedTime: 12_000 },
]);

export const defences = table('DefenceActionData', [
  { id: 1, defenceAction: 'D_behit1' },
  { id: 2, defenceAction: 'D_behit2' },
  { id: 3, defenceAction: 'C_defence' },
]);

export const combos = table(
  'CaromData',
  (
    [
      [10, 0, 'green'],
      [20, 0.05, 'blue'],
      [30, 0.1, 'purple'],
      [40, 0.15, 'orange'],
      [50, 0.2, 'red'],
    ] as const
  ).map(([caromLvUp, rate, comboColor], index) => ({
    id: index + 1,
    caromLv: index + 1,
    comboColor,
    caromLvUp,
    caromBuff: rate ? comboBuff(30 + index, rate) : 0,
    time: 2600 - 200 * index,
  })),
);

export const buffs = table('BuffDataNew', pictured(moveRows.buffs, 'buff'));
export const buffLooks = table('BuffResData', moveRows.buffLooks);
export const effects = table('EffectResData', moveRows.effects);

/** Defence and the like count against what is usual at a level. */
export const constants = table(
  'ConstantData',
  Array.from({ length: 300 }, (_, index) => ({ lv: index + 1, const: 400 + 60 * index })),
);

export const pace = table('SystemParamData', {
  HERO_MOVE_SPEED: { speedx: '9', speedy: '5' },
  CHARGE_ADJUST_DISTANCE: 20,
});

export const texts = messages('战斗', {
  fight_skill_cd_limit: '技能冷却中',
  fight_skill_limit_master_dead: '主角阵亡，无法施放',
  fight_skill_limit_all_dead: '全员阵亡，无法施放',
  fight_skill_limit_trans: '变身中无法施放',
  battle_you_die: '你已阵亡',
  battle_in_trans: '正在变身中',
  battle_no_trans: '尚未出战战灵',
  battle_trans_in_cd: '变身冷却中',
  battle_target_die: '对方已阵亡',
  boss_personal_fight: '对方正在战斗',
  get_item_and_quit: '领取并离开',
  get_item_and_quit_count_down: '领取并离开（{$0}）',
  get_item_and_challenge_next: '挑战下一关',
  get_item_and_challenge_next_count_down: '挑战下一关（{$0}）',
  fail_and_quit_count_down: '离开（{$0}）',
  s_boss_battle_owner: '首领已被 {$0} 击败',
  dungeon_cost_time: '用时 {$0} 秒',
  wanted_hurt_txt: '伤害 {$0}',
  boss_reward_title: '参与奖励,排名奖励,归属奖励',
});
