import { Functor } from '#platform/core/Functor';
import { Random } from '#platform/core/Random';
import { readCall, writeCall } from '#platform/core/remote/packets';
import type { MethodEntry, Schema } from '#platform/core/remote/Schema';
import { World } from '../../sandbox/server/core/World';
import '../../sandbox/server/core/areas';
import { operations, timeLimits } from '../../sandbox/content/activities/running';
import { setting } from '../../sandbox/server/developer';
import { openAll } from '../../sandbox/server/functions';
import { ArgumentMaker } from '../../sandbox/trouble/ArgumentMaker.testing';

/** Calls that the sandbox's server has sent. The description contains them as examples. */
export interface Said {
  /** Names of the calls that the server sends after a login, in the order in which they are sent. */
  readonly greeting: readonly string[];
  /** Example arguments of each call from the server, by number of the call. Lists are shortened. */
  readonly examples: ReadonlyMap<number, readonly unknown[]>;
}

const TRIES = 6;
const RICHES = [
  'veteran',
  'companions',
  'promotions',
  'guild',
  'marriage',
  'mentors',
  'advancement',
  'orders',
];
const SUPPLY = {
  numbers: [0, 1, 1, 1, 2, 3, 4, 5, 10, 100, 101, 401, 1001, 90_001],
  texts: ['1', '少侠'],
  lengths: [1, 2],
};
/** Possible first arguments, by the declaration of the first one. Random numbers would miss most of them. */
const FIRST: Readonly<Record<string, readonly (readonly number[])[]>> = {
  'rid: int48': [90_001, 90_002, 90_003].map(rid => [rid]),
  'type: int': [0, 1, 2, 3, 4, 5].map(type => [type]),
  'id: int48': operations.map(({ id }) => [id]),
  'openId: int': timeLimits.map(({ openId, index }) => [openId, index]),
};
/** Calls that don't belong to a login, although the sample can send them at this moment. */
const COMMON = [
  'onItemChange',
  'onSynHeroInfo',
  'onNotifyAbility',
  'onLocation',
  'onCommonRet',
  'onEnterMap',
];
const LONGEST = 3000;
/** Time on the server's clock: a Saturday evening, when most activities are open. */
const TIME = Date.UTC(2026, 0, 3, 12);

/** Copies a value and shortens all lists to two items. */
export function brief(value: unknown): unknown {
  if (Array.isArray(value)) return value.slice(0, 2).map(brief);
  const parsed = typeof value === 'string' && /^[[{]/.test(value) && Functor.parse(value);
  if (parsed) return JSON.stringify(brief(parsed));
  if (typeof value !== 'object' || !value) return value;
  return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, brief(each)]));
}

/**
 * Rates the arguments of a call as an example. Long arguments are better than short ones, and an error code makes the
 * example worse.
 */
const worth = (example: readonly unknown[]) =>
  JSON.stringify(example).replace(/\d+/g, '0').length + (example[0] === 0 ? 0.5 : 0);

/**
 * Logs in a player who owns everything, sends each request several times, and records the calls that the server sends.
 */
export function listen(schema: Schema): Said {
  const { random } = Math;
  const { now } = Date;
  const chance = new Random(1);
  Math.random = () => chance.random();
  Date.now = () => TIME;
  const world = new World({ schema, log() {} });
  try {
    const examples = new Map<number, readonly unknown[]>();
    const heard = new Set<string>();
    const hear = ({ name, counter, wire }: MethodEntry, args: readonly unknown[]) => {
      heard.add(name);
      if (!args.length || wire!.some(({ name }) => name === 'ar')) return;
      const example = args.map(brief);
      const former = examples.get(counter);
      const value = worth(example);
      if (value < LONGEST && (!former || value > worth(former))) examples.set(counter, example);
    };

    const rid = 100_001;
    const props = { rid, svrId: 1, name: '阿远', sex: 1, job: 1 };
    const character = { rid, account: 'example', svrId: 1, props, areas: {} };
    world.characters.set(rid, character);
    let seed: number | undefined;
    const login = () => {
      heard.clear();
      const session = world.welcome({
        send(packet) {
          const { entry, args } = readCall(schema, packet.slice(), true, seed);
          if (entry.name === 'setNetSeed') seed = args[0] as number;
          else hear(entry, args);
        },
        close() {},
      });
      session.enter(character);
      return session;
    };
    // The first login of a day also sends the new daily values, before everything else.
    login().end();
    const session = login();
    const ask = (entry: MethodEntry, args: readonly unknown[]) =>
      session.receive(writeCall(entry, session.player!.eid, args));

    const greeting = [...heard].filter(name => name.startsWith('on') && !COMMON.includes(name));
    openAll(session.player!);
    setting({ world }).isOn = true;
    const { clientTest, ...requests } = Object.fromEntries(schema.methodsOf('Player', 'hall'));
    for (const word of RICHES) ask(clientTest, [`debug_${word}`, '[]']);

    const maker = new ArgumentMaker(1);
    for (const entry of Object.values(requests)) {
      const declaration = entry.args.slice(0, 1).map(({ name, type }) => `${name}: ${type}`);
      for (const first of FIRST[`${declaration}`] ?? Array(TRIES).fill([]))
        ask(
          entry,
          entry.wire!.map((type, place) => {
            const value = first[place] ?? maker.make(type, SUPPLY);
            return entry.args[place].name === 'autoBuy' ? Number(value) % 2 : value;
          }),
        );
    }
    return { greeting, examples };
  } finally {
    world.close();
    Math.random = random;
    Date.now = now;
  }
}
