import { Prompt } from '#framework/prompts/Prompt';

interface Answers {
  accept(): void;
  decline(): void;
}
/** Latest answers by question. */
const latest = new Map<string, Answers>();

/**
 * Asks the player to accept an invitation. If the same player invites again before the answer, the answer
 * counts for the latest invitation.
 */
export function askInvited(question: string, answers: Answers): void {
  latest.set(question, answers);
  const answer = (how: keyof Answers) => () => {
    latest.get(question)?.[how]();
    latest.delete(question);
  };
  Prompt.confirm(question, null, null, answer('accept'), answer('decline'));
}
