import { calls } from '#platform/core/remote/calls';

/** Calls and properties of the city of the three camps. */
export const campCalls = [
  /** Opened by `reqEnterThreeCity` and `reqEnterCaptureCity`. */
  calls('ThreeCity', {
    base: 'RCity',
    props: {
      threeId: 'int',
      linkId: 'int',
      campPoint1: 'int',
      campPoint2: 'int',
      campPoint3: 'int',
      /**
       * Time at which camp 1 has received its last points, in seconds. If two camps have the same number of
       * points, the camp with the earlier time is ahead.
       */
      campPointTime1: 'uint',
      campPointTime2: 'uint',
      campPointTime3: 'uint',
    },
    client: { onFail: '', onPass: 'items: ItemInfo[]' },
  }),
  calls('ThreeCityAgent', {
    base: 'RCityAgent',
    props: {
      bornNodeId: 'int',
      /** ID of the node where the player is. During a walk, the ID of the last node. */
      nodeId: 'int',
      nodeTime: 'uint',
      /** Time at which the player has arrived at the current node, in seconds. */
      nodeExistTime: 'uint',
      teamId: 'int',
      point: 'int',
      /** ID of the node to which the player is walking, or 0. */
      movingNodeId: 'int',
      movingNodeTime: 'uint',
      movingPosX: 'int',
      movingPosY: 'int',
    },
    hall: {
      createTeam: '',
      joinTeam: 'teamId: int',
      leaveTeam: '',
      kickTeam: 'rid: int48',
      enterNode: 'nodeId: int',
      movingNode: 'nodeId: int',
    },
    client: {
      onCreateTeam: 'errcode: int',
      onJoinTeam: 'errcode: int',
      onLeaveTeam: 'errcode: int, teamId: int',
      onKickTeam: 'errcode: int',
      onKickByLeader: 'rid: int48, teamId: int',
      onEnterNode: 'errcode: int',
      onMovingNode: 'errcode: int, nodeId: int',
      onFollowLeader: 'nodeId: int',
    },
  }),
] as const;
