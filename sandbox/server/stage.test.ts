/*
 * Plays stage rounds with the client's scene classes against the sandbox server and checks both
 * sides. The tests share `fight`, which each of them starts and `afterEach` ends. `fight.play`
 * advances the fight for a limited time and tells whether its condition came true before that. To
 * reach a certain round, a test changes the player's props on the server and then quits the room,
 * so that the next room is built from the new values.
 */
import { afterEach, expect, test } from 'vitest';
import { EntityManager } from '#platform/core/entity/EntityManager';
import { TimerManager } from '#platform/core/TimerManager';
import { Player } from '#player/Player';
import type { LRoomAgent } from '#scene/agents/LRoomAgent';
import { battleWait } from '#scene/battleWait';
import type { MainRoom } from '#scene/MainRoom';
import { SceneManager } from '#scene/SceneManager';
import { rounds } from '../content/stages';
import { countOf } from './bag';
import { Fight } from './core/fight.testing';
import { winRound } from './stage';

let fight: Fight;
afterEach(() => fight.end());

/**
 * These are functions because a new round replaces the room and its agent. A stored reference
 * would go on pointing to the old ones.
 */
const room = () => SceneManager.in.room as MainRoom;
const agent = () => room()?.getAgentByRid(Player.in!.rid) as LRoomAgent;
const server = () => fight.world.players[0];

/** Waits until the boss is available, calls the boss, and waits for the end of the fight. Returns the room's status. */
async function finishRound(): Promise<number> {
  // Checks the result of the wait, so a boss that never becomes available fails here and not in a
  // later step.
  expect(await fight.play(90, () => room().bossCanChallenge)).toBe(true);
  expect(agent().reqBoss()).toBe(true);
  const { boss } = rounds.find(({ id }) => id === room().mainRoundId)!;
  await fight.play(5, () => room().monsterList.some(({ heroId, isBoss }) => isBoss && heroId === boss));
  expect(room().monsterList.some(({ isBoss }) => isBoss)).toBe(true);
  await fight.play(100, () => room().isOver);
  // The tests expect 3 after a victory and 4 after a defeat.
  return room().status;
}

test('leads a new player to the second round, and gives the drops of the first', async () => {
  fight = await Fight.start();
  const first = room();
  // At the start of a round the boss can't be called yet, so the request has to return false.
  expect([first.serialNumber, first.bossCanChallenge, agent().reqBoss(false)]).toEqual([1, false, false]);
  expect(await finishRound()).toBe(3);
  // The next round starts automatically after the slow motion and the drops.
  expect(await fight.play(10, () => room() !== first && room().isReady)).toBe(true);
  await fight.play(1);
  // The size of 1 shows that the first room has left the scene manager, and isn't just marked as
  // removed.
  expect([room().serialNumber, first.$isRemoved, SceneManager.in.scenes.size]).toEqual([2, true, 1]);
  expect(room().heroList).toHaveLength(2);
  expect([Player.in!.maxRoundId, Player.in!.stageHelp!.nextCopyData.serialNumber]).toEqual([rounds[0].id, 2]);
  expect(Player.in!.level).toBeGreaterThan(1);
  expect(countOf(server(), 101)).toBeGreaterThanOrEqual(5);
  expect(fight.faults).toEqual([]);
});

test('keeps the heroes in front of the boss', async () => {
  fight = await Fight.start(3);
  // With `rounds[3]` as the highest round won, the next room plays `rounds[4]`, so the level is
  // based on that entry.
  Object.assign(server().props, { maxRoundId: rounds[3].id, level: rounds[4].level + 3, upAvatarId: 1 });
  agent().quit();
  await fight.play(1);
  await fight.play(90, () => room().bossCanChallenge);
  agent().reqBoss();
  let steps = 0;
  let passed = 0;
  await fight.play(40, () => {
    const boss = room().monsterList.find(({ isBoss, isDead }) => isBoss && !isDead);
    if (boss?.isEntend) steps++;
    if (boss?.isEntend && room().heroList.some(({ x }) => x > boss.x - 40)) passed++;
    return room().isOver;
  });
  // Makes sure that the ratio below rests on enough steps. Without any step it would be 0 / 0.
  // With 400 steps, 19 may be beyond the line, but 20 are too many.
  expect(steps).toBeGreaterThan(200);
  expect(passed / steps).toBeLessThan(0.05);
});

test('puts a new soldier at the position of the dead one, with full health', async () => {
  fight = await Fight.start(3);
  Object.assign(server().props, { maxRoundId: rounds[3].id, level: 60, upSoldierId: 1 });
  agent().quit();
  await fight.play(1);
  await fight.play(90, () => room().bossCanChallenge);
  agent().reqBoss();
  await fight.play(2);
  const soldier = () => room().getPlayerSoldier(Player.in!.rid)!;
  const former = soldier();
  // Sets the health without calling `checkDead`, so the soldier is still in its place when the
  // server changes the soldier's id.
  former.props.setPropValue('hp', 0);
  // Read before the change, since the new soldier has to appear at this height.
  const { y } = former;
  server().props.upSoldierId = 2;
  await fight.play(0.2);
  expect(soldier()).not.toBe(former);
  const { props } = soldier();
  expect([soldier().y, props.gv('hp')]).toEqual([y, props.gv('maxHp')]);
  // Both heroes die, so the fight is lost.
  const avatar = room().getPlayerAvatar(Player.in!.rid)!;
  // Calls `soldier()` again, because `former` is no longer the one in the fight. The avatar and
  // the soldier both have to die for a defeat.
  for (const hero of [avatar, soldier()]) {
    hero.props.setPropValue('hp', 0);
    hero.checkDead();
  }
  await fight.play(1);
  expect(room().isFail).toBe(true);
});

test('revives heroes who have died before the boss appears', async () => {
  fight = await Fight.start(3);
  await fight.play(90, () => room().bossCanChallenge);
  // Takes each hero through the whole death before the boss is called, so that the request itself
  // has to bring them back.
  for (const hero of room().heroList) {
    hero.props.setPropValue('hp', 0);
    hero.checkDead();
    hero.dead();
  }
  agent().reqBoss();
  expect(await fight.play(5, () => room().monsterList.some(({ isBoss }) => isBoss))).toBe(true);
  // Checks the heroes and the room's record of the dead separately, as a revived hero could still
  // be listed there.
  expect(room().heroList.map(({ isDead }) => isDead)).toEqual([false, false]);
  expect(room().deadHeros.size).toBe(0);
});

test('lets a player without equipment lose to the boss and repeat the round', async () => {
  fight = await Fight.start();
  // Winning `rounds[8]`, the ninth round, makes the tenth the next one. The level fits that round,
  // so the missing equipment decides the fight.
  Object.assign(server().props, { maxRoundId: rounds[8].id, level: rounds[9].level });
  agent().quit();
  await fight.play(1);
  const lost = room();
  expect(lost.serialNumber).toBe(10);
  expect(await finishRound()).toBe(4);
  // Compares the room objects, because the repeated round has the same serial number as the lost
  // one.
  expect(await fight.play(20, () => room() !== lost)).toBe(true);
  expect(room().serialNumber).toBe(10);
  await fight.play(2);
  expect(room().heroList.every(({ isDead }) => !isDead)).toBe(true);
  expect(fight.faults).toEqual([]);
});

test('keeps the progress of a round while the player is elsewhere', async () => {
  fight = await Fight.start();
  await fight.play(90, () => room().power >= 5);
  const { power } = room();
  Player.in!.hall.enterCity(1, 0);
  await fight.play(1);
  Player.in!.enterLocal(1);
  await fight.play(1);
  // The first value proves that the wait above reached a power of 5. If it had run out at 0, the
  // second comparison would pass without showing anything.
  expect([power >= 5, room().power >= power]).toEqual([true, true]);

  // The player leaves during the boss fight. One more kill is then enough to call the boss again.
  await fight.play(90, () => room().bossCanChallenge);
  agent().reqBoss();
  await fight.play(1);
  Player.in!.hall.enterCity(1, 0);
  await fight.play(1);
  Player.in!.enterLocal(1);
  await fight.play(1);
  // Leaving the boss fight may cost one point of power at most.
  expect(room().power).toBeGreaterThanOrEqual(room().bossPower - 1);
  expect(await finishRound()).toBe(3);
});

test('ends a boss fight at the time limit, which a pause extends', async () => {
  fight = await Fight.start();
  await fight.play(90, () => room().bossCanChallenge);
  agent().reqBoss();
  await fight.play(2);
  // Units don't attack while `waiting` is set, so nobody wins.
  const { timeout } = room();
  // `fight.play` evaluates this condition again and again, which keeps `waiting` set throughout
  // the fight.
  const hold = () => {
    room().waiting = true;
    return room().isOver;
  };
  SceneManager.in.startBattleWait();
  // Plays 10 longer than the whole time limit, so a clock that ran on during the pause would end
  // the fight here.
  expect(await fight.play(timeout + 10, hold)).toBe(false);
  SceneManager.in.stopBattleWait();
  // Part of the limit was used before the pause, so a further `timeout` is enough to reach the
  // end.
  expect(await fight.play(timeout, hold)).toBe(true);
  expect(room().isFail).toBe(true);
});

test('repeats the last round of a chapter until the player enters the next chapter', async () => {
  fight = await Fight.start();
  const { props } = server();
  // `rounds[9]` is round 10, the last of its chapter. Level 13 is one too low for the next
  // chapter, which the change to 14 below shows.
  props.maxRoundId = rounds[9].id;
  props.level = 13;
  agent().quit();
  await fight.play(1);
  const { stageHelp } = Player.in!;
  expect([room().serialNumber, room().lastRound, stageHelp!.canEnter()]).toEqual([10, true, false]);
  // Tries to enter although `canEnter` is false. The room has to stay at round 10.
  stageHelp!.enterNewChapter();
  await fight.play(1);
  expect(room().serialNumber).toBe(10);
  props.level = 14;
  await fight.play(1);
  expect(stageHelp!.canEnter()).toBe(true);
  stageHelp!.enterNewChapter();
  await fight.play(1);
  // The player is now in chapter 2, so the next chapter on offer is 3.
  expect([room().serialNumber, room().lastRound, stageHelp!.getNextChapterInfo()?.id]).toEqual([
    11,
    false,
    3,
  ]);
});

test('offers no boss after the last round, and explains this in a mail', async () => {
  fight = await Fight.start();
  const last = rounds.at(-1)!;
  // A chapter has ten rounds, so the number of rounds divided by 10 is the number of the last
  // chapter.
  Object.assign(server().props, {
    maxRoundId: rounds.at(-2)!.id,
    mainChapterId: rounds.length / 10,
    level: 99,
  });
  // Records the victory directly on the server, which spares the test the last boss fight.
  winRound(server(), last);
  agent().quit();
  await fight.play(1);
  const { stageHelp } = Player.in!;
  const { mails } = server().character.areas.mail as { mails: { text: string }[] };
  expect([
    room().mainRoundId,
    room().lastRound,
    stageHelp!.getNextChapterInfo(),
    stageHelp!.canEnter(),
  ]).toEqual([last.id, true, undefined, false]);
  // Exactly one mail has to arrive, so a repeated message fails as well as a missing one.
  expect(mails.filter(({ text }) => text.includes('主线到此圆满'))).toHaveLength(1);
  // The player can still fight monsters for experience.
  const { exp } = server().props;
  expect(await fight.play(60, () => server().props.exp > exp)).toBe(true);
});

/** Events that can interrupt a fight at any time. */
const interruptions: Record<string, () => unknown> = {
  async 'the connection is lost'() {
    fight.disconnect();
    // Stays offline for a random time below 3, so the new connection meets the old scene in
    // different states.
    await fight.play(Math.random() * 3);
    await fight.connect();
  },
  'the player leaves': () => agent()?.quit(),
  'the player leaves twice'() {
    // The second call may come while the first is still being handled. The test of random
    // interruptions filters out the refusal that this can cause.
    agent()?.quit();
    agent()?.quit();
  },
  async 'a story pauses the fight'() {
    SceneManager.in.startBattleWait();
    await fight.play(Math.random());
    SceneManager.in.stopBattleWait();
  },
  'the player levels up': () => server().props.level++,
  'the player challenges the boss': () => agent()?.reqBoss(false),
  'the phone sleeps': () => fight.play(20, undefined, 10_000),
  async 'the player visits the city'() {
    Player.in!.hall.enterCity(1, 0);
    await fight.play(Math.random() * 2);
    Player.in!.enterLocal(1);
  },
  'all heroes die'() {
    // Leaves one point of health, so that the deaths come from the fight itself. An interruption
    // can also come while there is no room, hence the empty list.
    for (const hero of room()?.heroList ?? []) hero.props.setPropValue('hp', 1);
  },
};

/**
 * Falls back to 40 if the variable is missing, zero or not a number.
 */
const FIGHTS = Number(process.env.FIGHTS) || 40;

test(`${FIGHTS} fights continue after random interruptions`, async () => {
  const stuck: string[] = [];
  for (let seed = 1; seed <= FIGHTS; seed++) {
    fight = await Fight.start(seed);
    const { props } = server();
    // An index from 0. For 12, the player has won `rounds[11]` and is in chapter 2; for 0, no
    // round has been won and the chapter is 1.
    const serial = Math.floor(Math.random() * rounds.length);
    props.maxRoundId = serial ? rounds[serial - 1].id : 0;
    props.mainChapterId = 1 + Math.floor(serial / 10);
    props.level = rounds[serial].level + 3;
    agent().quit();
    const names = Object.keys(interruptions);
    const done: string[] = [];
    for (let i = 0; i < 4; i++) {
      await fight.play(Math.random() * 12);
      done.push(names[Math.floor(Math.random() * names.length)]);
      // Some interruptions return a promise and others a plain value, and `await` accepts both.
      await interruptions[done[i]]();
    }
    // Read after the last interruption, so that experience gained earlier doesn't count as a sign
    // that the fight goes on.
    const { exp } = server().props;
    // Waits until the player gains experience. A boss fight gives none, so this can take as long as its time limit.
    const goesOn = await fight.play(rounds[serial].timeout + 30, () => server().props.exp !== exp);
    // Ignores the message about the second request to leave, which is refused.
    const faults = fight.faults.filter(line => !String(line).startsWith('LRoomAgent.quit refused'));
    // Collects the failures so that the remaining fights still run. The text names the seed and
    // the interruptions in their order.
    if (!goesOn || faults.length) stuck.push(`${seed}: ${done.join(', ')}; ${faults.join(' | ')}`);
    // Leaves the last fight to `afterEach`, which would otherwise end it a second time.
    if (seed < FIGHTS) fight.end();
  }
  expect(stuck).toEqual([]);
}, 1e7);

/** Returns the active timers as texts, for the message of a failed test. */
function timersLeft(): string[] {
  // The fake `setTimeout` carries its clock as a property. The clock may have no `timers` yet,
  // which gives an empty list below.
  const { timers } = (setTimeout as unknown as { clock: { timers?: Record<string, any> } }).clock;
  return Object.values(timers ?? {}).map(
    ({ type, delay, interval, func }) => `${type} ${interval ?? delay} ms: ${func}`,
  );
}

test('leaves no entities and timers behind, however a scene ends', async () => {
  fight = await Fight.start();
  // Takes plain counts, so that two moments can be compared with `toEqual`.
  const left = () => ({
    entities: (EntityManager.instance as any).entities.size,
    scenes: SceneManager.in.scenes.size,
    tasks: (TimerManager as any)._taskMap.size,
    waiting: battleWait().length,
  });
  let first: ReturnType<typeof left> | undefined;
  // The remainders vary how a scene ends. Round 0 quits and waits briefly before the connection is
  // lost, round 3 loses it right after quitting, and round 4 plays on without quitting.
  for (let round = 0; round < 20; round++) {
    await fight.play(round % 5);
    if (round % 3 === 0) agent().quit();
    if (round % 4 === 0) await fight.play(0.05);
    fight.disconnect();
    // Gives the client time to clean up after the lost connection before anything is counted.
    await fight.play(15);
    // The first round sets the standard. Tasks that exist permanently are therefore accepted, but
    // a number that grows from round to round fails.
    first ??= left();
    expect(left()).toEqual(first);
    await fight.connect();
  }
  // Equal counts alone could hide something left behind in each round, so the standard itself has
  // to be zero here. Tasks are left out, since some may remain.
  expect(first).toMatchObject({ entities: 0, scenes: 0, waiting: 0 });
  // The loop ends with a new connection, which has to be closed before the timers are checked.
  fight.disconnect();
  await fight.play(15);
  expect(timersLeft()).toEqual([]);
});
