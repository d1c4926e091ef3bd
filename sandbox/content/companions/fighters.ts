import type { AISkill, BuffDataNew, CombatAI, HeroData, HeroResData, SkillDataNew } from '#data/tables';
// Skills of the avatar must be in the table before those of companions.
import '../combat';
import { type Move, move, moveRows } from '../moves';
import { group, headOf, roundHeadOf, table } from '../table';

const skillRows: SkillDataNew[] = [];
const buffRows: BuffDataNew[] = [];
const heroRows: HeroData[] = [];
const lookRows: HeroResData[] = [];
const aiRows: CombatAI[] = [];
/** Paths of the pictures for skill buttons, by picture name. */
const headPictures: Record<string, string> = {};

interface Fighter {
  id: number;
  name: string;
  /** Name of the folder with the companion's animation. */
  res: string;
  quality: number;
  /** Short description of the companion. */
  intro: string;
  size?: readonly [width: number, height: number];
  hero?: Partial<HeroData>;
  resources?: Partial<HeroResData>;
  /** Skills of the companion. The first one is the normal attack, the last one has the longest cooldown. */
  skills: readonly Omit<Move, 'id'>[];
}

/** Adds a companion to all tables that fights need. Returns its ID. */
export function fighter({
  id,
  name,
  res,
  quality,
  intro,
  size = [110, 100],
  hero,
  resources,
  skills,
}: Fighter): number {
  const skillList = skills.map((skill, place) => {
    const buffs = moveRows.buffs.length;
    const skillId = move({ id: 10 * id + place, ...skill });
    const row = moveRows.skills.at(-1)!;
    const icon = `resource/assets/res/icon/skill/skill_${row.name}.png`;
    const levels = skill.levels ?? MOST_LEVELS;
    skillRows.push({ ...row, icon, levelList: Array.from({ length: levels }, () => row.levelList![0]) });
    buffRows.push(...moveRows.buffs.slice(buffs));
    return skillId;
  });
  aiRows.push({
    id,
    skillList: skillList
      .toReversed()
      .map((skillId): AISkill => ({ id: skillId, skillId, rate: skillId === skillList[0] ? 1 : 0.7 })),
  });
  headPictures[res] = roundHeadOf(res);
  lookRows.push({
    id,
    res,
    bust: res,
    examRes: res,
    header: res,
    bhHeadIcon: headOf(res),
    pivot: 1,
    width: size[0],
    height: size[1],
    // By default, companions appear in front of the avatar, near the enemies.
    enter: { type: 3, offsetx: 60 },
    ...resources,
  });
  const own = { rarity: quality, guise: id, skillList, ai: id, canMove: true, moveSpeedX: 9, moveSpeedY: 5 };
  heroRows.push({ id, name, intro, ...own, ...hero });
  return id;
}

const MOST_LEVELS = 10;

export const skills = table('SkillDataNew', skillRows);
export const buffs = table('BuffDataNew', buffRows);
export const heroes = table('HeroData', heroRows);
export const heroResources = table('HeroResData', lookRows);
export const ais = table('CombatAI', aiRows);
export const heads = group('battle_heads', headPictures);
