/*
 * Visits a city with a real client, and checks that the client and the server's town agree about
 * players, NPCs and fights. The client enters the city before each test, and `city()` and `me()`
 * then read its current scene and agent. The other players are simulated figures, a `Guest`
 * without a client, or a bare session whose outgoing messages are counted. Commands from the
 * client or direct calls to the town start an action, and `fight.play` gives it time to reach the
 * other side.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import type { CityAgent } from '#scene/agents/CityAgent';
import type { City } from '#scene/cities/City';
import { SceneManager } from '#scene/SceneManager';
import { answerOf } from '../core/area';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import type { Character } from '../core/World';
import { setting } from '../developer';
import { renewFighters } from '../rooms/Team';
import { codeOf } from '../tables';
import { visitStreet } from './street';
import { townOf } from './Town';

let fight: Fight;
/**
 * Looks up the scene on each call, because fights and logins can change it. Tests that check
 * whether the city was kept store the object first.
 */
const city = () => SceneManager.in.city as City;
const me = () => city().playerSelf as CityAgent;
/**
 * Returns the first NPC of a kind. A city can have several with the same `npcId`, such as the
 * herbs, so tests that need one particular NPC keep the result.
 */
const npcOf = (npcId: number) => city().getNpcsByNpcId([npcId])![0];
const [HERB, DRUNKARD] = [1, 2];

beforeEach(async () => {
  fight = await Fight.start();
  Player.in!.enterCity(1, 0);
  // Gives the client time to load the city, without which `playerSelf` might not exist yet.
  await fight.play(1);
});
afterEach(() => fight.end());

test('simulated players walk around on the client, and never leave the road', async () => {
  const others = city().agentList.filter(agent => !agent.hold) as CityAgent[];
  expect(others.length).toBeGreaterThan(8);
  // Copies the positions as strings, because the agents are live objects that change while the
  // game runs.
  const before = others.map(({ x, y }) => `${x} ${y}`);
  await fight.play(20);
  const moved = others.filter(({ x, y }, index) => `${x} ${y}` !== before[index]);
  // Half is enough, because a figure may be standing still or have returned to its old place.
  expect(moved.length).toBeGreaterThan(others.length / 2);
  for (const { x, y } of others) {
    expect(x).toBeGreaterThanOrEqual(city().lockLeft);
    expect(x).toBeLessThanOrEqual(city().lockRight);
    expect(y).toBeGreaterThanOrEqual(city().roadTop);
  }
  expect(fight.faults).toEqual([]);
});

test("shows a player's halo, and a special title above the strongest player only", async () => {
  const { world } = fight;
  const player = world.players[0];
  // Checks the starting state, so that the title below is known to come from the changes in this
  // test.
  expect(me().speTitleId).toBe(0);
  player.props.level = 100;
  setting(player).isOn = true;
  Player.in!.hall.clientTest('debug_promotions', '[]');
  await fight.play(1);
  // An ability this high puts the player ahead of the simulated ones. It is set on the server, so
  // the client learns about it through the town.
  player.props.ability = 2e9;
  renewFighters(player);
  await fight.play(0.2);
  expect([me().speTitleId, me().ghImgId]).toEqual([1, 8]);
  const others = city().agentList.filter(agent => !agent.hold) as CityAgent[];
  // Keeps agents with a title other than 0, so an empty list means that nobody else has one.
  expect(others.filter(({ speTitleId }) => speTitleId)).toEqual([]);
  expect(fight.faults).toEqual([]);
});

test('shows two players to each other until one of them leaves', async () => {
  const { world } = fight;
  const told: number[] = [];
  // A hand-made connection records the length of each message. That is enough to prove that
  // something was sent, without decoding it.
  const session = world.welcome({ send: ({ length }) => told.push(length), close() {} });
  const props = { rid: 200_001, svrId: 1, name: '后来者', sex: 1, level: 30 };
  const character: Character = { rid: props.rid, account: 'late', svrId: 1, props, areas: {} };
  // The character is registered in the world before the session enters with it, as for a player
  // who already exists.
  world.characters.set(props.rid, character);
  session.enter(character);
  const other = session.player!;
  const town = townOf(world.players[0])!;
  visitStreet(other);
  await fight.play(1);
  const seen = city().getAgentByRid(props.rid) as CityAgent;
  // A new player appears at a distance from others.
  expect([seen.name, Math.abs(seen.x - me().x) >= 110]).toEqual(['后来者', true]);
  // The walk below ends at a height of 1200, so starting above it ensures that the agent really
  // has to move.
  expect(seen.y).toBeLessThan(1200);
  town.move(other, 300, 1200);
  // The server sets the target, and the client's copy walks there, so the test waits for the exact
  // position.
  expect(await fight.play(10, () => seen.x === 300 && seen.y === 1200)).toBe(true);

  // The other player's client must receive the movement.
  told.length = 0;
  me().moveToTarget({ x: 500, y: 1200 });
  await fight.play(0.2);
  expect(told.length).toBeGreaterThan(0);
  // Dropping the connection must be enough to remove the agent, without a request to leave the
  // city.
  session.drop();
  await fight.play(0.5);
  expect(city().getAgentByRid(props.rid)).toBeUndefined();
  expect(fight.faults).toEqual([]);
});

test('shows a walking player to a player who arrives later', async () => {
  const guest = new Guest(fight.world, '小红', { level: 60 });
  visitStreet(guest.player);
  // The client leaves the city, so it can't receive the start of the guest's walk.
  Player.in!.enterLocal(1);
  await fight.play(1);
  townOf(guest.player)!.move(guest.player, 300, 1200);
  Player.in!.enterCity(1, 0);
  await fight.play(1);
  const seen = city().getAgentByRid(guest.rid) as CityAgent;
  // The guest gets no further command. The client can complete this walk only if the town
  // describes the movement to players who arrive while it is in progress.
  expect(await fight.play(15, () => seen.x === 300 && seen.y === 1200)).toBe(true);
});

test('lets a player collect an item from an NPC, which then disappears for some seconds', async () => {
  const herb = npcOf(HERB);
  me().moveToTarget(herb);
  expect(await fight.play(20, () => me().isMining)).toBe(true);
  // Both sides must refer to each other: the player's collection names the herb, and the herb
  // names the player who occupies it.
  expect([me().ai.collection?.eid, herb.occupyRid]).toEqual([herb.$eid, me().rid]);
  expect(await fight.play(10, () => !me().isMining)).toBe(true);
  await fight.play(0.2);
  expect([herb.$isRemoved, me().lastTarget, me().ai.isCollection]).toEqual([true, undefined, false]);
  // The lookup can return nothing while herbs are missing, so that case counts as 0. The wait ends
  // when two herbs are present.
  expect(await fight.play(12, () => (city().getNpcsByNpcId([HERB])?.length ?? 0) === 2)).toBe(true);
  expect(fight.faults).toEqual([]);
});

test('starts a fight when the player taps another player, and shows the city again after the fight', async () => {
  const other = city().agentList.find(agent => !agent.hold) as CityAgent;
  // The spy records the server's answers. A single call with 0 means that the request was accepted
  // once.
  const answered = vi.spyOn(me(), 'onDoAgent');
  me().hall.doAgent(other.rid);
  expect(await fight.play(3, () => !!SceneManager.in.room)).toBe(true);
  await fight.play(3);
  expect(answered.mock.calls).toEqual([[0]]);
  expect(SceneManager.in.room!.heroList.some(({ prid }) => prid === other.rid)).toBe(true);
  // The city still exists behind the fight, so it can be stored now and compared with the scene
  // after the fight.
  const place = city();
  Player.in!.exitScene();
  await fight.play(5);
  expect([SceneManager.in.room, city() === place, me().fighting]).toEqual([undefined, true, false]);
  expect(fight.faults).toEqual([]);
});

test('asks a real player before starting a fight', async () => {
  const guest = new Guest(fight.world, '小红', { level: 30 });
  visitStreet(guest.player);
  await fight.play(1);
  me().hall.doAgent(guest.rid);
  await fight.play(1);
  // Before the guest agrees, the guest has received the request with the client's `rid`, and no
  // room has opened.
  expect([guest.told('onBeReqQc').map(([rid]) => rid), SceneManager.in.room]).toEqual([
    [me().rid],
    undefined,
  ]);
  // The guest has no client that could answer, so the test calls the server's handler for
  // `acceptQC` with the guest's own agent.
  const accept = answerOf(['CityAgent'], 'acceptQC')!;
  accept(townOf(guest.player)!.ownAgentOf(guest.player), me().rid);
  await fight.play(1);
  expect([SceneManager.in.room?.$className, me().fighting]).toEqual(['FRoom', true]);
  expect(fight.faults).toEqual([]);
});

test('keeps the city during a fight against an NPC, and shows the same city again after the fight', async () => {
  const place = city();
  me().moveToTarget(npcOf(DRUNKARD));
  // Walking to this NPC is enough to start the fight, without a separate request.
  expect(await fight.play(20, () => !!SceneManager.in.room)).toBe(true);
  expect([SceneManager.in.room!.$className, me().fighting]).toEqual(['LNpcRoom', true]);
  await fight.play(3);
  // A request to enter the city is refused during a fight.
  Player.in!.enterCity(1, 0);
  await fight.play(1);
  expect(SceneManager.in.room?.$className).toBe('LNpcRoom');
  Player.in!.exitScene();
  // A player who gives up sees the result for some seconds.
  await fight.play(5);
  // The second exit closes the result and returns to the city. The third one below leaves the city
  // for the main stage.
  Player.in!.exitScene();
  await fight.play(1);
  expect([SceneManager.in.room, city() === place, me().fighting]).toEqual([undefined, true, false]);
  Player.in!.exitScene();
  await fight.play(1);
  expect([SceneManager.in.city, SceneManager.in.room?.$className]).toEqual([undefined, 'MainRoom']);
  expect(fight.faults).toEqual([]);
});

test('removes a disconnected player from the city, and starts on the main stage after the next login', async () => {
  const town = townOf(fight.world.players[0])!;
  me().moveToTarget(npcOf(HERB));
  // Disconnects in the middle of collecting, so the town also has to cope with an unfinished
  // action.
  await fight.play(20, () => me().isMining);
  fight.disconnect();
  // The client clears its scenes at once, while the server gets some time before its list of
  // players is checked.
  expect([SceneManager.in.scenes.size, SceneManager.in.city]).toEqual([0, undefined]);
  await fight.play(1);
  expect(town.players).toEqual([]);
  await fight.connect();
  await fight.play(1);
  expect([SceneManager.in.city, SceneManager.in.room?.$className]).toEqual([undefined, 'MainRoom']);
  expect(fight.faults).toEqual([]);
});

test('refuses a fight request from a player who is already in a fight', async () => {
  const player = fight.world.players[0];
  const town = townOf(player)!;
  // Marks the player as fighting without opening a room, which isolates the check from the course
  // of a real fight.
  town.setAway(player, true);
  const [other] = town.figures.filter(({ person }) => person.isMadeUp);
  // Calls the town directly, because its methods return the code that a client would otherwise
  // receive as a message.
  const refusals = [town.doNpc(player, npcOf(DRUNKARD).$eid), town.doAgent(player, other.person.rid)];
  expect(refusals).toEqual([codeOf('city_in_fight'), codeOf('city_in_fight')]);
  town.setAway(player, false);
  // The same NPC accepts the request once the mark is removed, so the refusal came from the mark
  // and not from the NPC or the distance.
  expect(town.doNpc(player, npcOf(DRUNKARD).$eid)).toBe(0);
});
