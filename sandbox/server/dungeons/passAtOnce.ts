import type { Entity } from '../core/Entity';
import { rowsOf } from '../tables';

/** The VIP right to pass stages at once. */
export const mayPassAtOnce = ({ props }: Entity<'Player'>): boolean =>
  !!rowsOf('VipData').find(({ lv }) => lv === props.vipLevel)?.oneStage;
