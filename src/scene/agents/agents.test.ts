/*
 * Checks what the room agents send to the server and which events they raise, without a real
 * connection. Each test starts with a fresh RRoomAgent that has entered an RRoom, and its outgoing
 * calls are collected in `told`.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { RRoom } from '../RRoom';
import { SceneManager } from '../SceneManager';
import { changeProps, makeEntity, registerEntities } from '../testing';
import { RRoomAgent } from './RRoomAgent';
import { RSRoomAgent } from './RSRoomAgent';

let agent: RRoomAgent;
let told: unknown[][];

beforeEach(() => {
  useTables({ RoomData: [{ id: 100, roomName: 'RRoom' }] });
  stub('Player', { in: { rid: 1, isHold: () => true } });
  registerEntities({ RRoom, RRoomAgent, RSRoomAgent });
  agent = makeEntity('RRoomAgent', { rid: 1 });
  told = [];
  // Replaces the sending of calls, so that each one is stored as its name followed by its
  // arguments.
  agent.hall.callRpcMethod = ({ name }, _direct, values) => told.push([name, ...values]);
  agent.enterScene(makeEntity('RRoom').$eid);
});
afterEach(() => {
  SceneManager.in.onDisconnect();
  GameService.removeEntities();
});

test('an agent reports the loading progress once for each ten percent, and 100 when the map is ready', () => {
  // 3 stays in the first ten, 12.5 is sent as 12, 18 and 11 add nothing, and 97 is capped at 90,
  // which leaves nothing new for 100.
  for (const percent of [3, 12.5, 18, 11, 55, 97, 100]) agent.setProgress(percent);
  agent.setProgress(100, true);
  agent.setProgress(100, true);
  expect(told.map(([, percent]) => percent)).toEqual([12, 55, 90, 100]);
});

test('an agent reports the damage by monsters twice a second, and deadly hits immediately', () => {
  const pass = (ms: number) => {
    agent.onEnterFrame(ms);
    // Emptying `told` makes each pass return only the calls since the previous one.
    return told
      .splice(0)
      .map(([, list]) =>
        (list as { attackerEid: number; targetEid: number; hurt: number }[]).map(
          ({ attackerEid, targetEid, hurt }) => [attackerEid, targetEid, hurt],
        ),
      );
  };
  agent.monsterAttak(7, 1, 0, 10, false);
  agent.monsterAttak(7, 1, 0, 5, false);
  agent.monsterAttak(8, 1, 0, 1, false);
  // 450 of the 500 milliseconds have passed, so the next 100 trigger the report, in which both
  // hits of attacker 7 are added up to 15.
  expect(pass(450)).toEqual([]);
  expect(pass(100)).toEqual([
    [
      [7, 1, 15],
      [8, 1, 1],
    ],
  ]);
  // The interval runs out again, but an empty list isn't sent.
  expect(pass(2000)).toEqual([]);
  agent.monsterAttak(7, 2, 0, 99, true);
  // The deadly hit was already sent inside `monsterAttak`; these 10 milliseconds would be too
  // short for a timed report.
  expect(pass(10)).toEqual([[[7, 2, 99]]]);
});

test('the agents of players and robots raise an event when their target changes', () => {
  const choices: unknown[] = [];
  const listener = (choice: unknown) => choices.push(choice);
  App.addL(Events.targetChanged, listener);
  for (const each of [agent, makeEntity('RSRoomAgent', { rid: 2 })]) changeProps(each, { targetRid: 3 });
  App.removeL(Events.targetChanged, listener);
  expect(choices).toEqual([
    { rid: 1, targetRid: 3 },
    { rid: 2, targetRid: 3 },
  ]);
});
