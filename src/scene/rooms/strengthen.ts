import { getBuffExtraData } from '#data/creationRecords';
import type { Of } from '#platform/core/classes';

/** Seconds between two tries while the hero is still landing, since landing heroes accept no buffs. */
const PAUSE = 0.2;

/** Applies a bought buff to a hero. */
export function strengthen(hero: Of<'Role'>, buffId: number): void {
  if (!hero.hold || hero.isDead || !hero.inScene) return;
  if (!hero.canbeHit) {
    hero.addOnceTimer(PAUSE, () => strengthen(hero, buffId));
    return;
  }
  const { prid, $eid, right, side } = hero;
  hero.buff.addBuff(buffId, getBuffExtraData(buffId, 1, 0, prid, $eid, 0, 0, right, side, 1, 1));
}
