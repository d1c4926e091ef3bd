import { type BuffExtra, getBuffExtraData } from '#data/creationRecords';
import { Data } from '#data/Data';
import { PropUtils } from '#data/PropUtils';
import type { BuffDataNew } from '#data/tables';
import { Control } from '#data/unitStates';
import { addParts } from '#platform/core/addParts';
import { classes, isA } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import { Functor } from '#platform/core/Functor';
import { GameService } from '#platform/core/remote/GameService';
import { RenderUtils } from '#platform/views/RenderUtils';
import { Report } from '#scene/constants';
import { PerformanceLevel, performanceLevel } from '#scene/performance';
import { BuffInfo } from './BuffInfo';
import { type Damage, damage, Trigger } from './buffDamage';
import { includesMasked, type Masked, plain, plainAt } from './masked';
import type { Role } from './units/Role';

/** Unit states that interrupt the current action. */
const STOPPING: readonly number[] = [Control.FROZEN, Control.LOCK];
/** Unit states whose effect is shown at medium and high performance. */
const REMARKABLE: readonly number[] = [Control.BATI, Control.WUDI];
/** Values of `optType`: effect of an immune rule on the buffs that match it. */
const Immunity = { REMOVE_STACK: 1, REMOVE_OLDEST: 2, REFUSE: 4 } as const;
/** Values of `superType`: effect of adding a buff that the unit already has. */
const Stacking = { ADD: 1, EXTEND: 2, SEPARATE: 3 } as const;
/** Buff types that invincible units refuse. */
const HARMFUL = [1, 4];
/**
 * Maximum depth of triggers that fire further triggers. Without this limit, two triggers could fire each
 * other endlessly.
 */
const MAX_TRIGGER_DEPTH = 16;

/** `type` of the attributes that are combined from slots. Buffs can only change these attributes. */
const COMBINED = 2;

const NONE: readonly BuffInfo[] = [];

let depth = 0;

/**
 * Buffs of one unit. Decides which buffs are added, and handles their effects and triggers. Damage and
 * healing are in buffDamage.ts.
 */
export interface Buff extends Damage {}
export class Buff extends GameCom<Role> {
  /** Buffs by their `buffIndex`, the oldest first. */
  _buffs = new Map<number, BuffInfo>();
  /** Damage that each shield can still absorb, by the `buffIndex` of the shield's buff. */
  _shieldList = new Map<number, number>();
  /** Buffs by buff ID, then by `buffIndex`. */
  _buffMap = new Map<number, Map<number, BuffInfo>>();
  /** Buffs with a trigger, by the event that fires the trigger, then by `buffIndex`. */
  _triggers = new Map<number, Map<number, BuffInfo>>();
  _buffIndex = 0;
  _buffSlotIndex = 0;
  /** Buffs whose effect is due in the current step. The list is reused in each step to avoid allocations. */
  readonly #due: BuffInfo[] = [];

  override onDestroy(): void {
    super.onDestroy();
    this._buffIndex = this._buffSlotIndex = 0;
    for (const map of [this._buffs, this._buffMap, this._triggers, this._shieldList]) map.clear();
  }

  getBuffIndex(): number {
    return ++this._buffIndex;
  }

  getBuffSlotIndex(): string {
    return `buff${++this._buffSlotIndex}`;
  }

  hasBuff(buffId: number): boolean {
    return this._buffMap.has(buffId);
  }

  /**
   * Returns the buff with this ID and `buffIndex`. Without an index, returns the oldest buff with this ID.
   */
  getBuff(buffId: number, index?: number): BuffInfo | undefined {
    const kind = this._buffMap.get(buffId);
    return index === undefined ? kind?.values().next().value : kind?.get(index);
  }

  addBuff(buffId: number, extra: BuffExtra): void {
    const { owner } = this;
    if (!GameService.getEntity(extra.castereid)) return;
    const info = new BuffInfo(buffId, owner.$eid, extra);
    if (!this.canAddBuff(info)) return;
    this.dealTriggerBuff(Trigger.ADMITTED, info);
    this.removeConflictBuff(info);
    // One of the triggers above may have killed the unit.
    if (!owner.canbeHit) return;
    if (info.duration === 0) this.#applyOnce(info);
    else {
      this.addDuationBuff(info);
      if (info.special?.instantEffect) this.dealEffect(info);
      this.#showEffects(info);
    }
    this.dealTriggerBuff(Trigger.ADDED, info);
    // Starts the death of units that don't react to hits. A unit that is using a skill only dies when the
    // skill ends.
    if (!owner.isSkill) this.#checkHolder(info);
  }

  delBuffId(buffId: number): void {
    for (const index of [...(this._buffMap.get(buffId)?.keys() ?? [])]) this.delBuffIndex(index);
  }

  removeAllBuff(): void {
    for (const index of [...this._buffs.keys()]) this.delBuffIndex(index);
  }

  delBuffIndex(index: number, flags = 0): void {
    const info = this._buffs.get(index);
    if (!info) return;
    const { owner } = this;
    this._buffs.delete(index);
    drop(this._buffMap, info.buffId, index);
    drop(this._triggers, plain(info.special?.trigger?.event), index);
    owner.guise?.removeBuffEffect(info);
    if (performanceLevel() === PerformanceLevel.HIGH)
      this.playEffect(info.buffCfg?.buffResCfg.removeBuffEffectId);
    this.#changeStates(info, false);
    this.#clearSlots(info);
    info.duration = info.actionInterval = info.bufftime = info.ticktime = info.buffdt = 0;
    owner.onBuffRemove(info);
    if (flags & Report.REMOVED) owner.onBuffEffect(info, Report.REMOVED, 0, 0);
  }

  onEnterFrame(dt: number): void {
    if (!this._buffs.size) return;
    const due = this.#due;
    let count = 0;
    for (const info of this._buffs.values()) {
      if (info.triggerCd > 0) info.triggerCd = Math.max(0, info.triggerCd - dt);
      if (info.duration <= 0) continue;
      info.buffdt += dt;
      if (info.buffdt < info.ticktime) continue;
      info.buffdt -= info.ticktime;
      due[count++] = info;
    }
    for (let i = 0; i < count; i++) if (this._buffs.has(due[i].buffIndex)) this.buffTimrRun(due[i]);
  }

  private buffTimrRun(info: BuffInfo): void {
    info.bufftime -= info.ticktime;
    if (info.bufftime >= 0 && info.actionInterval) {
      this.dealEffect(info);
      this.#checkHolder(info);
    }
    if (info.bufftime <= 0) this.delBuffIndex(info.buffIndex);
  }

  /** Starts the unit's death if the damage of the buff has killed it. */
  #checkHolder(info: BuffInfo): void {
    const { owner } = this;
    if (plain(info.special?.damage?.effectType) && owner.isDead && !owner.isLimitDeadAction) owner.dead();
  }

  private canAddBuff(info: BuffInfo): boolean {
    const { owner } = this;
    if (!owner.canbeHit) return false;
    if (this.hasImmuneBuff(info.special)) {
      this.dealTriggerBuff(Trigger.IMMUNE, info);
      owner.onBuffEffect(info, Report.IMMUNE, 0, 0);
      return false;
    }
    return !(owner.isWudi && HARMFUL.includes(plain(info.special?.buffType)));
  }

  private hasImmuneBuff(row: Masked<BuffDataNew> | undefined): boolean {
    if (!row?.immune) return false;
    for (const { special } of this._buffs.values()) {
      const guard = special?.immune;
      if (guard && plain(guard.optType) === Immunity.REFUSE && matches(guard, row)) return true;
    }
    return false;
  }

  private removeConflictBuff(info: BuffInfo): void {
    const rule = info.special?.immune;
    if (!rule) return;
    const found = [...this._buffs.values()].filter(({ special }) => special && matches(rule, special));
    if (!found.length) return;
    const option = plain(rule.optType);
    if (option === Immunity.REMOVE_STACK) this.changeBuffList(found[0].buffIndex, found[0], -1);
    else if (option === Immunity.REMOVE_OLDEST) this.#removeFor(found[0], info);
    else for (const other of found) this.#removeFor(other, other);
  }

  #removeFor(info: BuffInfo, event: BuffInfo): void {
    if (!this._buffs.has(info.buffIndex)) return;
    this.delBuffIndex(info.buffIndex, Report.REMOVED);
    this.dealTriggerBuff(Trigger.REMOVED, event);
  }

  /**
   * Applies a buff that has no duration. Its states are removed immediately, but still interrupt the unit's
   * action.
   */
  #applyOnce(info: BuffInfo): void {
    if (info.special?.damage) this.dealDamage(info);
    this.#changeStates(info, true);
    this.#changeStates(info, false);
    if (performanceLevel() === PerformanceLevel.HIGH)
      this.playEffect(info.buffCfg?.buffResCfg.addBuffEffectId);
  }

  private addDuationBuff(info: BuffInfo): void {
    const row = info.special;
    const same = this._buffMap.get(info.buffId);
    if (plain(row?.superType) === Stacking.SEPARATE) {
      const max = plain(row?.existNum);
      if (!max || (same?.size ?? 0) < max) this.addBuffList(info);
      return;
    }
    for (const other of same?.values() ?? NONE) {
      if (!row?.canSuperDifferent && other.extraData.castereid !== info.extraData.castereid) continue;
      this.changeBuffList(other.buffIndex, info);
      return;
    }
    this.addBuffList(info);
  }

  /**
   * Merges a new buff into an existing one with the same ID. With a negative `delta`, removes stacks instead.
   */
  private changeBuffList(index: number, info: BuffInfo, delta?: number): void {
    const old = this._buffs.get(index);
    if (!old) return;
    const row = info.special;
    const kind = plain(row?.superType);
    let { grade, bufftime } = info;
    if (kind === Stacking.ADD) {
      const limit = plain(row?.maxSuper, 999);
      const before = old.grade;
      grade = Math.max(0, Math.min(limit, before + (delta ?? plain(row?.addSuper, 1))));
      if (grade === limit && limit > 1 && before < limit) this.#onFullStack(info);
    } else if (delta !== undefined && delta < 0) grade = 0;
    else if (kind === Stacking.EXTEND && old.duration >= 0 && info.duration >= 0)
      bufftime = old.bufftime + info.duration;

    if (!this._buffs.has(index)) return;
    if (grade <= 0) {
      this.#removeFor(old, info);
      return;
    }
    old.buffId = info.buffId;
    old.extraData = info.extraData;
    old.buffCfg = info.buffCfg;
    old.special = row;
    // Also changes `info`, because the instant effect of the new buff uses the total number of stacks.
    old.grade = info.grade = grade;
    old.bufftime = info.bufftime = bufftime;
    if (row?.isReset) old.buffdt = 0;
    this.#clearSlots(old);
    this.applyBuffAttrProps(old);
  }

  #onFullStack(info: BuffInfo): void {
    this.dealTriggerBuff(Trigger.FULL_STACK, info);
    const next = plain(info.special?.maxSupperBuffId);
    if (next > 0) this.addBuff(next, followUpBuff(next, info, 0));
  }

  private addBuffList(info: BuffInfo): void {
    const { owner } = this;
    info.buffIndex ||= this.getBuffIndex();
    this._buffs.set(info.buffIndex, info);
    put(this._buffMap, info.buffId, info);
    const event = plain(info.special?.trigger?.event);
    if (info.special?.isTriggerBuff && event > 0) put(this._triggers, event, info);
    this.#changeStates(info, true);
    this.applyBuffAttrProps(info);
    owner.onBuffAdd(info);
  }

  #changeStates(info: BuffInfo, adds: boolean): void {
    const { owner } = this;
    const states = info.buffCfg?.addState;
    if (!states?.length) return;
    for (const state of states) {
      if (adds) owner.addState(Math.trunc(state));
      else owner.removeState(Math.trunc(state));
    }
    if (adds && states.some(state => STOPPING.includes(Math.trunc(state)))) owner.endAction(true);
  }

  private applyBuffAttrProps(info: BuffInfo): void {
    const { owner } = this;
    const { special, level, grade, extraData } = info;
    for (const { attribute, value, dependAttr, dependRate } of special?.added ?? []) {
      if (!attribute || Data.getOppProp(attribute)?.type !== COMBINED) continue;
      let amount = PropUtils.getAttrCeilValue(plainAt(value, level) * grade, attribute);
      if (dependAttr) {
        const caster = owner.scene?.getSpriteByEid(extraData.castereid);
        const source = plain(special!.dependTargetType) === 1 ? owner : caster;
        const base = isA(source, 'Role') ? source.props.gv(dependAttr) : 0;
        const rate = plainAt(dependRate, level);
        const grown =
          plain(special!.addedType) === 1 ? base * (1 + rate) ** grade - base : base * rate * grade;
        amount = PropUtils.getAttrCeilValue(amount + grown, dependAttr);
      }
      const index = this.getBuffSlotIndex();
      info.buffSlots.push({ key: attribute, index, value: amount });
      owner.props.setPropSlot(attribute, index, amount);
      if (attribute === 'shield') {
        info.shield = amount;
        this._shieldList.set(info.buffIndex, amount);
      }
    }
  }

  /** Adds the buffs' attributes again. Called after the unit's attributes were rebuilt. */
  restoreAttributes(): void {
    for (const { buffSlots } of this._buffs.values())
      for (const { key, index, value } of buffSlots) this.owner.props.setPropSlot(key, index, value);
  }

  #clearSlots(info: BuffInfo): void {
    for (const { key, index } of info.buffSlots) this.owner.props.delPropSlot(key, index);
    info.buffSlots.length = 0;
    this._shieldList.delete(info.buffIndex);
  }

  // Buffs that react to events

  /**
   * Fires the triggers that react to this event: first those of the buff's caster, then those of this unit.
   */
  dealTriggerBuff(event: number, info: BuffInfo): void {
    const caster = this.owner.scene?.getSpriteByEid(info.extraData.castereid);
    if (isA(caster, 'Role')) caster.buff.onDealTriggerBuff(event, 2, info);
    this.onDealTriggerBuff(event, 1, info);
  }

  onDealTriggerBuff(event: number, source: number, info: BuffInfo): readonly BuffInfo[] {
    const waiting = this._triggers.get(event);
    if (!waiting?.size || depth >= MAX_TRIGGER_DEPTH) return NONE;
    const fired: BuffInfo[] = [];
    depth++;
    try {
      for (const trigger of [...waiting.values()]) {
        if (this._buffs.has(trigger.buffIndex) && this.#fires(trigger, source, info)) {
          fired.push(trigger);
          this.#fire(trigger, info);
        }
      }
    } finally {
      depth--;
    }
    return fired;
  }

  #fires(trigger: BuffInfo, source: number, { buffId }: BuffInfo): boolean {
    const rule = trigger.special!.trigger!;
    if (plain(rule.source) !== source || trigger.triggerCd > 0) return false;
    if ([trigger.buffId, plain(rule.buffId), plain(rule.buffId2)].includes(buffId)) return false;
    const times = plainAt(rule.totalTimes, trigger.level, -1);
    if (times !== -1 && trigger.triggerTotalTimes >= times) return false;
    return Functor.random(this.owner.scene?.seedr) <= plainAt(rule.rate, trigger.level, 1);
  }

  #fire(trigger: BuffInfo, event: BuffInfo): void {
    const rule = trigger.special!.trigger!;
    trigger.triggerTotalTimes++;
    trigger.triggerCd = plain(rule.cd) * 1000;
    const buffs = [plain(rule.buffId), plain(rule.buffId2)].filter(id => id);
    const scene = buffs.length ? this.owner.scene : undefined;
    const targets = scene?.getTirggerBuffTargets(this.owner, trigger, event, plain(rule.targetType)) ?? [];
    const grade = plain(rule.inheritSuper) === 1 ? trigger.grade : 0;
    for (const target of targets) {
      for (const id of buffs) target.buff.addBuff(id, followUpBuff(id, trigger, grade));
    }
    const times = plainAt(rule.totalTimes, trigger.level, -1);
    if (plain(rule.autoDel) === 1 && times !== -1 && trigger.triggerTotalTimes >= times) {
      this.delBuffIndex(trigger.buffIndex);
    }
  }

  // Displayed effects

  #showEffects(info: BuffInfo): void {
    if (!this.owner.guise) return;
    const { addBuffEffectId } = info.buffCfg?.buffResCfg ?? {};
    if (performanceLevel() === PerformanceLevel.HIGH && this.playEffect(addBuffEffectId, info)) return;
    if (RenderUtils.runtimeType !== 1) this.#showLasting(info);
  }

  /** Called by the guise when the initial effect of a buff has ended. */
  playAddBuffEffectEnd(info: BuffInfo): void {
    if (this._buffs.get(info.buffIndex) === info) this.#showLasting(info);
  }

  #showLasting(info: BuffInfo): void {
    const { buffResCfg, addState = [] } = info.buffCfg ?? {};
    if (!info.buffIndex || !buffResCfg?.buffEffectId) return;
    const level = performanceLevel();
    const isRemarkable = info.shield > 0 || addState.some(state => REMARKABLE.includes(state));
    if (level === PerformanceLevel.HIGH || (level === PerformanceLevel.MEDIUM && isRemarkable))
      this.owner.guise?.addBuffEffect(info);
  }
}

type Rule = NonNullable<Masked<BuffDataNew>['immune']>;

/** Returns whether an immune rule applies to a buff. The rule can select buffs by ID, type or level. */
function matches(rule: Rule, row: Masked<BuffDataNew>): boolean {
  const { existType, existLevel } = row.immune ?? {};
  return (
    includesMasked(rule.removeBuffIds, plain(row.id)) ||
    (!!row.buffType && !!rule.removeBuffType && plain(row.buffType) === plain(rule.removeBuffType)) ||
    (!!existType &&
      includesMasked(rule.removeExistType, plain(existType)) &&
      plain(rule.removeExistLevel) >= plain(existLevel))
  );
}

/** Returns the data for a buff that is added by another buff. */
function followUpBuff(buffId: number, { extraData, level }: BuffInfo, grade: number): BuffExtra {
  return {
    ...extraData,
    buffId,
    buffLevel: level,
    grade,
    bulletNum: 1,
    buffNum: 1,
    isSpecial: false,
    isTigger: true,
  };
}

/** Returns the data for a buff that a unit gives to itself. */
export function ownBuff(unit: Role, buffId: number): BuffExtra {
  return getBuffExtraData(buffId, 1, 0, unit.prid, unit.$eid, 0, 0, unit.right, unit.side, 1, 1);
}

function put(map: Map<number, Map<number, BuffInfo>>, key: number, info: BuffInfo): void {
  const group = map.get(key);
  if (group) group.set(info.buffIndex, info);
  else map.set(key, new Map([[info.buffIndex, info]]));
}

function drop(map: Map<number, Map<number, BuffInfo>>, key: number, index: number): void {
  const group = map.get(key);
  if (group?.delete(index) && !group.size) map.delete(key);
}

addParts(Buff, damage);
classes.register('com.Buff', Buff);
