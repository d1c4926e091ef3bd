/*
 * Connects the real client service to a server world in the same process and checks the server
 * through direct calls and through the messages that reach the client. Before a test, a new world
 * starts under fake timers and one player logs in. `Client` records what the server sends, and
 * tests read it with `answersOf`, after `settle` has let time pass. The connection is shared
 * between tests, so it's closed and its entities are removed after each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { GameService } from '#platform/core/remote/GameService';
import { rounds } from '#sandbox/content/stages';
import { countOf, give, take } from './bag';
import { moveClock } from './clock';
import { pages } from './core/area';
import { connectTo, told } from './core/smallClient';
import { World } from './core/World';
import { isOpenFor } from './functions';
import { crowd, everybody, invite, onSimulatedPlayer, personById, personByName, profileOf } from './people';
import { ranking } from './rankings';
import { battleOf } from './rooms/Battle';
import { sendMail } from './social/mail';
import { rowsOf } from './tables';
import { canPay, GOLD, INGOT, money, pay, reward } from './wallet';

// Tests of the bag, mails, people and rankings, with one player and no windows.

class Client extends GameEntity {
  /**
   * The entity of the latest login. A new login replaces it, so `answersOf` then sees only calls
   * from that login.
   */
  static in: Client;
  readonly answers: unknown[][] = [];

  override onCreate(): void {
    Client.in = this;
    for (const name of Dump.instance.methodsOf('Player', 'client').keys()) {
      // Records the method's name before its arguments. `answersOf` cuts the name off again, so
      // `answersOf(name)[0][1]` is the second argument of the first call.
      (this as any)[name] = (...values: unknown[]) => this.answers.push([name, ...values]);
    }
  }
}

let world: World;
const player = () => world.players[0];
/**
 * Requests and answers need timers to run, so a test has to wait here before it reads an answer.
 */
const settle = (ms = 50) => vi.advanceTimersByTimeAsync(ms);
const answersOf = (name: string) =>
  Client.in.answers.filter(([call]) => call === name).map(call => call.slice(1));

async function enter(): Promise<void> {
  GameService.connect();
  await settle();
}

beforeEach(async () => {
  vi.useFakeTimers();
  // A line in the server's log throws, so a logged error can't go unnoticed.
  world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  connectTo(world, Dump.instance);
  GameService.registerEntityClass('Player', Client);
  await enter();
});

afterEach(() => {
  GameService.disconnect();
  GameService.removeEntities();
  vi.useRealTimers();
  // Steps other than login, creation and disconnection fail the test that has just run.
  expect(told.steps.filter(step => !/^(login|create|disconnected)/.test(step))).toEqual([]);
});

const ORE = 101;
const SWORD = 2001;

test("takes the whole price, or nothing if the player can't pay it", () => {
  const { props } = player();
  Object.assign(props, { ingot: 100, gold: 50 });
  give(player(), [{ id: ORE, num: 5 }]);
  const held = () => [props.ingot, props.gold, countOf(player(), ORE)];
  // The first price needs 60 + 60 = 120 of 100 ingots, and the third needs 3 + 3 = 6 of 5 ore,
  // although each entry alone is affordable. The second has enough ingots but too little ore, so
  // the ingots must stay. The last three aren't whole amounts of 0 or more.
  const refused = [
    [money(INGOT, 60), money(INGOT, 60)],
    [money(INGOT, 60), { id: ORE, num: 6 }],
    [{ id: ORE, num: 3 }, money(GOLD, 1), { id: ORE, num: 3 }],
    [money(INGOT, -5)],
    [money(GOLD, 0.5)],
    [{ id: ORE, num: Number.NaN }],
  ];
  for (const price of refused)
    expect([price, pay(player(), price) > 0, held()]).toEqual([price, true, [100, 50, 5]]);
  expect(pay(player(), [money(INGOT, 60), { id: ORE, num: 2 }, { id: ORE, num: 3 }])).toBe(0);
  expect(held()).toEqual([40, 50, 0]);
});

test('mails goods if the bag is full, and gives the mailed goods only once', async () => {
  give(player(), [{ id: SWORD, num: 98 }]);
  // The two goods don't fit together, so `reward` tries them one by one. The ore fits. The swords
  // aren't split: all three go into the mail, and the count stays at 99, which includes one sword
  // from before this test.
  reward(player(), [
    { id: ORE, num: 4 },
    { id: SWORD, num: 3 },
  ]);
  expect([countOf(player(), ORE), countOf(player(), SWORD)]).toEqual([4, 99]);
  await settle();
  const [[{ mailSN, items }]] = answersOf('onRecvMail') as any;
  expect(items.map(({ id, num }: any) => [id, num])).toEqual([[SWORD, 3]]);
  const { hall } = Client.in as any;
  // A mail with unclaimed goods can't be deleted.
  hall.setMailFlag(mailSN, 3);
  hall.delMail([mailSN]);
  hall.clearMail();
  // The bag is still full, so this request must return an error code and leave the goods in the
  // mail.
  hall.getMailItems(mailSN);
  await settle();
  expect([answersOf('onDelMail'), answersOf('onGetMailItems')[0][1]]).toEqual([[], expect.any(Number)]);
  expect(answersOf('onGetMailItems')[0][1]).toBeGreaterThan(0);
  take(player(), SWORD, 50);
  // Only the first of the three requests may give the swords: 99 - 50 + 3 = 52.
  for (let i = 0; i < 3; i++) hall.getMailItems(mailSN);
  await settle();
  expect(countOf(player(), SWORD)).toBe(52);
  // No mail has the number 999, so the answer names only the mail that was really deleted.
  hall.delMail([mailSN, 999]);
  await settle();
  expect(answersOf('onDelMail')).toEqual([[[mailSN]]]);
});

test('splits goods into several mails, each of which fits into the bag', async () => {
  reward(player(), [{ id: SWORD, num: 130 }]);
  await settle();
  const letters = answersOf('onRecvMail') as any;
  for (const [{ mailSN }] of letters) {
    (Client.in as any).hall.getMailItems(mailSN);
    await settle();
    const held = countOf(player(), SWORD);
    expect(held).toBeGreaterThan(0);
    // Makes room again, because each mail only has to fit on its own.
    take(player(), SWORD, held);
  }
  expect(answersOf('onGetMailItems').map(([, ret]) => ret)).toEqual(letters.map(() => 0));
});

test('keeps mails for offline players until they have had time to read them', async () => {
  const [person] = everybody(world);
  GameService.disconnect();
  GameService.removeEntities();
  await settle();
  expect(person.player).toBeUndefined();
  // `person` outlives the connection but has no `player` now, so `reward` mails everything under
  // the title for absent players.
  reward(person, [{ id: ORE, num: 7 }]);
  sendMail(person, { title: '问候', text: '安好' });
  await enter();
  const titles = () => (answersOf('onLoadMails')[0][0] as any[]).map(({ title }) => title);
  expect(titles()).toEqual(['初入江湖', '江湖来信', '问候']);
  GameService.disconnect();
  GameService.removeEntities();
  await settle();
  moveClock(world, 2000);
  // This mail arrives after the player has left. The player was online with the older mails, so
  // only those may expire during the 31 days.
  sendMail(person, { title: '聘礼退回', text: '原物奉还' });
  moveClock(world, 31 * 86_400_000);
  await enter();
  // All other mails have expired.
  expect(titles()).toEqual(['聘礼退回']);
});

// Gives simulated players a tower value, which the ranking test needs to fill its list.
onSimulatedPlayer(({ props }) => {
  props.maxTowerId = props.level;
});

test('creates the same simulated players for the same seed', async () => {
  const names = everybody(world).map(({ name }) => name);
  expect(names).toHaveLength(43);
  expect(new Set(names).size).toBe(43);
  // Nobody logs in to this world, so the comparison leaves out the real player of `world`.
  const other = new World({ schema: Dump.instance, log: () => {} });
  expect(everybody(other).map(({ name, props }) => [name, props.ability])).toEqual(
    everybody(world)
      .filter(({ isMadeUp }) => isMadeUp)
      .map(({ name, props }) => [name, props.ability]),
  );
  const stranger = new World({ schema: Dump.instance, log: () => {} });
  crowd(stranger).seed = 5;
  expect(everybody(stranger)[0].name).not.toBe(everybody(other)[0].name);

  const friend = everybody(world).at(-1)!;
  expect(profileOf(friend).avatar.equips.length).toBeGreaterThan(0);
  (Client.in as any).hall.getAnotherPlayerInfo(0, friend.name);
  (Client.in as any).hall.getAnotherPlayerInfo(friend.rid, '');
  // An unknown name gets no `onAnotherPlayerInfo`, so two answers are expected for three requests.
  (Client.in as any).hall.getAnotherPlayerInfo(0, '无此人');
  await settle();
  expect(answersOf('onAnotherPlayerInfo').map(([{ master }]: any) => master.name)).toEqual([
    friend.name,
    friend.name,
  ]);
  const answered = vi.fn();
  invite(player(), friend, answered);
  expect(answered).not.toHaveBeenCalled();
  await settle(3500);
  expect(answered).toHaveBeenCalledOnce();
  // The changed property of a simulated player must be saved.
  friend.props.partyName = '新帮';
  // The trip through JSON makes a copy, so `later` can't see the new name through an object shared
  // with `world`.
  const saved = JSON.parse(JSON.stringify(world.areas));
  const later = new World({ schema: Dump.instance, log: () => {} });
  later.areas = saved;
  expect(personById(later, friend.rid)?.props.partyName).toBe('新帮');
  expect(personByName(world, '李白')?.player).toBe(player());
});

test('ranks players by a property, or by points that were added', () => {
  const tower = ranking('test tower', ({ props }) => props.maxTowerId);
  const damage = ranking('test damage');
  expect(tower.list(world, 10)).toHaveLength(10);
  // The place 0 means that the player isn't ranked.
  expect(tower.placeOf(player())).toBe(0);
  player().props.maxTowerId = 1000;
  expect(tower.placeOf(player())).toBe(1);
  const [, first, second] = everybody(world);
  // `add` sums up, 5 + 5 = 10, while `raise` keeps the highest value, so 20 after 30 changes
  // nothing.
  damage.add(player(), 5);
  damage.add(player(), 5);
  damage.raise(first, 30);
  damage.raise(first, 20);
  damage.add(second, 7);
  expect(damage.list(player()).map(({ rank, person, value }) => [rank, person.name, value])).toEqual([
    [1, first.name, 30],
    [2, '李白', 10],
    [3, second.name, 7],
  ]);
  damage.clear(world);
  expect(damage.list(player())).toEqual([]);
});

test('gives all items and starts any round with test commands', async () => {
  const { hall } = Client.in as any;
  // Test commands have no effect until the developer page turns them on, so the level stays 1.
  hall.clientTest('debug_veteran', '[]');
  await settle();
  expect(player().props.level).toBe(1);
  pages.get('/sandbox/developer')!(new URLSearchParams('on=1'), world);
  for (let i = 0; i < 2; i++) hall.clientTest('debug_veteran', '[]');
  await settle();
  expect(canPay(player(), [money(INGOT, 1e8), money(GOLD, 1e8), { id: ORE, num: 9999 }])).toBe(true);
  // Collects the locked functions instead of counting them, so a failure shows their IDs.
  expect(rowsOf('OpenFunctionData').filter(({ id }) => !isOpenFor(player(), id))).toEqual([]);
  hall.clientTest('debug_round', `[${rounds[13].id}]`);
  // This command mustn't replace the battle that the previous one started. `serialNumber` counts
  // from 1, so index 13 has the number 14.
  hall.clientTest('debug_round', '[12345]');
  await settle();
  expect(battleOf(player())?.room.props).toMatchObject({ battleId: rounds[13].id, serialNumber: 14 });
});
