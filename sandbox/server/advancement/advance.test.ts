import { afterEach, beforeEach, expect, test } from 'vitest';
import { give } from '../bag';
import { moveClock, now } from '../clock';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { openAll } from '../functions';
import { paramOf } from '../tables';

const DAY = 86_400_000;

let fight: Fight;
let guest: Guest;
const kept = () => JSON.stringify([guest.character.areas, guest.player.props]);

beforeEach(async () => {
  fight = await Fight.start();
  guest = new Guest(fight.world, '小红', { level: 60, exp: 10, cultivationVal: 10 });
  give(
    guest.player,
    [3101, 3111, 3102, 3701, 3711, 551, 4111, 4101, 4102, 4121, 4122].map(id => ({ id, num: 1 })),
  );
});
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

const placeOf = (id: number) =>
  Number(
    Object.entries((guest.character.areas as any).bag.places).find(([, stack]: any) => stack.id === id)?.[0],
  );
const items = (...ids: number[]) => ids.map(id => ({ idx: placeOf(id), id, num: 1, extra: '' }));

/** Requests that succeed as soon as their feature is unlocked. */
const accepted: readonly [name: string, ...args: unknown[]][] = [
  ['useReincarnationEquip', 1, () => placeOf(3101)],
  ['reqInleyRuen', 1, 1, 3701],
  ['reqAutoInleyRuen', 1],
  ['activateTitle', 1],
];

/** Requests that are refused even if their feature is unlocked. */
const refused: readonly [name: string, ...args: unknown[]][] = [
  ['upGradeLv'],
  ['changeCultivation', 1],
  ['changeCultivation', -5],
  ['buyCultivateCount'],
  ['useReincarnationEquip', 2, () => placeOf(3101)],
  ['useReincarnationEquip', 1, () => placeOf(3111)],
  ['useReincarnationEquip', 1, () => placeOf(3701)],
  ['upReincarnationEquip', 1, 1],
  ['reincarnationClear', 99, 0],
  ['replaceSlotAtts', 1],
  ['reincarnationLock', 1, 1, true],
  ['reincarnationResolve', () => items(3701)],
  ['reincarnationResolve', () => [...items(3101), ...items(3101)]],
  ['reincarnationResolve', () => [{ ...items(3101)[0], num: -1 }]],
  ['reqInleyRuen', 1, 2, 3701],
  ['reqInleyRuen', 9, 1, 3701],
  ['reqInleyRuen', 1, 1, 3731],
  ['reqLevelUpRuen', 1, 1],
  ['reqResolveRuen', () => []],
  ['reqResolveRuen', () => items(3701)],
  ['reqResolveRuen', () => [{ ...items(3711)[0], num: 5 }]],
  ['reqAvatarGiftLvUp', 11],
  ['reqAvatarGiftLvUp', 99],
  ['activateTitle', 2],
  ['useTitle', 1],
  ['upYinYangLv', 1, 0],
  ['upYinYangLv', 9, 1],
];
const ask = ([name, ...args]: (typeof accepted)[number]) =>
  guest.ask(name, ...args.map(arg => (typeof arg === 'function' ? arg() : arg)));

test('changes nothing if a request is invalid, unpaid, or its feature is locked', () => {
  (guest.character.areas as any).functions = {};
  for (const request of [...accepted, ...refused]) {
    const before = kept();
    ask(request);
    expect(kept(), `closed: ${request}`).toBe(before);
  }
  openAll(guest.player);
  for (const request of refused) {
    const before = kept();
    ask(request);
    expect(kept(), `open: ${request}`).toBe(before);
  }
  for (const request of accepted.filter(([name]) => name !== 'reqInleyRuen')) {
    const before = kept();
    ask(request);
    expect(kept(), `${request}`).not.toBe(before);
  }
});

test('keeps an attribute that the player has locked after drawing new ones', () => {
  openAll(guest.player);
  give(guest.player, [{ id: paramOf('REINC_CLEAR_COST')!.itemId, num: 99 }]);
  guest.ask('useReincarnationEquip', 1, placeOf(3101));
  guest.ask('reincarnationClear', 1, 0);
  guest.ask('replaceSlotAtts', 1);
  guest.ask('reincarnationClear', 1, 0);
  const own = () => (guest.character.areas as any).rebirth[1].atts;
  const locked = { ...own()[1], lock: true };
  guest.ask('reincarnationLock', 1, 2, true);
  const [, , , offered] = guest.told('onReincarnationClear').at(-1) as any;
  guest.ask('replaceSlotAtts', 1);
  expect([own()[1], own()]).toEqual([locked, offered]);
});

test('removes an expired title from the player', () => {
  openAll(guest.player);
  give(guest.player, [{ id: 556, num: 1 }]);
  guest.ask('activateTitle', 6);
  guest.ask('useTitle', 6);
  const power = guest.player.props.ability;
  expect(guest.told('onActivateTitle')).toEqual([
    [{ titleId: 6, status: 1, activeTime: expect.closeTo(now(fight), -4) }],
  ]);
  moveClock(fight, 6 * DAY);
  expect([guest.player.props.titleId, guest.player.props.ability]).toEqual([6, power]);
  moveClock(fight, 2 * DAY);
  expect(guest.player.props.titleId).toBe(0);
  expect(guest.player.props.ability).toBeLessThan(power);
});

test.each([
  ['three kinds at a late plan stage', 4, [3, 3, 3]],
  ['two kinds at an early plan stage', 2, [5, 4]],
])('replaces the items in the reward box when the player gets a better box: %s', (_, planId, nums) => {
  openAll(guest.player);
  guest.player.props.planId = planId;
  give(
    guest.player,
    [4201, 4202].map(id => ({ id, num: 1 })),
  );
  guest.ask('reqLevelUpRewardBox', 1);
  moveClock(guest.player, 3 * 3_600_000);
  guest.told('onRewardBoxBag');
  guest.ask('reqLevelUpRewardBox', 2);
  const [[finds]] = guest.told('onRewardBoxBag') as any;
  expect(finds.map(({ idx, id, num }: any) => [idx, id, num])).toEqual(
    nums.map((num, place) => [place, 101 + place, num]),
  );
});

test("removes spaces around a player's new name, and refuses a locked portrait", () => {
  give(guest.player, [{ id: paramOf('CHANGE_NAME_COST_ITEM_ID')!, num: 1 }]);
  const { name } = guest.player.props;
  guest.ask('changeName', ' 云中君 ');
  // Finds the player by the previous name, which old chat messages still contain.
  guest.ask('getAnotherPlayerInfo', 0, name);
  expect(guest.told('onAnotherPlayerInfo').map(([{ master }]: any) => master.name)).toEqual(['云中君']);
  guest.ask('changeIcon', 1);
  guest.ask('changeIcon', 99);
  expect([guest.told('onChangeName'), guest.player.props.name]).toEqual([[[0]], '云中君']);
  expect(guest.told('onChangeIcon').map(([ret]) => !ret)).toEqual([true, false]);
});
