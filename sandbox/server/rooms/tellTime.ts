import type { Entity } from '../core/Entity';
import { codeOf } from '../tables';

/** Seconds before the end at which the player hears of it. */
export const SHORT = 30;

/** For fights without a clock on the screen: nobody should lose by a time of which he knew nothing. */
export function tellTime({ client }: Entity<'Player'>, left: number): void {
  if (left === SHORT) client.onCommonRet(codeOf('battle_time_short'));
  else if (left <= 0) client.onCommonRet(codeOf('battle_time_over'));
}
