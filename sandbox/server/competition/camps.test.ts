/*
 * Plays a camp war through the client's own classes against the sandbox server, and checks what
 * both end up with. `beforeEach` opens the war's window and lets the player enter the city, so
 * that each test begins inside it with a fresh `fight`. The tests act through the client's agent
 * (`me`) or, for a second player, call the server's handlers directly (`comrade`). `fight.play`
 * then lets time pass, so that answers, movement and battles can happen before the scene or the
 * server's records are compared.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import type { ThreeCity } from '#scene/camps/ThreeCity';
import type { ThreeCityAgent } from '#scene/camps/ThreeCityAgent';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { townOf } from '../cities/Town';
import { moveClock, nextWindow, now, seconds } from '../clock';
import { answerOf } from '../core/area';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { setFunction } from '../functions';
import { personOf } from '../people';
import { sharedBattleOf } from '../rooms/SharedBattle';
import { fightOver } from './versus';

// Loads the client's components and their calls.
import.meta.glob(['../../../src/{features,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'], {
  eager: true,
});

const WINDOW = 62_070;
let fight: Fight;
const server = () => fight.world.players[0];
const city = () => SceneManager.in.city as ThreeCity;
const me = () => city().playerSelf as unknown as ThreeCityAgent;
const inRoom = () => SceneManager.in.room?.$className === 'ThreeRoom';

/**
 * Sends the request as the client does, then plays 2 seconds so that the city is there before a
 * test uses `city()` or `me()`.
 */
async function enter(): Promise<void> {
  Player.in!.three!.reqEnterThreeCity();
  await fight.play(2);
}

beforeEach(async () => {
  // The order matters here. `openUI` is replaced before the player enters, since the city opens
  // node windows by itself. The functions are enabled and the clock is moved to the start of the
  // next window before `enter`, because the server refuses entry if the function is locked or the
  // window is closed.
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  server().props.level = 60;
  for (const id of [62_070, 62_071]) setFunction(server(), id, 1);
  moveClock(server(), nextWindow(server(), WINDOW) - now(server()));
  await fight.play(1);
  await enter();
});
afterEach(() => {
  // The faults are compared after the fight has ended, so a fault fails the test in which it
  // occurred even if that test's own expectations were met.
  fight.end();
  expect(fight.faults).toEqual([]);
});

test('assigns players to three camps, and gives points and gold for holding a node', async () => {
  // Camps and their starting nodes share the numbers 1 to 3, so a player who has just entered has
  // a `nodeId` equal to `side`.
  expect([city().$className, city().cnodeList.length, me().nodeId]).toEqual(['ThreeCity', 10, me().side]);
  expect(new Set(city().agentList.map(({ side }) => side)).size).toBe(3);
  expect(city().teamList.length).toBeGreaterThan(8);
  // Nodes 4 to 6 belong to one camp each: a player of camp 2 goes to node 5. No fight is needed to
  // get there.
  const own = city().getNodeById(3 + me().side)!;
  me().moveToNode(own);
  await fight.play(0.5);
  expect([me().teamSlotId, me().movingNodeId, city().showingPath]).toEqual([1, own.nodeId, true]);
  // With a condition, `play` stops as soon as it holds and returns true, or returns false when the
  // time has run out. The 30 seconds are a limit and not a fixed wait.
  expect(await fight.play(30, () => me().nodeId === own.nodeId)).toBe(true);
  await fight.play(0.5);
  expect([me().movingNodeId, city().showingPath]).toEqual([0, false]);
  const { gold } = server().props;
  // The player gets no points for just arriving at the node.
  expect(await fight.play(20, () => me().point > 0)).toBe(false);
  // The first 20 seconds on the node have brought nothing, so the point must come from holding it
  // for longer.
  expect(await fight.play(65, () => me().point > 0)).toBe(true);
  expect(server().props.gold).toBeGreaterThan(gold);
  expect(city().rankList[0].point).toBeGreaterThan(0);
});

/** Adds another player to this war, in the camp `side`. */
function comrade(side: number) {
  // The server picks a camp when the guest enters. The agent's properties are then overwritten,
  // with the starting node that has the camp's number, so that a test can decide whether the guest
  // is a friend or an enemy.
  const guest = new Guest(fight.world, '小红', { level: 60 });
  setFunction(guest.player, WINDOW, 1);
  guest.ask('reqEnterThreeCity');
  const town = townOf(guest.player)!;
  Object.assign(town.agentOf(guest.player)!.props, { side, bornNodeId: side, nodeId: side });
  // Passes the guest's own agent, because the server refuses calls for an agent that belongs to
  // another player.
  const ask = (name: string, ...args: unknown[]) =>
    answerOf(['ThreeCityAgent'], name)!(town.ownAgentOf(guest.player), ...args);
  // Returns the first argument of the guest's answers, usually a result code where 0 means
  // success. Answers that have been read aren't returned again: the team test reads two refusals
  // one by one, and then expects just `[0]`.
  const told = (name: string) => guest.told(name).map(([first]) => first as number);
  return { guest, town, ask, told };
}

/**
 * Lets the player attack a node that another player holds. The other player's client never reports that the fight has
 * loaded. Returns the node's ID.
 */
async function attack(): Promise<number> {
  const home = me().side;
  // The guest is always an enemy. Camp 1 meets camp 3 at node 8, camp 2 meets camp 3 at node 9,
  // and camp 3 meets camp 1 at node 8.
  const { guest, town, ask, told } = comrade(home === 3 ? 1 : 3);
  // Node that both camps can reach from their starting nodes.
  const goal = home === 2 ? 9 : 8;
  const { x, y } = city().getNodeById(goal)!;
  // The guest tries to enter three times: before setting out, while still on the way, and after
  // reporting the node's position. The first two are refused, so the expected results are true,
  // true, false.
  ask('createTeam');
  ask('enterNode', goal);
  ask('movingNode', goal);
  ask('enterNode', goal);
  town.report(guest.player, x, y, true);
  ask('enterNode', goal);
  expect(told('onEnterNode').map(ret => ret > 0)).toEqual([true, true, false]);
  me().moveToNode(city().getNodeById(goal)!);
  // `movingNodeId` still names the node on arrival, because an enemy holds it. The position shows
  // that the player has got there.
  expect(await fight.play(30, () => me().movingNodeId === goal && me().x === x && me().y === y)).toBe(true);
  await fight.play(0.2);
  expect(vi.mocked(UI.in.openUI).mock.lastCall).toEqual(['ThreeNodeView', { nodeId: goal }]);
  expect(me().enterNode(goal, true)).toBe(true);
  expect(await fight.play(30, () => inRoom() && SceneManager.in.room!.isReady)).toBe(true);
  return goal;
}

test('gives a node to the player who beats its guards, and returns the player to the city', async () => {
  const place = city();
  const goal = await attack();
  // Kept in a constant, because `SceneManager.in.room` is empty once the player is back in the
  // city.
  const room = SceneManager.in.room!;
  expect([me().fighting, new Set(room.heroList.map(({ side }: any) => side)).size]).toEqual([true, 2]);
  expect(await fight.play(110, () => room.isPass)).toBe(true);
  // Waits only half a second, because other teams may attack the node later.
  await fight.play(0.5);
  expect(me().nodeId).toBe(goal);
  expect(await fight.play(40, () => !SceneManager.in.room)).toBe(true);
  expect([SceneManager.in.city === place, me().fighting]).toEqual([true, false]);
  expect(sharedBattleOf(server())).toBeUndefined();
});

test('sends the other enemy teams back from the node when its guards are beaten', async () => {
  const goal = await attack();
  // Looks for a simulated player of another camp in the first slot of a team, which is the
  // leader's slot.
  const other = townOf(server())!.figures.find(({ person, agent }) => {
    const { side, teamSlotId } = agent.props as unknown as ThreeCityAgent;
    return person.isMadeUp && side !== me().side && teamSlotId === 1;
  })!.agent.props as unknown as ThreeCityAgent;
  // Puts that team on the contested node as if it had just arrived and stood still, so that the
  // victory has a second enemy team to send away.
  Object.assign(other, { nodeId: goal, movingNodeId: 0, nodeExistTime: seconds(server()) });
  expect(await fight.play(110, () => SceneManager.in.room!.isPass)).toBe(true);
  await fight.play(0.5);
  // The beaten team was sent home, and may already have left for another node.
  expect([me().nodeId, other.nodeId === goal]).toEqual([goal, false]);
});

test('ignores a request to return to the starting node if the player is already there', async () => {
  // The delay is set before the request and removed after a second, so the client has to deal with
  // the request while answers are slow.
  fight.world.lag = 100;
  me().moveToBornNode();
  await fight.play(1);
  fight.world.lag = 0;
  expect([me().movingNodeId, me().teamId]).toEqual([0, 0]);
});

test('counts leaving a fight as a defeat', async () => {
  const town = townOf(server())!;
  const foe = town.figures.find(
    ({ person, agent }) => person.isMadeUp && (agent.props as unknown as { side: number }).side !== me().side,
  )!;
  const ends: unknown[] = [];
  // Starts the fight directly, without a node. The foe forms the first side and the player the
  // second, and `decided` reports from the first side's view. `[true, true]` therefore means that
  // the foe has won and that the player has fled.
  fightOver(town, 'ThreeRoom', [[foe.person], [personOf(server())]], {
    ...{ name: '据点', seconds: 120, sides: [1, 2] },
    decided: (...end) => void ends.push(end),
  });
  expect(await fight.play(10, () => inRoom() && SceneManager.in.room!.isReady)).toBe(true);
  Player.in!.exitScene();
  await fight.play(1);
  expect(ends).toEqual([[true, true]]);
});

test('opens the window of the starting node as soon as a lost fight sends the player there', async () => {
  // The player was on another node before the fight.
  const nodeId = await attack();
  // Gives the player a node other than the starting one, since the window opens when `nodeId`
  // changes. Without this, being sent home might change nothing.
  Object.assign(townOf(server())!.agentOf(server())!.props, { nodeId });
  await fight.play(0.5);
  const isOpened = () => vi.mocked(UI.in.openUI).mock.calls.some(([name]) => name === 'ThreeNodeView');
  // `attack` has already opened a `ThreeNodeView`, so the earlier calls are dropped before the
  // defeat.
  vi.mocked(UI.in.openUI).mockClear();
  sharedBattleOf(server())!.fall(server());
  await fight.play(3);
  expect([me().nodeId === me().bornNodeId, isOpened()]).toEqual([true, true]);
});

test('lets players join only teams of their own camp, and lets only the leader expel members', async () => {
  const { guest, town, ask, told } = comrade(me().side);
  me().createTeam();
  await fight.play(0.5);
  const { teamId, side } = me();
  // Moves the guest to the starting node of another camp.
  const { props } = town.agentOf(guest.player)!;
  // The next camp is the enemy: 1 gives 2, 2 gives 3, and 3 gives 1. Camp and nodes change
  // together, so that the guest's state stays consistent.
  const [foe, friend] = [(side % 3) + 1, side].map(camp => ({ side: camp, bornNodeId: camp, nodeId: camp }));
  Object.assign(props, foe);
  ask('joinTeam', teamId);
  expect(told('onJoinTeam')[0]).toBeGreaterThan(0);
  Object.assign(props, friend);
  ask('joinTeam', 9999);
  expect(told('onJoinTeam')[0]).toBeGreaterThan(0);
  ask('joinTeam', teamId);
  // The guest is a member and not the leader, so this attempt to expel the leader must fail and
  // leave both in the team.
  ask('kickTeam', server().props.rid);
  await fight.play(0.5);
  expect([told('onJoinTeam'), told('onKickTeam')[0] > 0]).toEqual([[0], true]);
  expect(
    city()
      .getTeamById(teamId)!
      .memberList.map(({ name }) => name),
  ).toEqual([server().props.name, '小红']);
  // When the leader sets out, the other members are told to follow to the same node.
  me().moveToNode(city().getNodeById(3 + me().side)!);
  await fight.play(0.5);
  expect(told('onFollowLeader')).toEqual([3 + me().side]);
  me().kickTeam(guest.rid);
  await fight.play(0.5);
  expect([told('onKickByLeader').length, city().getTeamById(teamId)!.memberList.length]).toEqual([1, 1]);
  // No simulated player joins the team in the first 15 seconds after an expulsion.
  await fight.play(15);
  expect(city().getTeamById(teamId)!.memberList).toHaveLength(1);
});

test('lets a player enter again after a pause, and sends players home with rewards when the war ends', async () => {
  Player.in!.exitScene();
  await fight.play(1);
  expect(SceneManager.in.room?.$className).toBe('MainRoom');
  expect(Player.in!.threeQuitTime).toBeGreaterThan(seconds(server()) - 5);
  expect(Player.in!.three!.reqEnterThreeCity(false)).toBe(false);
  // The clock moves in milliseconds: 40 seconds are enough to get past the waiting time after an
  // exit, and the 50 minutes below go past the end of the war.
  moveClock(server(), 40_000);
  await fight.play(1);
  await enter();
  expect(city().$className).toBe('ThreeCity');
  moveClock(server(), 3_000_000);
  await fight.play(2);
  expect(SceneManager.in.room?.$className).toBe('MainRoom');
  const { mails } = server().character.areas.mail as any;
  expect(mails.at(-1).title).toContain('阵营奖励');
});

test("mails rewards for the camp's rank, even to players who left the city before the end", async () => {
  const leave = async () => {
    Player.in!.exitScene();
    await fight.play(1);
  };
  // Read before leaving, because the agent is gone once the player is out of the city.
  const { side } = me();
  const other = (side % 3) + 1;
  await leave();
  // This `now` is in seconds and hides the imported function, which returns milliseconds.
  const [now, { rid }] = [seconds(server()), Player.in!];
  // Another camp reached the same points earlier, so it ranks higher.
  Object.assign((fight.world.areas.camps as any)[1], {
    points: { [side]: 40, [other]: 40 },
    times: { [side]: now, [other]: now - 60 },
    own: { [rid]: 20 },
  });
  moveClock(server(), 40_000);
  await fight.play(1);
  await enter();
  // The player is back in the same camp, and the tie at 40 points is decided by the times: the
  // other camp got there 60 seconds earlier.
  expect([
    me().side,
    city()
      .rankList.map(({ camp }) => camp)
      .slice(0, 2),
  ]).toEqual([side, [other, side]]);
  await leave();
  const letters = () => (server().character.areas.mail as any).mails.map(({ text }: any) => text);
  moveClock(server(), 3_000_000);
  // The player is outside the city, but has 20 points of their own, which is what qualifies for
  // the reward.
  expect(letters().at(-1)).toContain('位列第2');
  // The player takes no part in the following wars.
  for (const _ of 'ab') moveClock(server(), 3_000_000);
  // The loop runs twice, once for each character. The result stays at one letter, because the
  // war's standing was deleted when it closed.
  expect(letters().filter((text: string) => text.includes('位列'))).toHaveLength(1);
});
