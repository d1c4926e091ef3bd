import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils, serverSeconds } from '#platform/core/DateUtils';

/** Minimum seconds between two chat invitations. */
export const WANTED_CHAT_CD = 30;

/** Invitations to the team in the chat, with a cooldown. */
export class TeamCall {
  #end = 0;

  /** Whole seconds until the next invitation is allowed. 0 or less after the cooldown. */
  get left(): number {
    return Math.trunc(this.#end - DateUtils.serverNow / 1000);
  }

  /** Calls `request` with the leader's text, or with the default text if it is empty. */
  send(words: string, request: (words: string) => void): void {
    const text = words || Msg.getContent('wanted_sign');
    if (this.left > 0) {
      Prompt.msgId('wanted_chat_in_cd');
      return;
    }
    this.#end = serverSeconds() + WANTED_CHAT_CD;
    request(text);
  }
}
