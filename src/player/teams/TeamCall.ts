import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';

/** Seconds between two calls. */
export const WANTED_CHAT_CD = 30;

/** A leader looks for members in the chat, but not all the time. */
export class TeamCall {
  #end = 0;

  /** Whole seconds until the next one; below 0 when it is long possible. */
  get left(): number {
    return Math.trunc(this.#end - DateUtils.serverNow / 1000);
  }

  /** `request` gets the leader's words, or the usual ones. */
  send(words: string, request: (words: string) => void): void {
    const text = words || Msg.getContent('wanted_sign');
    if (this.left > 0) {
      Prompt.msgId('wanted_chat_in_cd');
      return;
    }
    this.#end = Math.floor(DateUtils.serverNow / 1000) + WANTED_CHAT_CD;
    request(text);
  }
}
