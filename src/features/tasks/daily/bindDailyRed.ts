import { use } from '#platform/core/classes';
import type { Component } from '#platform/kit/Component';
import type { View } from '#ui/View';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';

/** Binds a red point of the daily window. `check` is the code of the check, by default the same as `code`. */
export function bindDailyRed(
  view: Pick<View, 'regRed'>,
  control: Component,
  code: number,
  check = code,
): void {
  const prompt = use('RedPrompt');
  if (prompt) view.regRed(control, code, prompt.checkDailyTabRedTip, prompt, [check], ...TAB_CORNER);
}
