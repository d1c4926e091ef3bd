import { calls } from '#platform/core/remote/calls';

const boss = {
  /** Same ID as in the request that opens the room. */
  bossId: 'int',
} as const;
const camps = {
  /** Value of `side` for the team on the left. */
  camp1side: 'int',
  /** Value of `side` for the team on the right. */
  camp2side: 'int',
} as const;
const duel = {
  /** The client doesn't use this property. */
  srid: 'int48',
  /** The client doesn't use this property. */
  trid: 'int48',
  /** Value of `side` for the team on the left. Send 1, because the health bars always show side 1 on the left. */
  camp1side: 'int',
  /** Value of `side` for the team on the right. Send 2. */
  camp2side: 'int',
} as const;
const npc = {
  /** Row of NpcData. */
  npcId: 'int',
} as const;
const practice = {
  /** Whether the fight is for practice, without points. */
  isPractice: 'bool',
} as const;

const passed = { onPass: 'items: ItemInfo[]' } as const;
const ends = { ...passed, onFail: '' } as const;
const endsWithItems = { ...passed, onFail: 'items: ItemInfo[]' } as const;

/** Calls and properties of the rooms for certain game modes. */
export const roomCalls = [
  // Rooms whose fight the client calculates
  /** Opened by `reqEnterCutSoulRoom`. `onAddBossAward` shows the items of a killed boss. */
  calls('CutSoulRoom', {
    base: 'LRoom',
    props: {
      /** Row of CutSoulDate. */
      cutSoulId: 'int',
    },
    client: {
      /** `body` is the boss's ID in HeroData, `color` the quality as a number from 1 to 6. */
      onAddBossAward: 'body: int, color: int, items: ItemInfo[]',
      /** Revives the heroes after a defeat. Send `onClearMonster` first. */
      onKilledByBoss: '',
    },
  }),
  /** Opened by `challengeFairylandDungeon`. */
  calls('FairylandRoom', {
    base: 'LRoom',
    props: {
      /** Row of FairylandData. */
      fairylandId: 'int',
    },
    client: { onPass: 'items: ItemInfo[], firstItems: ItemInfo[], star: int, exp: int48' },
  }),
  /**
   * Fight of the king honor activity against a simulated player. Opened by `reqKingHonorRobet` and
   * `reqKingHonorPractice`.
   */
  calls('KingHonorRobRoom', { base: 'LRoom', props: practice }),
  calls('LNpcRoom', { props: npc }),
  /** Opened by `enterMentorDungeonRoom`. */
  calls('MentorDungeonRoom', { base: 'LRoom', client: { onPass: 'items: ItemInfo[], exp: int48' } }),
  /** Opened by `reqChallenegOverlord`. */
  calls('OverlordRoom', { base: 'LRoom' }),
  /** Opened by `reqChallengePartyPerBoss`. */
  calls('PartyPerBossRoom', { base: 'LRoom', props: boss }),
  calls('PersonalBossRoom', {
    props: {
      /** Row of PersonalBossData. */
      personalId: 'int',
    },
  }),
  /** Opened by `reqEnterPlotRoom`. */
  calls('PlotRoom', { base: 'LRoom' }),
  /** Opened by `reqScrambleBoss` if nobody holds the boss. */
  calls('ScrambleBossRoom', { base: 'LRoom', props: boss, client: endsWithItems }),
  /** Opened by `reqScrambleBoss` if another player holds the boss. */
  calls('ScramblePkRoom', { base: 'LRoom' }),
  calls('DarkTowerRoom', {
    props: {
      /** Row of DarkTowerData. */
      towerId: 'int',
    },
  }),
  calls('SoulTowerRoom', {
    props: {
      /** Row of SoulTowerData. */
      towerId: 'int',
    },
  }),
  /** Opened by `reqStartDungeon`, separately for each member of the team. */
  calls('TeamDungeonRoom', {
    base: 'LRoom',
    props: {
      /** Row of ShuraMysteryData. */
      teamDungeonId: 'int',
    },
    client: { onPass: 'items: ItemInfo[], firstItems: ItemInfo[], exp: int48' },
  }),
  /** Opened by `CityAgent.doNpc` in a TroubledBattleGroundCity. */
  calls('TroubledBattleNpcRoom', { base: 'LNpcRoom' }),

  // Rooms whose fight the server controls
  /** Opened by `reqBloodyBattleStartDungeon`. Send the result with `onBloodyBattleOver`, without `onPass`. */
  calls('BloodyBattleRoom', { base: 'RRoom', client: ends }),
  /** Opened by `reqChallenegBossBefail`. */
  calls('BossBefailRoom', { base: 'RRoom', client: ends }),
  /** Fight of the king honor activity between two players. Opened after `onKingHonorMatchingEnd`. */
  calls('KingHonorRoom', { base: 'RRoom', props: { ...practice, ...duel }, client: ends }),
  /** Opened by `reqMarryDungeonStartDungeon`. Send the result with `onMarryDungeonOver`, without `onPass`. */
  calls('MarryDungeonRoom', { base: 'RRoom', client: ends }),
  /**
   * Opened by `reqRewardTokenStartDungeon`. Send the result with `onOfferRewardBattleOver`, without `onPass`. The result
   * only contains the players in the last `onRankUpdate`, so send all members there, also those without damage.
   */
  calls('OfferRewardRoom', { base: 'RRoom', client: ends }),
  /** Opened by `CityAgent.doAgent` and `CityAgent.challengeDesk`. */
  calls('PKRoom', { base: 'RRoom', props: duel, client: ends }),
  /** Opened by `reqPartyDungeonStartDungeon`. Send the result with `onPartyDungeonOver`, without `onPass`. */
  calls('PartyDungeonRoom', { base: 'RRoom', client: ends }),
  /** Opened by `challengePartyBoss`. All members of the guild fight in the same room. */
  calls('PartyRoom', {
    base: 'RRoom',
    props: {
      ...boss,
      /** Damage that all members of the guild have done to the beast. */
      totalHurt: 'int48',
    },
    client: endsWithItems,
  }),
  /** Opened by `CityAgent.doNpc`, if several players fight against the same NPC. */
  calls('RNpcRoom', { base: 'RRoom', props: npc, client: ends }),
  /**
   * Opened by `challengeSBoss`. All players who fight the boss are in the same room. When the boss dies, send `onPass` to
   * all of them: the client shows a victory if the player is `bossOwnerRid`, and otherwise a defeat.
   */
  calls('SBossRoom', {
    base: 'RRoom',
    props: {
      /** Role ID of the player who owns the boss; 0 for none. */
      bossOwnerRid: 'int48',
      /** Row of OutsideData. */
      chaId: 'int',
      /** The client doesn't use this property. */
      linkId: 'int',
      ...boss,
    },
    client: {
      ...passed,
      /** Revives the heroes of the player `rid`. */
      onHeroRelive: 'rid: int48',
      /** Not necessary. The client answers with `heroRelive`. */
      onSBossRelive: '',
      /** Applies the buff of `reqSBossBuff` to the player's heroes. */
      onSBossBuff: 'kind: int',
    },
  }),
  /** Opened by `reqSeekHelpGiveHand`, for both players. */
  calls('SeekHelpRoom', {
    base: 'RRoom',
    props: {
      /** Row of CopyData. */
      roundId: 'int',
    },
    client: ends,
  }),
  /** Opened when players of different camps meet in a ThreeCity. */
  calls('ThreeRoom', {
    base: 'RRoom',
    props: {
      /** Row of AreaBattleData. */
      threeId: 'int',
      ...camps,
    },
    client: ends,
  }),
  /** Opened by `CityAgent.doAgent` in a TroubledBattleGroundCity. */
  calls('TroubledBattleGroundRoom', { base: 'RRoom', props: duel, client: ends }),
  /** Opened by `challengeWorldBoss`. All players who fight the boss are in the same room. */
  calls('WorldRoom', {
    base: 'RRoom',
    props: {
      /** The client doesn't use this property. */
      linkId: 'int',
      ...boss,
    },
    client: {
      ...endsWithItems,
      /** Revives the heroes of the player `rid`. */
      onHeroRelive: 'rid: int48',
    },
  }),
] as const;

const robot = {
  base: 'RoomAgent',
  hall: { heroDie: '', killMonster: 'monsterEid: int48, posx: int, posy: int' },
} as const;

export const robotCalls = [
  /** Represents the player in a KingHonorRobRoom, instead of an LRoomAgent. */
  calls('KingHonRobRoomAgent', { ...robot, hall: { ...robot.hall, updatePos: 'posx: int' } }),
  /** Represents the player in a PlotRoom, instead of an LRoomAgent. */
  calls('PlotRoomAgent', robot),
] as const;
