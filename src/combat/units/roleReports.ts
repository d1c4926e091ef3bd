import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import type { Role } from './Role';

/** Milliseconds between two reports of damage. */
export const REPORT_INTERVAL = 1000;

/**
 * Methods that tell the server about damage. Only used in shared rooms. The damage to each target is added up
 * between two reports, so the reports contain 0 instead of a skill ID.
 */
export const reports = {
  attack(eid: number, _skillId: number, amount: number, flushNow = false): void {
    this.totalAttacks.set(eid, (this.totalAttacks.get(eid) ?? 0) + amount);
    if (flushNow) this.syncAttack(eid);
  },

  beAttack(eid: number, _skillId: number, amount: number, flushNow = false): void {
    this.totalBeAttacks.set(eid, (this.totalBeAttacks.get(eid) ?? 0) + amount);
    if (flushNow) this.syncBeAttack(eid);
  },

  syncAttack(eid = 0): void {
    if (!eid) this._syncAttackTime = REPORT_INTERVAL;
    if (this.reportsDamage) flush(this.totalAttacks, eid, (other, hurt) => this.hall.attack(other, 0, hurt));
  },

  syncBeAttack(eid = 0): void {
    if (!eid) this._syncBeAttackTime = REPORT_INTERVAL;
    if (this.reportsDamage) {
      flush(this.totalBeAttacks, eid, (other, hurt) => this.hall.beAttack(other, 0, hurt));
    }
  },

  get reportsDamage(): boolean {
    return !!this.scene?.isRemoteRoom && (this.hold || this.robatIsOwnerPlayer);
  },

  /** Reports the damage that monsters have caused to the player's heroes. */
  syncHurt(): void {
    const { scene } = this;
    if (!scene || !SceneManager.in.isSyncHeroHp(scene.sceneType)) return;
    if (this.hold || this.robatIsOwnerPlayer || this.$className === 'Monster') {
      scene.getAgentByRid(ownRid())?.syncAll();
    }
  },
} satisfies ThisType<Role>;
export type Reports = typeof reports;

/** Sends the damage for one entity ID and removes it from `sums`. If the ID is 0, sends all damage. */
function flush(sums: Map<number, number>, eid: number, send: (eid: number, sum: number) => void): void {
  for (const target of eid ? [eid] : [...sums.keys()]) {
    const sum = sums.get(target);
    sums.delete(target);
    if (sum) send(target, sum);
  }
}
