import { Functor } from '#platform/core/Functor';
import { Report } from '#scene/constants';
import { SceneManager } from '#scene/SceneManager';
import { ownBuff } from '../Buff';
import type { BuffInfo } from '../BuffInfo';
import { plain } from '../masked';
import type { Role } from './Role';

/**
 * Methods for the effects of buffs, for the unit's death, and for armour buffs that the unit receives after
 * many hits.
 */
export const wounds = {
  onBuffAdd(info: BuffInfo): void {
    const { castereid, buffLevel } = info.extraData;
    this.scene?.mapView?.onBuffAdd(castereid, this.$eid, info.buffId, buffLevel);
  },

  onBuffRemove(info: BuffInfo): void {
    this.scene?.mapView?.onBuffRemove(info.extraData.castereid, this.$eid, info.buffId);
  },

  onBuffEffect(
    info: BuffInfo,
    flags: number,
    delta: number,
    absorbed: number,
    sourceEid = 0,
    _sourceRid = 0,
  ): void {
    if (delta) this.props.setPropValue('hp', this.props.gv('hp') + delta);
    const wasDead = this.isDead;
    if (!wasDead) this.checkDead();
    const justDied = this.isDead && !wasDead;
    if (flags & Report.REFLECTED && this.isDead && !this.isLimitDeadAction) this.dead();
    if (justDied || !this.isDead) {
      const { castereid } = info.extraData;
      const change = Math.ceil(delta);
      this.scene?.mapView?.onBuffEffect(castereid, this.$eid, info.buffId, flags, change, absorbed, justDied);
    }
    if (delta < 0) this.addHurtTotalHp(delta);
    this.afterBuffEffect(info, flags, delta, sourceEid);
  },

  /** Called after each effect of a buff, even if the health is unchanged. Subclasses override this method. */
  afterBuffEffect(_info: BuffInfo, _flags: number, _delta: number, _sourceEid: number): void {},

  /** Sets `isDead` if the unit has no health left. Only reviving the unit resets `isDead`. */
  checkDead(): void {
    if (this.healthLeft() <= 0) this.isDead = true;
    if (this.isDead) this.guise?.hideUI();
  },

  healthLeft(): number {
    const isSvrHp = SceneManager.in.isSyncHeroHp(this.scene?.sceneType ?? -1);
    return isSvrHp ? this.hp : this.props.gv('hp');
  },

  // Armour buffs

  /** Adds `batiDefenceBuff` with the probability `batiProbability`. Called when the unit gets up. */
  setDefenceBati(): void {
    const { bati, batiDefenceBuff, batiProbability } = this.special ?? {};
    const chance = plain(batiProbability);
    if (bati || !plain(batiDefenceBuff) || chance <= 0) return;
    if (100 * Functor.random(this.scene?.seedr) <= chance) this.addOwnBuff(plain(batiDefenceBuff));
  },

  addHurtNum(count: number): void {
    const max = plain(this.special?.batiNum);
    const buffId = plain(this.special?.batiBuff);
    if (max <= 0 || !buffId) return;
    this.hurtNum += count;
    if (this.hurtNum < max) return;
    this.clearHurtNum();
    this.addOwnBuff(buffId);
  },

  clearHurtNum(): void {
    this.hurtNum = 0;
  },

  addHurtTotalHp(delta: number): void {
    const share = plain(this.special?.batihpNum);
    const buffId = plain(this.special?.batihpBuff);
    if (share <= 0 || !buffId) return;
    this.hurtTotalHp += Math.abs(delta);
    if (this.hurtTotalHp < (share / 100) * this.props.gv('maxHp')) return;
    this.hurtTotalHp = 0;
    this.addOwnBuff(buffId);
  },

  addOwnBuff(buffId: number): void {
    this.buff.addBuff(buffId, ownBuff(this, buffId));
  },
} satisfies ThisType<Role>;
export type Wounds = typeof wounds;
