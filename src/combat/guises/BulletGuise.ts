import { BaseGuise } from '#scene/BaseGuise';
import type { Bullet } from '../Bullet';
import { maskedRow, plain } from '../masked';

/** Base class of bullet guises, which trigger the bullet's movement, hits and end. */
export abstract class BulletGuise extends BaseGuise {
  declare owner: Bullet | undefined;

  /** Moves the bullet by the offset of a frame, scaled by its row. */
  protected carry(x: number, y: number): void {
    const { owner } = this;
    if (!owner) return;
    const row = maskedRow('BulletDataNew', owner.bid);
    owner.onBulletActionMove(x, y, plain(row?.moveRateX, 1), plain(row?.moveRateY, 1));
  }
}
