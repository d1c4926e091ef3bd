import { Prompt } from '../framework/prompts/Prompt';
import { UI } from '../ui/UI';

/** The answer to a tap on something that this game doesn't have yet. */
export const tellNotOpen = (): void => Prompt.msgId('function_not_opened');

/** For the controls of the main interface, which show whether or not their window exists. */
export function openOrTell(name: string): void {
  if (UI.getClassVO(name)) UI.in.openUI(name);
  else tellNotOpen();
}
