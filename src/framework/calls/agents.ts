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
    client: { pause: 'ret: int', rroomEnd: 'result: int, items: ItemInfo[]' },
    hall: {
      giveUp: '',
      monsterAttak: 'list: AttackInfo[]',
      pause: 'ps: bool, eid: int48',
      quit: '',
      ready: '',
      reqWave: '',
    },
  }),
  calls('LRoomAgent', {
    base: 'RoomAgent',
    first: 1339,
    hall: {
      callLuckBoss: '',
      exchangeBuff: 'index: int',
      heroDie: '',
      killMonster: 'monsterEid: int48, posx: int, posy: int',
      reqBoss: '',
      updatePos: 'posx: int',
    },
  }),
  calls('LSRoomAgent', {
    base: 'RoomAgent',
    first: 1358,
    hall: { heroDie: '', killMonster: 'monsterEid: int48, posx: int, posy: int' },
  }),
] as const;
