import type {
  BuffDataNew,
  BuffResData,
  BulletDataNew,
  BulletStage,
  EffectResData,
  SkillDataNew,
  SkillLevel,
  SkillResData,
} from '#data/tables';

/** Movement of a target after a hit. */
type Push = Pick<
  BulletStage,
  'defenceId' | 'speedX' | 'speedY' | 'bulletDirType' | 'skipFrameX' | 'skipFrameY'
> & { isHeavy?: boolean };

/** Pauses the target for some frames before it moves, which makes a hit look heavier. */
const stop = (steps: number) => ({ skipFrameX: steps, skipFrameY: steps });
export const NUDGE: Push = { defenceId: 1, speedX: 90, ...stop(1) };
export const TAP: Push = { defenceId: 1, speedX: 220, ...stop(2) };
export const SHOVE: Push = { defenceId: 2, speedX: 460, ...stop(3), isHeavy: true };
export const TOSS: Push = { defenceId: 2, speedX: 220, speedY: 520, ...stop(3), isHeavy: true };
export const HURL: Push = { defenceId: 2, speedX: 620, speedY: 400, ...stop(4), isHeavy: true };
export const SCATTER: Push = { ...TOSS, speedX: 380, bulletDirType: 2, ...stop(4) };

/** One bullet of a skill. Its effect hits once for each entry of `beats`. */
export interface Blow {
  /** Folder of the effect. */
  art: string;
  /** Set if a part of the effect is behind the unit. */
  hasBack?: boolean;
  /** Distance of the effect in front of the unit. */
  ahead?: number;
  /** Distance from the effect's start to the centre of the hit area. */
  lead?: number;
  /** Half the width of the hit area. */
  width: number;
  /** Height of the hit area. */
  height?: number;
  /** Distance above and below the unit's row in which targets are hit. */
  rangeY?: number;
  /** Damage of each hit at level 1, relative to the attack, and the target's movement. */
  beats: readonly (readonly [rate: number, push?: Push])[];
  /** ID of a lasting buff that the first hit adds instead of damage. */
  brings?: number;
  /** Set for projectiles, which hit each target once on their way. */
  flies?: boolean;
  /** Targets of healing. 2: own side, 3: units of the same player, 12: the unit itself. Undefined for attacks. */
  whom?: 2 | 3 | 12;
}

export interface Move {
  id: number;
  name: string;
  desc: string;
  action: string;
  /** Maximum distance of the target in front of the unit, and above or below. */
  reach: readonly [x: number, y: number];
  /** Seconds until the skill can be used again. */
  cd?: number;
  /** Seconds at the start of a fight in which the skill can't be used. */
  beginCd?: number;
  /** Movement of the unit during the animation. Negative for backwards. */
  steps?: number;
  blows: readonly Blow[];
  /** Number of enemies on which the bullets fall. Without this, they start in front of the unit. */
  falls?: number;
  nameEffect?: string;
  mask?: number;
  levels?: number;
  /** Condition for using the skill. 1: the avatar is alive, 2: any hero of the player is alive. */
  deadLimit?: 1 | 2;
}

/** The highest level of a skill. */
const LEVELS = 100;
/** Highest level that players can reach, for the description of the next level. */
const TOLD = 20;
/** Number of hit events in the animation of a projectile. */
const PASSES = 5;
/** Cooldown in seconds up to which a skill counts as a normal attack. */
const PLAIN = 3;

/** Basic probability of a critical hit, for all skills. */
const CRITICAL = 0.12;

const rows = {
  skills: [] as SkillDataNew[],
  looks: [] as SkillResData[],
  bullets: [] as BulletDataNew[],
  buffs: [] as BuffDataNew[],
  buffLooks: [] as BuffResData[],
  effects: [] as EffectResData[],
};
const effectIds = new Map<string, number>();

/** Returns the ID of an effect. Adds a row on the first call. */
export function effect(res: string, more: Partial<EffectResData> = {}): number {
  const key = res + JSON.stringify(more);
  let id = effectIds.get(key);
  if (!id) {
    id = more.id ?? 10_000 + effectIds.size;
    effectIds.set(key, id);
    rows.effects.push({ id, res, frontAction: 'front', ...more });
  }
  return id;
}

/** Adds a buff with its effects, and returns its ID. */
export function buff(row: BuffDataNew, looks: Partial<BuffResData> = {}): number {
  if (Object.keys(looks).length) {
    rows.buffLooks.push({ id: row.id, ...looks });
    rows.buffs.push({ effect: row.id, ...row });
  } else rows.buffs.push(row);
  return row.id;
}

/** Colours units red for a moment when they are hit. */
const FLASH = effect('', { id: 2, frontAction: '', color: 0xffb4a0 });
const SPARK = effect('hit_light', { id: 4 });
const SMASH = effect('smash_light', { id: 5 });
rows.buffLooks.push({ id: 1, buffEffectId: FLASH });

/** Returns a value for each level, which grows by `each` per level. */
export const grown = (rate: number, each = 0.02) =>
  Array.from({ length: LEVELS }, (_, level) => Math.round(rate * (1 + level * each) * 1000) / 1000);

/** Adds all table rows of a skill: levels, effects, bullets and their buffs. Returns the skill's ID. */
export function move({ blows, levels = LEVELS, ...skill }: Move): number {
  const { id, name, desc, action, reach, cd = 0, beginCd = 0, steps = 0, falls } = skill;
  const bullets = blows.map((blow, place) => {
    const bullet = id * 10 + place;
    const { rangeY = 80 } = blow;
    const stages = blow.beats.map(([rate, { isHeavy, ...push } = {}], beat): BulletStage => {
      const buffId = (blow.brings && !beat && blow.brings) || bullet * 10 + beat;
      if (buffId !== blow.brings) {
        rows.buffs.push({
          id: buffId,
          name,
          effect: 1,
          buffType: 4,
          duration: [100],
          instantEffect: true,
          damage: {
            effectType: blow.whom ? 2 : 1,
            dependAttr: 'pa',
            dependRate: grown(rate).slice(0, levels),
            criticalRate: [CRITICAL],
            healthstealRate: 1,
            reflectRate: 1,
          },
        });
      }
      return {
        buffId,
        offsetX: (blow.lead ?? 0) - blow.width,
        offsetY: -(blow.height ?? 170),
        width: 2 * blow.width,
        height: (blow.height ?? 170) + (rangeY || 20),
        rangeY,
        ...(!blow.whom && { effect: isHeavy ? SMASH : SPARK }),
        ...push,
      };
    });
    rows.bullets.push({
      id: bullet,
      artNumber: effect(blow.art, blow.hasBack ? { backAction: 'back' } : {}),
      hit: { type: blow.whom ?? 1 },
      bullets: blow.flies ? Array.from({ length: PASSES }, () => stages[0]) : stages,
      ...(blow.flies && { sameTargetHitCount: 1 }),
    });
    return { bId: bullet, x: falls ? 0 : (blow.ahead ?? 0) };
  });
  rows.looks.push({
    id,
    attackAction: action,
    attackDistance: `${reach[0]},${reach[1]},0`,
    bullets,
    ...(skill.nameEffect && { nameEffectId: skill.nameEffect, nameAction: 'skillName' }),
    ...(skill.mask && { sceneMaskAlpha: skill.mask }),
  });
  // Adds the damage to the description, so that players can compare skills.
  const hurts = blows.every(({ whom, beats }) => !whom && beats.some(([rate]) => rate));
  const level: SkillLevel = {
    desc: hurts && !desc.includes('{$') ? `${desc}，造成攻击{$damageDependRate}%的伤害` : desc,
    artNumber: id,
    cd: cd * 1000,
    beginCd: beginCd * 1000,
    moveRateX: steps,
    ...(falls && {
      isDependTarget: true,
      depend: { type: 2, hitType: 3, num: falls, offsetx: -420, offsety: -120, width: 840, height: 240 },
    }),
  };
  const { deadLimit } = skill;
  const levelList = Array.from({ length: Math.min(levels, TOLD) }, () => level);
  rows.skills.push({ id, name, type: cd < PLAIN ? 0 : 1, actType: [0], deadLimit, levelList });
  return id;
}

export const moveRows = rows;
