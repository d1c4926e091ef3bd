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

/** What a blow does to whom it strikes, besides the damage. */
type Push = Pick<
  BulletStage,
  'defenceId' | 'speedX' | 'speedY' | 'bulletDirType' | 'skipFrameX' | 'skipFrameY'
> & { isHeavy?: boolean };

/** The weight of blows: a moment's stop, then the body goes. Heavy ones shake the scene. */
const stop = (steps: number) => ({ skipFrameX: steps, skipFrameY: steps });
export const NUDGE: Push = { defenceId: 1, speedX: 90, ...stop(1) };
export const TAP: Push = { defenceId: 1, speedX: 220, ...stop(2) };
export const SHOVE: Push = { defenceId: 2, speedX: 460, ...stop(3), isHeavy: true };
export const TOSS: Push = { defenceId: 2, speedX: 220, speedY: 520, ...stop(3), isHeavy: true };
export const HURL: Push = { defenceId: 2, speedX: 620, speedY: 400, ...stop(4), isHeavy: true };
export const SCATTER: Push = { ...TOSS, speedX: 380, bulletDirType: 2, ...stop(4) };

/** One bullet of a skill: a picture that strikes at each of its beats. */
export interface Blow {
  /** A folder of effects, and whether it has a half behind the unit. */
  art: string;
  hasBack?: boolean;
  /** Where it begins, ahead of the unit. */
  ahead?: number;
  /** The middle of what it strikes, ahead of where it begins. */
  lead?: number;
  /** Half the width and the height of what it strikes. */
  width: number;
  height?: number;
  /** Above and below the caster's row. */
  rangeY?: number;
  /** Share of the attack at each beat, at level 1; and how a target takes it. */
  beats: readonly (readonly [rate: number, push?: Push])[];
  /** A lasting buff that the first beat brings instead of damage. */
  brings?: number;
  /** A ball: its one beat is for whomever it passes, once each. */
  flies?: boolean;
  /** It heals instead: 2 those of one's own side, 3 those of one's player, 12 oneself. */
  whom?: 2 | 3 | 12;
}

export interface Move {
  id: number;
  name: string;
  desc: string;
  action: string;
  /** How far ahead it reaches, and how far above and below. */
  reach: readonly [x: number, y: number];
  /** Seconds. */
  cd?: number;
  beginCd?: number;
  /** The caster moves with the pictures; backwards below 0. */
  steps?: number;
  blows: readonly Blow[];
  /** Its bullets fall on enemies of this number, not before the unit. */
  falls?: number;
  nameEffect?: string;
  mask?: number;
  levels?: number;
  /** It needs the avatar alive (1), or any hero of the player (2). */
  deadLimit?: 1 | 2;
}

/** The highest level of a skill. */
const LEVELS = 100;
/** Players hear what the next one brings, as far as their own skills rise. */
const TOLD = 20;
/** How often the pictures of a ball strike on its way. */
const PASSES = 5;
/** A blow that comes again within so many seconds is a plain one; all else is a skill. */
const PLAIN = 3;

/** The chance of a critical blow that every skill has by itself. */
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

/** The row of an effect; the same folder keeps its number. */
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

/** A buff with what it shows. */
export function buff(row: BuffDataNew, looks: Partial<BuffResData> = {}): number {
  if (Object.keys(looks).length) {
    rows.buffLooks.push({ id: row.id, ...looks });
    rows.buffs.push({ effect: row.id, ...row });
  } else rows.buffs.push(row);
  return row.id;
}

/** Who is struck reddens for a moment. */
const FLASH = effect('', { id: 2, frontAction: '', color: 0xffb4a0 });
const SPARK = effect('hit_light', { id: 4 });
const SMASH = effect('smash_light', { id: 5 });
rows.buffLooks.push({ id: 1, buffEffectId: FLASH });

/** What it is at each level. */
export const grown = (rate: number, each = 0.02) =>
  Array.from({ length: LEVELS }, (_, level) => Math.round(rate * (1 + level * each) * 1000) / 1000);

/** Writes all the rows of a skill: its levels, its look, its bullets, and the buffs that are their blows. */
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
  // Players compare their own skills by it.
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
