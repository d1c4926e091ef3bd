import type { ClassName } from '#platform/core/remote/calls';
import type { Entity } from '../core/Entity';
import { codeOf } from '../tables';

/** Seconds before the end at which the player hears of it. */
const SHORT = 30;

/** Fights without a clock on the screen: nobody should lose by a time of which he knew nothing. */
const CLOCKLESS: readonly ClassName[] = [
  'MainRoom',
  'SeekHelpRoom',
  'DartCarRoom',
  'LNpcRoom',
  'MarryDungeonRoom',
  'MaterialRoom',
  'MentorDungeonRoom',
  'PlotRoom',
  'TroubledBattleNpcRoom',
];

export function tellTime(room: ClassName, { client }: Entity<'Player'>, left: number): void {
  if (!CLOCKLESS.includes(room)) return;
  if (left === SHORT) client.onCommonRet(codeOf('battle_time_short'));
  else if (left <= 0) client.onCommonRet(codeOf('battle_time_over'));
}
