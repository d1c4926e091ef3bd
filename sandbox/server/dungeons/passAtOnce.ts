import type { Entity } from '../core/Entity';
import { rowsOf } from '../tables';

/** Returns whether the player's VIP level allows skipping fights against much weaker monsters. */
export const mayPassAtOnce = ({ props }: Entity<'Player'>): boolean =>
  !!rowsOf('VipData').find(({ lv }) => lv === props.vipLevel)?.oneStage;
