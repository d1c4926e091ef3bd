/*
 * Compares the game's own packet format with msgpackr on the same 1,000 random calls, for speed
 * and for size. The generators at the top fill in arguments, `mix` names the calls, and `samples`
 * joins each one with its `MethodEntry` from `Dump`. Both results are ratios, so a value below 1
 * means that `writeCall` and `readCall` do better than msgpackr.
 */
import { Packr } from 'msgpackr';
import { readCall, writeCall } from '#platform/core/remote/packets';
import type { MethodEntry } from '#platform/core/remote/Schema';
import { Dump } from '../src/calls';

let seed = 7;
/**
 * Returns an integer from 0 to `limit - 1` and advances the seed. The fixed start gives the same
 * calls in each run, as long as the order of the calls to `below` stays the same. The first seed
 * is (9301 * 7 + 49297) % 233280 = 114404, so `below(100)` would give 49.
 */
const below = (limit: number) => {
  seed = (9301 * seed + 49297) % 233280;
  return Math.floor((seed / 233280) * limit);
};
const several = <T>(most: number, make: () => T) => Array.from({ length: 1 + below(most) }, make);

const letters = '落霞孤鹜齐飞秋水共长天一色剑影刀光云中君青莲居士';
const name = () => several(6, () => letters[below(letters.length)]).join('');
const eid = () => 500_000 + below(5000);
const rid = () => 4_300_000_000 + below(100_000);
const clock = () => 1_000_000 + below(9_000_000);
/**
 * Rounds to a 32-bit float, so that packing the value as one loses nothing.
 */
const place = (size: number) => Math.fround(below(size) + below(100) / 100);

/**
 * The items of a call share one `fromId`, and about one in eight has an `extra` text.
 */
const items = () => {
  const fromId = below(90);
  return several(12, () => ({
    idx: below(200),
    id: below(2) ? 1000 + below(9000) : 171_000 + below(600),
    num: 1 + below(99),
    extra: below(8) ? '' : `{"lv":${below(99)},"star":${below(9)}}`,
    fromId,
  }));
};
/**
 * About two of three attacks in a call keep the same attacker.
 */
const attacks = () => {
  const attackerEid = eid();
  return several(8, () => ({
    attackerEid: below(3) ? attackerEid : eid(),
    targetEid: eid(),
    skillId: 0,
    hurt: below(200_000),
  }));
};

/**
 * Remote calls that client and server send most often in a fight or a city. Each entry has a function that creates
 * random arguments.
 */
const mix: [className: string, method: string, args: () => unknown[]][] = [
  ['LRoomAgent', 'exchangeBuff', () => [below(300)]],
  ['LRoomAgent', 'killMonster', () => [eid(), below(4000), below(600)]],
  ['GuardRoom', 'onExchangeBuff', () => [0, 1000 + below(9000)]],
  ['Account', 'onCreateRole', () => [0, rid()]],
  ['CityAgent', 'onBeReqQc', () => [rid(), name(), below(200), below(90_000_000)]],
  ['CityAgent', 'onMove', () => [below(4000), below(600), 0, !!below(2)]],
  ['Avatar', 'onSynMove', () => [clock(), place(4000), place(600), below(2)]],
  ['Avatar', 'synUseSkillJoy', () => [clock(), 1000 + below(9000), place(4000), place(600)]],
  ['LRoomAgent', 'rroomEnd', () => [1, items()]],
  ['MainRoom', 'onKillMonster', () => [rid(), eid(), below(4000), below(600), items()]],
  ['LRoomAgent', 'monsterAttak', () => [attacks()]],
];

interface Sample {
  entry: MethodEntry;
  eid: number;
  args: unknown[];
}

/**
 * Takes the entries of `mix` in turn: with 11 entries, the first ten occur 91 times and the last
 * one 90 times.
 */
const samples: Sample[] = Array.from({ length: 1000 }, (_, i) => {
  const [className, method, args] = mix[i % mix.length];
  // If a class lists a name twice, the later method counts.
  const entry = Dump.instance.classOf(className)!.methods.findLast(each => each.name === method)!;
  return { entry, eid: eid(), args: args() };
});

/**
 * Runs each function many times and returns the shortest time of each. The functions run in turn, so that other
 * programs affect all of them.
 */
function shortest(...rounds: (() => void)[]): number[] {
  const best = rounds.map(() => Number.POSITIVE_INFINITY);
  for (let turn = 0; turn < 300; turn++) {
    rounds.forEach((round, i) => {
      const start = performance.now();
      round();
      best[i] = Math.min(best[i], performance.now() - start);
    });
  }
  return best;
}

const size = (packets: Uint8Array[]) => packets.reduce((sum, packet) => sum + packet.length, 0);

export async function run(): Promise<{ name: string; value: number; budget: number; unit: string }[]> {
  // msgpackr can pack the samples as records or as lists. The benchmark tries both, and uses the better result.
  const records = samples.map(({ entry, eid, args }) => ({
    id: entry.id,
    eid,
    ...Object.fromEntries(entry.args.map((arg, i) => [arg.name, args[i]])),
  }));
  const lists = samples.map(({ entry, eid, args }) => [entry.id, eid, ...args]);
  // With `structures`, msgpackr remembers the keys of records and doesn't repeat them in each
  // message.
  const packr = new Packr({ structures: [] });
  const theirs = [records, lists].map(messages => () => {
    for (const message of messages) packr.unpack(packr.pack(message));
  });
  const ours = () => {
    for (const { entry, eid, args } of samples)
      readCall(Dump.instance, writeCall(entry, eid, args), entry.toClient);
  };
  const [time, ...others] = shortest(ours, ...theirs);
  const bytes = size(samples.map(({ entry, eid, args }) => writeCall(entry, eid, args)));
  // The timing above has already filled the shared structures, so these sizes don't include the
  // keys.
  const otherBytes = [records, lists].map(messages => size(messages.map(message => packr.pack(message))));
  return [
    {
      name: 'packing and unpacking 1,000 calls',
      value: time / Math.min(...others),
      budget: 1,
      unit: '× msgpackr',
    },
    { name: 'size of 1,000 calls', value: bytes / Math.min(...otherBytes), budget: 0.6, unit: '× msgpackr' },
  ];
}
