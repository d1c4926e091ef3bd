/*
 * Registers two different classes under one name and expects a warning, which a silent spy on
 * `GameLog.warning` catches.
 */
import { expect, test, vi } from 'vitest';
import { classes } from './classes';
import { GameLog } from './log';

test('`register` warns about two classes with the same name', () => {
  const told = vi.spyOn(GameLog, 'warning').mockReturnValue(undefined);
  for (const type of [class One {}, class Other {}]) classes.register('test.Twice', type);
  expect(told).toHaveBeenCalledWith('Class registered twice: test.Twice');
});
