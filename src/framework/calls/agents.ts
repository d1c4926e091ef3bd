import { calls } from '#platform/core/remote/calls';

const place = 'x: int, y: int, z: int, right: bool';

/** Calls of the entities that represent players in rooms and cities. */
export const agentCalls = [
  calls('CityAgent', {
    base: 'Agent',
    first: 1078,
    client: {
      /** Answers `acceptQC`. */
      onAcceptQC: 'rid: int48, errcode: int',
      /** The player `rid` has refused a friendly fight. */
      onBeRejectQC: 'rid: int48, name: string',
      /** The player `rid` asks for a friendly fight. */
      onBeReqQc: 'rid: int48, name: string, level: int, ability: int48',
      /** `errcode` is 0 if the player sits down or the fight begins. */
      onChallengeDesk: 'errcode: int',
      onDoAgent: 'errcode: int',
      onDoNpc: 'errcode: int',
      /** Lets the agent walk to this position. */
      onMove: place,
      /** The client ignores this call. */
      pause: 'ret: int',
      /** The client ignores this call. */
      rroomEnd: 'result: int, items: ItemInfo[]',
    },
    hall: {
      /** Accepts a friendly fight with the player `trid`, which `onBeReqQc` has announced. */
      acceptQC: 'trid: int48',
      /** The player stops collecting from an NPC. */
      cancelNpc: '',
      /** Challenges the player at a desk of a BubblePointCity, or sits down if the desk is free. */
      challengeDesk: 'pos: int',
      /**
       * Attacks the player `rid`. In a BubblePointCity, the other player must first accept the fight: send `onBeReqQc`
       * there. Set `fighting` of both players during a fight.
       */
      doAgent: 'rid: int48',
      /**
       * Uses the NPC `eid`. Its `type` in NpcData tells whether a fight begins or the player collects something. In the
       * second case, set `isMining` of the agent and `occupyRid` of the NPC for `mineTime` seconds.
       */
      doNpc: 'eid: int48',
      /** The client never sends this call. */
      giveUp: '',
      /** The player walks to this position. Send `onMove` to everybody in the city. */
      move: place,
      /** The client never sends this call. */
      pause: 'ps: bool, eid: int48',
      /** The player leaves the city. Return the player to the main stage. */
      quit: '',
      /** Refuses a friendly fight. */
      rejectQC: 'trid: int48',
      /** Current position of the player, sent regularly. */
      synPos: place,
    },
  }),
  /** Represents the player in a PartyCity. */
  calls('LCityAgent', {
    base: 'CityAgent',
    first: 1300,
    hall: {
      /** The client never sends this call. */
      updatePos: 'posx: int',
    },
  }),
  calls('RoomAgent', {
    base: 'Agent',
    abstract: true,
    structs: { AttackInfo: { attackerEid: 'int48', targetEid: 'int48', skillId: 'int', hurt: 'double' } },
    client: {
      /** Refuses a pause. */
      pause: 'ret: int',
      /** The client ignores this call. */
      rroomEnd: 'result: int, items: ItemInfo[]',
    },
    hall: {
      /** The player leaves a running fight. */
      giveUp: '',
      /**
       * Damage that monsters have dealt to the player's units. Negative damage heals. Not sent in a BossBefailRoom,
       * CrossBossRoom, LinkBossRoom, PartyRoom and SeekHelpRoom, where the client keeps the health of its own heroes.
       */
      monsterAttak: 'list: AttackInfo[]',
      /** Pauses or continues the room `eid`. Set its property `isPause`. */
      pause: 'ps: bool, eid: int48',
      /** The player leaves after the end of the fight. */
      quit: '',
      /** The client shows the room. */
      ready: '',
      /** Asks for the next wave of monsters. */
      reqWave: '',
    },
  }),
  /** Represents the player in a room with the base class `LRoom`. */
  calls('LRoomAgent', {
    base: 'RoomAgent',
    first: 1339,
    hall: {
      /** The client never sends this call. */
      callLuckBoss: '',
      /** The client never sends this call. */
      exchangeBuff: 'index: int',
      /** All heroes of the player are dead. */
      heroDie: '',
      /** A monster has died at this position. Answer with `onKillMonster` of the room. */
      killMonster: 'monsterEid: int48, posx: int, posy: int',
      /** Only in a MainRoom: calls the boss. */
      reqBoss: '',
      /** The client never sends this call. */
      updatePos: 'posx: int',
    },
  }),
  /** Represents an opponent or an ally of the player in a room with the base class `LRoom`. */
  calls('LSRoomAgent', {
    base: 'RoomAgent',
    first: 1358,
    hall: { heroDie: '', killMonster: 'monsterEid: int48, posx: int, posy: int' },
  }),
] as const;
