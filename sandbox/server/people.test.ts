/*
 * Checks the simulated players and their dealings with real ones: questions, weddings, equipment,
 * profiles and rankings. Each test builds its own world and drives it through guests, who send
 * calls and read what the server told them. Timers are fake, so minutes go by only when a test
 * calls `pass`. Whatever a world logs ends up in one shared list, and a test fails if that list
 * isn't empty at its end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { pass } from '#platform/core/testing';
import { powerOf } from '../content/attributes';
import { attributesOf, gainsOf } from './attributes';
import { give } from './bag';
import './core/areas';
import { Guest } from './core/guest.testing';
import { World } from './core/World';
import { setting } from './developer';
import { openAll } from './functions';
import { everybody, type Person, personOf } from './people';
import { rankings } from './rankings';
import { befriend } from './social/friends';
import { codeOf, paramOf, rowsOf } from './tables';

const faults: string[] = [];
const GUILD = '落霞帮';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  // Comes before the check, because a failing `expect` throws and would leave the fake timers in
  // place.
  vi.useRealTimers();
  // `splice(0)` empties the list while reading it, so that the faults of one test don't fail the
  // next one too.
  expect(faults.splice(0)).toEqual([]);
});

/**
 * A question and the stored properties that prove a yes. `me` is the person who asks.
 */
interface Question {
  ask(guest: Guest, to: Person): unknown;
  hasAgreed(me: Person, to: Person): boolean;
}

const QUESTIONS: Record<string, Question> = {
  'a proposal of marriage': {
    ask: (guest, to) => guest.ask('proposeMarry', to.rid, 1),
    hasAgreed: (me, to) => me.props.mateRid === to.rid,
  },
  'an offer to teach': {
    ask: (guest, to) => guest.ask('reqShouTu', to.rid),
    // The guest is the teacher here, so the answer shows in the properties of the other person.
    hasAgreed: (me, to) => to.props.masterRid === me.rid,
  },
  'an invitation into a guild': {
    ask: (guest, to) => guest.ask('addParty', GUILD, to.name),
    hasAgreed: (me, to) => to.props.partyId === me.props.partyId,
  },
};

test.each(Object.entries(QUESTIONS))(
  'delivers the answer to %s even if the player has been offline in the meantime',
  async (_, question) => {
    const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
    const guest = new Guest(world, '小红', { level: 90, gold: 1e6, ingot: 1e5, vipLevel: 9 });
    openAll(guest.player);
    give(guest.player, [{ id: paramOf('MENTOR_SHITU_ITEM_ID')!, num: 1 }]);
    guest.ask('createParty', GUILD, '', 0, 0);
    const me = personOf(guest.player);
    // Picks someone who will accept: `invite` declines if the ID is divisible by 8, so 90,001
    // (remainder 1) agrees and 90,008 doesn't. The person must also be free of a guild, mate and
    // master.
    const to = everybody(guest.player).find(
      ({ isMadeUp, rid, props }) =>
        isMadeUp && rid % 8 && !props.partyId && !props.mateRid && !props.masterRid,
    )!;
    befriend(me, to);
    befriend(to, me);
    question.ask(guest, to);
    // Simulated players answer after one second at the earliest, so the guest is gone before any
    // answer arrives.
    guest.leave();
    await pass(60_000, 1000);
    guest.enter();
    // At login the open question is asked again, and the answer takes up to three seconds, so four
    // are enough.
    await pass(4000, 1000);
    expect(question.hasAgreed(me, to)).toBe(true);
  },
);

test('announces a wedding of simulated players to high-level players, or only to the player who started it with a test command', async () => {
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const [newcomer, settled] = [25, 60].map(level => new Guest(world, `${level}级`, { level }));
  for (const { player } of [newcomer, settled]) openAll(player);
  const heard = () => [newcomer, settled].map(guest => guest.told('onMarryNotice').length);
  // In these 21 minutes one wedding of simulated players takes place, and only the player at level
  // 60 hears of it.
  await pass(1_260_000, 60_000);
  expect(heard()).toEqual([0, 1]);
  setting({ world }).isOn = true;
  newcomer.ask('clientTest', 'debug_wedding', '[]');
  // The count for level 60 falls from 1 to 0, so `told` returns only messages that haven't been
  // read yet.
  expect(heard()).toEqual([1, 0]);
});

test('refuses a gift for a wedding whose couple has separated, instead of sending it to a newer couple', async () => {
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const guest = new Guest(world, '小红', { level: 60, gold: 1e6 });
  openAll(guest.player);
  setting({ world }).isOn = true;
  // The first couple separates before the fourth wedding.
  for (const _ of 'abcd') guest.ask('clientTest', 'debug_wedding', '[]');
  const notices = guest.told('onMarryNotice');
  // The first wish must be refused and the second one accepted.
  for (const [sn] of [notices[0], notices[3]]) guest.ask('wishMarry', sn, 1);
  expect(guest.told('onCommonRet')).toEqual([[codeOf('marry_wedding_over')]]);
  // 990,000 gold is left: one gift of 10,000 was paid, and the refused one cost nothing.
  expect(guest.player.props.gold).toBe(1e6 - 10_000);
});

// Compares the power stored at creation with one calculated afresh from the attributes.
test('gives simulated players the same power in fights as in their profiles', () => {
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  for (const person of everybody({ world }))
    expect(person.props.ability, `at level ${person.props.level}`).toBe(powerOf(attributesOf(person)));
});

test('gives simulated players the best equipment for their level', () => {
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const powerOfPiece = (id: number) => powerOf(gainsOf({ id, extra: '' }));
  const common = rowsOf('ItemData').filter(({ type, subType }) => type === 3 && [3, 4].includes(subType!));
  for (const { character, props } of everybody({ world })) {
    // `equipPart` counts from 1 but `worn` from 0, so part 1 is at `worn[0]`. Each worn piece must
    // match or beat all common pieces for its part that the level allows.
    const { worn } = character.areas.equipment as { worn: { id: number }[] };
    for (const { id, equipPart, equipConditionLevel } of common)
      if (equipConditionLevel! <= props.level)
        expect(powerOfPiece(worn[equipPart! - 1].id), `at level ${props.level}`).toBeGreaterThanOrEqual(
          powerOfPiece(id),
        );
  }
});

test('simulated players start with different numbers of activity points', () => {
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const points = everybody({ world }).map(({ props }) => props.crossPointTotal);
  // No guest has joined, so there are 42 people, and at least 15 different values are needed.
  expect(new Set(points).size).toBeGreaterThan(points.length / 3);
});

test('lists players of all servers in the damage ranking, but only those of the same server in the ranking by level', () => {
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const [here, there] = ['小红', '小明'].map(name => new Guest(world, name, { level: 200 }));
  // Moves the second guest to another server. `everybody` compares `svrId` at each call, so this
  // works after joining.
  Object.assign(there.character, { svrId: 2 });
  rankings.get('crossBoss')!.add(there.player, 1e9);
  expect(here.answerTo('getCrossBossPlayerRankList', 'onGetCrossBossPlayerRankList')[0][0].rid).toBe(
    there.rid,
  );
  const strongest = JSON.parse(here.answerTo('getRankList', 'onGetRankList', 'level', 0)[2]);
  // Simulated players reach level 100 at most, so the guest at level 200 leads, followed by one of
  // them.
  expect(strongest.slice(0, 2).map(({ rid }: { rid: number }) => rid)).toEqual([
    here.rid,
    expect.any(Number),
  ]);
  // The other guest is also at level 200 and would rank near the top if servers were mixed.
  expect(strongest.some(({ rid }: { rid: number }) => rid === there.rid)).toBe(false);
  // Profiles of players on other servers are visible, too.
  for (const who of [
    [there.rid, ''],
    [0, '小明'],
  ])
    expect(here.answerTo('getAnotherPlayerInfo', 'onAnotherPlayerInfo', ...who)).toHaveLength(2);
});
