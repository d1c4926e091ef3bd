import { afterEach, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { TimerManager } from '#platform/core/TimerManager';
import { Player } from '#player/Player';
import { battleWait, releaseBattleWait } from '#scene/battleWait';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { type Goods, give, stackAt } from './bag';
import { giveOrder } from './bosses/wanted';
import { moveClock, nextWindow, now } from './clock';
import { fillPlaces } from './competition/kingHonor.testing';
import type { Entity } from './core/Entity';
import { Fight } from './core/fight.testing';
import { setFunction } from './functions';
import { guildsFor, join } from './guild/guilds';
import { personById } from './people';
import { sharedBattleOf } from './rooms/SharedBattle';
import { codeOf } from './tables';

// Loads the components of all fight modes and of the bag.
import.meta.glob(['../../src/{features,player}/**/*.ts', '!../../src/**/*{test,testing,skins}.ts'], {
  eager: true,
});

type ServerPlayer = Entity<'Player'>;

interface ModeRow {
  readonly room: string;
  readonly funcId?: number;
  /** Prepares the player for the mode. Called before the fight. */
  readonly ready?: (player: ServerPlayer) => void;
  /** Creates a team. Simulated players need some seconds to join before `enter` is called. */
  readonly gather?: (player: Player) => void;
  /** Sends the request that a tap on the fight button sends. */
  readonly enter: (player: Player) => void;
  /** Called after the fight. Does the same as closing the mode's window. */
  readonly close?: (player: Player) => void;
  /** Returns a counter that must rise by 1 with each victory, or with each visit if `countsVisits` is set. */
  readonly count?: (player: ServerPlayer) => number;
  readonly countsVisits?: boolean;
  /** ID of an item that the player gets for a victory, in the bag or by mail. */
  readonly prize: Goods['id'];
  /** Differences from the usual endings, by name. Endings that are impossible in this mode are false. */
  readonly endings?: { readonly [name: string]: Partial<Ending> | false };
}

interface Ending {
  readonly isWon?: boolean;
  readonly results: number;
  /** Whether the player also gets the prize after a defeat. */
  readonly isPaid?: boolean;
  /** Whether to enter without other players, because they would win the fight. */
  readonly isAlone?: boolean;
  /** Whether the visit doesn't use up one of the player's attempts. */
  readonly isFree?: boolean;
  end(): Promise<unknown>;
}

const kept = (player: ServerPlayer, area: string) => player.character.areas[area] as any;

/** Reduces the health of a boss that all players fight, then waits for the victory. */
const nearlyWon = async () => {
  await fight.play(3);
  const { heroList, monsterList } = manager().room!;
  const [own, boss] = [heroList.find(({ hold }) => hold)!.$eid, monsterList[0]];
  sharedBattleOf(server())!.strike(server(), own, boss.$eid, boss.hp - 100);
  return fight.play(60, () => manager().room?.isPass ?? false);
};
/** Moves the clock to the start of a schedule's next period. */
const awaitWindow =
  (cycleId: number) =>
  ({ world }: ServerPlayer) =>
    moveClock(world, nextWindow(world, cycleId) - now(world));
/** Moves the clock past the end of the boss's period. */
const closeWindow = async () => {
  await fight.play(12);
  moveClock(fight.world, 3_600_000);
};

/** Reduces the health of the opponents to 1, and waits for the victory. */
const winDuel = async () => {
  await fight.play(60, () => {
    fell(manager().room!.heroList.filter(({ side }) => side !== OWN_SIDE));
    return manager().room!.isPass;
  });
};

const fallAndLeave = async () => {
  await fight.play(1);
  const battle = sharedBattleOf(server())!;
  for (const { $eid } of manager().room!.heroList) battle.suffer(server(), $eid, 1e9);
  await fight.play(1);
  Player.in!.exitScene();
};

/** Puts the player into a guild. */
const inGuild = (player: ServerPlayer) => {
  setFunction(player, 72_020, 1);
  // Members of the other guilds are strong enough to win without the player.
  const guild = guildsFor(player).at(-1)!;
  guild.level = 10;
  join(personById(player, player.character.rid)!, guild);
};

/** Endings of duels. A player who disconnects loses the duel. */
const DUEL = { 'is won': { end: winDuel }, 'is cut off': { isFree: false } };

/** All modes with fights. */
const modes: readonly ModeRow[] = [
  {
    room: 'MaterialRoom',
    funcId: 62_020,
    enter: player => player._dungeonController!.reqChallengeMaterialPlot(1),
    count: player => kept(player, 'material').times[1] ?? 0,
    prize: 102,
  },
  {
    room: 'TowerRoom',
    funcId: 62_040,
    enter: player => player.challengeEverydayTower(),
    count: ({ props }) => props.maxTowerId,
    prize: 102,
  },
  {
    room: 'AbyssDungeonRoom',
    funcId: 62_050,
    enter: player => player._abyssController!.challengeAbyssDungeon(player._abyssController!.nextDungeonID),
    count: ({ props }) => Math.max(0, props.maxAbyssDungeonId - 10_000),
    prize: 105,
  },
  {
    room: 'PersonalBossRoom',
    funcId: 60_020,
    enter: player => player._bossPersonalController!.chanllengeBoss(1),
    count: ({ props }) => props.personalBossTimes,
    prize: 102,
  },
  {
    room: 'TrialBossRoom',
    funcId: 62_030,
    enter: player => player._specialBossCon!.reqChallengeTrialBoss(1, 0),
    count: player => kept(player, 'specialBosses')[1]?.times ?? 0,
    prize: 102,
  },
  {
    room: 'WorldRoom',
    funcId: 60_030,
    ready: awaitWindow(60_030),
    enter: player => player._worldBoss!.challengeWorldBoss(1),
    count: ({ props }) => -props.worldBossCount,
    countsVisits: true,
    prize: 102,
    endings: {
      'is won': { end: nearlyWon },
      // Heroes can revive, so the fight ends only when the boss leaves.
      'is lost': false,
      'is given up': { results: 0 },
      // The player has damaged the boss, so the visit uses up an attempt even if the connection is lost.
      'is cut off': { isFree: false },
      'takes too long': { end: closeWindow, isPaid: true },
    },
  },
  {
    room: 'BossBefailRoom',
    funcId: 70_019,
    ready: awaitWindow(70_019),
    enter: player => player.bossBefail!.reqChallenegBossBefail(),
    prize: 102,
    endings: {
      'is won': { end: nearlyWon },
      'is given up': { results: 0 },
      'takes too long': { end: closeWindow, isPaid: true },
    },
  },
  {
    room: 'FairylandRoom',
    funcId: 62_060,
    enter: player => player._fairylandDungeonController!.challengeFairylandDungeon(1),
    count: ({ props }) => props.fairylandRecordId,
    prize: 102,
  },
  {
    room: 'LimitedTimeBossRoom',
    funcId: 90_030,
    enter: player => player._timeChallenge!.reqChallengeLimitedTimeBoss(1, 1),
    count: player => Object.keys(kept(player, 'limitedChallenges')[1] ?? {}).length,
    prize: 102,
  },
  {
    room: 'MentorDungeonRoom',
    funcId: 72_031,
    enter: player => player._dailyTask!.enterMentorDungeonRoom(),
    count: ({ props }) => props.mentorDungeonNum,
    prize: 102,
  },
  {
    room: 'TeamDungeonRoom',
    funcId: 70_012,
    gather: player => player._teamDungeonController!.reqCreateTeam(6),
    enter: player => player._teamDungeonController!.reqStartDungeon(),
    close: player => player._teamDungeonController!.stopAutoChallenge(),
    count: ({ props }) => props.teamDungeonNum,
    prize: 102,
  },
  {
    room: 'DartCarRoom',
    funcId: 70_011,
    gather: player => player._bodyguardController!.reqDartCarList(),
    enter(player) {
      const escorts = player._bodyguardController!;
      const [{ rid, svrId }] = escorts.viewGetData()._carList;
      escorts.reqRobDartCar(rid, svrId);
    },
    count: ({ props }) => props.robDartCarNum,
    countsVisits: true,
    prize: 102,
    endings: DUEL,
  },
  {
    room: 'KingHonorRobRoom',
    funcId: 70_017,
    gather(player) {
      const honor = player._kingHonor!;
      fillPlaces(honor);
      honor.reqApplyKingHonor(honor.embattleList);
    },
    enter: player => player._kingHonor!.reqKingHonorRobet(),
    count: player => kept(player, 'kingHonor').battles,
    countsVisits: true,
    prize: 102,
    endings: DUEL,
  },
  {
    room: 'EncounterRoom',
    funcId: 61_020,
    gather: player => player.hall.getEncounterList(),
    enter: player => player.hall.challengeEncounter(kept(server(), 'encounter').offered[0]),
    count: ({ props }) => -props.encounterCount,
    countsVisits: true,
    prize: 102,
    endings: DUEL,
  },
  {
    room: 'KingRoom',
    funcId: 61_050,
    gather: player => player._duelKingController!.getKingList(false),
    enter: player => player._duelKingController!.challengeKing(false, kept(server(), 'duelKing').offered[0]),
    count: ({ props }) => -props.kingCount,
    countsVisits: true,
    prize: 102,
    endings: DUEL,
  },
  {
    room: 'OverlordRoom',
    funcId: 70_020,
    ready: awaitWindow(70_020),
    enter: player => player.overLord!.reqChallenegOverlord(1),
    count: player => Number((player.world.areas.overlord as any).holders[0] === player.character.rid),
    // The reward is only sent at the end of the activity.
    prize: 102,
    endings: { 'is won': { end: winDuel, isPaid: false } },
  },
  {
    room: 'UndertownRoom',
    funcId: 60_091,
    gather: player => player._undertown!.reqCreateUndertownTeam(1, 1),
    enter: player => player._undertown!.reqStartUndertown(),
    count: player => kept(player, 'undertown').today.length,
    prize: 102,
    endings: { 'is given up': { results: 0 } },
  },
  // Fights for two bosses. The first boss has no owner, the second one belongs to a simulated player.
  ...(
    [
      ['ScrambleBossRoom', 1],
      ['ScramblePkRoom', 2],
    ] as const
  ).map(
    ([room, bossId]): ModeRow => ({
      room,
      funcId: 60_080,
      ready(player) {
        awaitWindow(60_080)(player);
        give(player, [{ id: 251, num: 1 }]);
      },
      enter: player => player._scrambleBossController!.reqScrambleBoss(bossId, 1),
      count: player => Number((player.world.areas.scramble as any)?.[bossId]?.rid === player.character.rid),
      prize: 102,
    }),
  ),
  {
    room: 'BloodyBattleRoom',
    funcId: 60_070,
    gather: player => player._bloodyBattle!.reqBloodyBattleCreateTeam(1, 1),
    enter: player => player._bloodyBattle!.reqBloodyBattleStartDungeon(),
    count: player => kept(player, 'bloodyBattle').passed.length,
    prize: 102,
    endings: { 'is given up': { results: 0 } },
  },
  {
    room: 'OfferRewardRoom',
    funcId: 90_090,
    // Gives the player two wanted orders, because a victory uses one up.
    ready: player => void [giveOrder(player, 1), giveOrder(player, 1)],
    gather: player => player._wanted!.useRewardToken(1),
    enter(player) {
      player._wanted!.currentChallengeTime = 0;
      player._wanted!.reqRewardTokenStartDungeon();
    },
    count: player => kept(player, 'wantedOrders').used[1] ?? 0,
    prize: 102,
    endings: { 'is given up': { results: 0 } },
  },
  {
    room: 'LinkBossRoom',
    funcId: 70_026,
    ready: awaitWindow(191),
    enter: player => player._dynamicActivityCon!.reqChallengeLinkBoss(119),
    prize: 102,
    endings: {
      'is won': { end: nearlyWon },
      'is given up': { results: 0 },
      'takes too long': { end: closeWindow, isPaid: true },
    },
  },
  {
    room: 'MarryDungeonRoom',
    funcId: 64_035,
    // Marries the player to a simulated player, who doesn't join the fight.
    ready: player => void (player.props.mateRid = 90_008),
    gather: player => player._fate!.reqMarryDungeonCreateTeam(),
    enter: player => player._fate!.reqMarryDungeonStartDungeon(),
    count: player => player.props.marryDungeonNum,
    prize: 102,
    endings: { 'is given up': { results: 0 } },
  },
  {
    room: 'PartyRoom',
    funcId: 70_016,
    ready(player) {
      awaitWindow(70_016)(player);
      inGuild(player);
    },
    enter: player => player._partyBossManager!.challengePartyBoss(1),
    count: ({ props }) => -props.partyBossCount,
    countsVisits: true,
    // The reward is mailed when the guild's boss has left.
    prize: 102,
    endings: {
      'is won': { end: nearlyWon, isPaid: false },
      'is given up': { results: 0 },
      'is cut off': { isFree: false },
      'takes too long': { end: closeWindow, isPaid: true },
    },
  },
  {
    room: 'PartyPerBossRoom',
    funcId: 72_023,
    ready: inGuild,
    enter: player => player._partyPerBoss!.reqChallengePartyPerBoss(1),
    count: ({ props }) => props.partyPerBossMaxId,
    prize: 102,
  },
  {
    room: 'SBossRoom',
    funcId: 62_082,
    enter: player => player._outSideCon!.challengeSBoss(1, 1),
    count: player => kept(player, 'outside').novices,
    prize: 102,
    endings: {
      // Heroes can revive, so the player leaves after the defeat.
      'is lost': { results: 0, end: fallAndLeave },
      'is given up': { results: 0 },
      'takes too long': false,
    },
  },
  {
    room: 'PartyDungeonRoom',
    funcId: 72_022,
    ready: inGuild,
    gather: player => player._partyDungeon!.reqPartyDungeonCreateTeam(4),
    enter: player => player._partyDungeon!.reqPartyDungeonStartDungeon(),
    close: player => player._partyDungeon!.stopAutoChallenge(),
    count: ({ props }) => props.partyDungeonNum,
    prize: 102,
    endings: { 'is given up': { results: 0 } },
  },
];

const OWN_SIDE = 1;
/** Seconds until a simulated player has joined the team. */
const GATHERING = 6;

let fight: Fight;
afterEach(() => fight.end());

const manager = () => SceneManager.in;
const server = () => fight.world.players[0];
const held = (id: number) => {
  let sum = 0;
  for (let idx = 1; idx <= 300; idx++) {
    const stack = stackAt(server(), idx);
    if (stack?.id === id) sum += stack.num;
  }
  for (const { items } of kept(server(), 'mail').mails) {
    for (const each of items) if (each.id === id) sum += each.num;
  }
  return sum;
};
const isHome = () => manager().room?.$className === 'MainRoom' && manager().room!.isReady;
const left = () => ({
  scenes: manager().scenes.size,
  waiting: battleWait().length,
  tasks: (TimerManager as any)._taskMap.size,
});

/** Sets the health of all living units to 1, so that the next hit kills them. */
function fell(units: readonly { isDead: boolean; $eid: number; props: any }[]): void {
  for (const unit of units) if (!unit.isDead) unit.props.setPropValue('hp', 1);
}

const endings: Record<string, Ending> = {
  'is won': {
    isWon: true,
    results: 1,
    async end() {
      const room = manager().room!;
      // Skips the animation of the drops, which would delay the result.
      Object.assign(room, { showDropItems: () => true });
      await fight.play(100, () => room.isPass);
      await fight.play(2);
      releaseBattleWait(room, true);
    },
  },
  'is lost': {
    results: 1,
    isAlone: true,
    async end() {
      const heal = () => {
        for (const { isDead, props } of manager().room!.monsterList)
          if (!isDead) props.setPropValue('hp', props.gv('maxHp'));
        return false;
      };
      await fight.play(3, heal);
      server().props.level = 1;
      await fight.play(60, () => {
        heal();
        fell(manager().room!.heroList.filter(({ side }) => side === OWN_SIDE));
        return manager().room!.isFail;
      });
    },
  },
  'is given up': {
    results: 1,
    async end() {
      await fight.play(2);
      Player.in!.exitScene();
    },
  },
  'takes too long': {
    results: 1,
    isAlone: true,
    async end() {
      const room = manager().room!;
      const { calls } = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock;
      await fight.play(room.timeout + 5, () => {
        room.waiting = !room.isOver;
        return room.isOver;
      });
      // Rooms without a visible clock must warn the player before the time limit.
      const hasClock = room.isShowEndTime || room.$className === 'FairylandRoom';
      expect(hasClock || calls.some(([code]) => code === codeOf('battle_time_short'))).toBe(true);
    },
  },
  'is cut off': {
    results: 0,
    isFree: true,
    async end() {
      await fight.play(2);
      fight.disconnect();
      await fight.play(1);
      await fight.connect();
    },
  },
};

const cases = modes.flatMap(mode =>
  Object.keys(endings)
    .filter(name => mode.endings?.[name] !== false)
    .map(name => [mode.room, name, mode] as const),
);

test.each(cases)(
  '%s %s: returns the player to the main stage and counts the fight once',
  async (roomName, name, mode) => {
    const {
      isWon = false,
      isPaid = isWon,
      results,
      isAlone,
      isFree,
      end,
    } = { ...endings[name], ...mode.endings?.[name] };
    fight = await Fight.start();
    const opened = vi.spyOn(UI.in, 'openUI').mockReturnValue().mock.calls;
    server().props.level = 90;
    if (mode.funcId) setFunction(server(), mode.funcId, 1);
    mode.ready?.(server());
    await fight.play(1);
    const before = left();
    const counted = () => mode.count?.(server()) ?? 0;
    const [count, prize] = [counted(), held(mode.prize)];

    if (mode.gather) {
      mode.gather(Player.in!);
      await fight.play(isAlone ? 1 : GATHERING);
    }
    mode.enter(Player.in!);
    expect(
      await fight.play(5, () => manager().room?.$className === roomName && manager().room!.isReady),
    ).toBe(true);
    // Sends the request a second time, which must have no effect.
    mode.enter(Player.in!);
    await end();
    // The result window closes automatically.
    expect(await fight.play(40, isHome)).toBe(true);
    await fight.play(2);

    const shown = opened.filter(([view]) => view === 'BattleResultView');
    expect(shown).toHaveLength(results);
    expect(counted() - count).toBe(Number(!!mode.count && (isWon || (!!mode.countsVisits && !isFree))));
    expect(held(mode.prize) > prize).toBe(isPaid);
    mode.close?.(Player.in!);
    expect(left()).toEqual(before);
    expect(fight.faults).toEqual([]);
  },
);
