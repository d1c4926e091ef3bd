import { BaseGuise } from '#scene/BaseGuise';
import type { Bullet } from '../Bullet';
import { maskedRow, plain } from '../masked';

/** Shows a bullet, and tells it when it moves, strikes and ends. */
export abstract class BulletGuise extends BaseGuise {
  declare owner: Bullet | undefined;

  /** What the pictures bring at a frame, at the pace of the bullet's own row. */
  protected carry(x: number, y: number): void {
    const { owner } = this;
    if (!owner) return;
    const row = maskedRow('BulletDataNew', owner.bid);
    owner.onBulletActionMove(x, y, plain(row?.moveRateX, 1), plain(row?.moveRateY, 1));
  }
}
