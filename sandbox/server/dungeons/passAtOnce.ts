import type { Entity } from '../core/Entity';
import { rowsOf } from '../tables';

/** Whether the VIP level allows passing stages without a fight. */
export const mayPassAtOnce = ({ props }: Entity<'Player'>): boolean =>
  !!rowsOf('VipData').find(({ lv }) => lv === props.vipLevel)?.oneStage;
