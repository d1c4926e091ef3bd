import { vi } from 'vitest';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { Mailbox } from '#platform/core/remote/Mailbox';
import type { MethodEntry } from '#platform/core/remote/Schema';
import { CommonUtils } from '#ui/CommonUtils';

const BACKGROUND = ['heartBeat'];

type Note = (entry: MethodEntry) => void;
const notes: Note[] = [];

/** Calls `note` for each request of the client, just before the request is sent. */
export function watchRequests(note: Note): void {
  const { callRpcMethod } = Mailbox.prototype;
  if (!vi.isMockFunction(callRpcMethod)) {
    notes.length = 0;
    vi.spyOn(Mailbox.prototype, 'callRpcMethod').mockImplementation(function (this: Mailbox, entry, ...rest) {
      for (const each of notes) each(entry);
      callRpcMethod.call(this, entry, ...rest);
    });
  }
  notes.push(note);
}

/**
 * Returns a set to which each effect of a tap is added: requests, messages, copied texts, and windows that open or
 * close. The caller must clear the set before each tap.
 */
export function watchEffects(): Set<string> {
  const effects = new Set<string>();
  watchRequests(({ name }) => BACKGROUND.includes(name) || effects.add(name));
  const { msg } = Prompt;
  vi.spyOn(Prompt, 'msg').mockImplementation(text => {
    effects.add(`"${text}"`);
    msg(text);
  });
  vi.spyOn(CommonUtils, 'copyToClipboard').mockImplementation(async text => {
    effects.add(`copies ${text}`);
    return true;
  });
  App.addL(Events.windowOpened, ({ className }) => effects.add(`opens ${className}`));
  App.addL(Events.windowClosed, ({ className }) => effects.add(`closes ${className}`));
  return effects;
}
