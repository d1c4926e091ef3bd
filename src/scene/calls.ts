import { calls } from '#platform/core/remote/calls';

/** What servers keep of the scenes and of all that stands in them. */
export const sceneProps = [
  calls('Sprite', {
    props: { name: 'string', prid: 'int48', side: 'int', teamFlag: 'int', occupyRid: 'int48' },
  }),
  calls('Scene', { abstract: true, props: { seed: 'int' } }),
  calls('CityScene', { base: 'Scene', props: { sceneId: 'int' } }),
  calls('Room', {
    base: 'Scene',
    props: {
      svrType: 'int',
      roomtType: 'int',
      sn: 'int',
      name: 'string',
      closeTime: 'uint',
      waveTime: 'int',
      waveSeconds: 'int',
      waveNum: 'int',
      startTime: 'uint',
      /** For how long the battle has run. */
      startSeconds: 'int',
      timeout: 'int',
      status: 'int',
      isPause: 'bool',
      power: 'int',
      battleId: 'int',
      wave: 'int',
      waveNext: 'int',
      waveAll: 'int',
      waveFinish: 'bool',
      totalMonsterNum: 'int',
      killedMonsterNum: 'int',
      roundMap: 'int',
      wavePosType: 'int',
      wavePos: 'string',
      waveWidth: 'int',
      waveMove: 'int',
      cameraMove: 'int',
      bornPoint: 'string',
      powerLimit: 'int48',
    },
  }),
  calls('LRoom', {
    base: 'Room',
    structs: {
      /** A monster that comes: see `MonsterSpawn` in LRoom. */
      MonsterSpawn: {
        monsterEid: 'int48',
        id: 'int',
        monsterId: 'int',
        monsterType: 'int?',
        levelId: 'int?',
        lv: 'int?',
        pos: 'string?',
        isRelative: 'bool?',
        rageCd: 'int?',
        color: 'int?',
        props: 'UnitProp[]?',
      },
      UnitProp: { name: 'string', value: 'double' },
      SkillSlot: { id: 'int', level: 'int' },
    },
  }),
  calls('MainRoom', {
    props: {
      bossPower: 'int',
      isBoss: 'bool',
      mainRoundId: 'int',
      lastRound: 'bool',
      bossId: 'int',
      posId: 'int',
      serialNumber: 'int',
    },
  }),
  calls('RRoom', {
    base: 'Room',
    structs: {
      LoadProgress: { rid: 'int48', progress: 'int', leaderFlag: 'int' },
      /** A place by damage. */
      RRoomRankInfo: { rid: 'int48', name: 'string', icon: 'int?', hurt: 'double', allRank: 'int' },
    },
    client: {
      onEnterMap: 'heroIds: array, playerResInfo: array',
      onLoadProgress: 'list: LoadProgress[]',
      onRankUpdate: 'list: RRoomRankInfo[]',
      onStart: '',
    },
  }),
  calls('FRoom', {
    base: 'RRoom',
    props: { masterrid: 'int48', camp1side: 'int', camp2side: 'int' },
    client: {
      onFail: '',
      onPass: 'items: ItemInfo[]',
      onUpdateStep: 'step: int, time: int, commands: string',
    },
  }),
  calls('City', {
    base: 'Scene',
    abstract: true,
    props: {
      cityId: 'int',
      isPause: 'bool',
      svrType: 'int',
      startTime: 'uint',
      timeout: 'int',
      closeTime: 'uint',
    },
  }),
  calls('LCity', { base: 'City' }),
  calls('LocalCity', { base: 'City' }),
] as const;

/** The presence of a player, or of a robot, in a scene. */
export const agentProps = [
  calls('Agent', { props: { rid: 'int48', teamSlotId: 'int' } }),
  calls('RoomAgent', {
    props: {
      sex: 'int',
      job: 'int',
      icon: 'int',
      level: 'int',
      titleId: 'int',
      ability: 'int48',
      isRobot: 'bool',
    },
  }),
  calls('RRoomAgent', {
    base: 'RoomAgent',
    props: {
      timeout: 'int',
      progress: 'int',
      isActivate: 'bool = true',
      targetRid: 'int48',
      aidTRid: 'int48',
    },
    hall: {
      attackAnother: 'rid: int48',
      heroDie: 'rid: int48, eid: int48',
      heroRelive: '',
      setProgress: 'percent: int',
      syncActivate: 'isActive: bool',
    },
  }),
  calls('FRoomAgent', {
    base: 'RRoomAgent',
    props: { srid: 'int48', trid: 'int48' },
    hall: {
      sendGuiseReady: 'eid: int48',
      sendMapReady: '',
      sendTransBegin: 'eid: int48',
      sendTransEnd: 'eid: int48',
    },
  }),
  calls('RSRoomAgent', {
    base: 'RoomAgent',
    props: { ownerRid: 'int48', targetRid: 'int48' },
    hall: { attackAnother: 'rid: int48', heroDie: 'rid: int48, eid: int48' },
  }),
] as const;
