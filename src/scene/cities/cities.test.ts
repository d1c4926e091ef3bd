/*
 * Checks how players walk in a city, what happens when they reach an NPC, and how automatic tasks
 * choose their targets. Real cities, agents and NPCs run on small tables, while the player, the
 * tasks and the prompts are stubs. `enter` has to come first in a test, because it creates the
 * `city` and `me` that the other helpers use. Time passes only through `step` or direct calls of
 * `onEnterFrame`. Outgoing calls are collected in `told` and messages to the player in `events`,
 * so the tests compare these lists with the positions and targets of the figures.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { type CityAgent, LCityAgent, RCityAgent } from '../agents/CityAgent';
import { SceneManager } from '../SceneManager';
import { STEP_TIME } from '../steps';
import { makeEntity, registerEntities } from '../testing';
import type { City } from './City';
import { Npc } from './Npc';
import { PartyCity } from './PartyCity';
import { RCity } from './RCity';

/**
 * IDs of the rows in NpcData below. The rows differ in `type`, `battleId` and `canBeAttack`, which
 * decide between a request and a refusal.
 */
const HERB = 1;
const WOLF = 2;
const GUARD = 3;
const UNREADY = 4;
/**
 * Task IDs, which reach the code through SystemParamData. A task counts as received as long as its
 * ID is in `tasks`.
 */
const PICK = 11;
const KILL = 12;

let city: City;
let me: CityAgent;
let told: unknown[][];
let events: unknown[];
let tasks: Set<number>;

function enter(kind: 'RCity' | 'PartyCity', x = 100, y = 500): void {
  city = makeEntity(kind, { cityId: 1 });
  me = makeEntity(kind === 'RCity' ? 'RCityAgent' : 'LCityAgent', { rid: 1, avatarId: 1 });
  // Records the name and the values of each call instead of sending it. This has to be in place
  // before the agent enters the scene and moves, so that no call gets past the list.
  me.hall.callRpcMethod = ({ name }, _direct, values) => told.push([name, ...values]);
  me.enterScene(city.$eid);
  me.onClientLocation(x, y, 0, true);
}
function npc(npcId: number, x: number, y: number): Npc {
  const made: Npc = makeEntity('Npc', { npcId });
  made.onClientLocation(x, y, 0, true);
  made.enterScene(city.$eid);
  return made;
}
const other = (x: number, y = 500): CityAgent => {
  const agent: CityAgent = makeEntity('RCityAgent', { rid: 2, avatarId: 1 });
  agent.enterScene(city.$eid);
  agent.onClientLocation(x, y, 0, true);
  return agent;
};
/**
 * Advances only the player's own agent. Other figures stay where they are unless a test calls
 * their `onEnterFrame` itself.
 */
const step = (count = 1, dt = STEP_TIME) => {
  for (let i = 0; i < count; i++) me.onEnterFrame(dt);
};
const calls = (...names: string[]) => told.filter(([name]) => names.includes(String(name)));

beforeEach(() => {
  told = [];
  events = [];
  // Both tasks run by default. The stub of TaskCon looks into this set at each call, so a test can
  // finish a task midway by deleting its ID.
  tasks = new Set([PICK, KILL]);
  registerEntities({ RCity, PartyCity, LCityAgent, RCityAgent, Npc });
  useTables({
    AvatarData: [{ id: 1, heroId: 1 }],
    CitySceneData: [{ id: 1, mapId: 1 }],
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 1, moveSpeedX: 13, moveSpeedY: 8 }],
    MapData: [{ id: 1, mapWide: 1340, roadTop: 400, roadFloor: 800 }],
    NpcData: [
      { id: HERB, type: 2, mineTime: 3 },
      { id: WOLF, type: 0, battleId: 1, canBeAttack: true },
      { id: GUARD, type: 5 },
      { id: UNREADY, type: 1, canBeAttack: true },
    ],
    RoomData: [{ id: 201, roomName: 'PartyCity' }],
    SystemParamData: { PARTY_PICK_TASK_ID: PICK, PARTY_KILL_TASK_ID: KILL },
  });
  // Only the agent with `rid` 1, which `enter` creates, belongs to the player. Agents from `other`
  // have `rid` 2 and count as other players.
  const isHold = ({ prid }: { prid: number }) => prid === 1;
  stub('Player', { in: { rid: 1, name: 'me', partyName: '', isHold } });
  stub('TaskCon', { in: { getTaskInfo: (id: number) => ({ received: tasks.has(id) }) } });
  stub('Prompt', { msgId: (key: string) => events.push(key) });
});
afterEach(() => {
  SceneManager.in.onDisconnect();
  GameService.removeEntities();
  vi.restoreAllMocks();
});

describe('walking', () => {
  test('the player walks horizontally, then vertically, and stops exactly at the target', () => {
    enter('RCity');
    me.moveToTarget({ x: 130, y: 520, z: 0 });
    // With 13 pixels per step, x goes 113, 126 and then 130 instead of 139. Only then does y
    // change by 8 per step: 508, 516, and 520 instead of 524. The seventh step shows that the
    // player stays there.
    const way = Array.from({ length: 7 }, () => {
      step();
      return `${me.x} ${me.y}`;
    });
    expect(way).toEqual(['113 500', '126 500', '130 500', '130 508', '130 516', '130 520', '130 520']);
    expect(calls('move', 'synPos')).toEqual([
      ['move', 130, 520, 0, true],
      ['synPos', 130, 520, 0, true],
    ]);
  });

  test.each([
    ['near another figure', () => other(300), 270],
    ['at the edge of the road if the target is outside the road', () => ({ x: 5000, y: 500 }), 1240],
    ['at the edge of the road if another figure is outside the road', () => other(1330), 1240],
  ])('the player stops %s', (_, goal, x) => {
    enter('RCity', 140);
    // `goal` is a function because `other` needs the city that `enter` has just created. From 140,
    // the way to 270 takes 10 steps and the way to 1240 takes 85, so 120 steps are enough for each
    // case.
    me.moveToTarget(goal());
    step(120);
    expect([me.x, me.ai.target]).toEqual([x, undefined]);
  });

  test.each([
    ['leaves the scene', (target: CityAgent) => GameService.removeEntity(target.$eid)],
    ['leaves because the city closes', () => city.leaveMap()],
  ])('the player stops and reports the position when the target %s', (_, leave) => {
    enter('RCity');
    const agent = other(900);
    const stops = vi.fn();
    App.addL(Events.walkEnded, stops, stops);
    me.moveToTarget(agent);
    step(3);
    leave(agent);
    // Three more steps show that the player stays at 139, which is 100 + 3 × 13, and that
    // `walkEnded` isn't raised again.
    step(3);
    expect([me.x, me.ai.target, me.lastTarget, stops.mock.calls.length]).toEqual([
      139,
      undefined,
      undefined,
      1,
    ]);
    expect(calls('synPos').at(-1)).toEqual(['synPos', 139, 500, 0, true]);
    App.removeL(Events.walkEnded, stops, stops);
  });

  test("the player's position is reported twice a second, but only once after a long step", () => {
    enter('RCity');
    // Each report takes 500 ms off the counter. The long step reports x = 100 and leaves 700. The
    // next step therefore reports 200 at once and leaves 200 plus one step, which is too little
    // for the third step to report 210.
    step(1, 1200);
    me.x = 200;
    step();
    me.x = 210;
    step();
    expect([calls('synPos').map(([, x]) => x), Math.round(me.synPosTime)]).toEqual([
      [100, 200],
      1200 + 2 * STEP_TIME - 1000,
    ]);
  });

  test('other players walk to the positions that the server sends', () => {
    enter('RCity');
    const agent = other(300);
    agent.onMove(326, 500, 0, false);
    // A position from the server must not move the player's own figure, so `me.x` stays 100. The
    // other agent needs two steps of 13 pixels from 300 to 326.
    me.onMove(900, 500, 0, false);
    for (let i = 0; i < 5; i++) agent.onEnterFrame(STEP_TIME);
    step(5);
    expect([agent.x, agent.right, me.x]).toEqual([326, false, 100]);
  });
});

describe('NPC', () => {
  test.each<[string, number, string, (() => unknown)?]>([
    ['the player collects something', HERB, ''],
    ['the player fights the NPC', WOLF, ''],
    ['the NPC has no fight', UNREADY, 'battle_npc_lost_local'],
    ["the NPC can't be attacked", GUARD, 'battle_npc_cant_be_attack'],
    [
      'the player is still punished',
      WOLF,
      'cross_boss_punish_time',
      () => (me.punishTime = Math.trunc(DateUtils.serverNow / 1000) + 5),
    ],
    ['the task of collecting is finished', HERB, 'task_has_done', () => tasks.delete(PICK)],
    ['the task of fighting is finished', WOLF, 'task_has_done', () => tasks.delete(KILL)],
  ])(
    "a player who reaches an NPC sends a request, or sees why this isn't possible: %s",
    (_, npcId, refusal, before) => {
      enter('PartyCity');
      const target = npc(npcId, 150, 500);
      // Runs after `enter`, because one case sets `punishTime` on `me`, and before the walk, so
      // that the condition already holds on arrival.
      before?.();
      me.moveToTarget(target);
      step(10);
      expect(events).toEqual(refusal ? [refusal] : []);
      expect(calls('doNpc')).toEqual(refusal ? [] : [['doNpc', target.$eid]]);
      // After a refusal, no NPC is selected, so that the player can tap the NPC again.
      expect(me.lastTarget).toBe(refusal ? undefined : target);
    },
  );

  test('a player who taps an NPC again sends no second request until the server answers', () => {
    enter('PartyCity');
    const herb = npc(HERB, 120, 500);
    me.moveToTarget(herb);
    step(3);
    me.moveToTarget(herb);
    step(3);
    expect(calls('doNpc')).toHaveLength(1);
    // Plays the server's answer: the property changes first, then its handler runs.
    me.isMining = true;
    me.on_isMining();
    // The table gives 3 seconds, so 3000 ms. The first 2000 ms leave 1000, and the second 2000 ms
    // leave 0 rather than a negative rest.
    step(1, 2000);
    expect(me.ai.collection).toEqual({ eid: herb.$eid, mineTime: 3000, remineTime: 1000 });
    step(1, 2000);
    expect(me.ai.collection?.remineTime).toBe(0);
    me.isMining = false;
    me.on_isMining();
    expect([me.ai.collection, me.lastTarget, herb.selected]).toEqual([undefined, undefined, false]);
  });

  test('the player stops, and sends no request, if the NPC has left', () => {
    enter('PartyCity');
    const herb = npc(HERB, 300, 500);
    me.moveToTarget(herb);
    // The NPC disappears before the first step, so the player never reaches it. Neither a request
    // nor a refusal may follow.
    GameService.removeEntity(herb.$eid);
    step(60);
    expect([me.ai.target, me.lastTarget, events, calls('doNpc')]).toEqual([undefined, undefined, [], []]);
  });
});

describe('PartyCity', () => {
  const guild = () => city as PartyCity;
  // The cast gives access to a member that the type of PartyCity doesn't offer to callers.
  const target = () => (guild() as any)._autoTarget as Npc | undefined;
  /** Removes the current target, as if the player had finished there. Returns the ID of the next NPC. */
  const finish = () => {
    guild().checkAuto();
    // The next target is read right after the removal, without another `checkAuto`. The city
    // therefore has to choose it while the NPC is leaving.
    GameService.removeEntity(target()!.$eid);
    return target()?.npcId;
  };

  test.each<[string, (() => void)[], (() => void)[], (number | undefined)[]]>([
    ['of the same kind if one task runs', [() => guild().setAutoBattleNpc()], [], [WOLF, WOLF, undefined]],
    [
      'of the other kind if both tasks run',
      [() => guild().setAutoCollection(), () => guild().setAutoBattleNpc()],
      [],
      [HERB, WOLF, HERB, WOLF],
    ],
    [
      'unless all tasks are finished',
      [() => guild().setAutoCollection()],
      [() => tasks.clear()],
      [HERB, undefined],
    ],
  ])('automatic tasks select the next target: %s', (_, starts, between, kinds) => {
    enter('PartyCity');
    // The farther herb is created first. A target at 220 thus shows that the distance from the
    // player at 100 decides, not the order of creation.
    for (const x of [300, 220]) npc(HERB, x, 500);
    for (const x of [500, 600]) npc(WOLF, x, 500);
    for (const start of starts) start();
    const seen = [target()?.npcId];
    expect(target()?.x).toBe(kinds[0] === HERB ? 220 : 500);
    // Changes the tasks only after the first target has been chosen, so they affect the choice of
    // the next one.
    for (const change of between) change();
    while (seen.length < kinds.length) seen.push(finish());
    expect(seen).toEqual(kinds);
    // Running out of NPCs doesn't switch the automatic mode off: after both wolves are gone,
    // `autoKill` is still set. Only finished tasks end it.
    expect(guild().autoPick || guild().autoKill).toBe(tasks.size > 0);
  });

  test('automatic tasks wait while the player walks somewhere else', () => {
    enter('PartyCity');
    const herb = npc(HERB, 600, 500);
    guild().setAutoCollection();
    guild().checkAuto();
    me.moveToTarget({ x: 126, y: 500 });
    // This check comes in the middle of the walk and must not replace the player's own goal. The
    // two steps to 126 would otherwise lead on towards the herb at 600.
    guild().checkAuto();
    step(2);
    expect([me.x, me.ai.target]).toEqual([126, undefined]);
    // The player now has no target, so the same check resumes the walk to the herb.
    guild().checkAuto();
    expect(me.ai.target).toBe(herb);
  });
});

test('`canAttackOther` and `canAttackParty` follow the battle type in the table', () => {
  const allows = (battleType?: number[]) => {
    useTables({ CitySceneData: [{ id: 1, mapId: 1, battleType }] });
    enter('RCity');
    return [city.canAttackOther, city.canAttackParty];
  };
  // A missing battle type allows only `canAttackParty`, and the list 2 and 3 allows only
  // `canAttackOther`. Each call builds a new city from its own row.
  expect([allows(), allows([2, 3])]).toEqual([
    [false, true],
    [true, false],
  ]);
});
