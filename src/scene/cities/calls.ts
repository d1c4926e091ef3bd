import { calls } from '#platform/core/remote/calls';

/** Calls and properties of shared cities and of their players. */
export const cityCalls = [
  calls('RCity', { base: 'City' }),
  calls('WorldCity', { base: 'RCity' }),
  /** City of a guild. Opened by `reqEnterPartyCity`. */
  calls('PartyCity', {
    base: 'LCity',
    structs: {
      /** Member of the guild. The client lets these figures walk through the city. */
      PartyBot: {
        name: 'string',
        partyName: 'string',
        avatarId: 'int',
        weaponId: 'int',
        fashionId: 'int',
        titleId: 'int',
      },
    },
    client: {
      /** Other members who are online. Send them some seconds after the city, because the client needs its map first. */
      onSyncPlayerBots: 'members: PartyBot[]',
    },
  }),
  /** Opened by `reqEnterTroubledBattleGround`. */
  calls('TroubledBattleGroundCity', {
    base: 'RCity',
    props: {
      /** Row of ChaosBattlefieldData. */
      troBatGroId: 'int',
    },
  }),
  /** City of passion. Opened by `reqBubblePointCity`. */
  calls('BubblePointCity', {
    base: 'RCity',
    props: {
      /** Number of the line. Each line is a separate copy of the city with its own players. */
      line: 'int',
      /** Time at which the next reward box appears, in seconds. */
      nextAwardTime: 'uint',
    },
    structs: {
      DeskInfo: {
        /** Number of the seat, from 1 to 5. */
        pos: 'int',
        /** Time in seconds until which the player at this desk can't be challenged. */
        cd: 'uint',
        info: 'DeskHolder?',
      },
      DeskHolder: {
        rid: 'int48',
        name: 'string',
        partyName: 'string',
        avatarId: 'int',
        weaponId: 'int',
        fashionId: 'int',
        titleId: 'int',
      },
    },
    client: {
      /** Contains all seats. `info` is missing if a seat is free. Send it to each new player, and after each change. */
      syncDeskList: 'list: DeskInfo[]',
    },
  }),
  calls('CityAgent', {
    props: {
      /** Row of AvatarData. Without it, the player is invisible. */
      avatarId: 'int',
      /** The client doesn't use this property. */
      heroId: 'int',
      /** Row of LeaderHeadPic. Only shown in a ThreeCity. Set it when you create the agent; 0 shows no portrait. */
      icon: 'int',
      level: 'int',
      ability: 'int48',
      /** Title above the figure; 0 for none. The client's own player has `titleId` of the Player instead. */
      titleId: 'int',
      /** Special title, which is shown in addition; 0 for none. */
      speTitleId: 'int',
      /** Level of the halo under the feet. */
      ghLevel: 'int',
      /** Level whose halo is shown; 0 for `ghLevel`. */
      ghImgId: 'int',
      /**
       * Name of the player's guild; empty for none. The client compares it with `partyName` of its own player: names of
       * guild members are yellow, all others red. Players without a guild count as members of the same one. `battleType`
       * of CitySceneData determines who can be attacked. Set it when you create the agent, because the colour doesn't
       * change later.
       */
      partyName: 'string',
      /** Row of ExteriorData; 0 for none. */
      fashionId: 'int',
      /** Row of ExteriorData; 0 for the avatar's own weapon. */
      weaponId: 'int',
      /**
       * Player's health as a fraction of the maximum, from 0 to 1. Only visible in cities with `keepHp`. The sample
       * always sends 1.
       */
      hpRate: 'float',
      /** Whether the player is collecting something from an NPC. */
      isMining: 'bool',
      /** Whether the player is in a fight. The agent then stands still, and others can't attack the player. */
      fighting: 'bool',
      /** Hides the player. In a CrossBossCity, the player can then revive. */
      isDead: 'bool',
      /**
       * Only in a CrossBossCity: time until which the client refuses to attack NPCs, in seconds. The sample leaves it at
       * 0.
       */
      punishTime: 'int',
      /** Only in a CrossBossCity: time at which the player can revive for free, in seconds. */
      reliveTime: 'int',
    },
  }),
  /** Represents a player in a shared city, unless the city has its own class of agents. */
  calls('RCityAgent', { base: 'CityAgent' }),
  /** Represents a player in a TroubledBattleGroundCity. */
  calls('TroBatGroAgent', { base: 'RCityAgent' }),
  calls('Npc', {
    props: {
      /** Row of NpcData. */
      npcId: 'int',
      /** Health as a fraction of the maximum, from 0 to 1. Shown for NPCs of the type 1. */
      hpRate: 'float',
      /** Hides the NPC. The sample removes defeated NPCs instead, and creates new ones later. */
      isDead: 'bool',
    },
  }),
] as const;
