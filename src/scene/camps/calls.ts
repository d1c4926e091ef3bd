import { calls } from '#platform/core/remote/calls';

/** Calls and properties of the city of the three camps. */
export const campCalls = [
  /**
   * City in which three camps fight for nodes. Opened by `reqEnterThreeCity` and `reqEnterCaptureCity`. `threeId` is
   * the row of AreaBattleData that contains the nodes. Each team at a node gets `timeDrop` every `time` seconds, and
   * points for its camp. If another camp holds a node with the `attackType` 2, open a ThreeRoom for both teams, in which
   * `side` is also the camp. The losers return to `bornNodeId`: set `nodeId`, and send `onLocation` with its `position`.
   * `side` of a player is the camp, from 1 to 3. Set `nodeId` after the player has entered the city, because the client
   * then opens the node's window. Only players with a team can walk, and only its leader decides where. At the end, the
   * server sends the rewards by mail, in the sample for the rank of the camp (row 62010 of RankAwardData).
   */
  calls('ThreeCity', {
    base: 'RCity',
    props: {
      threeId: 'int',
      /** The client doesn't use this property. */
      linkId: 'int',
      /** Points of camp 1. */
      campPoint1: 'int',
      /** Points of camp 2. */
      campPoint2: 'int',
      /** Points of camp 3. */
      campPoint3: 'int',
      /**
       * Time at which camp 1 has received its last points, in seconds. If two camps have the same number of points, the
       * camp with the earlier time is ahead. Set the times before the points.
       */
      campPointTime1: 'uint',
      /** Time at which camp 2 has received its last points, in seconds. */
      campPointTime2: 'uint',
      /** Time at which camp 3 has received its last points, in seconds. */
      campPointTime3: 'uint',
    },
    client: {
      /** The client ignores this call. */
      onFail: '',
      /** The client ignores this call. */
      onPass: 'items: ItemInfo[]',
    },
  }),
  /** Represents a player in a ThreeCity. */
  calls('ThreeCityAgent', {
    base: 'RCityAgent',
    props: {
      /** ID of the camp's own node, where its players begin. */
      bornNodeId: 'int',
      /** ID of the node where the player is. During a walk, the ID of the last node. */
      nodeId: 'int',
      /** The client doesn't use this property. */
      nodeTime: 'uint',
      /**
       * Time at which the player has arrived at the current node, in seconds. Set it again after each `timeDrop`, because
       * the client shows the progress from this time on.
       */
      nodeExistTime: 'uint',
      /** ID of the player's team; 0 for none. In a team, `teamSlotId` is 1 for the leader, 2 and 3 for the others. */
      teamId: 'int',
      /** The player's own points. */
      point: 'int',
      /** ID of the node to which the player is walking, or 0. */
      movingNodeId: 'int',
      /** The client doesn't use this property. */
      movingNodeTime: 'uint',
      /** The client doesn't use this property. */
      movingPosX: 'int',
      /** The client doesn't use this property. */
      movingPosY: 'int',
    },
    hall: {
      /** Creates a team of up to three players. Only possible at `bornNodeId`. */
      createTeam: '',
      /** Joins a team of the same camp. Only possible at `bornNodeId`. */
      joinTeam: 'teamId: int',
      /** Also returns the player to `bornNodeId`. */
      leaveTeam: '',
      /** Only sent by the leader. The member returns to `bornNodeId`. Send `onKickByLeader`. */
      kickTeam: 'rid: int48',
      /**
       * The player has arrived at the node. Set `nodeId` and `nodeExistTime`, and reset `movingNodeId`, for the whole
       * team.
       */
      enterNode: 'nodeId: int',
      /**
       * The player begins to walk to the node. Set `movingNodeId` for the whole team, and send `onFollowLeader` to the
       * other members.
       */
      movingNode: 'nodeId: int',
    },
    client: {
      onCreateTeam: 'errcode: int',
      onJoinTeam: 'errcode: int',
      onLeaveTeam: 'errcode: int, teamId: int',
      onKickTeam: 'errcode: int',
      /** The leader has removed the player from the team. The client only uses `teamId`. */
      onKickByLeader: 'rid: int48, teamId: int',
      onEnterNode: 'errcode: int',
      onMovingNode: 'errcode: int, nodeId: int',
      /** The leader walks to the node `nodeId`. The client then lets the member walk there, too. */
      onFollowLeader: 'nodeId: int',
    },
  }),
] as const;
