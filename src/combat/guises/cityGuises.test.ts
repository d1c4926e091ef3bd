/*
 * Tests the figures of players, simulated players and nodes in a city, using small fake tables and
 * pictures from a `TestServer`. A test first calls `enter`, which fills the tables and creates
 * `city`, and then `agent`, which puts players into that city. Loading is asynchronous, so tests
 * await `settled` before they check anything that depends on pictures. Time passes only when a
 * test calls `run`, which makes frame numbers predictable.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { workTime } from '#platform/core/testing';
import type { MmeRender } from '#platform/engine/animation/MmeRender';
import { action } from '#platform/engine/animation/testArt';
import type { TouchEvent } from '#platform/engine/events';
import { Stage } from '#platform/engine/Stage';
import { Resource } from '#platform/resources/Resource';
import { png, TestServer } from '#platform/resources/testServer';
import { type CityAgent, LCityAgent, RCityAgent } from '#scene/agents/CityAgent';
import { ThreeMapView } from '#scene/camps/ThreeMapView';
import { PartyCity } from '#scene/cities/PartyCity';
import { RCity } from '#scene/cities/RCity';
import { SceneManager } from '#scene/SceneManager';
import { STEP_TIME } from '#scene/steps';
import { makeEntity, registerEntities } from '#scene/testing';
import './GAgent';
import './GPlayerView';
import { GNode } from './GNode';
import type { GPlayerView } from './GPlayerView';

const figure = { isNew: true, mc: { C_idle: action(4), C_run: action(12) } };
const sheet = png(240, 40) as unknown as string;
/**
 * Lists the files of one figure. It has just the two city actions, the ones a `PlayerGuise` asks
 * for when it changes clothes.
 */
const folderOf = (path: string, name: string) => ({
  [`resource/assets/res/${path}/${name}/${name}.json`]: figure,
  [`resource/assets/res/${path}/${name}/C_idle.png`]: sheet,
  [`resource/assets/res/${path}/${name}/C_run.png`]: sheet,
});
const GUILD = '听雨楼';

let city: RCity;
let server: TestServer;
const settled = () => server.settled();
/**
 * Adds a player to the current city, by default a stranger to this device with `rid` 2. `values`
 * override the defaults, so `ME` with `rid` 1 makes the player's own agent. The guise exists as
 * soon as this returns, though its pictures don't.
 */
const agent = (values: object = {}): CityAgent => {
  const made = makeEntity('RCityAgent', { rid: 2, avatarId: 1, hpRate: 1, ...values });
  made.enterScene(city.$eid);
  return made;
};
/**
 * `row` adds columns to the city's row, such as `battleType`, and `kind` selects the registered
 * city class. Avatar 1 carries the weapon `staff` when no `weaponId` is set, and fashion 5 leads
 * to the folder `robe_nan`, which has to match the files of the server.
 */
const enter = (row: object = {}, kind = 'RCity') => {
  useTables({
    AvatarData: [{ id: 1, heroId: 1, weapon: 'staff' }],
    CitySceneData: [{ id: 1, mapId: 1, ...row }],
    ExteriorData: [{ id: 5, exteriorRes: 'robe' }],
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 1, moveSpeedX: 10, moveSpeedY: 5 }],
    HeroResData: [{ id: 1, res: 'monk' }],
    MapData: [{ id: 1, mapWide: 1340, roadTop: 400, roadFloor: 800 }],
  });
  city = makeEntity(kind, { cityId: 1 });
};
const run = (steps: number) => {
  for (let i = 0; i < steps; i++) city.onEnterFrame(STEP_TIME);
};

beforeEach(() => {
  server = new TestServer({
    ...folderOf('hero', 'monk'),
    ...folderOf('fashion', 'robe_nan'),
    ...folderOf('fashion', 'staff'),
  });
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  registerEntities({ RCity, PartyCity, LCityAgent, RCityAgent });
  // Marks `prid` 1 as belonging to the player on this device.
  const isHold = ({ prid }: { prid: number }) => prid === 1;
  stub('Player', { in: { rid: 1, name: 'me', partyName: GUILD, isHold } });
});
afterEach(() => {
  SceneManager.in.onDisconnect();
  GameService.removeEntities();
});

const ME = { rid: 1 };
const COMRADE = { partyName: GUILD };
const STRANGER = { partyName: '青云门' };

// Each row gives the agent's values, the extra columns of the city and the expected look. The
// colour and the bar depend on who the player is, while the city's `battleType` also decides about
// taps: a stranger can be tapped with `[2]` but not without it, and a guild member can be tapped
// without it but not with `[2, 3]`.
test.each<[string, object, object, [colour: number, bar: string, taps: boolean]]>([
  ['the player', ME, { battleType: [2] }, [0xffffff, 'HeroHpBarSkin', false]],
  ['a guild member', COMRADE, {}, [0xffda2d, 'GuildHpBarSkin', true]],
  [
    "a guild member in a city where members can't attack each other",
    COMRADE,
    { battleType: [2, 3] },
    [0xffda2d, 'GuildHpBarSkin', false],
  ],
  ['a stranger', STRANGER, { battleType: [2] }, [0xc00c0c, 'MonsterHpBarSkin', true]],
  ['a stranger in a city without fights', STRANGER, {}, [0xc00c0c, 'MonsterHpBarSkin', false]],
])(
  "sets the name's colour, the health bar and whether the player can be tapped for %s",
  (_, who, row, look) => {
    enter(row);
    const guise = agent(who).guise!;
    expect([guise.nameTxt.textColor, guise.hpSkinName, guise.enabled]).toEqual(look);
    expect(guise.hpBar.visible).toBe(false);
  },
);

test("when a player joins a guild, the guild's name appears, but the colour of the player's name doesn't change", () => {
  enter();
  const stranger = agent(STRANGER);
  stranger.partyName = GUILD;
  // The handler is called by hand after the field has changed, because no server does it here.
  stranger.on_partyName();
  const { partyNameTxt, nameTxt } = stranger.guise!;
  expect([partyNameTxt.text, nameTxt.textColor]).toEqual([GUILD, 0xc00c0c]);
});

test('players are visible immediately, unless they are dead or hidden', async () => {
  enter();
  const me = agent(ME);
  const one = agent();
  const seen = () => [me.guise!.visible, one.guise!.visible];
  expect([seen(), one.isValid]).toEqual([[true, true], false]);
  await settled();
  expect(one.isValid).toBe(true);
  // Hiding also applies to players who enter later, but not to the player's own figure. Death and
  // hiding are separate conditions: `one` dies while hidden, so `showOtherPlayer` alone doesn't
  // bring the figure back.
  city.hideOtherPlayer();
  const late = agent({ rid: 3 });
  expect([...seen(), late.guise!.visible]).toEqual([true, false, false]);
  one.isDead = true;
  one.on_isDead();
  city.showOtherPlayer();
  expect(seen()).toEqual([true, false]);
  one.isDead = false;
  one.on_isDead();
  expect(seen()).toEqual([true, true]);
});

test("a new fashion doesn't interrupt the current action", async () => {
  enter();
  const one = agent();
  await settled();
  one.playAction('C_run');
  // Seven steps bring C_run to frame 7. No steps run afterwards, so a frame other than 7 would
  // mean that the new pictures restarted the action.
  run(7);
  const { weapon, body } = one.guise!;
  // Takes the folder's name from the address, together with the frame.
  const now = ({ url, curFrame }: MmeRender) => [url.split('/').at(-2), curFrame];
  const dress = (fashionId: number) => {
    one.fashionId = fashionId;
    one.on_fashionId();
  };
  const before = now(body!.unitRender!);
  dress(5);
  // The player changes the fashion back before the new one is loaded.
  dress(0);
  await settled();
  expect(now(body!.unitRender!)).toEqual(before);
  dress(5);
  await settled();
  expect([now(body!.unitRender!), now(weapon)]).toEqual([
    ['robe_nan', 7],
    ['staff', 7],
  ]);
});

test("a tap on a player's body selects the player, a tap on the name doesn't", async () => {
  enter({ battleType: [2] });
  const me = agent(ME);
  const one = agent(STRANGER);
  await settled();
  const view = city.mapView as any;
  const tap = (y: number) => {
    const event = { target: one.guise, localTo: () => ({ x: 0, y }) } as unknown as TouchEvent;
    view.touchTapHandler(event);
    return me.lastTarget;
  };
  // Replaces the test of the pixels with a fixed limit: y = -50 is on the body, y = -150 is above
  // it, where the name is. The miss is tried first, while no target is selected yet.
  one.guise!.isOnBody = (_, y) => y > -100;
  expect([tap(-150), tap(-50)]).toEqual([undefined, one]);
  expect([one.guise!.selectedUI.visible, one.guise!.selectedUI.parent]).toEqual([true, view.layers[7]]);
  me.clearLastTarget();
  expect(one.guise!.selectedUI.visible).toBe(false);
});

test("the guild's city shows a simulated player for each member except the player on this device", async () => {
  enter({}, 'PartyCity');
  const guild = city as PartyCity;
  const member = { partyName: GUILD, avatarId: 1, weaponId: 0, fashionId: 0, titleId: 0 };
  // The bot list contains the player's own name, `me`, which is the name in the stubbed `Player`.
  // That entry must be left out, so one view remains.
  guild.onSyncPlayerBots([
    { ...member, name: 'me' },
    { ...member, name: '顾清' },
  ]);
  const views = () => (guild as any).playerViews as GPlayerView[];
  const [bot] = views();
  expect([views().length, bot.nameTxt.text, bot.enabled, bot.parent]).toEqual([
    1,
    '顾清',
    false,
    city.mapView!.avatarContainer,
  ]);
  await settled();
  const from = bot.x;
  (bot.owner as any).idleTime = 0;
  bot.isToX = true;
  // Replaces the clock so that each pass advances it by 40 ms without real waiting. The loop ends
  // at the first change of x, or after 100 passes, which are 4 simulated seconds.
  let now = performance.now();
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => now);
  for (let i = 0; i < 100 && bot.x === from; i++) {
    TimerManager.onFrame();
    run(1);
    now += 40;
  }
  clock.mockRestore();
  expect(bot.x).not.toBe(from);
  // An empty list removes the remaining simulated players.
  guild.onSyncPlayerBots([]);
  expect([views().length, bot.parent]).toEqual([0, null]);
});

describe('the figure of a player in a city releases all resources', () => {
  test.each<[string, (one: CityAgent) => unknown]>([
    ['when an agent leaves while its pictures load', one => one.leaveScene()],
    ['when the server removes an agent', one => GameService.removeEntity(one.$eid)],
    [
      'when an agent changes the weapon and leaves',
      one => {
        one.on_weaponId();
        one.leaveScene();
      },
    ],
    [
      'when the connection is lost',
      () => {
        SceneManager.in.onDisconnect();
        GameService.removeEntities();
      },
    ],
  ])('%s', async (_, go) => {
    // Empties the cache first. Otherwise pictures from an earlier test would be reused, no request
    // would be sent, and the final check would find files that this test didn't load.
    Resource.freeUnused(Number.POSITIVE_INFINITY, new Set());
    // The server keeps its answers until `answer` is called, so each case removes the figure while
    // its requests are still open.
    server.holdsBack = true;
    enter();
    const one = agent();
    const guise = one.guise!;
    await settled();
    expect(server.requests.length).toBeGreaterThan(0);
    go(one);
    // The pictures arrive only now, after the figure is gone, and must neither revive it nor stay
    // in use.
    await server.answer();
    await settled();
    expect([one.guise, one.isValid, guise.parent, guise.isDispose]).toEqual([undefined, false, null, true]);
    // The city goes too, so that nothing in the scene still uses a file. What remains after
    // `freeUnused` was never released.
    GameService.removeEntities();
    await settled();
    Resource.freeUnused(Number.POSITIVE_INFINITY, new Set());
    const isHere = (path: string) => Resource.contentAt(path, 'json') ?? Resource.contentAt(path, 'image');
    expect(Object.keys(server.files).filter(isHere)).toEqual([]);
  });
});

test('a step with fifty players takes less than 2 ms', async () => {
  enter();
  agent(ME);
  const crowd = Array.from({ length: 50 }, (_, index) => agent({ rid: 10 + index, partyName: GUILD }));
  await settled();
  const STEPS = 300;
  const start = workTime();
  for (let i = 0; i < STEPS; i++) {
    // Moves up to five neighbouring players per step, so walks keep starting while others
    // continue. The targets spread over x = 200 to 1099: step 10 gives 200 + 970 % 900 = 270.
    for (const one of crowd.slice(i % 50, (i % 50) + 5)) one.onMove(200 + ((i * 97) % 900), 500, 0, true);
    run(1);
  }
  expect((workTime() - start) / STEPS).toBeLessThan(2);
});

test('a tap on any part of a node starts the walk to this node', () => {
  enter();
  const went: unknown[] = [];
  const view = new ThreeMapView(city);
  view.owner = { getAgentByRid: () => ({ moveToNode: (node: unknown) => went.push(node) }) } as never;
  const node = new GNode();
  node.owner = { nodeId: 7 } as never;
  node.addChild(node.bodyContainer);
  // The node and its child both lead to the node's owner. The view itself isn't part of a node, so
  // three taps give two walks.
  for (const target of [node, node.bodyContainer, view])
    (view as any).touchTapHandler({ target } as unknown as TouchEvent);
  expect(went).toEqual([node.owner, node.owner]);
});

// Arrows are set from the end of a stretch backwards, 50 apart. The stretch from 0 to 120 gets 120
// and 70. With a target at 60 there are two stretches of 60, and each has an arrow only at its
// end.
test.each([
  ['the current target first', { x: 0, y: 60 }, [60, 120]],
  ['the remaining path without a current target', undefined, [120, 70]],
])('the arrows on the map follow %s', (_, target, expected) => {
  enter();
  const view = new ThreeMapView(city);
  const me = { x: 0, y: 0, ai: { target, paths: [{ x: 0, y: 120 }] } };
  view.owner = { showingPath: true, getAgentByRid: () => me } as never;
  view.updatePath();
  expect(view.pathContainer.children.map(({ y }) => y)).toEqual(expected);
});

test('the background behind the number of teams keeps its borders when it is stretched', () => {
  enter();
  App.stage = new Stage();
  const node = new GNode();
  // The owner has nothing but a `nodeId`, and the background must exist right after this call.
  node.initOwner({ nodeId: 7 } as never);
  expect(node.collectionBg.nineGrid).toEqual({ left: 10, top: 10, right: 10, bottom: 10 });
});
