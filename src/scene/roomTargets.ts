import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { SceneType } from '#data/scenes';
import type { BulletDataNew, SkillLevel } from '#data/tables';
import { App } from '#platform/core/App';
import { isA, type KnownClass, type Of } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { PointLike } from '#platform/core/Random';
import { WavePlaces } from './constants';
import type { Room } from './Room';

type Role = Of<'Role'>;
type Hit = NonNullable<BulletDataNew['hit']>;
type Depend = NonNullable<SkillLevel['depend']>;
/** Data of a buff that `getTirggerBuffTargets` needs. */
interface BuffLike {
  readonly targeteid: number;
  readonly extraData: { readonly castereid: number };
}

/** Height of a row in pixels. Units of the same side in the same row block each other's way. */
export const ROW = 30;

/** Returns whether a unit can't be hit because it is dead. On most platforms, dead units can still be hit. */
const isSafelyDead = (unit: Role): boolean => App.isBytedance && unit.isDead;

type Relation = (owner: Role, unit: Role, room: Room) => boolean;
const ofPlayer: Relation = (owner, unit) => unit.prid === owner.prid;
const enemy: Relation = (owner, unit, room) => room.checkTargetIsEnemy(owner, unit);
const ofTeam: Relation = (owner, unit) =>
  owner.teamFlag ? unit.teamFlag === owner.teamFlag : unit.prid === owner.prid;

/**
 * Units that receive a buff, by the buff's `addTarget`: their class, and their relation to the unit that
 * gives the buff.
 */
export const BUFF_TARGETS: Readonly<Record<number, readonly [kind: KnownClass, relation: Relation]>> = {
  2: ['Avatar', ofPlayer],
  3: ['BattleRole', ofPlayer],
  4: ['BattleRole', enemy],
  5: ['Avatar', enemy],
  6: ['Soldier', enemy],
  7: ['Goddess', enemy],
  8: ['BattleRole', ofTeam],
};

/**
 * Units that receive the buff of a trigger, by the trigger's `targetType`. The numbers are different from
 * those of `addTarget`.
 */
const TRIGGER_TARGETS: typeof BUFF_TARGETS = {
  6: ['Avatar', ofPlayer],
  7: ['BattleRole', ofPlayer],
  8: ['BattleRole', enemy],
  9: ['Soldier', enemy],
  10: ['Avatar', enemy],
  11: ['Goddess', enemy],
  12: ['BattleRole', ofTeam],
};

/**
 * Methods that select targets. All clients must find the same targets. So the units are checked in the order
 * of their entity IDs, and the random numbers are from the room.
 */
export const targets = {
  checkTargetIsEnemy(a: Role, b: Role): boolean {
    return b.side !== a.side;
  },

  checkTargetIsTeam(a: Role, b: Role): boolean {
    return b.side === a.side;
  },

  /**
   * Returns the unit from which the distances to targets are measured. This is usually `unit`. If the camera
   * doesn't stop for waves, it is the first living hero for heroes and spirits. This hero belongs to the player
   * whom the camera follows, if this player is on the same side, and otherwise to the owner of `unit`.
   */
  getRealyCaster(unit: Role): Role {
    if (this.wavePosType !== WavePlaces.NONE || !(isA(unit, 'Hero') || isA(unit, 'Spirit'))) return unit;
    const leads = this.master && unit.side === this.master.side && this.sceneType !== SceneType.OUTSIDE_BOSS;
    const agent = this.getAgentByRid(leads ? this.master!.prid : unit.prid);
    return agent?.getRoles(false).find((role: Role) => !role.isDead) ?? unit;
  },

  /**
   * Returns the unit at which a skill is aimed. With `actType` 1, this is the caster's target, with 2 the
   * player's avatar. Otherwise, it is the nearest boss, or the nearest enemy if there is no boss.
   */
  findNearestTarget(caster: Role, skillId: number, _level?: number): Role | undefined {
    if (!isA(caster, 'BattleRole') && !isA(caster, 'Spirit')) return undefined;
    const actTypes = Data.getSpecialValue('SkillDataNew_s', skillId, 'actType');
    const exempt = Data.getSpecialValue('SkillDataNew_s', skillId, 'unactType');
    let chosen: Role | undefined;
    if (actTypes?.includes(1)) chosen = caster.ai?.target;
    else if (actTypes?.includes(2)) chosen = this.getPlayerAvatar(caster.prid);
    if (chosen?.inScene && !chosen.hasUnactType(exempt)) return chosen;
    if (actTypes && !actTypes.includes(0)) return undefined;

    const from = this.getRealyCaster(caster);
    const nearest = new Nearest(from);
    const nearestLiving = new Nearest(from);
    const nearestBoss = new Nearest(from);
    for (const unit of this.objList) {
      if (!isA(unit, 'BattleRole') || !unit.canbeHit || !unit.inScene || unit === from) continue;
      if (!this.checkTargetIsEnemy(from, unit) || unit.hasUnactType(exempt) || isSafelyDead(unit)) continue;
      nearest.consider(unit);
      if (!unit.isDead) nearestLiving.consider(unit);
      if (isA(unit, 'Monster') && unit.isBoss) nearestBoss.consider(unit);
    }
    return nearestBoss.unit ?? nearestLiving.unit ?? nearest.unit;
  },

  getBulletHitTargets(bullet: Of<'Bullet'>, skillId: number, hit: Hit, rangeY = 60): Role[] {
    const caster = bullet.rectangle && this.getSpriteByEid(bullet.castereid);
    if (!isA(caster, 'Role')) return [];
    const found = this.objList.filter(unit =>
      this.isBulletHitTarget(bullet, caster, unit as Role, skillId, hit, rangeY),
    ) as Role[];
    const kind = hit.type ?? 0;
    if (kind === 6 || kind === 7) return pickAtRandom(this, found, hit.num);
    if (kind === 8 || kind === 9) return pickNearest(found, caster, hit.num);
    return found;
  },

  isBulletHitTarget(
    bullet: Of<'Bullet'>,
    caster: Role,
    unit: Role | undefined,
    skillId: number,
    hit: Hit,
    rangeY: number,
  ): boolean {
    if (!unit?.canbeHit || !unit.rectangle || !isA(unit, 'Role') || isSafelyDead(unit)) return false;
    if (bullet.isSpecial && isA(unit, 'Monster') && unit.isBoss) return false;
    const kind = hit.type ?? 0;
    if (kind === 12) return unit === caster;
    if (kind === 13) return unit === bullet.dependTarget;
    if (!fitsHit(this, kind, caster, unit, hit)) return false;
    if (rangeY > 0 && Math.abs(unit.y - caster.y) > rangeY) return false;
    if (skillId && !unit.isCanbeHitBySkill(skillId)) return false;
    const { rectangle } = bullet;
    return !(rectangle!.width > 0 && rectangle!.height > 0) || rectangle!.intersects(unit.rectangle);
  },

  /** Returns the units at whose positions the bullets of a skill start. */
  getSkillDependTarget(caster: Role | undefined, skillId: number, level: number): Role[] | undefined {
    if (!caster) return undefined;
    const depend = Data.getSpecialSkillLvItem(skillId, level).depend ?? {};
    const found = this.objList.filter(unit =>
      this.isSkillHitTarget(caster, unit as Role, skillId, depend),
    ) as Role[];
    const kind = depend.hitType ?? 0;
    if (kind === 1 || kind === 2) return pickAtRandom(this, found, depend.num);
    if (kind === 3 || kind === 4) return pickNearest(found, caster, depend.num);
    return found;
  },

  isSkillHitTarget(caster: Role, unit: Role, skillId: number, depend: Depend): boolean {
    if (!isA(unit, 'Role') || !unit.canbeHit) return false;
    const kind = depend.hitType ?? 0;
    // Odd numbers select enemies. In `fitsHit`, this is only true for the first two.
    if (kind >= 1 && kind <= 5) {
      const isFitting =
        kind % 2 ? this.checkTargetIsEnemy(caster, unit) : this.checkTargetIsTeam(caster, unit);
      if (!isFitting || !isInArea(this, caster, unit, depend)) return false;
    }
    return !skillId || unit.isCanbeHitBySkill(skillId);
  },

  getBuffTargets(owner: Role, buffId: number): Role[] {
    const kind = Data.getSpecialValue('BuffDataNew_s', buffId, 'addTarget') ?? 1;
    if (kind === 1) return owner.inScene && !owner.isDead ? [owner] : [];
    return findRelated(this, BUFF_TARGETS[kind], owner, false);
  },

  /** Returns the units that receive the buff of a trigger. BuffDataNew describes `targetType`. */
  getTirggerBuffTargets(owner: Role, trigger: BuffLike, event: BuffLike, targetType: number): Role[] {
    if (targetType < 1 || targetType > 4) return findRelated(this, TRIGGER_TARGETS[targetType], owner, true);
    const eids = [owner.$eid, event.extraData.castereid, trigger.extraData.castereid, event.targeteid];
    const unit = this.getSpriteByEid(eids[targetType - 1]);
    return isA(unit, 'Role') && unit.inScene && unit.canbeHit && !unit.isDead ? [unit] : [];
  },

  /** Returns the buffs that other units give to this unit. `kind` is the buffs' `addType`. */
  getOtherBuffList(unit: Role, kind: number): ReturnType<Of<'Skill'>['getOtherBuffList']> {
    const gathered = new Map();
    for (const other of this.objList) {
      if (!isA(other, 'Role') || !other.inScene || !other.canbeHit || other.isDead) continue;
      other.skill?.getOtherBuffList(unit, kind, gathered);
    }
    return gathered;
  },

  /**
   * Returns whether another unit of the same side is at most `ROW` pixels below this unit. If `isBelow` is
   * false, checks the area above the unit.
   */
  hasOtherInRange(unit: Role | undefined, isBelow: boolean): boolean {
    if (!unit) return false;
    const isHeros = isA(unit, 'Hero') || isA(unit, 'Spirit');
    const top = isBelow ? unit.y : unit.y - ROW;
    for (const { $eid, side, y } of isHeros ? this.heroList : this.monsterList) {
      if ($eid !== unit.$eid && side === unit.side && y >= top && y <= top + ROW) return true;
    }
    return false;
  },

  /** Returns whether an enemy is in view. */
  hasEnemyInRange(unit: Role, aliveOnly: boolean): boolean {
    const { x, width } = this.camera;
    return this.objList.some(
      other =>
        other.x >= x &&
        other.x <= x + width &&
        isA(other, 'BattleRole') &&
        other.canbeHit &&
        other.inScene &&
        !(aliveOnly && other.isDead) &&
        this.checkTargetIsEnemy(unit, other),
    );
  },

  /** Returns whether the attacker's power is too low for full damage to this boss. */
  checkPowerLimit(attacker: Role, target: Role): boolean {
    if (!this.powerLimit || !isA(target, 'Monster') || !target.isBoss) return false;
    return !!this.getAgentByRid(attacker.prid) && attacker.serverAbility < this.powerLimit;
  },
} satisfies ThisType<Room>;
export type Targets = typeof targets;

/** Returns whether a unit is a possible target. `kind` is the column `hit.type` of BulletDataNew. */
function fitsHit(room: Room, kind: number, caster: Role, unit: Role, hit: Hit): boolean {
  if (kind === 1) return room.checkTargetIsEnemy(caster, unit);
  if (kind === 2) return room.checkTargetIsTeam(caster, unit);
  if (kind === 3) return room.checkTargetIsTeam(caster, unit) && unit.prid === caster.prid;
  if (kind === 4) return room.getAgentByRid(caster.prid)?.avatareid === unit.$eid;
  if (kind === 5) return room.getAgentByRid(unit.prid)?.avatareid === unit.$eid;
  if (kind < 6 || kind > 11) return true;
  const isFitting = kind % 2 ? room.checkTargetIsTeam(caster, unit) : room.checkTargetIsEnemy(caster, unit);
  return isFitting && isInArea(room, caster, unit, hit);
}

/**
 * Returns whether a position is in an area. The area is relative to the first living hero of the player who
 * has used the skill.
 */
function isInArea(room: Room, caster: Role, { x, y }: PointLike, area: Hit | Depend): boolean {
  const anchor = room.getPlayerUnDeadHero(caster.prid);
  if (!anchor) return false;
  const left = anchor.x + (area.offsetx ?? 0);
  const top = anchor.y + (area.offsety ?? 0);
  return x >= left && x <= left + (area.width ?? 0) && y >= top && y <= top + (area.height ?? 0);
}

function pickAtRandom(room: Room, found: Role[], count = 0): Role[] {
  if (count >= found.length) return found;
  const picked: Role[] = [];
  while (picked.length < count) {
    picked.push(...found.splice(Math.floor(Functor.random(room.seedr) * found.length), 1));
  }
  return picked;
}

function findRelated(
  room: Room,
  rule: (typeof BUFF_TARGETS)[number] | undefined,
  owner: Role,
  needsHittable: boolean,
): Role[] {
  if (!rule) return [];
  const [kind, relation] = rule;
  return room.objList.filter(
    (unit): unit is Role =>
      isA(unit, 'Role') &&
      unit.inScene &&
      !unit.isDead &&
      (unit.canbeHit || !needsHittable) &&
      isA(unit, kind) &&
      relation(owner, unit, room),
  );
}

class Nearest {
  unit: Role | undefined;
  #distance = Number.POSITIVE_INFINITY;

  constructor(private readonly from: PointLike) {}

  consider(unit: Role): void {
    const distance = ConstD.distance(this.from.x, this.from.y, unit.x, unit.y);
    if (distance >= this.#distance) return;
    this.unit = unit;
    this.#distance = distance;
  }
}

function pickNearest(found: Role[], { x, y }: PointLike, count = 0): Role[] {
  if (count >= found.length) return found;
  const distance = (unit: Role) => Math.floor(Math.hypot(unit.x - x, unit.y - y));
  return found.sort((a, b) => distance(a) - distance(b)).slice(0, count);
}
