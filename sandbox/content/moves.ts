import type {
  BuffDataNew,
  BuffResData,
  BulletDataNew,
  BulletStage,
  EffectResData,
  SkillDataNew,
  SkillLevel,
  SkillResData,
} from '../../src/data/tables';

/** What a blow does to whom it strikes, besides the damage. */
type Push = Pick<
  BulletStage,
  'defenceId' | 'speedX' | 'speedY' | 'bulletDirType' | 'skipFrameX' | 'skipFrameY'
>;

/** The weight of blows: a moment's stop, then the body goes. */
export const TAP: Push = { defenceId: 1, speedX: 260, skipFrameX: 1 };
export const SHOVE: Push = { defenceId: 2, speedX: 520, skipFrameX: 2 };
export const TOSS: Push = { defenceId: 2, speedX: 300, speedY: 520, skipFrameX: 1, skipFrameY: 1 };
export const HURL: Push = { defenceId: 2, speedX: 900, speedY: 430, skipFrameX: 2, skipFrameY: 2 };
export const SCATTER: Push = { ...TOSS, bulletDirType: 2 };
export const NUDGE: Push = { defenceId: 1, speedX: 90 };

/** One bullet of a skill: a picture that strikes at each of its beats. */
export interface Blow {
  /** A folder of effects, and whether it has a half behind the unit. */
  art: string;
  hasBack?: boolean;
  /** Where it begins, ahead of the unit. */
  ahead?: number;
  /** Half the width and the height of what it strikes. */
  width: number;
  height?: number;
  /** Above and below the caster's row. */
  rangeY?: number;
  /** Share of the attack at each beat, at level 1; and how a target takes it. */
  beats: readonly (readonly [rate: number, push?: Push])[];
  /** A lasting buff that the first beat brings instead of damage. */
  brings?: number;
  most?: number;
  /** Whom: 1 enemies, 2 those of one's own side. */
  whom?: number;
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
  /** The caster moves with the pictures. */
  steps?: number;
  blows: readonly Blow[];
  /** Its bullets fall on enemies of this number, not before the unit. */
  falls?: number;
  nameEffect?: string;
  mask?: number;
  levels?: number;
}

/** The highest level of a skill. */
const LEVELS = 100;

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
const FLASH = effect('', { id: 2, frontAction: '', color: 0xff9a86 });
const SPARK = effect('hit_light', { id: 4 });
rows.buffLooks.push({ id: 1, buffEffectId: FLASH });

const grown = (rate: number, levels: number) =>
  Array.from({ length: levels }, (_, level) => Math.round(rate * (1 + level * 0.02) * 1000) / 1000);

/** Writes all the rows of a skill: its levels, its look, its bullets, and the buffs that are their blows. */
export function move({ blows, levels = LEVELS, ...skill }: Move): number {
  const { id, name, desc, action, reach, cd = 0, beginCd = 0, steps = 0, falls } = skill;
  const bullets = blows.map((blow, place) => {
    const bullet = id * 10 + place;
    const stages = blow.beats.map(([rate, push = {}], beat): BulletStage => {
      const buffId = (blow.brings && !beat && blow.brings) || bullet * 10 + beat;
      if (buffId !== blow.brings) {
        rows.buffs.push({
          id: buffId,
          name,
          effect: 1,
          buffType: 4,
          duration: [150],
          instantEffect: true,
          damage: {
            effectType: blow.whom === 2 ? 2 : 1,
            dependAttr: 'pa',
            dependRate: grown(rate, levels),
            healthstealRate: 1,
            reflectRate: 1,
          },
        });
      }
      return {
        buffId,
        offsetX: -blow.width,
        offsetY: -(blow.height ?? 170),
        width: 2 * blow.width,
        height: (blow.height ?? 170) + 20,
        rangeY: blow.rangeY ?? 60,
        ...(blow.whom !== 2 && { effect: SPARK }),
        ...push,
      };
    });
    rows.bullets.push({
      id: bullet,
      artNumber: effect(blow.art, blow.hasBack ? { backAction: 'back' } : {}),
      hit: { type: blow.whom ?? 1 },
      bullets: stages,
      ...(blow.most && { maxHitCount: blow.most }),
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
  const level: SkillLevel = {
    desc,
    artNumber: id,
    cd: cd * 1000,
    beginCd: beginCd * 1000,
    moveRateX: steps,
    ...(falls && {
      isDependTarget: true,
      depend: { type: 2, hitType: 3, num: falls, offsetx: -420, offsety: -120, width: 840, height: 240 },
    }),
  };
  rows.skills.push({ id, name, actType: [0], levelList: [level] });
  return id;
}

export const moveRows = rows;
