import type { BuffExtra, BulletEntry } from '#data/creationRecords';
import { Data } from '#data/Data';
import type { BuffDamage as DamageRow } from '#data/tables';
import { isA } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { NumberUtils } from '#platform/core/NumberUtils';
import { Report } from '#scene/constants';
import { PerformanceLevel, performanceLevel } from '#scene/performance';
import type { Buff } from './Buff';
import type { BuffInfo } from './BuffInfo';
import { launchBullet, mayLaunch } from './launch';
import { type Masked, maskedRow, plain, plainAt } from './masked';
import type { Role } from './units/Role';

/** Events to which buffs with a trigger can react. `COUNTERS` contains more events. */
export const Trigger = {
  KILLING: 1,
  CRITICAL: 2,
  PARRIED: 3,
  IMMUNE: 4,
  ADMITTED: 5,
  ADDED: 6,
  REMOVED: 7,
  FULL_STACK: 8,
  DAMAGED: 9,
  WOUNDED: 13,
  NEAR_DEATH: 14,
} as const;

/** Damage type that ignores defence. */
const PIERCING = 3;
/** Maximum probability of critical damage that `critical` and `resilience` can add or remove. */
const MAX_CRITICAL_CHANCE = 0.65;
const MAX_FATAL_CHANCE = 0.082;
const MAX_FATAL_DAMAGE = 3;
/**
 * Maximum damage of an attacker whose power is too low for the boss, as a fraction of the boss's maximum
 * health.
 */
const WEAK_BLOW = 0.0005;
/** ID in EffectResData of the effect that is shown on the target of additional damage. */
const PURSUIT_EFFECT = 3101;

/**
 * Events that are raised if the caster's element is strong against the target's element. The keys contain the
 * elements of the caster and the target.
 */
const COUNTERS: Readonly<Record<string, number>> = { '2 1': 10, '1 3': 11, '3 2': 12 };

/**
 * Damage and healing by buffs. The order of the calls for random numbers must stay the same, so that all
 * clients calculate the same fight.
 */
export const damage = {
  /** Applies the damage or healing of a buff, and launches its bullets. */
  dealEffect(info: BuffInfo): void {
    const { damage, bullets } = info.special ?? {};
    if (damage) this.dealDamage(info);
    if (bullets?.length) this.hitBuffEffect(info.buffCfg?.bullets ?? [], info.extraData);
  },

  dealDamage(info: BuffInfo): void {
    const row = info.special?.damage;
    const kind = plain(row?.effectType);
    const caster = this.owner.scene?.getSpriteByEid(info.extraData.castereid);
    if (!row || !kind || !isA(caster, 'Role')) return;
    if (kind === 2) heal(this, info, row, caster);
    else if (kind === 1) harm(this, info, row, caster);
  },

  calcParryRate(caster: Role, target: Role): number {
    const parry = target.props.gv('parry');
    const chance = (parry - caster.props.gv('hit')) / (parry + constantOf(target));
    return Math.max(chance + target.props.gv('parryRate') - caster.props.gv('hitRate'), 0);
  },

  calcHurtCritRate(caster: Role, target: Role, bonus: number): number {
    const ahead = caster.props.gv('critical') - target.props.gv('resilience');
    const rate = caster.props.gv('criticalRate') - target.props.gv('targetResilienceRate');
    return criticalChance(ahead, target) + rate + bonus;
  },

  calcHealCritRate(caster: Role, target: Role, bonus: number): number {
    return criticalChance(caster.props.gv('critical'), target) + caster.props.gv('criticalRate') + bonus;
  },

  /**
   * Returns the element of a unit, or 0 if the unit has none. An avatar has the same element as the player's
   * soldier.
   */
  getTargetElement(unit: Role): number {
    const bearer = isA(unit, 'Avatar') ? unit.scene?.getPlayerSoldier(unit.prid) : unit;
    const hasOne = isA(bearer, 'Soldier') || isA(bearer, 'Monster');
    return hasOne ? plain(maskedRow('HeroData', bearer.heroId)?.element) : 0;
  },

  /**
   * Changes the unit's health. Shields absorb damage first. If the damage was reflected, `sourceEid` and
   * `sourceRid` identify the unit that has reflected it.
   */
  decreaseHp(info: BuffInfo, flags: number, change: number, sourceEid = 0, sourceRid = 0): void {
    const { owner } = this;
    if (change >= 0) {
      owner.onBuffEffect(info, flags, change, 0, sourceEid, sourceRid);
      return;
    }
    const left = owner.props.gv('hp') + owner.props.gv('shield') + change;
    if (Math.min(left, owner.props.gv('maxHp')) <= 0) this.dealTriggerBuff(Trigger.KILLING, info);
    const absorbed = this.decreaseShield(-change);
    const report = absorbed ? flags | Report.SHIELDED : flags;
    owner.onBuffEffect(info, report, change + absorbed, absorbed, sourceEid, sourceRid);
    this.dealTriggerBuff(Trigger.DAMAGED, info);
  },

  /**
   * Reduces the unit's shields by the damage, beginning with the shortest duration. Returns the absorbed
   * damage. `_eid` is only kept for extensions.
   */
  decreaseShield(amount: number, _eid = 0): number {
    if (!this._shieldList.size) return 0;
    // `_buffs` has the order in which the shields were added. `_shieldList` doesn't, because renewing a
    // shield moves it to the end.
    const shields = [...this._buffs.values()].filter(({ buffIndex }) => this._shieldList.has(buffIndex));
    const lasting = (info: BuffInfo) => (info.duration < 0 ? Number.MAX_VALUE : info.duration);
    shields.sort((a, b) => lasting(a) - lasting(b));
    let left = amount;
    for (const info of shields) {
      if (left <= 0) break;
      if (info.shield <= left) {
        left -= info.shield;
        this.delBuffIndex(info.buffIndex);
        continue;
      }
      info.shield -= left;
      left = 0;
      this._shieldList.set(info.buffIndex, info.shield);
      const slot = info.buffSlots.find(({ key }) => key === 'shield');
      if (slot) {
        slot.value = info.shield;
        this.owner.props.setPropSlot('shield', slot.index, info.shield);
      }
    }
    return amount - left;
  },

  /**
   * Launches the bullets of a buff. They belong to the buff's caster, but start at the unit that has the
   * buff.
   */
  hitBuffEffect(bullets: readonly { bullet?: BulletEntry }[], extra: BuffExtra): void {
    const { scene, prid } = this.owner;
    if (!scene || !mayLaunch(prid, scene)) return;
    for (const { bullet } of bullets) {
      if (bullet) launchBullet(scene, bullet, extra, this.owner.getTrans());
    }
  },

  /**
   * Plays an effect once on the unit. Returns false if the effect doesn't exist or the unit has no `guise`.
   */
  playEffect(effectId: number | undefined, info?: BuffInfo): boolean {
    const { guise } = this.owner;
    const row = guise && effectId ? Data.getItem('EffectResData', effectId) : undefined;
    if (!row) return false;
    const effect = { ...Data.cloneEffectCfg(row), xbuff: info };
    guise!.addSkillEffect(effect);
    guise!.playSkillEffect(effect);
    return true;
  },
} satisfies ThisType<Buff>;
export type Damage = typeof damage;

/** Applies the damage of a buff. */
function harm(buff: Buff, info: BuffInfo, row: Masked<DamageRow>, caster: Role): void {
  const { owner: target } = buff;
  const isPiercing = plain(row.type) === PIERCING;
  if (!info.extraData.isSpecial && !isPiercing && roll(buff, buff.calcParryRate(caster, target))) {
    target.onBuffEffect(info, Report.PARRIED, 0, 0);
    buff.dealTriggerBuff(Trigger.PARRIED, info);
    return;
  }

  const { flag, factor } = rollCritical(buff, info, row, caster);
  const damage = damageOf(buff, info, row, caster, factor);
  const extra = (chance: string, share: string): number => {
    const rate = caster.props.gv(chance);
    const part = caster.props.gv(share);
    return rate > 0 && part > 0 && roll(buff, rate) ? Math.max(Math.ceil(damage * part), 1) : 0;
  };
  const execute = isA(target, 'Monster') && target.isBoss ? extra('killProbability', 'killRatio') : 0;
  const pursuit = extra('addDamageProbalility', 'addDamageRatio');
  const stealRate = caster.props.gv('healthstealRate') + plainAt(row.hemophagiaRate, info.level);
  const stolen = Math.ceil(damage * stealRate * plain(row.healthstealRate));
  const reflected = Math.ceil(damage * target.props.gv('reflectRate') * plain(row.reflectRate));

  buff.decreaseHp(info, flag | (isPiercing ? Report.PIERCING : 0), -damage);
  if (execute) buff.decreaseHp(info, Report.EXECUTE, -execute);
  if (pursuit) {
    if (performanceLevel() === PerformanceLevel.HIGH) buff.playEffect(PURSUIT_EFFECT);
    buff.decreaseHp(info, Report.PURSUIT, -pursuit);
  }
  if (stolen > 0) caster.buff.decreaseHp(info, Report.LIFE_STEAL, stolen);
  if (reflected > 0) {
    caster.buff.decreaseHp(info, Report.REFLECTED, -reflected, target.$eid, target.prid);
  }
  if (flag === Report.CRITICAL) buff.dealTriggerBuff(Trigger.CRITICAL, info);
  const counter = COUNTERS[`${buff.getTargetElement(caster)} ${buff.getTargetElement(target)}`];
  if (counter) buff.dealTriggerBuff(counter, info);
}

/** Determines by random numbers whether the damage is fatal or critical. It can't be both. */
function rollCritical(buff: Buff, info: BuffInfo, row: Masked<DamageRow>, caster: Role) {
  const { owner: target } = buff;
  const attacker = caster.props;
  if (roll(buff, Math.min(attacker.gv('fatalRate'), MAX_FATAL_CHANCE)))
    return { flag: Report.FATAL, factor: 1 + Math.min(attacker.gv('fatalDamageRate'), MAX_FATAL_DAMAGE) };
  if (roll(buff, buff.calcHurtCritRate(caster, target, plainAt(row.criticalRate, info.level)))) {
    const factor = 1 + attacker.gv('criticalDamageRate') - target.props.gv('defCriticalDamageRate');
    return { flag: Report.CRITICAL, factor };
  }
  return { flag: 0, factor: 1 };
}

function damageOf(buff: Buff, info: BuffInfo, row: Masked<DamageRow>, caster: Role, factor: number): number {
  const { owner: target } = buff;
  const attacker = caster.props;
  const defender = target.props;
  const at = (list: Masked<number[]> | undefined) => plainAt(list, info.level);
  const increase = plain(row.type) === PIERCING ? 0 : attacker.gv('damageIncreaseRate');
  const bonus = isA(target, 'Monster')
    ? attacker.gv('pveDamageRate') - defender.gv('pveDecreaseRate') + at(row.pveRate)
    : attacker.gv('pvpDamageRate') - defender.gv('pvpDecreaseRate') + at(row.pvpRate);
  const blow = Math.max(
    baseOf(buff, row, caster) - defenceOf(target, row, caster, info) + attacker.gv('addAtk'),
    1,
  );
  const full =
    (blow * at(row.dependRate) + at(row.addedValues)) *
    plain(row.hurtRete, 1) *
    factor *
    (1 + increase - defender.gv('damageDecreaseRate')) *
    (1 + bonus) *
    info.grade;
  const damage = capped(full, info, row, caster);
  const isWeak = target.scene?.checkPowerLimit(caster, target);
  return Math.max(Math.ceil(isWeak ? Math.min(damage, WEAK_BLOW * defender.gv('maxHp')) : damage), 1);
}

function defenceOf(target: Role, row: Masked<DamageRow>, caster: Role, info: BuffInfo): number {
  const type = plain(row.type);
  if (type === PIERCING) return 0;
  const own = target.props.gv('defAtk');
  if (type !== 0) return own;
  const attacker = caster.props;
  const pierced = Math.max(0, attacker.gv('penetration') - target.props.gv('resistPenetration'));
  const share = 1 - (attacker.gv('penetrationRate') + plainAt(row.penetrationRate, info.level));
  return own + Math.max(0, (target.props.gv('pd') - pierced) * share);
}

function heal(buff: Buff, info: BuffInfo, row: Masked<DamageRow>, caster: Role): void {
  const { owner: target } = buff;
  const { level } = info;
  let flags: number = Report.HEAL;
  let factor = 1;
  if (roll(buff, buff.calcHealCritRate(caster, target, plainAt(row.criticalRate, level)))) {
    flags |= Report.CRITICAL;
    factor += caster.props.gv('criticalDamageRate');
  }
  const amount =
    (baseOf(buff, row, caster) * plainAt(row.dependRate, level) + plainAt(row.addedValues, level)) *
    plain(row.hurtRete, 1) *
    (1 + target.props.gv('healRate')) *
    factor *
    info.grade;
  buff.decreaseHp(info, flags, Math.max(Math.ceil(capped(amount, info, row, caster)), 1));
  if (flags & Report.CRITICAL) buff.dealTriggerBuff(Trigger.CRITICAL, info);
}

function baseOf(buff: Buff, row: Masked<DamageRow>, caster: Role): number {
  const { props } = plain(row.dependTargetType) === 1 ? buff.owner : caster;
  return row.dependAttr ? props.gv(row.dependAttr) : 0;
}

function capped(amount: number, info: BuffInfo, row: Masked<DamageRow>, caster: Role): number {
  if (!row.maxHurtDependAttr) return amount;
  const max = caster.props.gv(row.maxHurtDependAttr) * plainAt(row.maxHurtDependRate, info.level);
  return max > 0 ? Math.min(amount, max) : amount;
}

function roll(buff: Buff, chance: number): boolean {
  return Functor.random(buff.owner.scene?.seedr) <= chance;
}

/** Returns the divisor that converts attributes to probabilities, for the target's level. */
function constantOf(target: Role): number {
  return plain(maskedRow('ConstantData', target.props.gv('level'))?.const, 1);
}

function criticalChance(ahead: number, target: Role): number {
  return NumberUtils.limit(ahead / constantOf(target), -MAX_CRITICAL_CHANCE, MAX_CRITICAL_CHANCE);
}
