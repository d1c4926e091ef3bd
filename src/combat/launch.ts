import { type BulletEntry, bulletExtra } from '#data/creationRecords';
import { isA } from '#platform/core/classes';
import type { PointLike } from '#platform/core/Random';
import { Player } from '#player/Player';
import { EntityTypeD } from '#scene/EntityTypeD';
import { PerformanceLevel, performanceLevel } from '#scene/performance';
import type { Room } from '#scene/Room';

/** Unit and skill to which a bullet belongs. */
export interface Sender {
  casterrid: number;
  castereid: number;
  skillId: number;
  skillLevel: number;
  side: number;
  right: boolean;
}

/**
 * Returns whether a unit can launch bullets. At low and medium performance, the units of other real players
 * launch none, except in rooms where the server controls each step.
 */
export function mayLaunch(prid: number, scene: Room | undefined): boolean {
  if (!prid || prid === Player.in?.rid || isA(scene, 'FRoom')) return true;
  const agent = scene?.getAgentByRid(prid);
  return !!agent && (!!agent.isRobot || performanceLevel() === PerformanceLevel.HIGH);
}

/** Launches a bullet. `pos` then belongs to the bullet, which returns it to the object pool. */
export function launchBullet(
  scene: Room,
  entry: BulletEntry,
  { casterrid, castereid, skillId, skillLevel, side, right }: Sender,
  pos: PointLike,
  { num = 1, mx = 0, dependTarget }: { num?: number; mx?: number; dependTarget?: object } = {},
): void {
  const sceneeid = scene.$eid;
  EntityTypeD.createBullet(
    bulletExtra(entry, {
      casterrid,
      castereid,
      skillId,
      skillLevel,
      side,
      right,
      sceneeid,
      pos,
      num,
      mx,
      dependTarget,
    }),
  );
}
