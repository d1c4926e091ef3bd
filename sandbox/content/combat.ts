import type { AISkill, CombatAI, HeroData, HeroResData } from '#data/tables';
import {
  type Blow,
  buff,
  effect,
  grown,
  HURL,
  type Move,
  move,
  moveRows,
  NUDGE,
  SCATTER,
  SHOVE,
  TAP,
  TOSS,
} from './moves';
import { group, headOf, messages, roundHeadOf, table } from './table';

// Effects that the client's code uses by ID

effect('hit_light', { id: 1 });
effect('burst_light', { id: 3, backAction: 'back' });
effect('burst_light', { id: 103 });
effect('burst_fire', { id: 3101 });

// Buffs

const lasting = { buffType: 2 };
const harmful = { buffType: 1 };

const frozen = buff(
  { id: 11, name: '冰封', ...harmful, duration: grown(1800, 0.005), addState: [2], superType: 0 },
  { buffEffectId: effect('buff_ice', { color: 0x9fd8ff }) },
);
const burning = buff(
  {
    id: 12,
    name: '灼烧',
    ...harmful,
    duration: [3000],
    actionInterval: 500,
    damage: { effectType: 1, type: 1, dependAttr: 'pa', dependRate: [0.02] },
  },
  { buffEffectId: effect('buff_fire') },
);
const poisoned = buff(
  {
    id: 13,
    name: '中毒',
    ...harmful,
    duration: [3000],
    actionInterval: 1000,
    superType: 1,
    maxSuper: 3,
    instantEffect: true,
    damage: { effectType: 1, type: 1, dependAttr: 'pa', dependRate: [0.05] },
  },
  { buffEffectId: effect('buff_poison') },
);
const shielded = buff(
  {
    id: 14,
    name: '灵盾',
    ...lasting,
    duration: [4000],
    added: [{ attribute: 'shield', dependAttr: 'maxHp', dependRate: grown(0.08) }],
  },
  { buffEffectId: effect('buff_shield_light') },
);
const steady = buff(
  { id: 15, name: '霸体', ...lasting, duration: [3500], addState: [1] },
  { buffEffectId: effect('buff_power_gold', { color: 0xffd98a }) },
);
/** Buff that stops hits from moving a boss or a hero for 7 seconds. The unit gets the buff when a hit has moved it. */
const unshaken = buff({ id: 17, name: '霸体', ...lasting, duration: [7000], addState: [1] });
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
/** Rage, which makes a boss stronger when the fight lasts too long. */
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

// Buff that kills all monsters on the screen before the boss appears.
buff({
  id: 1001,
  name: '清场',
  buffType: 3,
  duration: [0],
  damage: { effectType: 1, type: 1, dependTargetType: 1, dependAttr: 'maxHp', dependRate: [2] },
});

// Skills

const slash = (art: string, rate: number, push = TAP): Blow => ({
  art,
  ahead: 15,
  lead: 80,
  width: 105,
  height: 220,
  beats: [[rate, push]],
});
const ball = (art: string, rate: number, push = NUDGE, brings?: number): Blow => ({
  art,
  ahead: 30,
  width: 50,
  flies: true,
  brings,
  beats: [[rate, push]],
});

/**
 * Ultimate skill of both avatars. Its area starts at the avatar, and is large enough for the fighting distance of both.
 */
const ULTIMATE = move({
  id: 1064031,
  name: '落霞斩',
  desc: '剑光三落，震飞周围的敌人',
  action: 'C_skill6',
  reach: [320, 90],
  cd: 22,
  beginCd: 8,
  deadLimit: 1,
  nameEffect: 'skillname_落霞斩_fire',
  mask: 0.55,
  blows: [
    { art: 'great_slash_fire', lead: 100, width: 220, rangeY: 130, beats: [[1.6, NUDGE]] },
    { art: 'great_slash_light', lead: 100, width: 220, rangeY: 130, beats: [[1.6, NUDGE]] },
    { art: 'great_burst_fire', ahead: 190, width: 300, height: 300, rangeY: 150, beats: [[3.2, SCATTER]] },
  ],
});

/**
 * Skills of avatar 1, who fights in front. They don't move the avatar forward, because the avatar would end up inside
 * the enemy.
 */
const avatar1 = [
  ULTIMATE,
  move({
    id: 101,
    name: '横扫',
    desc: '挥剑横扫身前的敌人',
    action: 'C_attack1',
    reach: [165, 50],
    blows: [slash('slash_ice', 1)],
  }),
  move({
    id: 102,
    name: '上挑',
    desc: '自下而上，将敌人挑到空中',
    action: 'C_attack2',
    reach: [165, 50],
    cd: 4,
    blows: [slash('slash_ice', 1.2, TOSS)],
  }),
  move({
    id: 103,
    name: '穿云刺',
    desc: '突进一剑，推开敌人',
    action: 'C_attack3',
    reach: [210, 50],
    cd: 4,
    blows: [{ art: 'stab_ice', ahead: 40, lead: 80, width: 130, rangeY: 50, beats: [[1.5, SHOVE]] }],
  }),
  move({
    id: 104,
    name: '剑气纵横',
    desc: '三道剑气贯穿前方的敌人',
    action: 'C_skill1',
    reach: [300, 50],
    cd: 9,
    beginCd: 3,
    blows: [0.7, 0.7, 0.9].map(rate => ({
      art: 'wave_wind',
      ahead: 40,
      width: 160,
      beats: [
        [rate, NUDGE],
        [rate, NUDGE],
        [rate, NUDGE],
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

/** Skills of avatar 2, who fights behind the soldier. */
const avatar2 = [
  ULTIMATE,
  move({
    id: 201,
    name: '灵羽',
    desc: '挥扇射出灵羽，穿过一路敌人',
    action: 'C_attack1',
    reach: [275, 50],
    blows: [ball('ball_light', 1.1)],
  }),
  move({
    id: 202,
    name: '冰魄珠',
    desc: '掷出寒珠，击穿一路敌人',
    action: 'C_attack6',
    reach: [285, 50],
    cd: 4,
    blows: [ball('ball_ice', 2, TAP)],
  }),
  move({
    id: 203,
    name: '霜天',
    desc: '冰晶破土而出，冻结敌人{$duration}秒',
    action: 'C_skill4',
    reach: [300, 80],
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
    reach: [320, 100],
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
    desc: '为全队恢复攻击{$damageDependRate}%的生命',
    action: 'C_skill2',
    reach: [420, 200],
    cd: 16,
    beginCd: 10,
    blows: [{ art: 'heal', hasBack: true, width: 500, height: 500, rangeY: 0, whom: 2, beats: [[0.9]] }],
  }),
];

const shield = (id: number, name: string, reach: number) =>
  move({
    id,
    name,
    desc: '立起护盾，{$duration}秒内抵挡生命上限{$addedDependRate1}%的伤害',
    action: 'C_attack6',
    reach: [reach, 200],
    cd: 15,
    beginCd: 5,
    blows: [
      { art: 'heal_gold', hasBack: true, width: 300, rangeY: 0, whom: 3, brings: shielded, beats: [[0]] },
    ],
  });

/** Skills of the soldiers. The caster fights behind avatar 1, the guard in front of avatar 2. */
const caster = [
  move({
    id: 311,
    name: '风弹',
    desc: '杖头射出疾风',
    action: 'C_attack3',
    reach: [285, 60],
    blows: [ball('ball_wind', 1.05)],
  }),
  move({
    id: 312,
    name: '旋风',
    desc: '脚下卷起旋风，将敌人抛向空中',
    action: 'C_attack6',
    reach: [300, 80],
    cd: 7,
    beginCd: 2,
    blows: [
      {
        art: 'wind',
        hasBack: true,
        ahead: 210,
        width: 120,
        height: 260,
        beats: [
          [0.7, NUDGE],
          [0.7, NUDGE],
          [1.1, TOSS],
        ],
      },
    ],
  }),
  shield(313, '灵盾', 300),
];
const guard = [
  move({
    id: 301,
    name: '重劈',
    desc: '抡起兵刃重重劈下',
    action: 'C_attack1',
    reach: [160, 50],
    blows: [slash('slash_blood', 1.05)],
  }),
  move({
    id: 302,
    name: '回旋',
    desc: '回身两斩',
    action: 'C_attack4',
    reach: [160, 50],
    cd: 5,
    blows: [slash('slash_blood', 0.9, NUDGE), slash('slash_blood', 1.3, HURL)],
  }),
  shield(303, '战吼', 300),
];

/**
 * Adds a skill of a monster. The target's defence is subtracted from the monster's attack before the skill's rate is
 * applied. So monsters have a high attack and low rates. Otherwise, a single piece of equipment would change their
 * damage too much.
 */
const foe = (skill: Move) => move({ levels: 1, ...skill });

/**
 * Adds a beast's attack at a short distance. It also reaches targets slightly above and below the beast, so a group
 * doesn't have to stand in one line. It doesn't move the beast, which would end up behind the target.
 */
const bite = (id: number, art: string, rate: number) =>
  foe({
    id,
    name: '扑咬',
    desc: '扑上去撕咬',
    action: 'C_attack1',
    reach: [150, 75],
    cd: 1.6,
    blows: [{ art, ahead: 55, width: 80, height: 130, beats: [[rate, TAP]] }],
  });
/** Adds a beast's attack at a longer distance, so that a group doesn't stand in one place. */
const leap = (id: number, art: string, rate: number) =>
  foe({
    id,
    name: '飞扑',
    desc: '从远处飞扑而来',
    action: 'C_attack3',
    reach: [250, 75],
    cd: 5,
    blows: [{ art, ahead: 150, width: 105, height: 130, beats: [[rate, TAP]] }],
  });
const slam = (id: number, rate: number) =>
  foe({
    id,
    name: '震地',
    desc: '砸向地面',
    action: 'C_attack5',
    reach: [200, 75],
    cd: 3.2,
    blows: [
      {
        art: 'earth',
        ahead: 120,
        width: 110,
        beats: [
          [rate / 2, TAP],
          [rate, SHOVE],
        ],
      },
    ],
  });
const spit = (id: number, art: string, rate: number, far: number, brings?: number) =>
  foe({
    id,
    name: '吐息',
    desc: '从远处喷吐',
    action: 'C_attack6',
    reach: [far, 75],
    cd: brings ? 6 : 2.5,
    blows: [ball(art, rate, TAP, brings)],
  });

/** Adds a boss's wide, slow and strong attack. */
const sweep = (id: number, art: string, rate: number) =>
  foe({
    id,
    name: '横扫千军',
    desc: '扫开身前的一切',
    action: 'C_attack2',
    reach: [250, 40],
    cd: 2.2,
    blows: [{ art, ahead: 40, lead: 110, width: 170, height: 240, beats: [[rate, SHOVE]] }],
  });
/** Adds a boss's attack with a jump backwards. The jump moves the fight along the road. */
const withdraw = (id: number, art: string, rate: number) =>
  foe({
    id,
    name: '回马',
    desc: '向后跃开，回身一击',
    action: 'C_attack3',
    reach: [240, 60],
    cd: 7,
    beginCd: 6,
    steps: -3.2,
    blows: [{ ...ball(art, rate, SHOVE), ahead: 130, width: 70 }],
  });

const king = [
  sweep(501, 'great_slash_blood', 0.3),
  withdraw(504, 'great_ball_earth', 0.3),
  foe({
    id: 502,
    name: '裂地',
    desc: '大地从脚下裂开',
    action: 'C_skill3',
    reach: [300, 90],
    cd: 9,
    beginCd: 3,
    mask: 0.45,
    blows: [
      {
        art: 'great_earth',
        ahead: 220,
        width: 200,
        rangeY: 110,
        beats: [
          [0.3, TAP],
          [0.6, SCATTER],
        ],
      },
    ],
  }),
  foe({
    id: 503,
    name: '咆哮',
    desc: '敌人胆寒，破绽百出',
    action: 'C_skill4',
    reach: [400, 200],
    cd: 16,
    beginCd: 9,
    blows: [
      {
        art: 'great_burst_blood',
        ahead: 140,
        width: 320,
        height: 260,
        rangeY: 200,
        brings: weakened,
        beats: [[0, SHOVE]],
      },
    ],
  }),
];
const dragon = [
  sweep(511, 'great_claw_wind', 0.3),
  withdraw(514, 'great_ball_water', 0.3),
  foe({
    id: 512,
    name: '龙息',
    desc: '三道怒涛横贯战场',
    action: 'C_skill1',
    reach: [400, 50],
    cd: 8,
    beginCd: 3,
    mask: 0.45,
    blows: [0, 1, 2].map(() => ({
      art: 'great_wave_water',
      ahead: 90,
      width: 70,
      height: 260,
      beats: [
        [0.14, NUDGE],
        [0.14, NUDGE],
        [0.14, TAP],
      ] as const,
    })),
  }),
  foe({
    id: 513,
    name: '雷池',
    desc: '接连降下雷霆',
    action: 'C_skill5',
    reach: [340, 120],
    cd: 13,
    beginCd: 9,
    mask: 0.6,
    blows: [170, 310].map(ahead => ({
      art: 'great_thunder',
      ahead,
      width: 70,
      height: 280,
      rangeY: 130,
      beats: [
        [0.25, TAP],
        [0.45, TOSS],
      ] as const,
    })),
  }),
];
const phoenix = [
  sweep(521, 'great_slash_fire', 0.38),
  withdraw(524, 'great_ball_fire', 0.38),
  foe({
    id: 522,
    name: '流火',
    desc: '烈焰一路烧来',
    action: 'C_skill2',
    reach: [380, 100],
    cd: 9,
    beginCd: 3,
    mask: 0.5,
    blows: [150, 260, 370].map(ahead => ({
      art: 'great_fire',
      hasBack: true,
      ahead,
      width: 55,
      height: 300,
      rangeY: 120,
      brings: burning,
      beats: [[0], [0.2, TAP], [0.3, TOSS]] as const,
    })),
  }),
  foe({
    id: 523,
    name: '涅槃',
    desc: '浴火重生',
    action: 'C_skill4',
    reach: [320, 150],
    cd: 26,
    beginCd: 18,
    mask: 0.6,
    blows: [
      { art: 'great_pillar_fire', hasBack: true, width: 20, whom: 12, beats: [[3.5]] },
      { art: 'great_burst_fire', ahead: 100, width: 260, height: 260, rangeY: 150, beats: [[0.55, SCATTER]] },
    ],
  }),
];

// Units and their AI

const ais: CombatAI[] = [];
const looks: HeroResData[] = [];
const heroes: HeroData[] = [];
let entries = 0;

/** Adds a unit with its AI. The AI tries the skills from last to first. */
function fighter(
  id: number,
  name: string,
  res: string,
  size: readonly [width: number, height: number],
  skills: readonly number[],
  hero: Partial<HeroData> = {},
): void {
  const head = res.replace('great_', '');
  const own = skills.filter(skillId => skillId !== ULTIMATE);
  const skillList = own
    .toReversed()
    .map((skillId): AISkill => ({ id: ++entries, skillId, rate: skillId === own[0] ? 1 : 0.7 }));
  ais.push({ id, skillList });
  looks.push({
    id,
    res,
    bust: res,
    examRes: head,
    header: head,
    bhHeadIcon: headOf(head),
    pivot: 1,
    width: size[0],
    height: size[1],
  });
  heroes.push({ id, name, rarity: 1, guise: id, skillList: [...skills], ai: id, canMove: true, ...hero });
}

const ADORNED = { isShowTitle: true, isShowHalo: true };
/** Settings of all heroes. A hero gets `unshaken` after each hit that moves the hero. */
const HERO = { ...ADORNED, moveSpeedX: 11, moveSpeedY: 6, batiNum: 1, batiBuff: unshaken };
/** Settings of heroes who fight in front. They charge at distant enemies. */
const RUSHING = { ...HERO, teleDistance: 420 };
/** Settings and buffs for companions that are defined in other files. */
export const fellows = { hero: RUSHING, frozen, shielded };
fighter(1, '剑客', 'avatar_1', [64, 150], avatar1, { ...RUSHING, rarity: 4 });
fighter(2, '灵女', 'avatar_2', [60, 145], avatar2, { ...HERO, rarity: 4 });
fighter(11, '青岚', 'soldier_1', [70, 155], caster, {
  ...HERO,
  rarity: 3,
  element: 3,
  intro: '竹海里长大的风语者，杖头一点，满山的叶子都听他的。',
});
fighter(12, '铁卫', 'soldier_axe_1', [66, 150], guard, {
  ...RUSHING,
  rarity: 3,
  element: 1,
  intro: '守了二十年城门的老兵，城没了，斧还在。',
});

/**
 * IDs of the beasts that can appear behind the heroes. The others attack from so far away that they would stay outside
 * the view.
 */
export const AMBUSHERS = [2001, 2002, 2003, 2008, 2009];

/** Returns the hero ID of a beast's leader, which is the boss of a round. */
export const leaderOf = (beastId: number): number => beastId + 100;

/**
 * Adds a beast and its leader. The leader is 1.5 times as large, and gets the buff `steady`, which stops hits from
 * moving it, after 3 hits instead of 7.
 */
const beast: typeof fighter = (id, name, res, [width, height], skills, own) => {
  const hero = { moveSpeedX: 6, moveSpeedY: 3.5, batiNum: 7, batiBuff: steady, ...own };
  fighter(id, name, res, [width, height], skills, hero);
  fighter(leaderOf(id), `${name}头领`, `great_${res}`, [1.5 * width, 1.5 * height], skills, {
    ...hero,
    ...ADORNED,
    rarity: 3,
    batiNum: 3,
  });
};

beast(2001, '山狼', 'wolf_1', [120, 90], [bite(401, 'claw_blood', 0.25), leap(411, 'claw_blood', 0.3)], {
  moveSpeedX: 8,
  element: 3,
});
beast(2002, '石傀', 'golem_1', [110, 130], [slam(402, 0.3)], { moveSpeedX: 4, element: 1, batiNum: 3 });
beast(2003, '夜蝠', 'bat_1', [100, 100], [bite(403, 'claw_dark', 0.2), leap(413, 'claw_dark', 0.25)], {
  moveSpeedX: 9,
  element: 2,
});
beast(
  2004,
  '青鳞蛇',
  'snake_1',
  [100, 90],
  [bite(404, 'claw_poison', 0.22), spit(414, 'ball_poison', 0, 300, poisoned)],
  {
    element: 3,
  },
);
beast(
  2005,
  '游魂',
  'ghost_1',
  [80, 110],
  [spit(415, 'ball_dark', 0.22, 290), spit(405, 'ball_dark', 0, 330, weakened)],
  {
    element: 2,
  },
);
beast(
  2006,
  '毒菇',
  'mushroom_1',
  [100, 80],
  [spit(416, 'ball_poison', 0.2, 270), spit(406, 'ball_poison', 0, 320, poisoned)],
  {
    moveSpeedX: 4,
    element: 3,
  },
);
beast(
  2007,
  '赤狐',
  'fox_1',
  [120, 90],
  [bite(407, 'claw_fire', 0.22), leap(427, 'claw_fire', 0.27), spit(417, 'ball_fire', 0.2, 320)],
  {
    moveSpeedX: 8,
    element: 1,
  },
);
beast(2008, '山鬼', 'ogre_1', [110, 150], [bite(418, 'slash_earth', 0.3), slam(408, 0.32)], {
  moveSpeedX: 5,
  element: 1,
  batihpNum: 30,
  batihpBuff: steady,
});
beast(2009, '甲虫', 'beetle_1', [120, 80], [bite(409, 'claw_earth', 0.25), leap(419, 'claw_earth', 0.3)], {
  teleDistance: 380,
  element: 2,
});
beast(2010, '风鹤', 'crane_1', [100, 130], [spit(410, 'ball_wind', 0.2, 310), bite(420, 'claw_wind', 0.22)], {
  moveSpeedX: 8,
  element: 3,
});

const BOSS = {
  ...{ ...ADORNED, moveSpeedX: 6, moveSpeedY: 4, rarity: 5, batiNum: 1, batiBuff: unshaken },
  appearSound: 'boss',
};
fighter(3001, '山鬼王', 'boss_king_1', [230, 240], king, {
  ...BOSS,
  element: 1,
  enterDialogue: ['此山是我开！', '凡人，止步！'],
});
fighter(3002, '青蛟', 'boss_dragon_1', [280, 230], dragon, {
  ...BOSS,
  element: 2,
  enterDialogue: ['吾乃此水之主。'],
});
fighter(3003, '赤凰', 'boss_phoenix_1', [250, 230], phoenix, {
  ...BOSS,
  element: 3,
  enterDialogue: ['灰烬之中有新生。'],
});
fighter(3004, '巨灵', 'boss_golem_1', [250, 250], king, {
  ...BOSS,
  element: 1,
  enterDialogue: ['风雪不醒，我自不醒。'],
});
fighter(3005, '天狐', 'boss_fox_1', [260, 220], phoenix, {
  ...BOSS,
  element: 3,
  enterDialogue: ['月色正好，何不留下？'],
});
fighter(3006, '玄龙', 'boss_dragon_7', [280, 230], dragon, {
  ...BOSS,
  element: 2,
  enterDialogue: ['九霄之上，唯我雷鸣！'],
});
fighter(3009, '年兽', 'boss_ogre_2', [250, 230], king, {
  ...BOSS,
  element: 1,
  enterDialogue: ['爆竹声里，旧岁当除！'],
});

/**
 * Adds bosses that look like existing units, but have their own names. Their hero IDs start with `first`. `guiseId` is
 * the hero ID of the existing unit.
 */
export function named<B extends { readonly name: string; readonly heroId: number }>(
  first: number,
  bosses: readonly B[],
): readonly (B & { readonly guiseId: number })[] {
  return bosses.map((boss, index) => {
    const kind = heroes.find(({ id }) => id === boss.heroId)!;
    const heroId = first + index;
    heroes.push({ ...kind, id: heroId, name: boss.name });
    return { ...boss, heroId, guiseId: boss.heroId };
  });
}

// Companions with one ultimate skill each

/** Adds a companion. `enter` defines where it appears: type 3 is a distance from the avatar, 0 the default position. */
function helper(
  id: number,
  name: string,
  res: string,
  great: Omit<Move, 'id' | 'name' | 'action'> & { name: string; action: string },
  enter: HeroResData['enter'] = {},
): void {
  const skillId = move({ id: 100 * id, mask: 0.35, beginCd: 6, ...great });
  fighter(id, name, res, [110, 110], [skillId], { ...HERO, rarity: 4 });
  looks.at(-1)!.enter = enter;
}

helper(
  41,
  '灵狐',
  'pet_fox_2',
  {
    name: '灵狐扑月',
    desc: '自主人身前扑出，撞飞一路的敌人',
    action: 'C_attack3',
    reach: [330, 120],
    cd: 14,
    steps: 5,
    blows: [{ art: 'great_claw_ice', ahead: 160, width: 260, rangeY: 130, beats: [[2.2, HURL]] }],
  },
  { type: 3, offsetx: 60 },
);
helper(42, '花仙', 'peri_fairy_1', {
  name: '落花成雨',
  desc: '花雨自天而落，为众人疗伤，又伤众敌',
  action: 'C_skill2',
  reach: [400, 200],
  cd: 20,
  blows: [
    { art: 'heal', hasBack: true, width: 500, height: 500, rangeY: 0, whom: 2, beats: [[0.6]] },
    { art: 'great_pillar_light', hasBack: true, width: 360, height: 320, rangeY: 0, beats: [[1.8, SCATTER]] },
  ],
});
// Bullet that adds the buff 1001 to the monsters, which kills them.
moveRows.bullets.push({
  id: 1001,
  artNumber: effect('burst_light', { id: 103 }),
  hit: { type: 1 },
  // This bullet doesn't throw the monsters. Otherwise, the heroes would follow them and run past the boss.
  bullets: [{ buffId: 1001, effect: 1 }],
});

// Tables and pictures

/** Adds a picture to each row. The picture is drawn from the row's name. */
const pictured = <T extends { name?: string }>(rows: readonly T[], kind: 'skill' | 'buff') =>
  rows.map(row => ({ icon: `resource/assets/res/icon/${kind}/${kind}_${row.name}.png`, ...row }));

export const skills = table('SkillDataNew', pictured(moveRows.skills, 'skill'));
export const skillResources = table('SkillResData', moveRows.skillResources);
export const bullets = table('BulletDataNew', moveRows.bullets);
export const heroTable = table('HeroData', heroes);
export const heroResources = table('HeroResData', looks);
export const combatAI = table('CombatAI', ais);

export const avatars = table('AvatarData', [
  {
    ...{ id: 1, heroId: 1, heroName: '剑客', quality: 4 },
    ...{ res: 'avatar_1', effectRes: 'avatar_1', weapon: 'weapon_sword', heroIcon: headOf('avatar_1') },
  },
  {
    ...{ id: 2, heroId: 2, heroName: '灵女', quality: 4 },
    ...{ res: 'avatar_2', effectRes: 'avatar_2', weapon: 'weapon_fan', heroIcon: headOf('avatar_2') },
  },
]);

/** Round portraits for skill buttons. The key is the column `header` of `HeroResData`. */
export const heads = group(
  'battle_heads',
  Object.fromEntries(looks.map(({ header }) => [header!, roundHeadOf(header!)])),
);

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
export const buffResources = table('BuffResData', moveRows.buffResources);
export const effects = table('EffectResData', moveRows.effects);

/** Divisor in the formulas for attributes, for each level. */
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
  avatar_skill_unlock_conditon: '{$0}级解锁',
  avatar_skill_level_condition: '修炼至{$0}阶提升',
  battle_you_die: '你已阵亡',
  battle_in_trans: '正在变身中',
  battle_no_trans: '尚未出战战灵',
  battle_trans_in_cd: '变身冷却中',
  battle_target_die: '对方已阵亡',
  boss_personal_fight: '对方正在战斗',
  get_item_and_quit: '领取奖励',
  get_item_and_quit_count_down: '确定（{$0}）',
  get_item_and_challenge_next: '继续挑战',
  get_item_and_challenge_next_count_down: '继续挑战（{$0}）',
  fail_and_quit_count_down: '离开（{$0}）',
  s_boss_battle_owner: '首领已被 {$0} 击败',
  dungeon_cost_time: '用时 {$0} 秒',
  wanted_hurt_txt: '伤害 {$0}',
  boss_reward_title: '归属奖励,参与奖励,排名奖励',
});
