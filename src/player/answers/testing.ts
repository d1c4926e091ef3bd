import { vi } from 'vitest';
import { Dump } from '#calls';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { ByteReader } from '#platform/core/remote/bytes';
import type { Props } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import { Mailbox } from '#platform/core/remote/Mailbox';
import { writeProps } from '#platform/core/remote/packets';
import { UI } from '#ui/UI';
import { COMPONENTS, type Field } from '../components';
import { Player } from '../Player';

type Values = Partial<Props<'Player'>>;

export const playerType = Dump.instance.classOf('Player')!;

export const block = (values: Values) => new ByteReader(writeProps(playerType, values));

/** Creates a real player without a server. */
export function makePlayer(values: Values = {}): Player {
  GameService.initialize(Dump.instance, {});
  GameService.registerEntityClass('Player', Player);
  return GameService.createEntity('Player', 7, block({ rid: 100, ...values }))!;
}

/** Log of raised events, opened windows, messages, requests and calls of features. */
export let steps: unknown[][] = [];

export function record(player: Player): void {
  steps = [];
  for (const field of Object.keys(COMPONENTS) as Field[]) player[field] = recorder(field);
  const note =
    (...about: string[]) =>
    (...values: unknown[]) =>
      void steps.push([...about, ...values]);
  vi.spyOn(App, 'dispatch').mockImplementation(note() as never);
  vi.spyOn(Prompt, 'msgId').mockImplementation(note('says'));
  vi.spyOn(UI.in, 'openUI').mockImplementation(note('opens'));
  vi.spyOn(UI.in, 'closeUI').mockImplementation(note('closes'));
  vi.spyOn(Mailbox.prototype, 'callRpcMethod').mockImplementation((entry, _, args) =>
    note('asks')(entry.name, ...args),
  );
}

/** Returns an object that has every method. Each call is logged, and returns another such object. */
export function recorder(path: string): any {
  const note = (args: unknown[] = []) => {
    // Activities are notified about each changed property. These calls aren't logged, because they would fill
    // the log.
    if (path !== '_dynamicActivityCon.onOwnerProp') steps.push([path, ...args]);
    return recorder(path);
  };
  const waysToCall: Record<string, unknown> = {
    apply: (_: unknown, args: unknown[]) => note(args),
    call: (_: unknown, ...args: unknown[]) => note(args),
  };
  return new Proxy(() => {}, {
    get(_, name) {
      if (name === Symbol.iterator) return () => [].values();
      return typeof name === 'string' ? (waysToCall[name] ?? recorder(`${path}.${name}`)) : undefined;
    },
    apply: (_, __, args) => note(args),
  });
}
