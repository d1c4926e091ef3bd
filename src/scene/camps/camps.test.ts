/*
 * Checks the three-camp scene without a server: ranking, teams, walks, the conditions for entering
 * a node, the arrows and dragging. `beforeEach` builds a city with six nodes and a player `me` of
 * camp 1 at `HOME`. The tests then play the server by setting properties and calling `on…`
 * methods, and advance walks with `onEnterFrame`. Results are read from two shared records, `told`
 * for requests to the server and `said` for messages and windows, which start empty in each test.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { UI } from '#ui/UI';
import { SceneManager } from '../SceneManager';
import { STEP_TIME } from '../steps';
import { makeEntity, registerEntities } from '../testing';
import { arrowsAlong } from './arrows';
import { CNode } from './CNode';
import { ThreeCity } from './ThreeCity';
import { ThreeCityAgent } from './ThreeCityAgent';

/**
 * The IDs count the entries of `data` in the table below from 1, so `MINE` is the third entry.
 * Reordering the entries changes what these constants refer to.
 */
const HOME = 1;
const FOREIGN = 2;
const MINE = 3;
const THEIRS = 4;
const FORT = 5;
const FAR = 6;
let city: ThreeCity;
let me: ThreeCityAgent;
let told: unknown[][];
let said: unknown[];

/**
 * All agents write to the same `told`, so an entry shows the request but not its sender. The
 * recorder is installed before `enterScene`, so requests made while entering are caught too.
 */
const agent = (rid: number, values: object = {}): ThreeCityAgent => {
  const made: ThreeCityAgent = makeEntity('ThreeCityAgent', {
    rid,
    side: 1,
    bornNodeId: HOME,
    nodeId: HOME,
    avatarId: 1,
    ...values,
  });
  made.hall.callRpcMethod = ({ name }, _direct, args) => told.push([name, ...args]);
  made.enterScene(city.$eid);
  return made;
};
const team = (rid: number, teamId: number, values: object = {}) =>
  agent(rid, { teamId, teamSlotId: 1, ...values });
/**
 * Stores the new value first and then runs the handler by hand with the old one, so the handler
 * can compare both. It needs a property that has an `on_` handler.
 */
const change = (of: ThreeCityAgent, name: string, value: number) => {
  const old = (of as any)[name];
  (of as any)[name] = value;
  (of as any)[`on_${name}`](old);
};

beforeEach(() => {
  told = [];
  said = [];
  registerEntities({ ThreeCity, ThreeCityAgent, CNode });
  // `MINE` is 25 pixels from `HOME` at the same height, which gives the walking tests round
  // numbers. `FAR` is missing from the `attackList` of `HOME`, and `FORT` is full with one team.
  useTables({
    AreaBattleData: [
      {
        id: 1,
        activityId: 0,
        camp1: HOME,
        camp2: FOREIGN,
        camp3: 9,
        data: [
          { position: [100, 500, 1], attackList: [MINE, THEIRS, FORT] },
          { position: [900, 500, 1] },
          { position: [125, 500, 1], attackType: 1, camp: 1 },
          { position: [300, 500, 1], attackType: 1, camp: 2 },
          { position: [400, 900, 1], attackType: 2, maxNum: 1 },
          { position: [700, 900, 1], attackType: 2 },
        ],
      },
    ],
    AvatarData: [{ id: 1, heroId: 1 }],
    CitySceneData: [{ id: 1, mapId: 1 }],
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 1 }],
    MapData: [{ id: 1, mapWide: 1340, mapHeight: 1340, roadTop: 100, roadFloor: 1300 }],
    RoomData: [{ id: 303, roomName: 'ThreeCity' }],
    SystemParamData: {},
  });
  stub('Player', { in: { rid: 1, isHold: ({ prid }: { prid: number }) => prid === 1 } });
  // `confirm` only records its text and never runs a callback, so a question stays unanswered
  // unless a test replaces this stub.
  stub('Prompt', { msgId: (key: string) => said.push(key), confirm: (text: string) => said.push(text) });
  // Pushes the whole argument list as one entry, so a window appears in `said` as an array and a
  // message as a string.
  vi.spyOn(UI.in, 'openUI').mockImplementation((...values: unknown[]) => said.push(values));
  city = makeEntity('ThreeCity', { cityId: 1, threeId: 1 });
  (city as any).createClientSprite();
  me = agent(1);
  me.onClientLocation(100, 500, 0, true);
  // Drops whatever the setup has shown, so that tests can compare the complete list.
  said.length = 0;
});
afterEach(() => {
  SceneManager.in.onDisconnect();
  GameService.removeEntities();
  vi.restoreAllMocks();
});

test('camps are ranked by their score, then by the time of their last point, then by their number', () => {
  const order = (points: number[], times: number[]) => {
    points.forEach((point, index) => {
      city[`campPointTime${(index + 1) as 1}`] = times[index];
      city[`campPoint${(index + 1) as 1}`] = point;
    });
    // Called once after all six values are set, so the ranking is never computed from a mixture of
    // old and new ones.
    city.on_campPoint1();
    return city.rankList.map(({ camp, rank }) => `${rank}:${camp}`).join(' ');
  };
  // Camp 2 leads with 9 points. Camps 1 and 3 both have 5, and camp 3 is ahead because its time 2
  // is earlier than 3.
  expect(order([5, 9, 5], [3, 9, 2])).toBe('1:2 2:3 3:1');
  expect(order([5, 5, 5], [2, 2, 2])).toBe('1:1 2:2 3:3');
});

describe('teams', () => {
  test("the team that arrived first guards the node, and teams that are walking don't count", () => {
    // The later team is created first, so the order of creation can't produce the expected guard
    // by accident.
    const late = team(2, 8, { nodeId: FORT, nodeExistTime: 20 });
    team(3, 9, { nodeId: FORT, nodeExistTime: 10 });
    expect([city.getGuardTeamByNode(FORT)?.teamId, city.getTeamNumByNode(FORT)]).toEqual([9, 2]);
    // `nodeId` is still `FORT` during the walk; `movingNodeId` alone takes the team out of the
    // count, from 2 to 1.
    change(late, 'movingNodeId', FAR);
    expect(city.getNodeById(FORT)!.teamNum).toBe(1);
  });

  test("a new member without a place in the team doesn't become the leader", () => {
    const leader = team(2, 7, { teamSlotId: 1 });
    change(agent(3), 'teamId', 7);
    expect(city.getTeamLeader(7)).toBe(leader);
  });

  test('an event is raised for each player who joins or leaves a team, and nobody can join a full team', () => {
    const events: string[] = [];
    // Joining events carry `isCreate` and `nowIsFull`, leaving events `isDisband` and `oldIsFull`.
    // `??` picks the one that is present, so one helper serves both.
    const hear = (code: string) => (data: any) =>
      events.push(`${code} ${data.isCreate ?? data.isDisband} ${data.nowIsFull ?? data.oldIsFull}`);
    const [joined, left] = [hear('joined'), hear('left')];
    App.addL(Events.campTeamJoined, joined, events);
    App.addL(Events.campTeamQuit, left, events);
    const members = [2, 3, 4].map(rid => team(rid, 7, { teamSlotId: rid - 1 }));
    expect([me.joinTeam(7), me.joinTeam(6)]).toEqual([false, false]);
    expect(said).toEqual(['threecity_join_team_max', 'threecity_join_team_not_exist']);
    // The server reports a kick twice, by this call and by the change of `teamId`. Only one `left`
    // event is expected for both.
    members[2].onKickByLeader(2, 7);
    change(members[2], 'teamId', 0);
    expect(city.getTeamsByNode(HOME).map(({ teamId }) => teamId)).toEqual([7]);
    expect([me.joinTeam(7), told.at(-1)]).toEqual([true, ['joinTeam', 7]]);
    // The third member fills the team, hence `joined false true`. The successful `joinTeam` of
    // `me` adds no event, because it only sends a request and `teamId` hasn't changed yet.
    expect(events).toEqual([
      'joined true false',
      'joined false false',
      'joined false true',
      'left false true',
    ]);
    App.removeL(Events.campTeamJoined, joined, events);
    App.removeL(Events.campTeamQuit, left, events);
  });
});

test("the window of a node doesn't stay open over the next scene", () => {
  const closed = vi.spyOn(UI.in, 'closeUI').mockReturnValue(undefined as never);
  city.onDestroy();
  expect(closed).toHaveBeenCalledWith('ThreeNodeView');
});

test('the player walks ten pixels per step in a straight line, and then enters the node', () => {
  me.moveToNode(city.getNodeById(MINE)!);
  expect(told.slice(0, 2)).toEqual([['createTeam'], ['movingNode', MINE]]);
  // Plays the server's answer to both requests. Without the matching `movingNodeId`, `enterNode`
  // would refuse on arrival.
  Object.assign(me, { teamId: 5, teamSlotId: 1, movingNodeId: MINE });
  const way = Array.from({ length: 3 }, () => {
    me.onEnterFrame(STEP_TIME);
    return me.x;
  });
  // The walk starts at x = 100. The third step covers only the remaining 5 pixels, so the player
  // stops exactly on the node.
  expect([way, told.at(-1)]).toEqual([
    [110, 120, 125],
    ['enterNode', MINE],
  ]);
  // If the player taps the node after arriving there, the node is entered immediately.
  me.moveToNode(city.getNodeById(MINE)!);
  expect(told.filter(([name]) => name === 'enterNode')).toHaveLength(2);
});

test('the player can walk to any node, but not enter every node', () => {
  Object.assign(me, { teamId: 5, teamSlotId: 1 });
  me.moveToNode(city.getNodeById(FAR)!);
  expect([told[0], said]).toEqual([['movingNode', FAR], []]);
  me.movingNodeId = FAR;
  // `nodeId` is still `HOME` here, and its `attackList` decides, not the place to which the player
  // has walked.
  me.enterNode(FAR);
  expect(said).toEqual(['threecity_attack_not_attack']);
  // The player can always enter the current node again.
  me.nodeId = me.movingNodeId = FORT;
  me.enterNode(FORT);
  expect(told.at(-1)).toEqual(['enterNode', FORT]);
});

test('a player whom the server sends home stays there', () => {
  const other = agent(2);
  // The two agents start walking in different ways, `me` by its own choice and `other` by a call
  // from the server. `onLocation` has to end both walks, or the second frame would move them away
  // from 300.
  me.moveToNode(city.getNodeById(MINE)!);
  other.onMove(900, 500, 0, true);
  for (const figure of [me, other]) {
    figure.onEnterFrame(STEP_TIME);
    figure.onLocation(300, 500, 0, true);
    figure.onEnterFrame(STEP_TIME);
  }
  expect([me.x, other.x]).toEqual([300, 300]);
});

test('only the leader can enter a node, and members see a message', () => {
  Object.assign(me, { teamId: 5, teamSlotId: 2, movingNodeId: MINE });
  me.onFollowLeader(MINE);
  // Three steps are enough for the 25 pixels to `MINE`, so the member really arrives and the
  // refusal comes from `enterNode`.
  for (let step = 0; step < 3; step++) me.onEnterFrame(STEP_TIME);
  expect([said, told.some(([name]) => name === 'enterNode')]).toEqual([
    ['threecity_attack_not_leader'],
    false,
  ]);
});

// Columns: title, properties of `me`, node, `direct`, last message and last request. `undefined`
// means that nothing was recorded. `foe` isn't a property but the camp of a team placed at `FORT`;
// with 1 they are allies.
test.each<[string, object, number, boolean, unknown, unknown]>([
  ['the player is not the leader', { teamSlotId: 2 }, FORT, false, 'threecity_attack_not_leader', undefined],
  ['the node does not exist', {}, 99, false, 'threecity_attack_not_node', undefined],
  [
    'the player walks to a different node',
    { movingNodeId: MINE },
    FORT,
    false,
    'threecity_attack_node_moving',
    undefined,
  ],
  ['the player is fighting', { fighting: true }, FORT, false, 'threecity_attack_is_fight', undefined],
  ['the node is too far away', {}, FAR, false, 'threecity_attack_not_attack', undefined],
  ['the node belongs to a different camp', {}, THEIRS, false, undefined, undefined],
  ['the node is empty', {}, FORT, false, undefined, ['enterNode', FORT]],
  ['opponents guard the node', { foe: 2 }, FORT, false, ['ThreeNodeView', { nodeId: FORT }], undefined],
  [
    'opponents guard the node, and the player has confirmed the attack',
    { foe: 2 },
    FORT,
    true,
    undefined,
    ['enterNode', FORT],
  ],
  ['the node is full of allies', { foe: 1 }, FORT, false, 'threecity_attack_node_maxnum', undefined],
])(
  'enterNode sends a request or shows a reason: %s',
  (_, { foe, ...values }: any, nodeId, direct, message, request) => {
    if (foe) team(2, 8, { side: foe, nodeId: FORT, nodeExistTime: 1 });
    // `values` comes last, so a row can replace the default `movingNodeId`, as the row with the
    // different node does.
    Object.assign(me, { teamId: 5, teamSlotId: 1, movingNodeId: nodeId, ...values });
    me.enterNode(nodeId, direct);
    expect([said.at(-1), told.at(-1)]).toEqual([message, request]);
  },
);

test("if opponents take a node before the player confirms to join the allies there, the player doesn't attack it", () => {
  let agree = () => {};
  // Keeps the fourth argument, the callback for agreement, so the test can decide when the player
  // confirms.
  stub('Prompt', { confirm: (...values: any[]) => (agree = values[3]), msgId: () => {} });
  const friends = team(2, 8, { nodeId: FAR, nodeExistTime: 1 });
  Object.assign(me, { teamId: 5, teamSlotId: 1, nodeId: FAR, movingNodeId: FAR });
  me.enterNode(FAR);
  agree();
  expect(told).toEqual([['enterNode', FAR]]);
  // The node changes hands while the question is open. Confirming has to check the node again: the
  // second `agree` opens the window and sends nothing.
  friends.side = 2;
  agree();
  expect([told.length, said]).toEqual([1, [['ThreeNodeView', { nodeId: FAR }]]]);
});

test('`arrowsAlong` returns arrows that point along the path', () => {
  const along = (x: number, y: number) =>
    arrowsAlong([
      { x: 0, y: 0 },
      { x, y },
    ]).map(({ angle }) => angle);
  // y grows downwards, so a path with positive y points to 180 degrees. 120 pixels hold two arrows
  // at a gap of 50, and 10 pixels still get one.
  expect([along(0, 120), along(0, -10), along(60, 0), along(-60, 0)]).toEqual([[180, 180], [0], [90], [270]]);
  expect([along(30, -30), along(30, 30), along(-30, 30), along(-30, -30)]).toEqual([
    [45],
    [135],
    [225],
    [315],
  ]);
  // The first arrow is at the end, y = 120, and the second one 50 pixels before it, at y = 70.
  expect(
    arrowsAlong([
      { x: 0, y: 0 },
      { x: 0, y: 120 },
    ])[1],
  ).toEqual({ x: 0, y: 70, angle: 180 });
  // A segment without length has no direction, and dividing by its length would give NaN
  // positions.
  expect(
    arrowsAlong([
      { x: 5, y: 5 },
      { x: 5, y: 5 },
    ]),
  ).toEqual([]);
});

test('a touch drags the map after ten pixels, and the camera stops following the player', () => {
  const touch = (type: 'onBegin' | 'onMove', stageX: number, stageY: number) =>
    (city.mapView as any)[type]({ stageX, stageY });
  city.isSceneOpen = true;
  const { x } = city.camera;
  touch('onBegin', 300, 300);
  touch('onMove', 291, 300);
  expect([city.camera.x, city.isFollowCamera]).toEqual([x, true]);
  // The move to 291 was 9 pixels and left the starting point at 300. This one therefore counts 10
  // pixels from there, not 1, and the camera moves by the full distance, opposite to the finger.
  touch('onMove', 290, 300);
  expect([city.camera.x, city.isFollowCamera]).toEqual([x + 10, false]);
  city.changeFollowCamera(true);
  expect(city.camera.x).toBe(x);
});
