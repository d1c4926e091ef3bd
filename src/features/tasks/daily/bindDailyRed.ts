import type { Component } from '#platform/kit/Component';
import { RedPrompt } from '#ui/red/RedPrompt';
import type { View } from '#ui/View';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';

/**
 * Shows a red point of the daily window on a control. `check` is the code of the red point whose condition is used. By
 * default, this is `code`.
 */
export function bindDailyRed(
  view: Pick<View, 'regRed'>,
  control: Component,
  code: number,
  check = code,
): void {
  const prompt = RedPrompt.instance;
  view.regRed(control, code, prompt.checkDailyTabRedTip, prompt, [check], ...TAB_CORNER);
}
