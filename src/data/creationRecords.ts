import type { PointLike } from '#platform/core/Random';

/** Fields that describe the unit whose skill or buff has created something in the scene. */
interface Origin {
  casterrid: number;
  castereid: number;
  skillId: number;
  skillLevel: number;
  side: number;
  /** Direction of the unit: true for right, false for left. */
  right: boolean;
  isSpecial: boolean;
}

export interface MonsterExtra {
  monstereid: number;
  sceneeid: number;
  spawnId: number;
  monsterId: number;
  battleId: number;
  monsterType: number;
  levelId: number;
  /** Position of the monster as "x,y". Empty if no position is given. */
  pos: string;
  isRelative: boolean;
  lv: number;
  rageCd: number;
  color: number;
  props: unknown;
  /** True if the client has created the monster without the server. */
  isClient: boolean;
}

export interface BulletExtra extends Origin {
  bid: number;
  num: number;
  offsetx: number;
  offsety: number;
  isRandom: boolean;
  randomw: number;
  randomh: number;
  isDependTarget: boolean;
  dependType: number;
  sceneeid: number;
  pos: PointLike;
  mx: number;
  my: number;
  dependTarget: unknown;
}

export interface BuffExtra extends Origin {
  buffId: number;
  buffLevel: number;
  grade: number;
  bulletNum: number;
  buffNum: number;
  isTigger: boolean;
}

export interface NodeExtra {
  nodeId: number;
  sceneeid: number;
  threeId: number;
  cityId: number;
}

/** A bullet in the tables of skills and buffs. */
export interface BulletEntry {
  /** Row of BulletDataNew. */
  bId?: number;
  /** Distance in pixels by which the bullet starts ahead of the unit. */
  x?: number;
  y?: number;
  /** Whether the position is random, within `randomw` and `randomh` pixels. */
  isRandom?: boolean;
  randomw?: number;
  randomh?: number;
  isDependTarget?: boolean;
  dependType?: number;
}

export function getMonsterExtraData(
  monstereid: number,
  sceneeid: number,
  battleId: number,
  spawnId: number,
  monsterId: number,
  monsterType: number,
  levelId: number,
  pos: string,
  isRelative: boolean,
  lv: number,
  rageCd: number,
  color: number,
  props: unknown,
  isClient: boolean,
): MonsterExtra {
  return {
    monstereid,
    sceneeid,
    spawnId,
    monsterId,
    battleId,
    monsterType,
    levelId,
    pos,
    isRelative,
    lv,
    rageCd,
    color,
    props,
    isClient,
  };
}

/** Launch of a bullet. Missing fields get their default value. */
export type BulletLaunch = Partial<BulletExtra> &
  Pick<BulletExtra, 'sceneeid' | 'casterrid' | 'castereid' | 'pos' | 'right'>;

/** Returns the record with which a bullet is created. */
export function bulletExtra(entry: BulletEntry, launch: BulletLaunch): BulletExtra {
  // Fights create many bullets, so the record is written out: copying objects would double the memory.
  return {
    bid: entry.bId || 0,
    num: launch.num || 1,
    offsetx: entry.x || 0,
    offsety: entry.y || 0,
    isRandom: entry.isRandom || false,
    randomw: entry.randomw || 0,
    randomh: entry.randomh || 0,
    isDependTarget: entry.isDependTarget || false,
    dependType: entry.dependType || 0,
    casterrid: launch.casterrid,
    castereid: launch.castereid,
    skillId: launch.skillId ?? 0,
    skillLevel: launch.skillLevel ?? 1,
    sceneeid: launch.sceneeid,
    side: launch.side ?? 1,
    pos: launch.pos,
    right: launch.right,
    mx: launch.mx ?? 0,
    my: launch.my ?? 0,
    dependTarget: launch.dependTarget,
    isSpecial: launch.isSpecial ?? false,
  };
}

/** Same as `bulletExtra`, with a list of values. Unused in this project, but kept for extensions. */
export function getBulletExtraData(
  entry: BulletEntry,
  num: number,
  sceneeid: number,
  casterrid: number,
  castereid: number,
  skillId: number,
  skillLevel: number,
  side: number,
  pos: PointLike,
  right: boolean,
  mx: number,
  my: number,
  dependTarget?: unknown,
  isSpecial = false,
): BulletExtra {
  return bulletExtra(entry, {
    num,
    sceneeid,
    casterrid,
    castereid,
    skillId,
    skillLevel,
    side,
    pos,
    right,
    mx,
    my,
    dependTarget,
    isSpecial,
  });
}

export function getBuffExtraData(
  buffId: number,
  buffLevel: number,
  grade: number,
  casterrid: number,
  castereid: number,
  skillId: number,
  skillLevel: number,
  right: boolean,
  side: number,
  bulletNum: number,
  buffNum: number,
  isSpecial = false,
  isTigger = false,
): BuffExtra {
  return {
    buffId,
    buffLevel: buffLevel || 1,
    grade,
    casterrid,
    castereid,
    skillId,
    skillLevel,
    right,
    side,
    bulletNum: bulletNum || 1,
    buffNum: buffNum || 1,
    isSpecial,
    isTigger,
  };
}

export function getNodeExtraData(
  nodeId: number,
  sceneeid: number,
  threeId: number,
  cityId: number,
): NodeExtra {
  return { nodeId, sceneeid, threeId, cityId };
}
