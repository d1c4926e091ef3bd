import { getBuffExtraData } from '#data/creationRecords';
import type { Of } from '#platform/core/classes';

/** Seconds between two looks at a hero who is still landing: until he stands, he takes nothing. */
const PAUSE = 0.2;

/** Gives a hero what the player has paid for. */
export function strengthen(hero: Of<'Role'>, buffId: number): void {
  if (!hero.hold || hero.isDead || !hero.inScene) return;
  if (!hero.canbeHit) {
    hero.addOnceTimer(PAUSE, () => strengthen(hero, buffId));
    return;
  }
  const { prid, $eid, right, side } = hero;
  hero.buff.addBuff(buffId, getBuffExtraData(buffId, 1, 0, prid, $eid, 0, 0, right, side, 1, 1));
}
