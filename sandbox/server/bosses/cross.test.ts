/*
 * Runs client and server together through an activity in which guilds fight a guard and then a
 * boss, starting from a shared city. Client calls go through `bosses()` and `own()`, while
 * `server()` reads or changes the server's side of the same player. Each test jumps the clock to
 * the activity's window and then plays on until the client reaches the expected room or city.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { Player } from '#player/Player';
import type { CityAgent } from '#scene/agents/CityAgent';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { townOf } from '../cities/Town';
import { moveClock, nextWindow, now } from '../clock';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { setFunction } from '../functions';
import { guildOf, guildsFor, join, remove } from '../guild/guilds';
import { personById } from '../people';
import { sharedBattleOf } from '../rooms/SharedBattle';
import { codeOf } from '../tables';

// Loads the client's modules for their side effects alone; the result isn't used. Tests and
// similar files are excluded.
import.meta.glob(['../../../src/{features,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'], {
  eager: true,
});

const FUNCTION = 70_014;
const [GUARD, BOSS] = [100_100, 100_110];

let fight: Fight;
const server = () => fight.world.players[0];
const bosses = () => Player.in!._crossBoss!;
const city = () => SceneManager.in.city as any;
const own = () => city().playerSelf as CityAgent;
const npc = (npcId: number) => city().npcList.find((each: any) => each.npcId === npcId);
const inCity = () => !SceneManager.in.room && city()?.$className === 'CrossBossCity';
/**
 * Milliseconds until the next opening, to which the tests add an offset.
 */
const toWindow = () => nextWindow(server(), FUNCTION) - now(server());
const mails = (): { title: string }[] => (server().character.areas.mail as any).mails;
const prizes = (title: RegExp) => mails().filter(mail => title.test(mail.title)).length;

/**
 * Returns false if the battle room doesn't open while playing, which is how the tests recognize a
 * refusal.
 */
async function challenge(npcId: number): Promise<boolean> {
  own().doNpc(npc(npcId).$eid);
  return fight.play(4, () => SceneManager.in.room?.$className === 'CrossBossRoom');
}
/**
 * Uses the first foe and the first fighter of the player's team, with damage large enough to end
 * the fight in one strike.
 */
function fellBoss(): void {
  const battle = sharedBattleOf(server())!;
  const [boss] = battle.foes.keys();
  battle.strike(server(), battle.fighters.get(Player.in!.rid)!.team.eids[0], boss!, 1e12);
}

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  // 15 ingots pay for one revival, which costs 10, but not for a second.
  Object.assign(server().props, { level: 60, ingot: 0, bindIngot: 15 });
  setFunction(server(), FUNCTION, 1);
  // Joins the last guild in the list, so the first one is free for the change of guild in the last
  // test.
  join(personById(server(), server().character.rid)!, guildsFor(server()).at(-1)!);
  await fight.play(1);
});
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

test("lets players fight the boss only after the guard's death, then rewards the guilds and sends all players home", async () => {
  moveClock(server(), toWindow() - 30_000);
  await fight.play(1);
  expect(bosses().reqEnterCrossBossCity()).toBe(false);
  // Passes the opening, which was at most 30 seconds away.
  moveClock(server(), 31_000);
  await fight.play(1);
  expect(bosses().reqEnterCrossBossCity()).toBe(true);
  expect(await fight.play(3, inCity)).toBe(true);
  expect(bosses().getBossHpByNpcID(BOSS)).toBe(1);
  // The city is open, but fights are still refused during the forecast, which another minute ends.
  expect([await challenge(GUARD), bosses().isForecastTime > 0]).toEqual([false, true]);
  moveClock(server(), 60_000);
  // Kept while the guard is alive, for the late attack on it below.
  const fallen = npc(GUARD).$eid;
  // The elements are evaluated in order: the boss is refused while the guard lives, then the guard
  // accepts.
  expect([await challenge(BOSS), await challenge(GUARD)]).toEqual([false, true]);
  await fight.play(2);
  fellBoss();
  // Another player attacks the dead guard before it disappears.
  const late = new Guest(fight.world, '小红', { level: 60 });
  setFunction(late.player, FUNCTION, 1);
  join(personById(late.player, late.rid)!, guildsFor(server()).at(-1)!);
  late.ask('reqEnterCrossBossCity');
  const town = townOf(late.player)!;
  expect([town.doNpc(late.player, fallen), town.isAway(late.player)]).toEqual([
    codeOf('battle_target_die'),
    false,
  ]);
  expect(await fight.play(40, inCity)).toBe(true);
  expect([npc(GUARD), prizes(/鬼王/)]).toEqual([undefined, 1]);
  expect(bosses().getBossHpByNpcID(GUARD)).toBe(0);

  expect(await challenge(BOSS)).toBe(true);
  await fight.play(2);
  fellBoss();
  await fight.play(1);
  expect([prizes(/青蛟讨伐/), prizes(/青蛟击杀/), prizes(/帮会奖励/)]).toEqual([1, 1, 1]);
  bosses().getCrossBossPlayerRankList();
  bosses().getCrossBossLastPartyRankList();
  await fight.play(0.5);
  expect(bosses().showPlayerRankList[0].rid).toBe(Player.in!.rid);
  expect(bosses().myPartyRankLast).toMatchObject({ rank: 1, partyId: Player.in!.partyId });
  // The boss's death ends the stay in the city, and entering again has no effect.
  expect(await fight.play(90, () => SceneManager.in.room?.$className === 'MainRoom')).toBe(true);
  bosses().reqEnterCrossBossCity();
  await fight.play(2);
  expect(inCity()).toBe(false);
});

test('revives dead players when they pay or the waiting time is over', async () => {
  moveClock(server(), toWindow() + 61_000);
  await fight.play(1);
  bosses().reqEnterCrossBossCity();
  await fight.play(3, inCity);
  const seen: unknown[] = [];
  // Kind 1 pays at once, kind 2 is free but has to wait.
  for (const kind of [1, 2]) {
    await challenge(GUARD);
    await fight.play(2);
    const battle = sharedBattleOf(server())!;
    battle.fall(server());
    expect(await fight.play(40, inCity)).toBe(true);
    const wasDead = bosses().isDead;
    // Tries the free revival too early, so the player must still be dead afterwards.
    bosses().reliveCrossBoss(2);
    await fight.play(0.5);
    const isStillDead = bosses().isDead;
    if (kind === 2) moveClock(server(), 30_000);
    bosses().reliveCrossBoss(kind);
    await fight.play(0.5);
    seen.push([wasDead, isStillDead, bosses().isDead, Player.in!.bindIngot]);
  }
  // The first round pays 10 of 15 ingots; the second waits 30 seconds and leaves the 5 untouched.
  expect(seen).toEqual([
    [true, true, false, 5],
    [true, true, false, 5],
  ]);
  // The activity ends during the fight. The player loses, but revives for free.
  await challenge(GUARD);
  await fight.play(2);
  // Jumps 50 minutes, past the end of the activity.
  moveClock(server(), 3_000_000);
  expect(await fight.play(40, inCity)).toBe(true);
  expect([bosses().isDead, server().props.bindIngot]).toEqual([false, 5]);
});

test('tells players after their duel that the activity has ended, and then sends them home', async () => {
  moveClock(server(), toWindow() + 61_000);
  await fight.play(1);
  bosses().reqEnterCrossBossCity();
  await fight.play(3, inCity);
  const { rid } = townOf(server())!.figures.find(({ person }) => person.isMadeUp)!.person;
  own().hall.doAgent(rid);
  await fight.play(3);
  const told = vi.spyOn(Prompt, 'msgId');
  moveClock(server(), 3_000_000);
  // Plays on after the end to show that the duel goes on undisturbed and no message appears yet.
  await fight.play(45);
  expect([SceneManager.in.room?.$className, told.mock.calls]).toEqual(['PKRoom', []]);
  sharedBattleOf(server())!.end(new Set([1]));
  expect(await fight.play(30, () => SceneManager.in.room?.$className === 'MainRoom')).toBe(true);
  expect(told.mock.calls).toEqual([[codeOf('cross_boss_over')]]);
});

test('counts damage for the guild to which the player belonged when dealing it', async () => {
  moveClock(server(), toWindow() + 61_000);
  await fight.play(1);
  bosses().reqEnterCrossBossCity();
  expect(await fight.play(3, inCity)).toBe(true);
  expect(await challenge(GUARD)).toBe(true);
  await fight.play(2);
  fellBoss();
  const me = personById(server(), server().character.rid)!;
  // Changes the guild after the damage is dealt; the ranking must still credit the former one.
  const former = guildOf(me)!;
  remove(me, former, me);
  join(me, guildsFor(server())[0]);
  bosses().getCrossBossPartyRankList();
  await fight.play(0.5);
  expect(bosses().partyRankList[0].partyId).toBe(former.id);
});
