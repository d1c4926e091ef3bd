import { calls } from '#platform/core/remote/calls';

/** What servers keep of the scenes and of all that stands in them. */
export const sceneProps = [
  calls('Sprite', {
    props: {
      name: 'string',
      /** The player to whom it belongs. */
      prid: 'int48',
      /** Who has another one is an enemy. */
      side: 'int',
      teamFlag: 'int',
      occupyRid: 'int48',
    },
  }),
  calls('Scene', {
    abstract: true,
    props: {
      /** All chance in the scene comes from it, the same for everybody there. */
      seed: 'int',
    },
  }),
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
      /** 0 closed, 1 waiting, 2 fighting, 3 won, 4 lost. */
      status: 'int',
      isPause: 'bool',
      power: 'int',
      /** The id by which stories know the fight. */
      battleId: 'int',
      /** Its number, from 1 on, and that of the next one. */
      wave: 'int',
      waveNext: 'int',
      waveAll: 'int',
      /** The wave has fallen: the heroes walk on, and the client asks for the next one with `reqWave`. */
      waveFinish: 'bool',
      totalMonsterNum: 'int',
      killedMonsterNum: 'int',
      /** A row of MapData. */
      roundMap: 'int',
      /** Where the camera stops: 1 where `wavePos` says, 2 every `waveMove` points, 3 nowhere. */
      wavePosType: 'int',
      /** JSON: a list of "wave:left:right". */
      wavePos: 'string',
      waveWidth: 'int',
      waveMove: 'int',
      cameraMove: 'int',
      /** JSON: for each of the two sides a list of `{ direction, x, y }`; direction 0 faces right, 1 left. */
      bornPoint: 'string',
      /** The power that this fight asks for. */
      powerLimit: 'int48',
    },
  }),
  calls('LRoom', {
    base: 'Room',
    structs: {
      /** A monster that comes. The client makes its entity. */
      MonsterSpawn: {
        monsterEid: 'int48',
        id: 'int',
        /** A row of HeroData. */
        monsterId: 'int',
        /** 3 a boss, 4 a strong one. */
        monsterType: 'int?',
        levelId: 'int?',
        lv: 'int?',
        /** "x,y"; without it the monster comes from beyond the view. */
        pos: 'string?',
        /** Its x counts from the middle of the view. */
        isRelative: 'bool?',
        /** Seconds until it rages. */
        rageCd: 'int?',
        color: 'int?',
        props: 'UnitProp[]?',
      },
      /** An attribute, by its name in AttData. */
      UnitProp: { name: 'string', value: 'double' },
      /** A skill, by its place in the `skillList` of the unit's HeroData, from 1 on. */
      SkillSlot: { id: 'int', level: 'int' },
    },
  }),
  calls('MainRoom', {
    props: {
      /** Once `power` has grown to it, the player may call the boss with `reqBoss`. */
      bossPower: 'int',
      isBoss: 'bool',
      /** A row of CopyData. */
      mainRoundId: 'int',
      lastRound: 'bool',
      bossId: 'int',
      posId: 'int',
      /** The round's number, as players read it. */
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
      /** Lists of int: whose figures to load, and none. */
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
      /** One step of the fight, the same for all. JSON: a list of `{ type, eid, isValid, skillId }`. */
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
  calls('Agent', {
    props: {
      rid: 'int48',
      /** His place among those of his side, from 1 on. */
      teamSlotId: 'int',
    },
  }),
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
