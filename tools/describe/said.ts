import { Functor } from '#platform/core/Functor';
import { Random } from '#platform/core/Random';
import { readCall, writeCall } from '#platform/core/remote/packets';
import type { MethodEntry, Schema } from '#platform/core/remote/Schema';
import { World } from '../../sandbox/server/core/World';
import '../../sandbox/server/core/areas';
import { setting } from '../../sandbox/server/developer';
import { openAll } from '../../sandbox/server/functions';
import { ArgumentMaker } from '../../sandbox/trouble/ArgumentMaker.testing';

/** Calls that the sandbox's server has sent. The description contains them as examples. */
export interface Said {
  /** Names of the calls that the server sends after a login, in the order in which they are sent. */
  readonly greeting: readonly string[];
  /** Example arguments of each call from the server, by number of the call. Lists are shortened. */
  readonly examples: ReadonlyMap<number, readonly unknown[]>;
  /** Name of the call that answers each request, by the request's number. */
  readonly answers: ReadonlyMap<number, string>;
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
/** Calls that the server can send after any request. They are never counted as the answer to a request. */
const COMMON = [
  ...['createEntity', 'removeEntity', 'syncProperty', 'onItemChange', 'onSynHeroInfo', 'onNotifyAbility'],
  ...['enterScene', 'onLocation', 'onCommonRet'],
];
const LONGEST = 2000;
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

const bare = (name: string) => name.replace(/^(req|on)?(Req)?([GSgs]et)?(?=[A-Z])/, '').toLowerCase();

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
    let heard: string[] = [];
    const hear = ({ name, counter, wire }: MethodEntry, args: readonly unknown[]) => {
      heard.push(name);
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
    const session = world.welcome({
      send(packet) {
        const { entry, args } = readCall(schema, packet.slice(), true, seed);
        if (entry.name === 'setNetSeed') seed = args[0] as number;
        else hear(entry, args);
      },
      close() {},
    });
    const ask = (entry: MethodEntry, args: readonly unknown[]) => {
      heard = [];
      session.receive(writeCall(entry, session.player!.eid, args));
      return heard;
    };

    session.enter(character);
    const greeting = [...new Set(heard)].filter(name => name.startsWith('on') && !COMMON.includes(name));
    openAll(session.player!);
    setting({ world }).isOn = true;
    const { clientTest, ...requests } = Object.fromEntries(schema.methodsOf('Player', 'hall'));
    for (const word of RICHES) ask(clientTest, [`debug_${word}`, '[]']);

    const maker = new ArgumentMaker(1);
    const answers = new Map<number, string>();
    const byName = new Map([...schema.methodsOf('Player', 'client')].map(([name]) => [bare(name), name]));
    for (const entry of Object.values(requests)) {
      for (let time = 0; time < TRIES && !answers.has(entry.counter); time++) {
        const args = entry.wire!.map(type => maker.make(type, SUPPLY));
        const told = [...new Set(ask(entry, args))].filter(name => !COMMON.includes(name));
        const answer = told.find(name => bare(name) === bare(entry.name));
        if (answer || told.length === 1) answers.set(entry.counter, answer ?? told[0]);
      }
      // Made-up arguments are often refused without an answer, for example by `delMail`.
      const expected = byName.get(bare(entry.name)) ?? byName.get(`${bare(entry.name)}result`);
      if (expected && !answers.has(entry.counter)) answers.set(entry.counter, expected);
    }
    return { greeting, examples, answers };
  } finally {
    world.close();
    Math.random = random;
    Date.now = now;
  }
}
