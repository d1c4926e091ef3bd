import { calls } from '#platform/core/remote/calls';

/**
 * Two players who follow each other can marry. A proposal costs the price in MarryPriceData; return it by mail if the
 * answer is no, or if one of the two marries somebody else. In the sample, a player can have one open proposal, which
 * ends after a day. After the wedding, both players get `dropId` and a house with the wedding's `buildLevel`.
 */
export const marriageCalls = calls('Player', {
  hall: {
    /** `type` is the ID of the kind of wedding in MarryPriceData. */
    proposeMarry: 'rid: int48, type: int',
    /**
     * Accepts the proposal of the player `rid`. The server sets all properties of both players that begin with `mate`,
     * as well as `buildLevel`, and `buildGrade` at least to 1. If one of them already has a better house, both get its
     * `buildLevel`. Then it sends `onMarried` to both.
     */
    agreeMarry: 'rid: int48',
    /** Refuses the proposal of the player `rid`. Send `onBeRejectMarry` to that player. */
    rejectMarry: 'rid: int48',
    /**
     * Buys a gift for a wedding. `sn` is the value from `onMarryNotice`, `giftId` a row of MarryGiftData. Send `dropId`
     * to the couple by mail. The player gets `dropId1`. Players can buy one gift for each wedding.
     */
    wishMarry: 'sn: int, giftId: int',
    /** Reset all properties of both players that begin with `mate`. They keep their houses. */
    divorce: '',
    /** Buys a better house for both players, at the price of the wedding that includes it. */
    setBuildLevel: 'level: int',
    /**
     * Improves the player's own house, which raises `buildExp` by `upgradeExp`, and `buildGrade` when the experience is
     * sufficient. Never set `buildExp` to 0 here, because automatic upgrades then stop. The server also offers a part
     * of the experience to the husband or wife, with `onAddBuildMateExp`. If `isCoin` is true, the server buys missing
     * material.
     */
    buildUpGrade: 'isCoin: bool',
    getBuildMateExps: '',
    /** Adds all offered experience to `buildExp`. The client then sends `getBuildMateExps`. */
    receiveBuildMateExp: '',
  },
  answers: { wishMarry: '' },
  client: {
    onProposeMarry: 'ret: int',
    /** Somebody has proposed to the player. Send it again after the login if the player hasn't answered. */
    onBeProposeMarry: 'rid: int48, name: string, type: int',
    /** The player `rid` has refused the proposal. */
    onBeRejectMarry: 'rid: int48',
    onAgreeMarry: 'ret: int',
    /** Announces a wedding to all players. Each wedding has its own serial number `sn`. */
    onMarryNotice: 'sn: int, proposerRid: int48, proposerName: string, mateRid: int48, mateName: string',
    /** `type` is the kind of wedding, as in `proposeMarry`. */
    onMarried: 'mateRid: int48, meIsProposer: bool, type: int',
    onSetBuildLevel: 'ret: int',
    onBuildUpGrade: 'ret: int',
    /** Experience for the house that the husband or wife has offered, one entry for each upgrade. */
    onGetBuildMateExps: 'exps: int[]',
    onAddBuildMateExp: 'exp: int',
  },
});
