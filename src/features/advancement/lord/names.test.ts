/*
 * Runs `isNameAllowed` on names at the edges of its rules, and compares the returned flag together
 * with the message ID that reaches `Prompt.msgId`.
 */
import { expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { isNameAllowed } from './names';

test.each([
  ['云中君', undefined],
  [' 一二三四五六 ', undefined],
  ['', 'sys_create_role_name_empty'],
  ['  ', 'sys_create_role_name_empty'],
  ['一二三四五六七', 'sys_name_illegal'],
  ['云 中', 'sys_role_name_illegal'],
])('`isNameAllowed` checks the name %j and shows the message %s', (name, reason) => {
  const told = vi.spyOn(Prompt, 'msgId').mockReturnValue(undefined);
  // For an allowed name, `reason` is undefined, which also is what `lastCall` gives if no message
  // was shown.
  expect([isNameAllowed(name), told.mock.lastCall?.[0]]).toEqual([!reason, reason]);
  told.mockRestore();
});
