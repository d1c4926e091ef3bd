/*
 * Plays story fights with the client's scenes and the server's world together. Each test starts
 * its own `Fight`, lets time pass with `fight.play`, and then compares the client's current room
 * with what the server has reported about finished stories. Requests go through `Player.in!.hall`,
 * while conditions such as the level are set directly on the server's player.
 */
import { afterEach, expect, test } from 'vitest';
import * as Events from '#framework/events';
import { EVENT_WAITS } from '#hud/plot/steps/waits';
import { App } from '#platform/core/App';
import { Player } from '#player/Player';
import type { PlotRoom } from '#scene/PlotRoom';
import { SceneManager } from '#scene/SceneManager';
import { Fight } from './core/fight.testing';
import { battleOf } from './rooms/Battle';

/** ID of the story that leads to the fight. */
const CALL = 20_990;

let fight: Fight;
afterEach(() => fight.end());

/**
 * Looks up the room on each call, because the client replaces it whenever the player moves. The
 * object can be of another class, which is why the tests check `$className`.
 */
const room = () => SceneManager.in.room as PlotRoom;

test('gives the reward of a story once, even if the client reports its end twice', async () => {
  fight = await Fight.start();
  const { props } = fight.world.players[0];
  const before = props.gold;
  // The reward is 500 gold, so a second payment would show up as 1000.
  for (const _ of [1, 2]) Player.in!.hall.finishPlot(20_000);
  await fight.play(0.5);
  expect(props.gold).toBe(before + 500);
});

test("offers a story again if the player can't enter its fight, loses it or leaves it", async () => {
  fight = await Fight.start();
  const [player] = fight.world.players;
  player.props.level = 40;
  const { hall, rid } = Player.in!;
  let done: readonly number[] = [];
  // Records the list of finished stories that the server sends. A story is offered again when its
  // ID is missing from that list.
  Object.assign(Player.in!, { onSyncPolt: (ids: number[]) => (done = ids) });
  const isCalled = async () => {
    // Two seconds are enough for the server's delay of one second before it offers a missed story
    // again.
    await fight.play(2);
    return [room().$className, !done.includes(CALL)];
  };
  const go = () => {
    // Marks the story as finished by hand, because the server confirms the end with `onFinishPlot`
    // and sends the list only when a story is forgotten.
    done = [CALL];
    hall.reqEnterPlotRoom(902);
    hall.finishPlot(CALL);
    return isCalled();
  };
  const leave = () => {
    room().getAgentByRid(rid)?.quit();
    return isCalled();
  };
  const { props } = battleOf(player)!.room as { props: { isBoss?: boolean } };
  // Puts the fight on the main stage at stake, so the server refuses to replace it with the story
  // fight.
  props.isBoss = true;
  expect(await go()).toEqual(['MainRoom', true]);
  props.isBoss = false;
  hall.challengeEverydayTower();
  await fight.play(1);
  expect(await go()).toEqual(['TowerRoom', true]);
  expect(await leave()).toEqual(['MainRoom', true]);
  expect(await go()).toEqual(['PlotRoom', false]);
  expect(await leave()).toEqual(['MainRoom', true]);
  // Refused attempts don't count, so this is the second fight begun. The server stops offering the
  // story after the third.
  await go();
  // After a defeat, the player leaves automatically.
  room().getAgentByRid(rid)!.allHeroDie(rid);
  // The server sends the player home 3 seconds after a defeat.
  await fight.play(4);
  expect([...(await isCalled()), room().isOver]).toEqual(['MainRoom', true, false]);
  expect(fight.faults).toEqual([]);
});

test('sends the events of the fight to the story, and ends the fight', async () => {
  fight = await Fight.start();
  fight.world.players[0].props.level = 30;
  const heard: string[] = [];
  const hear = ({ event }: { event: string }) => heard.push(event);
  App.addL(Events.plotEventRaised, hear, hear);
  Player.in!.hall.reqEnterPlotRoom(902);
  await fight.play(1);
  expect([room().$className, room().isLoadEnd, room().isReady]).toEqual(['PlotRoom', true, false]);
  // The story has shown its pictures, so the fight can start.
  room().isEffectEnd = true;
  room().checkStartBattle();
  expect(room().isReady).toBe(true);

  // Waits up to 20 seconds until a hero has a target, so that the pause begins in the middle of
  // the fight.
  await fight.play(20, () => room().heroList.some(({ ai }) => ai?.target));
  SceneManager.in.startBattleWait();
  await fight.play(0.5);
  expect(room().heroList.filter(hero => hero.state === 2)).toEqual([]);
  // The fight has to go on, or its final event would not arrive below.
  SceneManager.in.stopBattleWait();

  expect(await fight.play(300, () => heard.includes('ZDJSH'))).toBe(true);
  // Checks only that these events occurred, not their order, and allows others.
  expect(heard).toEqual(expect.arrayContaining(['ZJRCH', 'WJRCH', 'BOSSRCH']));
  expect(room().isOver).toBe(true);
  // A story that only now starts to wait for these events continues immediately.
  expect([EVENT_WAITS.get('BOSSRCH')?.holds?.(), EVENT_WAITS.get('ZDJSH')?.hasCome?.()]).toEqual([
    true,
    true,
  ]);
  room().getAgentByRid(Player.in!.rid)?.quit();
  await fight.play(1);
  expect(room().$className).toBe('MainRoom');
  App.removeL(Events.plotEventRaised, hear, hear);
  expect(fight.faults).toEqual([]);
});
