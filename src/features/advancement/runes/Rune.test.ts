/*
 * Tests when a placed rune can be upgraded and what happens if runes are missing. Tables, bag and
 * player are replaced by small stubs before each test. A test then fills `bag`, places a rune
 * through `onRuenInfos` as the server would, and reads the result from the first position of slot
 * 1.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { GameService } from '#platform/core/remote/GameService';
import '#player/items/RuneItem';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { Rune } from './Rune';

// Three runes of one kind give one rune of the next kind. Rune 14 is the highest.
const RUNES = [11, 12, 13, 14];
const [FIRST, SECOND, THIRD, LAST] = RUNES;
const OFFER = 7;

let player: TestPlayer;
let runes: Rune;
let bag: Record<number, number>;

const place = () => runes.getSlotInfoById(1)!.getItemByType(1)!;

beforeEach(() => {
  bag = {};
  useTables({
    ItemData: RUNES.map((id, index) => ({
      id,
      name: `rune ${id}`,
      type: 4,
      subType: 1,
      runeType: 1,
      equipLv: index + 1,
    })),
    RuneData: RUNES.map((id, index) => ({
      id,
      itemId: id,
      costNumber: 3,
      marketId: OFFER,
      ...(id !== LAST && { nextItemId: RUNES[index + 1] }),
    })),
  } as never);
  stub('NewFunction', { isOpen: () => true, isShow: () => true });
  // Looks up `bag` at each call, so a test can assign a new bag after the setup.
  stub('com.BagItems', {
    in: { getItemNumByItemId: (id: number) => bag[id] ?? 0, getItemsByType: () => [] },
  });
  // Returns the requested ID as the item, so that a test can see which offer was opened.
  player = stubPlayer({ shop: { getMarketItemInfo: (id: number) => ({ id }) } } as object);
  runes = GameService.createGameCom(Rune, player, true);
});

// `left` is the surplus in runes of the lowest grade. The placed rune needs two more of its kind:
// 2 for `FIRST`, 6 for `SECOND`, 18 for `THIRD`. Only copies of the same kind and runes of the
// lowest grade count, so six `SECOND` runes don't help `THIRD` and leave -18. One `THIRD` and nine
// `FIRST` give 9 + 9 - 18 = 0. A `FIRST` rune counts as both, so two copies give 2 + 2 - 2 = 2.
// `LAST` has no next rune: it needs nothing, but can't rise.
test.each([
  { what: 'two copies of the rune', rune: FIRST, held: { [FIRST]: 2 }, left: 2, canRise: true },
  { what: 'one copy, which counts twice', rune: FIRST, held: { [FIRST]: 1 }, left: 0, canRise: true },
  { what: 'too few lower runes', rune: SECOND, held: { [FIRST]: 4 }, left: -2, canRise: false },
  { what: 'enough lower runes', rune: SECOND, held: { [SECOND]: 1, [FIRST]: 3 }, left: 0, canRise: true },
  { what: 'only runes of the grade below', rune: THIRD, held: { [SECOND]: 6 }, left: -18, canRise: false },
  {
    what: 'enough runes of the lowest grade',
    rune: THIRD,
    held: { [THIRD]: 1, [FIRST]: 9 },
    left: 0,
    canRise: true,
  },
  { what: 'copies of the highest rune', rune: LAST, held: { [LAST]: 9 }, left: 0, canRise: false },
])(
  '`isBetter` tells whether a rune can be upgraded with $what in the bag',
  ({ rune, held, left, canRise }) => {
    bag = held;
    runes.onRuenInfos([{ slotId: 1, ruenTypeInfo: [{ ruenType: 1, ruenItemId: rune }] }] as never);
    expect([place().getOneLevelNeed(), place().isBetter]).toEqual([left, canRise]);
  },
);

test('`reqLevelUpRuen` offers to buy missing runes, and still sends the upgrade request', () => {
  // Records the call without opening a real window.
  const opened = vi.spyOn(UI.in, 'openUI').mockReturnValue(undefined as never);
  bag = { [FIRST]: 4 };
  runes.onRuenInfos([{ slotId: 1, ruenTypeInfo: [{ ruenType: 1, ruenItemId: SECOND }] }] as never);
  runes.reqLevelUpRuen(1, 1);
  // `SECOND` needs 6 runes of the lowest grade and the bag has 4, so the shortage of -2 becomes an
  // offer for 2.
  expect(opened.mock.calls).toEqual([['BuyMaterialWindow', { item: { id: OFFER }, num: 2 }]]);
  expect(player.requests).toEqual([['reqLevelUpRuen', 1, 1]]);
});
