import { Prompt } from '#framework/prompts/Prompt';

interface Answers {
  accept(): void;
  decline(): void;
}
/** By question. */
const latest = new Map<string, Answers>();

/** Who invites again before he has an answer may have another team by then: the answer is for that one. */
export function askInvited(question: string, answers: Answers): void {
  latest.set(question, answers);
  const answer = (how: keyof Answers) => () => {
    latest.get(question)?.[how]();
    latest.delete(question);
  };
  Prompt.confirm(question, null, null, answer('accept'), answer('decline'));
}
