import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NoMoreConst } from '#data/NoMoreConst';
import { Prompt } from '#framework/prompts/Prompt';
import { Player } from '#player/Player';
import type { CityAgent } from '#scene/agents/CityAgent';
import type { BubblePointCity } from '#scene/cities/BubblePointCity';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { townOf } from '../cities/Town';
import { answerOf } from '../core/area';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { setFunction } from '../functions';
import { sharedBattleOf } from '../rooms/SharedBattle';
import { codeOf } from '../tables';

// Loads the client's feature and player modules for their side effects alone; the result isn't
// used. Tests, their helpers and skins are left out.
import.meta.glob(['../../../src/{features,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'], {
  eager: true,
});

const FUNCTION = 70_018;
let fight: Fight;
/**
 * This and the next two are functions because each test gets a new `Fight`. Guests join later, so
 * index 0 is the test's own player.
 */
const server = () => fight.world.players[0];
const city = () => SceneManager.in.city as BubblePointCity;
const me = () => city().playerSelf as unknown as CityAgent;

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  server().props.level = 60;
  setFunction(server(), FUNCTION, 1);
  await fight.play(1);
  Player.in!._bubblePoint!.reqBubblePointCity(2);
  await fight.play(2);
});
afterEach(() => {
  fight.end();
  // Faults collected during play fail the test here, even if its own checks passed.
  expect(fight.faults).toEqual([]);
});

test('gives players in the city experience, money and boxes over time, up to the daily limits', async () => {
  expect([city().$className, city().line]).toEqual(['BubblePointCity', 2]);
  const { gold } = server().props;
  expect(await fight.play(70, () => Player.in!.bubblePointAwardNum > 0)).toBe(true);
  expect([
    Player.in!.bubblePointExp > 0,
    Player.in!.bubbleMoneyTotal > 0,
    server().props.gold > gold,
  ]).toEqual([true, true, true]);
  // Puts the player at both limits on the server, instead of playing until they are reached. The
  // play that follows must then add nothing.
  server().props.bubblePointExp = server().props.bubblePointExpMax;
  server().props.bubblePointAwardNum = 10;
  await fight.play(65);
  expect([Player.in!.bubblePointExp, Player.in!.bubblePointAwardNum]).toEqual([
    Player.in!.bubblePointExpMax,
    10,
  ]);
});

test('gives a free seat immediately, and an occupied one after a victory over its holder', async () => {
  // Seats 1, 3 and 4 are occupied from the start, so seat 2 serves as the free one below and seat
  // 1 as the one to fight for.
  expect([1, 2, 3, 4, 5].filter(pos => city().getDeskInfo(pos)?.info)).toEqual([1, 3, 4]);
  me().challengeDesk(2);
  await fight.play(0.5);
  const isSeated = () => city().getDeskInfo(2)!.info?.rid === me().rid;
  expect(isSeated()).toBe(true);
  // A player who walks away loses the seat.
  me().moveToTarget({ x: me().x + 300, y: me().y });
  await fight.play(0.5);
  expect(isSeated()).toBe(false);
  // Takes the seat again, because the guest's request below needs one that has just been taken.
  me().challengeDesk(2);
  await fight.play(0.5);
  // The guest requests the seat right after it was taken. This request is refused.
  const guest = new Guest(fight.world, '小红', { level: 60 });
  setFunction(guest.player, FUNCTION, 1);
  guest.ask('reqBubblePointCity', 2);
  // Calls the server's handler directly with the guest's agent, since the client objects here
  // belong to the other player.
  answerOf(['CityAgent'], 'challengeDesk')!(townOf(server())!.ownAgentOf(guest.player), 2);
  expect(guest.told('onChallengeDesk')).toEqual([[codeOf('bubble_point_in_colddown')]]);
  guest.leave();
  // The holder of the seat is strong. At level 100, the player survives the first hit.
  server().props.level = 100;
  me().challengeDesk(1);
  expect(await fight.play(10, () => SceneManager.in.room?.isReady ?? false)).toBe(true);
  const room = SceneManager.in.room!;
  const heroes = room.heroList.filter(({ hold }) => hold);
  const health = () => heroes.reduce((sum: number, { hp }: any) => sum + hp, 0);
  const full = health();
  expect(await fight.play(30, () => health() < full)).toBe(true);
  // One huge hit for each foe decides the battle without playing it out.
  for (const foe of room.heroList.filter(({ hold }) => !hold)) {
    sharedBattleOf(server())!.strike(server(), heroes[0].$eid, foe.$eid, 1e9);
  }
  expect(await fight.play(3, () => room.isPass)).toBe(true);
  expect(await fight.play(40, () => !SceneManager.in.room)).toBe(true);
  const desk = city().getDeskInfo(1)!;
  // Winning seat 1 starts its cooldown and also frees seat 2, since the player can't keep both.
  expect([desk.info!.rid, desk.cd > 0, city().getDeskInfo(2)!.info]).toEqual([me().rid, true, undefined]);
});

test('asks another player before a duel starts, and reports a refusal', async () => {
  const guest = new Guest(fight.world, '小红', { level: 60 });
  setFunction(guest.player, FUNCTION, 1);
  guest.ask('reqBubblePointCity', 2);
  await fight.play(0.5);
  const town = townOf(server())!;
  const ask = (name: string, rid: number) =>
    answerOf(['CityAgent'], name)!(town.ownAgentOf(guest.player), rid);
  const said = vi.spyOn(Prompt, 'msgId').mockImplementation(() => {});
  me().hall.doAgent(guest.rid);
  await fight.play(0.5);
  expect(guest.told('onBeReqQc').map(([rid]) => rid)).toEqual([me().rid]);
  ask('rejectQC', me().rid);
  await fight.play(0.5);
  expect(said.mock.calls.at(-1)).toEqual(['bubble_point_reject_msg', '小红']);
  // The challenge was refused, so accepting it has no effect.
  ask('acceptQC', me().rid);
  expect(guest.told('onAcceptQC')[0][1]).toBeGreaterThan(0);

  const confirm = vi.spyOn(Prompt, 'confirm').mockReturnValue(undefined as never);
  NoMoreConst.bubblePointQc = false;
  ask('doAgent', me().rid);
  await fight.play(0.5);
  // The mocked dialog doesn't run its callbacks, so the test calls the one that accepts the duel
  // itself.
  (confirm.mock.calls[0][3] as () => void)();
  expect(await fight.play(3, () => SceneManager.in.room?.$className === 'PKRoom')).toBe(true);
});
