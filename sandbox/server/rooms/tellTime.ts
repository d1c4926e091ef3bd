import type { ClassName } from '#platform/core/remote/calls';
import type { Entity } from '../core/Entity';
import { codeOf } from '../tables';

/** Remaining seconds of a fight at which the player gets a warning. */
const SHORT = 30;

/** Rooms whose clients don't show the remaining time. Their players get messages instead. */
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
