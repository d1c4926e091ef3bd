/*
 * Runs world boss fights with a real game client and one `Guest`, both connected to the same
 * simulated world. Before each test, both players join one shared battle at the start of an
 * activity window. The tests then let time pass in two ways: `fight.play` runs the game,
 * optionally until a condition holds, and `moveClock` jumps ahead by a number of milliseconds.
 * They compare what the client shows with the server's player data, and with the messages that the
 * guest was told.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import { UI } from '#ui/UI';
import { moveClock, nextWindow, now } from '../clock';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { setFunction } from '../functions';
import { sharedBattleOf } from '../rooms/SharedBattle';
import { codeOf } from '../tables';

// Loads the components of the boss features, and the player's components that they need.
import.meta.glob(
  ['../../../src/{features/bosses,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'],
  { eager: true },
);

/**
 * Must equal the first entry of the parameter from which `world.ts` takes its own `CYCLE`.
 * Otherwise, the tests would move the clock to a window in which no world boss appears.
 */
const CYCLE = 60_030;
const HOUR = 3_600_000;

let fight: Fight;
let guest: Guest;
/**
 * Finds the server's entity of the client's player as the first one whose account isn't the
 * guest's. `guest` must therefore be assigned before the first call.
 */
const server = () =>
  fight.world.players.find(({ character }) => character.account !== guest.character.account)!;
const bosses = () => Player.in!._worldBoss!;
const room = () => SceneManager.in.room as any;
const mailsOf = ({ character }: { character: any }): string[] =>
  character.areas.mail.mails.map(({ title }: { title: string }) => title);

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  guest = new Guest(fight.world, '小红', { level: 50 });
  // With 35 bound ingots and no other ingots, the revival test can read the exact price of each
  // revival from the balance.
  Object.assign(server().props, { level: 50, bindIngot: 35, ingot: 0 });
  for (const player of fight.world.players) setFunction(player, CYCLE, 1);
  // `moveClock` takes a difference, so this lands on the start of the next window. The bosses must
  // have appeared before the challenges below, which would otherwise be refused.
  moveClock(fight.world, nextWindow(fight.world, CYCLE) - now(fight.world));
  await fight.play(1);
  bosses().challengeWorldBoss(1);
  guest.ask('challengeWorldBoss', 1);
  expect(await fight.play(5, () => room()?.$className === 'WorldRoom' && room().isReady)).toBe(true);
});
afterEach(() => {
  // The faults are compared after the end of the fight, so a fault that occurs while it ends also
  // fails the test.
  fight.end();
  expect(fight.faults).toEqual([]);
});

/**
 * Strikes the first foe with the first entity of the player's team, without waiting for a skill.
 * The player must already be in a shared battle.
 */
function strikeAs(player: typeof guest.player, amount: number): void {
  const battle = sharedBattleOf(player)!;
  const [boss] = battle.foes.keys();
  battle.strike(player, battle.fighters.get(player.character.rid)!.team.eids[0], boss, amount);
}
/** Deals damage as the guest, who has no client. */
const strikeAsGuest = (amount: number) => strikeAs(guest.player, amount);

test('shows the health bar of the world boss after a fight against a boss of the main stage', async () => {
  // The fight from `beforeEach` has to end first, because the boss of the main stage must set
  // `bossInfo` before the world boss replaces it.
  Player.in!.exitScene();
  expect(await fight.play(20, () => room()?.$className === 'MainRoom' && room().isReady)).toBe(true);
  await fight.play(90, () => room().bossCanChallenge);
  room().getAgentByRid(Player.in!.rid).reqBoss();
  expect(await fight.play(5, () => GameStatic.bossInfo?.target?.scene === room())).toBe(true);
  bosses().challengeWorldBoss(1);
  expect(await fight.play(5, () => room()?.$className === 'WorldRoom' && room().isReady)).toBe(true);
  expect(GameStatic.bossInfo).toEqual({ isShow: true, target: room().monsterList[0] });
});

test('ranks all players, mails their rewards once, and gives rewards for points on the next day', async () => {
  // Both players must get the same battle object, not two battles with equal contents.
  expect(sharedBattleOf(server())).toBe(sharedBattleOf(guest.player));
  // Leaving the main stage hasn't hidden the health bar of the world boss.
  expect(GameStatic.bossInfo?.target).toBe(room().monsterList[0]);
  const { bossRefreshTime, timeOut } = bosses().items.get(1)!.bossInfo;
  // Both values are in seconds: the start of the window, and the time limit from the boss's row.
  expect(SceneManager.in.getEndTime()).toBe(bossRefreshTime! + timeOut!);
  await fight.play(10);
  strikeAsGuest(40_000);
  moveClock(fight.world, 0.95 * HOUR);
  expect(await fight.play(40, () => room()?.$className === 'MainRoom' && room().isReady)).toBe(true);
  // `world.ts` sends the ranking when a player joins and on request, so the client has to ask
  // again to see the new damage.
  bosses().getWorldBossInfo(0);
  await fight.play(0.5);
  const ranked = bosses()
    .items.get(1)!
    .getRankList()
    .map(({ rid }) => rid);
  expect(ranked).toEqual(expect.arrayContaining([Player.in!.rid, guest.rid]));
  // The pattern doesn't match 世界首领积分奖励, the title of the mail for unclaimed points, so such a mail
  // can't distort the count.
  const prizes = [server(), guest.player].map(player =>
    mailsOf(player).filter(title => /讨伐奖励/.test(title)),
  );
  expect(prizes.map(({ length }) => length)).toEqual([1, 1]);
  expect([Player.in!.worldBossCount, Player.in!.worldBossAwardIsGot]).toEqual([4, true]);
  // Sets the points directly, so that the reward doesn't depend on the damage dealt. The change of
  // day then moves the 200 points to `worldBossLastPoint` and makes them claimable.
  guest.player.props.worldBossPoint = 200;
  moveClock(fight.world, 24 * HOUR);
  const { props } = guest.player;
  expect([props.worldBossLastPoint, props.worldBossAwardIsGot, props.worldBossPoint]).toEqual([
    200,
    false,
    0,
  ]);
  // Asks twice on purpose: the first answer must have code 0, and the second must be a refusal.
  guest.ask('getWorldBossAward');
  guest.ask('getWorldBossAward');
  const [first, second] = guest.told('onGetWorldBossAward');
  expect([first[0], second[0] !== 0, props.worldBossAwardIsGot]).toEqual([0, true, true]);
});

test('sells revivals only to dead players, and raises the price each time', async () => {
  const fall = () => {
    for (const hero of room().heroList)
      if (hero.hold) sharedBattleOf(server())!.suffer(server(), hero.$eid, 1e9);
  };
  const returns: unknown[] = [];
  // The first round asks while the heroes still stand, so it costs nothing. The next two cost 10
  // and 20: 35 becomes 25, then 5. The last price is more than 5, so the heroes stay dead and the
  // count stays at 2.
  for (const isDown of [false, true, true, true]) {
    if (isDown) fall();
    await fight.play(2);
    bosses().reqWorldBossRelive();
    await fight.play(2);
    returns.push([Player.in!.bindIngot, room().isAllDead(), room().reliveTime]);
  }
  expect(returns).toEqual([
    [35, false, 0],
    [25, false, 1],
    [5, false, 2],
    [5, true, 2],
  ]);
});

test('sells no revivals after the boss has left', async () => {
  const battle = sharedBattleOf(guest.player)!;
  // The guest is dead and has enough money, which leaves the boss's departure as the reason for
  // the refusal.
  guest.player.props.bindIngot = 100;
  battle.fall(guest.player);
  battle.part();
  guest.ask('reqWorldBossRelive');
  expect([battle.isPlaying, guest.player.props.bindIngot]).toEqual([true, 100]);
});

test('delays a free revival that is requested before the waiting time is over', async () => {
  const battle = sharedBattleOf(guest.player)!;
  battle.fall(guest.player);
  await fight.play(10);
  // The request comes too early, but isn't lost: the guest revives later without asking again.
  battle.comeBack(guest.player);
  expect(battle.isDown(guest.player)).toBe(true);
  await fight.play(5);
  expect(battle.isDown(guest.player)).toBe(false);
});

test('announces the mailed reward when the player has left the room', async () => {
  strikeAsGuest(1e9);
  await fight.play(4);
  const heard = () => guest.told('onCommonRet').flat().includes(codeOf('hunt_won'));
  expect([guest.told('onPass').length, heard()]).toEqual([1, false]);
  // `onPass` has already told the guest about the victory in the room. The separate message about
  // the reward must wait until the guest leaves.
  sharedBattleOf(guest.player)!.leave(guest.player);
  await fight.play(4);
  expect(heard()).toBe(true);
});

test.each([
  ['others kill the boss', () => strikeAs(server(), 1e9)],
  ['the connection is lost', () => guest.leave()],
])('refunds the challenge if %s while the room loads', (_, end) => {
  const { props } = guest.player;
  // Copies the number before `end` runs, because `props` changes in place: 4 after the challenge
  // was paid, 5 after the refund.
  const { worldBossCount } = props;
  end();
  expect([worldBossCount, props.worldBossCount]).toEqual([4, 5]);
});

test('starts a new fight while a player still views the result of the previous one', async () => {
  strikeAsGuest(1e9);
  Player.in!.exitScene();
  await fight.play(20, () => room()?.$className === 'MainRoom');
  // The dead boss returns when the next window opens. Meanwhile, the first guest hasn't been told
  // to leave the old battle, which must not block the new one.
  moveClock(fight.world, nextWindow(fight.world, CYCLE) - now(fight.world));
  const later = new Guest(fight.world, '小蓝', { level: 50 });
  setFunction(later.player, CYCLE, 1);
  later.ask('challengeWorldBoss', 1);
  expect(sharedBattleOf(later.player)?.isPlaying).toBe(true);
});
