import { getBuffExtraData } from '#data/creationRecords';
import type { Of } from '#platform/core/classes';

/** Seconds until the next attempt if the hero can't receive the buff yet. */
const RETRY_DELAY = 0.2;

/**
 * Gives the hero a buff that the player has bought. If the hero can't receive buffs yet, tries again later.
 */
export function strengthen(hero: Of<'Role'>, buffId: number): void {
  if (!hero.hold || hero.isDead || !hero.inScene) return;
  if (!hero.canbeHit) {
    hero.addOnceTimer(RETRY_DELAY, () => strengthen(hero, buffId));
    return;
  }
  const { prid, $eid, right, side } = hero;
  hero.buff.addBuff(buffId, getBuffExtraData(buffId, 1, 0, prid, $eid, 0, 0, right, side, 1, 1));
}
