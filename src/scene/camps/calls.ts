import { calls } from '#platform/core/remote/calls';

/** The city in which three camps fight for nodes, and who walks there. */
export const campCalls = [
  calls('ThreeCity', {
    base: 'RCity',
    props: {
      threeId: 'int',
      linkId: 'int',
      campPoint1: 'int',
      campPoint2: 'int',
      campPoint3: 'int',
      /** When each camp had its points, in seconds: of equals the first leads. */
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
      /** Where he stands, or stood before this walk. */
      nodeId: 'int',
      nodeTime: 'uint',
      /** Since when he is there, in seconds. */
      nodeExistTime: 'uint',
      teamId: 'int',
      point: 'int',
      /** Where he is going; 0 while he stands. */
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
