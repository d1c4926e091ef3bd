import { BaseGuise } from '#scene/BaseGuise';
import type { Bullet } from '../Bullet';
import { maskedRow, plain } from '../masked';

/**
 * Base class of the objects that display bullets. They trigger the movement, the hits and the end of the
 * bullet.
 */
export abstract class BulletGuise extends BaseGuise {
  declare owner: Bullet | undefined;

  /** Moves the bullet by the offset of an animation frame, multiplied by `moveRateX` and `moveRateY`. */
  protected moveBullet(x: number, y: number): void {
    const { owner } = this;
    if (!owner) return;
    const row = maskedRow('BulletDataNew', owner.bid);
    owner.onBulletActionMove(x, y, plain(row?.moveRateX, 1), plain(row?.moveRateY, 1));
  }
}
