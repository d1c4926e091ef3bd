/*
 * Tests the bag, the use of items, levels and settings with the client's real components connected
 * to a real server world. Requests take one of two ways: through the components, which can refuse
 * them first, or through the player's hall, which sends them unchecked to test the server's own
 * refusals. Tests also change the server's state directly and then let 50 ms of fake time pass, so
 * that the client catches up. Every test begins with a new world and must end without client
 * errors or log lines.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { stub, stubPayments, useTables } from '#data/testing';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { GameService } from '#platform/core/remote/GameService';
import { BagItems } from '#player/bag/BagItems';
import { PlayerLevel } from '#player/PlayerLevel';
import { SettingManager } from '#player/SettingManager';
import { wrongIndexes } from '#player/testing';
import { content } from '../content';
import { EQUIPMENT_PAGE, exchange, give, take } from './bag';
import { connectTo, told } from './core/smallClient';
import { World } from './core/World';
import { codeOf, rowOf } from './tables';

/** Player class with only three components. */
class Player extends GameEntity {
  static in: Player;
  /**
   * Collects results in order of arrival: return codes from two of the handlers below, and the
   * number of items shown from the third.
   */
  readonly answers: unknown[] = [];
  level!: number;
  exp!: number;
  grade!: number;
  gold!: number;
  ingot!: number;
  monthCard_m!: number;

  /**
   * Runs again at each login, so Player.in is the entity of the latest one.
   */
  override onCreate(): void {
    Player.in = this;
    stub('com.Player', { in: this });
    const owner = this as any;
    const parts = [BagItems, PlayerLevel, SettingManager].map(type =>
      GameService.createGameCom<any>(type, owner),
    );
    this.onComsCreate();
    for (const part of parts) {
      // Gives the entity a forwarder for every client call that one of the components handles. If
      // two components have a method of the same name, the later one in the list gets the call.
      for (const name of Dump.instance.methodsOf('Player', 'client').keys()) {
        if (name in part) owner[name] = (...values: unknown[]) => part[name](...values);
      }
    }
  }
  checkGradeLevelLimit = (level: number, grade: number) => this.level >= level && this.grade >= grade;
  checkCurrencyEnough = (_type: number, amount: number) => this.ingot >= amount;
  onCommonRet = (ret: number) => void this.answers.push(ret);
  onDecomposeItems = (ret: number) => void this.answers.push(ret);
  onOpenTreasureCase = (items: readonly unknown[]) => void this.answers.push(items.length);
}

let world: World;
let lines: string[];
/**
 * The callback of the last confirmation window. The stub only stores it, so a test decides when
 * the player confirms.
 */
let asked: (() => void) | undefined;
const settle = () => vi.advanceTimersByTimeAsync(50);
const server = () => world.players[0];
/**
 * Reads BagItems.in each time, because every login creates a new bag.
 */
const bag = () => BagItems.in!;
const counts = (...ids: number[]) => ids.map(id => bag().getItemNumByItemId(id));
const placeOf = (id: number) => bag().getItemsByItemId(id)[0].idx;

/**
 * Logs in again to the same world. What the client knows afterwards can only come from the server.
 */
async function enter() {
  GameService.disconnect();
  GameService.removeEntities();
  GameService.connect();
  await settle();
}

beforeEach(async () => {
  vi.useFakeTimers();
  lines = [];
  asked = undefined;
  useTables(JSON.parse(content('resource/config/data.json')!));
  stub('login.Prompt', { msgId() {}, alert() {}, confirm: (...values: any[]) => (asked = values[3]) });
  stub('NewFunction', { isOpen: () => true });
  stubPayments();
  world = new World({ schema: Dump.instance, log: line => lines.push(line) });
  connectTo(world, Dump.instance);
  GameService.registerEntityClass('Player', Player);
  await enter();
});
// The check comes last, so that it includes errors during the disconnect and the real timers are
// back even if it fails.
afterEach(() => {
  GameService.disconnect();
  GameService.removeEntities();
  vi.useRealTimers();
  expect([told.errors, lines]).toEqual([[], []]);
});

test('lets a new player open, wear and use the first items', async () => {
  expect(counts(421, 401, 201, 2001)).toEqual([1, 3, 5, 1]);
  expect([bag().getBagCapability(1), bag().getBagCapability(2), bag().buyTimes]).toEqual([1000, 100, 0]);
  expect(bag().useItem(201, 4)).toBe(true);
  await settle();
  // The experience is enough for several levels. The level changes one second later.
  expect([...counts(201), Player.in.level, Player.in.exp]).toEqual([1, 1, 4000]);
  expect(Player.in.answers).toEqual([codeOf('item_exp_gained')]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(Player.in.level).toBe(6);
  expect(bag().useItemIndex(placeOf(421), 1)).toBe(true);
  await settle();
  expect([Player.in.gold, ...counts(421, 2002, 2003)]).toEqual([5000, 0, 1, 1]);
  // The same items must be in the bag after the next login.
  const equipment = () =>
    bag()
      .getEquipsByEquipPart(1)
      .map(({ idx, id, ability }) => [idx, id, ability]);
  // Compared in sorted order, since the positions may be listed differently after the login.
  const before = equipment();
  await enter();
  expect(equipment().toSorted()).toEqual(before.toSorted());
  expect(Player.in.gold).toBe(5000);
});

test.each([
  ['too many', 401, 4, 508],
  ['an item without a use', 2001, 1, codeOf('item_has_no_use')],
  ['a gift for later', 423, 1, 509],
  ["a guild's provisions without a guild", 321, 1, codeOf('msg_party_no')],
  ['several gifts at once', 421, 2, 15],
])('refuses invalid requests to use items: %s', async (_, id, num, ret) => {
  // Item 401 is missing here because a new player already has three. Item 421 is given once more,
  // so that two exist and the last case fails because of the batch rule and not for lack of items.
  give(
    server(),
    [423, 321, 421].map(each => ({ id: each, num: 1 })),
  );
  await settle();
  const former = counts(id)[0];
  const { hall } = Player.in as any;
  // Asks once by id and once by position, which are separate handlers on the server and must
  // refuse with the same code. Position -1 holds nothing, which gives the final 508.
  hall.useItem(id, num);
  hall.useItemIndex(placeOf(id), num, 0);
  hall.useItemIndex(-1, 1, 0);
  await settle();
  expect([Player.in.answers, ...counts(id)]).toEqual([[ret, ret, 508], former]);
});

test('keeps experience items if the player is at the last level', async () => {
  const [former] = counts(201);
  // At the last level, goods that consist only of experience are refused before the exchange, so
  // the item isn't lost.
  Object.assign(server().props, { level: 100, grade: 9 });
  bag().useItemIndex(placeOf(201), 1);
  await settle();
  expect([Player.in.answers, ...counts(201)]).toEqual([[codeOf('common_max_lv')], former]);
});

test('opens random boxes and boxes with a choice, and shows the contents of treasure boxes in a window', async () => {
  give(
    server(),
    [404, 411, 412].map(id => ({ id, num: 5 })),
  );
  await settle();
  bag().useItem(404, 5);
  bag().useItemIndex(placeOf(411), 1, 32);
  bag().useItemIndex(placeOf(411), 1, 99);
  bag().useItem(412, 2);
  await settle();
  // 15 answers the choice 99, which the box doesn't offer. 2 is the number of items shown for the
  // two boxes 412. The other uses succeed without an answer recorded here.
  expect(Player.in.answers).toEqual([15, 2]);
  expect(counts(404, 411, 412, 2047)).toEqual([0, 4, 3, 1]);
  const finds = bag()
    .getAllItemsByPage(2)
    .filter(({ id }) => id >= 2101 && id <= 2103);
  expect(finds).toHaveLength(5);
  for (const find of finds) {
    expect(find.getBaseAtts()).toHaveLength(rowOf('EquipRandomAttData', find.id)!.att.length);
    // The random attributes must be among the item's base attributes.
    const told = find.getBaseAtts().map(({ name }) => name);
    expect(find.getRandomAtts().length).toBeGreaterThan(0);
    for (const { name } of find.getRandomAtts()) expect(told).toContain(name);
  }
});

test('dismantles items into the goods that the table defines', async () => {
  const [{ idx, id }] = bag().getItemsByItemId(2001);
  const sell = (...items: object[]) => (Player.in as any).hall.reqDecomposeItems(items);
  const one = { idx, id, num: 1, extra: '' };
  // The first four requests must fail as a whole: an id that doesn't match its position, an item
  // that can't be dismantled, the same single item listed twice, and a negative number.
  sell({ ...one, id: 2002 });
  sell({ ...one, idx: placeOf(201), id: 201 });
  sell(one, one);
  sell({ ...one, num: -5 });
  sell(one);
  // The item is gone after the request before, so repeating it gives 508 and no second set of
  // goods.
  sell(one);
  await settle();
  expect(Player.in.answers).toEqual([508, 508, 508, 508, 0, 508]);
  expect(counts(2001, 101, 201)).toEqual([0, 1, 5]);
});

test('refuses equipment when the equipment page of the bag is full, and sells more positions for this page', async () => {
  // A new player already wears or carries one item 2001, so 99 more fill the 100 positions of this
  // page.
  expect(give(server(), [{ id: 2001, num: 99 }])).toBe(true);
  // Goods are given completely or not at all. Item 101 belongs to another page with free room, but
  // its count stays 0 below.
  expect(
    give(server(), [
      { id: 2001, num: 1 },
      { id: 101, num: 1 },
    ]),
  ).toBe(false);
  give(server(), [{ id: 404, num: 1 }]);
  await settle();
  expect([bag().getRemainCapability(EQUIPMENT_PAGE), bag().useItem(404, 1)]).toEqual([0, false]);
  // The client has just refused this use itself, so the request is sent directly to reach the
  // server's check.
  (Player.in as any).hall.useItem(404, 1);
  (Player.in as any).hall.buyItemGrids(EQUIPMENT_PAGE, 1);
  await settle();
  // Only the refused use appears here. The answer to the purchase isn't recorded in answers, so
  // the unchanged buyTimes shows that it failed.
  expect([Player.in.answers, ...counts(404, 101)]).toEqual([[codeOf('bag_no_room')], 1, 0]);
  expect(bag().buyTimes).toBe(0);

  server().props.ingot = 45;
  await settle();
  expect(bag().buyItemGrids(EQUIPMENT_PAGE, 5)).toBe(false);
  expect(bag().buyItemGrids(EQUIPMENT_PAGE, 4)).toBe(true);
  await settle();
  // Four purchases cost 40 of the 45 ingots and add 20 positions, five for each. A fifth would
  // cost more than the 5 that remain.
  expect([bag().buyTimes, bag().getRemainCapability(EQUIPMENT_PAGE), Player.in.ingot]).toEqual([4, 20, 5]);
  await enter();
  expect([bag().buyTimes, bag().getBagCapability(EQUIPMENT_PAGE)]).toEqual([4, 120]);
});

test('exchanges one item for another even if the bag is full', async () => {
  give(server(), [{ id: 2001, num: 99 }]);
  await settle();
  // Removing one item 2001 frees a single position. Two items 2002 therefore don't fit, but one
  // does.
  const goes = [{ idx: placeOf(2001), num: 1 }];
  expect(exchange(server(), goes, [{ id: 2002, num: 2 }])).toBe(codeOf('bag_no_room'));
  expect(exchange(server(), goes, [{ id: 2002, num: 1 }])).toBe(0);
});

test('replaces items by other goods when they have expired, but not earlier', async () => {
  give(server(), [
    { id: 621, num: 2 },
    { id: 601, num: 1 },
  ]);
  await settle();
  // Item 621 hasn't expired, so both requests for it must do nothing. Item 601 is replaced at once
  // by three of item 101.
  bag().disappearIndex(placeOf(621));
  bag().dropItemIndex(placeOf(621));
  bag().disappearIndex(placeOf(601));
  await settle();
  expect([Player.in.gold, ...counts(621, 601, 101)]).toEqual([0, 2, 0, 3]);
  vi.setSystemTime(Date.now() + 3 * 86_400_000);
  // The item's tip may still be open, so the player can try to use the expired item.
  (Player.in as any).hall.useItemIndex(placeOf(621), 2, 0);
  // The test sends no further request. The expired stack must be replaced within this time, and
  // its two items together give 1000 gold and four more of item 101, from 3 to 7.
  await vi.advanceTimersByTimeAsync(61_000);
  expect([Player.in.gold, ...counts(621, 101)]).toEqual([1000, 0, 7]);
});

test("doesn't use another item if the selected one is replaced before the player confirms", async () => {
  give(server(), [{ id: 205, num: 1 }]);
  await settle();
  const idx = placeOf(205);
  // True only means that the confirmation window was opened. Nothing is used until asked is
  // called.
  expect(bag().useItemIndex(idx, 1)).toBe(true);
  take(server(), 205, 1);
  give(server(), [{ id: 403, num: 1 }]);
  await settle();
  // Makes sure that the new item really took the freed position. Otherwise the test would pass
  // without checking anything.
  expect(bag().getItemByIdx(idx)?.id).toBe(403);
  asked!();
  await settle();
  expect([Player.in.answers, ...counts(403)]).toEqual([[], 1]);
});

test("raises the player's level when the player has enough experience", async () => {
  Object.assign(server().props, { level: 10, exp: 6000 });
  await settle();
  // Three triggers follow each other, but the experience for level 10 must be taken only once and
  // the level must rise by one.
  PlayerLevel.in!.updatePlayerLevel();
  PlayerLevel.in!.reqPlayerLvUp();
  (Player.in as any).hall.reqPlayerLvUp();
  await settle();
  expect([Player.in.level, Player.in.exp]).toEqual([11, 6000 - rowOf('LeaderLevelData', 10)!.exp!]);
});

test("keeps the player's settings after the next login", async () => {
  const settings = SettingManager.in!;
  settings.isMute = true;
  settings.performance = 2;
  settings.setSkillAutoState(13, false);
  settings.setSkillAutoState(1, true);
  settings.setExtraData('seen', { a: [1], b: '{x:1}' });
  // This text isn't valid JSON. It's sent directly, and the stored 'seen' value must survive it.
  (Player.in as any).hall.setPlayerSetup('extra', '{value=1}');
  await enter();
  const after = SettingManager.in!;
  // A new instance proves that the values below were loaded again and aren't left over in the old
  // object.
  expect(after).not.toBe(settings);
  expect([after.isMute, after.performance, after.getSkillAutoState(13), after.getSkillAutoState(1)]).toEqual([
    true,
    2,
    false,
    true,
  ]);
  expect(after.getExtraData('seen')).toEqual({ a: [1], b: '{x:1}' });
});

test('keeps the same bag on client and server during thousands of random actions', async () => {
  // Has its own seed, so the sequence of actions is the same in every run, whichever other tests
  // run.
  let seed = 5;
  const below = (limit: number) => {
    seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0;
    return Math.floor((seed / 2 ** 32) * limit);
  };
  const ids = [101, 201, 401, 402, 404, 411, 412, 421, 601, 611, 621, 2001, 2012, 2101, 3301, 3701, 3801];
  const { hall } = Player.in as any;
  // An empty bag gives a made-up item, so that the actions can still send a request, which must
  // then be refused.
  const any = () => {
    const items = [...bag().getAllItemsByPage(1), ...bag().getAllItemsByPage(2)];
    return items[below(items.length)] ?? { idx: 1, id: 1, num: 1 };
  };
  const actions = [
    () => give(server(), [{ id: ids[below(ids.length)], num: 1 + below(4) }]),
    () => take(server(), ids[below(ids.length)], 1 + below(4)),
    () => bag().useItemIndex(any().idx, 1 + below(3), 31 + below(3)),
    () => bag().useItem(any().id, 1 + below(3)),
    () => bag().disappearIndex(any().idx),
    () => {
      // The number ranges from 1 to num + 1, so some requests ask for one more than the stack
      // holds.
      const { idx, id, num } = any();
      hall.reqDecomposeItems([{ idx, id, num: 1 + below(num + 1), extra: '' }]);
    },
  ];
  for (let i = 0; i < 5000; i++) {
    actions[below(actions.length)]();
    // Lets time pass only after every seventh action, so the client often acts on a bag that the
    // server has already changed.
    if (i % 7) continue;
    await settle();
    // 700 is a multiple of 7, so this line is reached at 0, 700 and so on up to 4900. The eight
    // jumps of one day let items with a time limit expire.
    if (i % 700 === 0) vi.setSystemTime(Date.now() + 86_400_000);
  }
  await settle();
  const { places } = server().character.areas.bag as { places: Record<number, object> };
  const items = Object.keys(places).map(idx => bag().getItemByIdx(Number(idx))!);
  // The server stores extra as JSON text and the client holds the parsed object, so the text is
  // parsed before the comparison. A stack without extra is undefined on the client.
  expect(items.map(({ id, num, extra }) => ({ id, num, extra }))).toEqual(
    Object.values(places).map((stack: any) => ({
      ...stack,
      extra: stack.extra ? JSON.parse(stack.extra) : undefined,
    })),
  );
  // Guards against a comparison of two nearly empty bags, which would prove little.
  expect(items.length).toBeGreaterThan(10);
  // The comparison above starts from the server's positions. This one finds items that exist only
  // on the client.
  expect(bag().getCurUsedCapability(1) + bag().getCurUsedCapability(2)).toBe(items.length);
  // The order of the items can differ, so only the contents are compared.
  expect(wrongIndexes(bag(), [...(bag() as any).content._items.values()])).toEqual([]);
});
