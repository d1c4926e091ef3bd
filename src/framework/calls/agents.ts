import { calls } from '#platform/core/remote/calls';

const place = 'x: int, y: int, z: int, right: bool';

/** Calls of the entities that represent players in rooms and cities. */
export const agentCalls = [
  calls('CityAgent', {
    base: 'Agent',
    first: 1078,
    client: {
      onAcceptQC: 'rid: int48, errcode: int',
      onBeRejectQC: 'rid: int48, name: string',
      onBeReqQc: 'rid: int48, name: string, level: int, ability: int48',
      onChallengeDesk: 'errcode: int',
      onDoAgent: 'errcode: int',
      onDoNpc: 'errcode: int',
      onMove: place,
      pause: 'ret: int',
      rroomEnd: 'result: int, items: ItemInfo[]',
    },
    hall: {
      acceptQC: 'trid: int48',
      cancelNpc: '',
      challengeDesk: 'pos: int',
      doAgent: 'rid: int48',
      doNpc: 'eid: int48',
      giveUp: '',
      move: place,
      pause: 'ps: bool, eid: int48',
      quit: '',
      rejectQC: 'trid: int48',
      synPos: place,
    },
  }),
  calls('LCityAgent', { base: 'CityAgent', first: 1300, hall: { updatePos: 'posx: int' } }),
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
      /** Damage that monsters have dealt to the player's units. Negative damage heals. */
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
  calls('LRoomAgent', {
    base: 'RoomAgent',
    first: 1339,
    hall: {
      /** All heroes of the player are dead. */
      heroDie: '',
      killMonster: 'monsterEid: int48, posx: int, posy: int',
      reqBoss: '',
    },
  }),
  calls('LRoomAgent', {
    /** The client never sends this call. */
    hall: { callLuckBoss: '', exchangeBuff: 'index: int', updatePos: 'posx: int' },
  }),
  calls('LSRoomAgent', {
    base: 'RoomAgent',
    first: 1358,
    hall: { heroDie: '', killMonster: 'monsterEid: int48, posx: int, posy: int' },
  }),
] as const;
