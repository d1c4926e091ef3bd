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

/** Movement of a unit that was hit. */
type Push = Pick<
  BulletStage,
  'defenceId' | 'speedX' | 'speedY' | 'bulletDirType' | 'skipFrameX' | 'skipFrameY'
> & { isHeavy?: boolean };

/** Delays the movement for some frames, which makes the hit look heavier. */
const stop = (steps: number) => ({ skipFrameX: steps, skipFrameY: steps });
export const NUDGE: Push = { defenceId: 1, speedX: 90, ...stop(1) };
export const TAP: Push = { defenceId: 1, speedX: 220, ...stop(2) };
export const SHOVE: Push = { defenceId: 2, speedX: 460, ...stop(3), isHeavy: true };
export const TOSS: Push = { defenceId: 2, speedX: 220, speedY: 520, ...stop(3), isHeavy: true };
export const HURL: Push = { defenceId: 2, speedX: 620, speedY: 400, ...stop(4), isHeavy: true };
export const SCATTER: Push = { ...TOSS, speedX: 380, bulletDirType: 2, ...stop(4) };

/** One bullet of a skill, with its effect. It hits once for each entry of `beats`. All distances are in pixels. */
export interface Blow {
  /** Folder of the effect's pictures. */
  art: string;
  /** Whether a part of the effect is drawn behind the unit. */
  hasBack?: boolean;
  /** Distance between the unit and the effect. */
  ahead?: number;
  /** Distance from the effect's start to the centre of the hit area. */
  lead?: number;
  /** Half the width of the hit area. */
  width: number;
  /** Height of the hit area. */
  height?: number;
  /** Distance above and below the unit's row in which targets are hit. */
  rangeY?: number;
  /**
   * Hits of the bullet. `rate` is the damage at level 1 as a multiple of the attack, `push` the movement of the target.
   */
  beats: readonly (readonly [rate: number, push?: Push])[];
  /** ID of a buff that the first hit gives to the target, in place of damage. */
  brings?: number;
  /** Whether the bullet is a projectile, which hits each target once on its way. */
  flies?: boolean;
  /**
   * Targets of a healing skill: 2 for all units of the own side, 3 for the player's own units, 12 for the unit itself.
   * Undefined for attacks.
   */
  whom?: 2 | 3 | 12;
}

export interface Move {
  id: number;
  name: string;
  desc: string;
  action: string;
  /** Maximum distance of the target in pixels: `x` in front of the unit, `y` above or below it. */
  reach: readonly [x: number, y: number];
  /** Seconds until the skill can be used again. */
  cd?: number;
  /** Seconds from the start of a fight until the skill can be used. */
  beginCd?: number;
  /** Factor for the movement in the animation. 0: the unit stays in place. Negative values move it backwards. */
  steps?: number;
  blows: readonly Blow[];
  /** Number of enemies that the bullets fall on. By default, the bullets start in front of the unit. */
  falls?: number;
  nameEffect?: string;
  mask?: number;
  levels?: number;
  /** Condition for using the skill. 1: the avatar must be alive. 2: one of the player's heroes must be alive. */
  deadLimit?: 1 | 2;
}

/** Number of levels for which skills and buffs have values. */
const LEVELS = 100;
/** Maximum number of rows in `levelList`. Players can't reach higher skill levels. */
const TOLD = 20;
/** Number of hit events in the animation of a projectile. */
const PASSES = 5;
/** Minimum cooldown of special skills, in seconds. Skills with a shorter cooldown are normal attacks. */
const PLAIN = 3;

/** Basic chance of a critical hit. 0.12 stands for 12%. */
const CRITICAL = 0.12;

const rows = {
  skills: [] as SkillDataNew[],
  skillResources: [] as SkillResData[],
  bullets: [] as BulletDataNew[],
  buffs: [] as BuffDataNew[],
  buffResources: [] as BuffResData[],
  effects: [] as EffectResData[],
};
const effectIds = new Map<string, number>();

/** Returns the ID of an effect, and adds its row if it doesn't exist yet. */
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
    rows.buffResources.push({ id: row.id, ...looks });
    rows.buffs.push({ effect: row.id, ...row });
  } else rows.buffs.push(row);
  return row.id;
}

/** Colours units red for a moment when they are hit. */
const FLASH = effect('', { id: 2, frontAction: '', color: 0xffb4a0 });
const SPARK = effect('hit_light', { id: 4 });
const SMASH = effect('smash_light', { id: 5 });
rows.buffResources.push({ id: 1, buffEffectId: FLASH });

/** Returns the value for each skill level. Each level adds `each` times the first value. */
export const grown = (rate: number, each = 0.02) =>
  Array.from({ length: LEVELS }, (_, level) => Math.round(rate * (1 + level * each) * 1000) / 1000);

/** Adds a skill to all tables that it needs: skills, effects, bullets and buffs. Returns the skill's ID. */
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
  rows.skillResources.push({
    id,
    attackAction: action,
    attackDistance: `${reach[0]},${reach[1]},0`,
    bullets,
    ...(skill.nameEffect && { nameEffectId: skill.nameEffect, nameAction: 'skillName' }),
    ...(skill.mask && { sceneMaskAlpha: skill.mask }),
  });
  // Adds the damage to the description of attacks.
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
