import { Prompt } from '#framework/prompts/Prompt';
import { harmlessControls } from '#platform/core/remote/answers';

interface Answers {
  accept(): void;
  decline(): void;
}
/** Functions that accept or decline the latest invitation, by the text of the question. */
const latest = new Map<string, Answers>();

/**
 * Asks whether the player accepts an invitation. If the same question is asked twice, the player's answer
 * applies to the latest invitation.
 */
export function askInvited(question: string, answers: Answers): void {
  latest.set(question, answers);
  const answer = (how: keyof Answers) => () => {
    latest.get(question)?.[how]();
    latest.delete(question);
  };
  const dialog = Prompt.confirm(question, null, null, answer('accept'), answer('decline'));
  // These buttons decline the invitation, so they must not react before the player has seen it.
  for (const button of [dialog.cancelBtn, dialog.closeBtn]) harmlessControls.delete(button);
}
