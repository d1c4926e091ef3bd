import { calls } from '#platform/core/remote/calls';

export const marriageCalls = calls('Player', {
  hall: {
    /** `type` is the ID of the kind of wedding in MarryPriceData. */
    proposeMarry: 'rid: int48, type: int',
    agreeMarry: 'rid: int48',
    rejectMarry: 'rid: int48',
    wishMarry: 'sn: int, giftId: int',
    divorce: '',
    setBuildLevel: 'level: int',
    buildUpGrade: 'isCoin: bool',
    getBuildMateExps: '',
    receiveBuildMateExp: '',
  },
  client: {
    onProposeMarry: 'ret: int',
    onBeProposeMarry: 'rid: int48, name: string, type: int',
    onBeRejectMarry: 'rid: int48',
    onAgreeMarry: 'ret: int',
    onMarryNotice: 'sn: int, proposerRid: int48, proposerName: string, mateRid: int48, mateName: string',
    onMarried: 'mateRid: int48, meIsProposer: bool, type: int',
    onSetBuildLevel: 'ret: int',
    onBuildUpGrade: 'ret: int',
    onGetBuildMateExps: 'exps: int[]',
    onAddBuildMateExp: 'exp: int',
  },
});
