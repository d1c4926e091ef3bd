/*
 * Tests activities in which one player's actions affect what another sees, and requests that
 * depend on the time of day. Each test gets a new world with two guests and a fake clock. The
 * tests send client requests, move the clock and check the answers, mails and properties.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { operations, timeLimits } from '../../content/activities/running';
import { moveClock, now } from '../clock';
import '../core/areas';
import { pages } from '../core/area';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { openAll } from '../functions';

// Activities with two players, and requests around midnight

let world: World;
let guests: Guest[];
const idOf = (name: string) => operations.find(each => each.name === name)!.id;
/**
 * Reads the mails from the character and not from client messages, so it also works after a guest
 * has left.
 */
const lettersOf = ({ character }: Guest) =>
  (character.areas.mail as { mails: { title: string }[] }).mails.map(({ title }) => title);

beforeEach(() => {
  // Noon in China
  vi.useFakeTimers({ now: Date.UTC(2030, 0, 9, 4) });
  // Any line that the world logs makes the test fail.
  world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  guests = ['小红', '小明'].map(name => new Guest(world, name, { level: 60, bindIngot: 100 }));
  for (const { player } of guests) openAll(player);
});
afterEach(() => {
  world.close();
  vi.useRealTimers();
});

test('counts both players as buyers in a group purchase', async () => {
  const { openId, index } = timeLimits.find(({ type }) => type === 3)!;
  // Returns what each guest is told, so the test also shows that both see the same number.
  const counted = () =>
    guests.map(guest => guest.answerTo('getGroupBuyPersonNum', 'onGroupBuyPersonNum', openId, index)[3]);
  const [before] = counted();
  for (const { player } of guests) player.props.rechargeIngotTotal += 10;
  await vi.advanceTimersByTimeAsync(100);
  expect(counted()).toEqual([before + 2, before + 2]);
});

test("resets all players' activity points when the activity starts again, even if the players are offline", async () => {
  const id = idOf('夺宝榜');
  const set = async (on: number) => {
    pages.get('/sandbox/activity')!(new URLSearchParams(`id=${id}&on=${on}`), world);
    await vi.advanceTimersByTimeAsync(2000);
  };
  const [here, away] = guests;
  away.player.props.crossPointTotal = 50_000;
  away.leave();
  const first = () => JSON.parse(here.answerTo('getOperRankList', 'onGetOperRankList', id)[2])[0]?.name;
  expect(first()).toBe('小明');
  await set(0);
  expect(lettersOf(away)).toContain('夺宝榜');
  // The second stop must not add a mail. An unchanged number shows that the offline player's
  // points were cleared at the restart.
  const before = lettersOf(away).length;
  await set(1);
  expect(first()).not.toBe('小明');
  await set(0);
  expect(lettersOf(away)).toHaveLength(before);
});

test('signs in for the previous day for free if the request arrives just after midnight', () => {
  const id = idOf('登录红包');
  const [guest] = guests;
  const sign = (day: number) => {
    guest.ask('signInOperSign', id, day, 0);
    return guest.player.props.bindIngot;
  };
  const DAY = 86_400_000;
  // Adds eight hours to get the time of day in China. At noon this leaves 43,200,000 ms until
  // midnight.
  const toMidnight = DAY - ((now({ world }) + 8 * 3_600_000) % DAY);
  moveClock(world, toMidnight + 1000);
  expect(sign(1)).toBe(100);
  moveClock(world, DAY + 10_000);
  // Signing in for a past day now costs `bindIngot`, which shows that the unchanged 100 above was
  // due to the timing.
  expect(sign(2)).toBeLessThan(100);
});

test('mails an unopened chest when the player gets the next one', () => {
  const [guest] = guests;
  const chests = () => lettersOf(guest).filter(title => title === '江湖宝匣').length;
  guest.ask('shareSuccess');
  moveClock(world, 61_000);
  // Waiting alone sends no mail; only the next share does.
  expect(chests()).toBe(0);
  expect(guest.answerTo('shareSuccess', 'onShareSuccess')).toEqual([0]);
  expect([chests(), guest.player.props.sopenBox]).toEqual([1, 1]);
  expect(guest.answerTo('openShareBox', 'onOpenShareBox')[0]).toBe(0);
});
