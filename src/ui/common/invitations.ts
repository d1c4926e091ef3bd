import { Prompt } from '#framework/prompts/Prompt';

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
  Prompt.confirm(question, null, null, answer('accept'), answer('decline'));
}
