import { calls } from '#platform/core/remote/calls';

export const marriageCalls = calls('Player', {
  hall: {
    /** `type` is the ID of the kind of wedding in MarryPriceData. */
    proposeMarry: 'rid: int48, type: int',
    /**
     * Accepts the proposal of the player `rid`. The server sets `mateRid` and `mateName` of both players, and sends
     * `onMarried` to both.
     */
    agreeMarry: 'rid: int48',
    rejectMarry: 'rid: int48',
    /** Sends a gift to a wedding. `sn` is the value from `onMarryNotice`. */
    wishMarry: 'sn: int, giftId: int',
    divorce: '',
    /** Buys a wedding house of this level. */
    setBuildLevel: 'level: int',
    /** Improves the wedding house. If `isCoin` is true, the server buys missing material. */
    buildUpGrade: 'isCoin: bool',
    getBuildMateExps: '',
    receiveBuildMateExp: '',
  },
  client: {
    onProposeMarry: 'ret: int',
    onBeProposeMarry: 'rid: int48, name: string, type: int',
    /** The player `rid` has refused the proposal. */
    onBeRejectMarry: 'rid: int48',
    onAgreeMarry: 'ret: int',
    /** Announces a wedding to all players. */
    onMarryNotice: 'sn: int, proposerRid: int48, proposerName: string, mateRid: int48, mateName: string',
    /** `type` is the kind of wedding, as in `proposeMarry`. */
    onMarried: 'mateRid: int48, meIsProposer: bool, type: int',
    onSetBuildLevel: 'ret: int',
    onBuildUpGrade: 'ret: int',
    onGetBuildMateExps: 'exps: int[]',
    onAddBuildMateExp: 'exp: int',
  },
});
