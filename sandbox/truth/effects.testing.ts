import { vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { Mailbox } from '#platform/core/remote/Mailbox';

const BACKGROUND = ['heartBeat'];

/** Follows what comes of a deed: requests, messages, windows that open or close. Whoever looks empties it. */
export function watchEffects(): Set<string> {
  const effects = new Set<string>();
  const { callRpcMethod } = Mailbox.prototype;
  vi.spyOn(Mailbox.prototype, 'callRpcMethod').mockImplementation(function (this: Mailbox, entry, ...rest) {
    if (!BACKGROUND.includes(entry.name)) effects.add(entry.name);
    callRpcMethod.call(this, entry, ...rest);
  });
  const { msg } = Prompt;
  vi.spyOn(Prompt, 'msg').mockImplementation(text => {
    effects.add(`"${text}"`);
    msg(text);
  });
  App.addL('c443', ({ className }) => effects.add(`opens ${className}`));
  App.addL('c444', ({ className }) => effects.add(`closes ${className}`));
  return effects;
}
