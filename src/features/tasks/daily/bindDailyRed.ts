import { use } from '#platform/core/classes';
import type { Component } from '#platform/kit/Component';
import type { View } from '#ui/View';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';

/** A red point by one of the checks of the daily tasks; its own, unless another one's number is given. */
export function bindDailyRed(
  view: Pick<View, 'regRed'>,
  control: Component,
  code: number,
  check = code,
): void {
  const prompt = use('RedPrompt');
  if (prompt) view.regRed(control, code, prompt.checkDailyTabRedTip, prompt, [check], ...TAB_CORNER);
}
