import { calls } from '#platform/core/remote/calls';

/** Properties and calls of scenes and of everything in them. */
export const sceneProps = [
  calls('Sprite', {
    props: {
      name: 'string',
      /** Role ID of the owner. */
      prid: 'int48',
      /** Side; units of other sides are enemies. */
      side: 'int',
      teamFlag: 'int',
      occupyRid: 'int48',
    },
  }),
  calls('Scene', {
    abstract: true,
    props: {
      /** Seed of the scene's random numbers, the same on all clients. */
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
      /** Seconds since the start of the battle. */
      startSeconds: 'int',
      timeout: 'int',
      /** 0 for closed, 1 for waiting, 2 for fighting, 3 for won, 4 for lost. */
      status: 'int',
      isPause: 'bool',
      power: 'int',
      /** ID of the fight, used by stories. */
      battleId: 'int',
      /** Number of the current wave, from 1. */
      wave: 'int',
      /** Number of the next wave, from 1. */
      waveNext: 'int',
      waveAll: 'int',
      /**
       * Set when the wave is defeated. The heroes then walk on, and the client requests the next wave with `reqWave`.
       */
      waveFinish: 'bool',
      totalMonsterNum: 'int',
      killedMonsterNum: 'int',
      /** Row ID in "MapData". */
      roundMap: 'int',
      /**
       * Positions where the camera stops: 1 for those in `wavePos`, 2 for one every `waveMove` pixels, 3 for none.
       */
      wavePosType: 'int',
      /** JSON: list of "wave:left:right". */
      wavePos: 'string',
      waveWidth: 'int',
      waveMove: 'int',
      cameraMove: 'int',
      /** JSON: list of `{ direction, x, y }` for each of the two sides. Direction 0 is right, 1 is left. */
      bornPoint: 'string',
      /** Power required for full damage to bosses; 0 for no limit. */
      powerLimit: 'int48',
    },
  }),
  calls('LRoom', {
    base: 'Room',
    structs: {
      /** Monster to appear. The client creates its entity. */
      MonsterSpawn: {
        monsterEid: 'int48',
        id: 'int',
        /** Row ID in "HeroData". */
        monsterId: 'int',
        /** 3 for a boss, 4 for a strong monster. */
        monsterType: 'int?',
        levelId: 'int?',
        lv: 'int?',
        /** Position as "x,y". If it is empty, the monster enters from outside the view. */
        pos: 'string?',
        /** Whether the x of `pos` is relative to the centre of the view. */
        isRelative: 'bool?',
        /** Seconds until the monster enrages. */
        rageCd: 'int?',
        color: 'int?',
        props: 'UnitProp[]?',
      },
      /** Attribute by its name in "AttData". */
      UnitProp: { name: 'string', value: 'double' },
      /** Skill by its position in the unit's `skillList` in "HeroData", counted from 1. */
      SkillSlot: { id: 'int', level: 'int' },
    },
  }),
  calls('MainRoom', {
    props: {
      /** Value of `power` from which the player can call the boss with `reqBoss`. */
      bossPower: 'int',
      isBoss: 'bool',
      /** Row ID in "CopyData". */
      mainRoundId: 'int',
      lastRound: 'bool',
      bossId: 'int',
      posId: 'int',
      /** Round number that players see. */
      serialNumber: 'int',
    },
  }),
  calls('RRoom', {
    base: 'Room',
    structs: {
      LoadProgress: { rid: 'int48', progress: 'int', leaderFlag: 'int' },
      /** Entry of the damage ranking. */
      RRoomRankInfo: { rid: 'int48', name: 'string', icon: 'int?', hurt: 'double', allRank: 'int' },
    },
    client: {
      /** Both are lists of int: heroes to preload, and an empty list. */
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
      /**
       * One step of the fight, the same for all clients. `commands` is JSON: a list of `{ type, eid, isValid, skillId
       * }`.
       */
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

/** Agent: presence of a player or robot in a scene. */
export const agentProps = [
  calls('Agent', {
    props: {
      rid: 'int48',
      /** Position within the player's side, counted from 1. */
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
