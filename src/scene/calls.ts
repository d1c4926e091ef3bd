import { calls } from '#platform/core/remote/calls';

/** Properties and calls of scenes and of everything in them. */
export const sceneProps = [
  calls('Sprite', {
    props: {
      /** Name that players see. NPCs have the name in NpcData instead. */
      name: 'string',
      /** Role ID of the player to whom the object belongs. */
      prid: 'int48',
      /**
       * Side in a fight. Units of different sides are enemies. A player's agent needs the same side as the player's
       * units. Otherwise, they have the health bars of enemies.
       */
      side: 'int',
      /**
       * Number of the team. Units with the same number are in one team. 0 for none: only the units of the same player
       * then belong together. Agents need the same number as their units. The sample doesn't use it.
       */
      teamFlag: 'int',
      /** Role ID of the player who uses this NPC; 0 for none. */
      occupyRid: 'int48',
    },
  }),
  calls('Scene', {
    abstract: true,
    props: {
      /** Seed for the scene's random numbers. All clients have the same seed. */
      seed: 'int',
    },
  }),
  calls('CityScene', { base: 'Scene', props: { sceneId: 'int' } }),
  calls('Room', {
    base: 'Scene',
    structs: {
      /**
       * IDs of a player's figures, which the client loads before it shows the room. If the ID of a unit is missing or
       * 0, the player doesn't have this unit.
       */
      PlayerRes: {
        avatarId: 'int?',
        fashionId: 'int?',
        weaponId: 'int?',
        /** War spirit into which the avatar transforms. */
        transId: 'int?',
        transFashionId: 'int?',
        soldierId: 'int?',
        soldierFashionId: 'int?',
        petId: 'int?',
        periId: 'int?',
        stoicId: 'int?',
        spiritId: 'int?',
        spiritFashionId: 'int?',
        /** Skills from suits. */
        suitSkills: 'int[]?',
      },
    },
    props: {
      /**
       * Only used in a WorldRoom: time at which the boss has appeared. The fight ends `timeOut` seconds later, see
       * WorldBossRecord.
       */
      startTime: 'uint',
      /**
       * Seconds since the start of the battle, without pauses. Change it every second: in an OfferRewardRoom and in rooms
       * with the base class `LRoom`, the client calculates the remaining time from it.
       */
      startSeconds: 'int',
      /**
       * Time limit of the fight in seconds. 0 means that there is none. In a LinkBossRoom, it begins when the boss
       * appears. Other rooms with the base class `RRoom` show the time from `timeout` of the RRoomAgent, except
       * OfferRewardRoom and WorldRoom.
       */
      timeout: 'int',
      /** State of the fight: 0 closed, 1 waiting, 2 fighting, 3 won, 4 lost. */
      status: 'int',
      /** Stops the fight. */
      isPause: 'bool',
      /**
       * Only in a MainRoom: number of killed monsters, up to `bossPower`. Begin each room with a lower value, because
       * the client only calls the boss automatically when `power` changes.
       */
      power: 'int',
      /** ID of the fight. Used by plots. */
      battleId: 'int',
      /** Number of the current wave of monsters. The first wave is 1. */
      wave: 'int',
      /** Number of the next wave of monsters; 0 if there is none. */
      waveNext: 'int',
      /** Number of the place in which the current wave appears, from 1. Only used if `wavePosType` is 2. */
      waveAll: 'int',
      /**
       * Set when all monsters of the wave are defeated. The heroes then walk to the next place, where the
       * client requests the next wave with `reqWave`.
       */
      waveFinish: 'bool',
      /** The client doesn't use this property. */
      totalMonsterNum: 'int',
      /** The client doesn't use this property. */
      killedMonsterNum: 'int',
      /** Row of MapData. */
      roundMap: 'int',
      /**
       * Places where the camera stops for a wave: 1 the places in `wavePos`, 2 every `waveMove` pixels, 3
       * nowhere.
       */
      wavePosType: 'int',
      /**
       * JSON list with the part of the map for each wave. The entries have the form "wave:left:right", in
       * pixels.
       */
      wavePos: 'string',
      /** Minimum width of each place in pixels. Only used if `wavePosType` is 2. */
      waveWidth: 'int',
      /** Distance between two places in pixels. Only used if `wavePosType` is 2. */
      waveMove: 'int',
      /** Pixels that the camera moves further before the next wave. */
      cameraMove: 'int',
      /**
       * JSON list with the start positions of both sides. Each side has a list of `{ direction, x, y }`,
       * where direction 0 is right and 1 is left.
       */
      bornPoint: 'string',
      /** Power that a player needs for full damage to bosses. 0 means that there is no such limit. */
      powerLimit: 'int48',
      /** Title that players see during the fight, if `isShowBattleName` in RoomData is set. */
      name: 'string',
    },
  }),
  calls('Room', {
    /** The client doesn't use this property. */
    props: {
      svrType: 'int',
      roomtType: 'int',
      sn: 'int',
      closeTime: 'uint',
      waveTime: 'int',
      waveSeconds: 'int',
      waveNum: 'int',
    },
  }),
  calls('LRoom', {
    base: 'Room',
    structs: {
      /** Monster that the client has to create. */
      MonsterSpawn: {
        monsterEid: 'int48',
        id: 'int',
        /** Row of HeroData. */
        monsterId: 'int',
        /** Kind of monster: 3 boss, 4 strong monster. */
        monsterType: 'int?',
        levelId: 'int?',
        lv: 'int?',
        /** Position as "x,y". If empty, the monster enters from outside the view. */
        pos: 'string?',
        /** Whether the x of `pos` is relative to the centre of the view. */
        isRelative: 'bool?',
        /** Seconds after which the monster becomes enraged. */
        rageCd: 'int?',
        color: 'int?',
        props: 'UnitProp[]?',
      },
      /** Attribute of a unit. `name` is the name in AttData. */
      UnitProp: { name: 'string', value: 'double' },
      /** Level of a skill. `id` is the skill's position in the `skillList` of HeroData, beginning with 1. */
      SkillSlot: { id: 'int', level: 'int' },
    },
  }),
  calls('MainRoom', {
    props: {
      /** Value that `power` must reach before the player can challenge the boss with `reqBoss`. */
      bossPower: 'int',
      /** Whether the player fights against the boss. */
      isBoss: 'bool',
      /** Row of CopyData. */
      mainRoundId: 'int',
      /**
       * Set if the player has won all rounds of the chapter. The player then repeats the last round without its boss,
       * until the client sends `enterNewChapter`.
       */
      lastRound: 'bool',
      /** Row of HeroData with the boss. */
      bossId: 'int',
      /** Row of CopyData with the next round; 0 for none. */
      posId: 'int',
      /** Number of the round as shown to players. */
      serialNumber: 'int',
    },
  }),
  calls('RRoom', {
    base: 'Room',
    structs: {
      /** `progress` is the loaded part in percent. `leaderFlag` is 2 for the leader of a team. */
      LoadProgress: { rid: 'int48', progress: 'int', leaderFlag: 'int' },
      /** Entry of the damage ranking. `allRank` is the place, from 1. */
      RRoomRankInfo: { rid: 'int48', name: 'string', icon: 'int?', hurt: 'double', allRank: 'int' },
    },
    client: {
      /**
       * `heroIds` contains the IDs of the heroes to load in advance, and `playerResInfo` is a list of PlayerRes with
       * the players in the room.
       */
      onEnterMap: 'heroIds: array, playerResInfo: array',
      onLoadProgress: 'list: LoadProgress[]',
      /**
       * Damage ranking. Only used in a BossBefailRoom, LinkBossRoom, OfferRewardRoom, PartyRoom and WorldRoom. Send it
       * regularly, and before the result.
       */
      onRankUpdate: 'list: RRoomRankInfo[]',
      /** Starts the fight when all players have loaded the room. */
      onStart: '',
    },
  }),
  /** Duel that both clients calculate from the same steps. Opened by `CityAgent.acceptQC`. */
  calls('FRoom', {
    base: 'RRoom',
    props: {
      /** Role ID of the player whose avatar the camera follows on all clients. */
      masterrid: 'int48',
      /** Value of `side` for the team on the left. */
      camp1side: 'int',
      /** Value of `side` for the team on the right. */
      camp2side: 'int',
    },
    client: {
      onFail: '',
      onPass: 'items: ItemInfo[]',
      /**
       * Runs one step of the fight on all clients. `step` is its number, `time` its duration in milliseconds. The
       * sample sends a step of 41 milliseconds every 41 milliseconds. `commands` is empty, or a JSON list of `{ type,
       * eid, isValid, skillId }`. Type 1 starts the fight when all clients have sent `sendMapReady`. Until then, they
       * show the loading screen. Type 2 with `isValid` shows the unit `eid` when all clients have sent `sendGuiseReady`
       * for it. Type 3 repeats `sendUseSkill` for all clients, and type 4 `synTrans`, which transforms the avatar. Type
       * 5 shows the transformed avatar when all clients have sent `sendTransBegin`, and type 6 the normal one when all
       * have sent `sendTransEnd`.
       */
      onUpdateStep: 'step: int, time: int, commands: string',
    },
  }),
  calls('City', {
    base: 'Scene',
    abstract: true,
    props: {
      /**
       * Row of CitySceneData. The sample uses 2 for the guild's city, 303 and 304 for the three camps and their capture
       * mode, 305 for the city of passion, and 311 to 313 for the floors of the battleground. CrossBossData contains
       * the row for the cross bosses.
       */
      cityId: 'int',
      /** Stops all players in the city. */
      isPause: 'bool',
      /** The client doesn't use this property. */
      svrType: 'int',
      /** The client doesn't use this property. */
      startTime: 'uint',
      /** The client doesn't use this property. */
      timeout: 'int',
      /** The client doesn't use this property. */
      closeTime: 'uint',
    },
  }),
  calls('LCity', { base: 'City' }),
  calls('LocalCity', { base: 'City' }),
] as const;

/** Properties of agents, which represent players and robots in a scene. */
export const agentProps = [
  calls('Agent', {
    props: {
      /** Role ID of the player. The client finds the agent of its own player by this ID. */
      rid: 'int48',
      /** Place in the player's team, beginning with 1. */
      teamSlotId: 'int',
    },
  }),
  calls('RoomAgent', {
    props: {
      sex: 'int',
      job: 'int',
      /** Portrait: row of LeaderHeadPic. Some rooms show no portrait for 0. */
      icon: 'int',
      /** Level of the player's heroes. */
      level: 'int',
      /** Title above the avatar; 0 for none. The client's own player has `titleId` of the Player instead. */
      titleId: 'int',
      ability: 'int48',
      /**
       * Whether the player is simulated. At low and medium performance, the client launches no bullets of other real
       * players.
       */
      isRobot: 'bool',
    },
  }),
  /**
   * Represents a player in a room with the base class `RRoom`. Loading screens of teams show the part of `name` before a
   * point as the server, for example in "S1.云瑶".
   */
  calls('RRoomAgent', {
    base: 'RoomAgent',
    props: {
      /**
       * Time at which the fight ends for this player, in seconds of the server's clock. The client shows the remaining
       * time. With 0, it shows 00:00. Change it when a room with `status` 1 starts.
       */
      timeout: 'int',
      /** Loaded part of the room in percent. */
      progress: 'int',
      /**
       * Whether the player's page is in the foreground. If not, the clients of the attacked players report the damage
       * that this player deals.
       */
      isActivate: 'bool = true',
      /**
       * Only in an SBossRoom, where all players have the same `side`: role ID of the player whom this player attacks; 0
       * for none. Reset it when one of them dies or leaves.
       */
      targetRid: 'int48',
      /** Role ID of the player whom this player helps in an SBossRoom; 0 for none. */
      aidTRid: 'int48',
    },
    hall: {
      /** Selects a player to attack. Set `targetRid`. */
      attackAnother: 'rid: int48',
      /**
       * All heroes of the player are dead. The arguments are the player or the monster that has dealt the last damage.
       */
      heroDie: 'rid: int48, eid: int48',
      /**
       * Asks for a revival after the waiting time. The server sets `hp` of the heroes and calls `onHeroRelive` of the
       * room.
       */
      heroRelive: '',
      /** Loaded part of the room. Send `onLoadProgress` to all players. */
      setProgress: 'percent: int',
      /** The player's page has come to the foreground or has left it. Set `isActivate`. */
      syncActivate: 'isActive: bool',
    },
  }),
  /** Represents a player in an FRoom. */
  calls('FRoomAgent', {
    base: 'RRoomAgent',
    props: {
      /** The client doesn't use this property. */
      srid: 'int48',
      /** The client doesn't use this property. */
      trid: 'int48',
    },
    hall: {
      sendGuiseReady: 'eid: int48',
      sendMapReady: '',
      sendTransBegin: 'eid: int48',
      sendTransEnd: 'eid: int48',
    },
  }),
  /**
   * Represents a simulated rival in an SBossRoom. The client of a real player controls it, and reports its damage and
   * death.
   */
  calls('RSRoomAgent', {
    base: 'RoomAgent',
    props: {
      /** Role ID of the player whose client controls this simulated player. */
      ownerRid: 'int48',
      /** Role ID of the player whom this simulated player attacks; 0 for none. */
      targetRid: 'int48',
    },
    hall: { attackAnother: 'rid: int48', heroDie: 'rid: int48, eid: int48' },
  }),
] as const;
