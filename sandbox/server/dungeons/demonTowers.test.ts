/*
 * Plays both towers from the client's side against a running server, and compares what the two
 * sides hold afterwards. The same two scenarios run for each tower: the full cycle of calling,
 * losing to, defeating and waiting for a boss, and a lost connection during a fight. Each step
 * builds on the power and the bag left by the step before, so the order within a test matters.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { countOf, give } from '../bag';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { openAll } from '../functions';

// Loads the components of the towers and the bag.
import.meta.glob(
  ['../../../src/{features/dungeons,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'],
  {
    eager: true,
  },
);

let fight: Fight;
// Also fails a test whose own expectations passed if the fight collected faults on the way.
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

/**
 * The server's entity of the player. Player.in is the client's counterpart, which gets changes
 * only after some time was played.
 */
const server = () => fight.world.players[0];
const room = () => SceneManager.in.room as any;

const towers = [
  {
    name: 'DarkTower',
    power: 'darkTowerPower',
    itemId: 40,
    // These are functions because the client's player doesn't exist yet when this table is built.
    tower: () => Player.in!._darkTower!,
    call: (id: number) => Player.in!._darkTower!.reqDarkTowerBoss(id),
    take: () => Player.in!._darkTower!.reqGetDarkTowerAward(),
  },
  {
    name: 'SoulTower',
    power: 'soulTowerPower',
    itemId: 1085,
    tower: () => Player.in!._soulTower!,
    call: (id: number) => Player.in!._soulTower!.reqSoulTowerBoss(id),
    take: () => Player.in!._soulTower!.reqGetSoulTowerAward(),
  },
] as const;

test.each(towers)(
  "$name: a called boss costs power, gives rewards to the tower's bag, and can be called again after an hour",
  async mode => {
    const { name, power, itemId, tower, call, take } = mode;
    fight = await Fight.start();
    vi.spyOn(UI.in, 'openUI').mockReturnValue();
    server().props.level = 90;
    openAll(server());
    await fight.play(1);
    tower().reqEnterDefaultTower();
    const isThere = () => room()?.$className === `${name}Room` && room().isReady;
    expect(await fight.play(5, isThere)).toBe(true);
    const stage = tower().getData()!;
    expect(stage.id).toBe(tower().getMaxId());

    // Calls a boss, and loses the fight. The heroes then revive without a reward.
    call(1);
    await fight.play(3);
    // The day starts with 60 power and the call costs 10, so 50 is left.
    expect([tower().inBoss, Player.in![power]]).toEqual([true, 50]);
    // Sets the health of all heroes to 0 before the first check, so that no check finds a hero
    // still standing.
    for (const hero of room().heroList) hero.props.setPropValue('hp', 0);
    for (const hero of room().heroList) hero.checkDead();
    expect(await fight.play(5, () => !tower().inBoss)).toBe(true);
    await fight.play(1);
    expect(room().heroList.every((hero: any) => !hero.isDead)).toBe(true);
    expect(tower().bagList).toEqual([]);

    server().props.level = 100;
    // The boss can be called again at once, because the waiting time starts with a kill and not
    // with a defeat.
    call(1);
    expect(await fight.play(200, () => tower().bagList.length > 0)).toBe(true);
    await fight.play(1);
    const boss = stage.getItem(1)!;
    expect([tower().inBoss, Player.in![power], boss.isReady]).toEqual([false, 40, false]);
    // The boss was just killed, so this call is refused, and the power stays at 40.
    call(1);
    await fight.play(1);
    expect([tower().inBoss, Player.in![power]]).toEqual([false, 40]);
    // The clock moves in milliseconds: 3,600,000 are one hour.
    moveClock(server(), 3_600_000);
    await fight.play(0.5);
    expect(boss.isReady).toBe(true);

    // Requests the items in the tower's bag twice. The second request has no effect, because the bag is already empty.
    const { id } = tower().bagList[0];
    const held = countOf(server(), id);
    take();
    take();
    await fight.play(0.5);
    expect([tower().bagList.length, countOf(server(), id) > held]).toEqual([0, true]);

    // The player can use ten items per day to restore the power for calling bosses.
    give(server(), [{ id: itemId, num: 12 }]);
    await fight.play(0.5);
    // Eleven is more than the daily limit of ten. The request is refused as a whole, so neither
    // the power nor the number of items changes.
    tower().reqUseItem(11);
    await fight.play(0.5);
    expect([Player.in![power], countOf(server(), itemId)]).toEqual([40, 12]);
    tower().reqUseItem(10);
    await fight.play(0.5);
    // Ten items add 20 power each: 40 + 200 = 240.
    expect([Player.in![power], tower().usingItem]).toEqual([240, false]);

    Player.in!.exitScene();
    expect(await fight.play(10, () => room()?.$className === 'MainRoom' && room().isReady)).toBe(true);
  },
);

test.each(towers)(
  '$name: refunds the power for calling a boss if the player loses the connection during the fight',
  async mode => {
    const { name, power, tower, call } = mode;
    fight = await Fight.start();
    vi.spyOn(UI.in, 'openUI').mockReturnValue();
    server().props.level = 90;
    openAll(server());
    await fight.play(1);
    tower().reqEnterDefaultTower();
    expect(await fight.play(5, () => room()?.$className === `${name}Room` && room().isReady)).toBe(true);
    const { [power]: before } = server().props;
    call(1);
    await fight.play(0.5);
    expect(server().props[power]).toBeLessThan(before);
    // The boss is still alive here, so leaving the room has to give back the cost.
    fight.disconnect();
    await fight.connect();
    // Asks for the server's player again instead of using one from before the disconnection.
    expect(server().props[power]).toBe(before);
  },
);
