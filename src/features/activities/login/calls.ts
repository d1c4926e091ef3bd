import { calls, type Struct } from '#platform/core/remote/calls';

/**
 * Calls for the sign-in activities that operators configure. In `cfg`, `value` is the number of ingots that the player
 * must buy before signing in, and `actId` the turntable that belongs to the activity; 0 for none.
 */
export const signInOperationCalls = calls('Player', {
  structs: {
    /**
     * `status` is 0 if the day hasn't come yet, 1 if the player can sign in, 2 if the player has signed in, 3 if the
     * day was missed, 4 if the player has signed in twice.
     */
    SignInDay: { day: 'int', status: 'int' },
    RedPacketLog: { name: 'string', items: 'ItemInfo[]' },
  },
  hall: {
    getSignInOperList: 'id: int48',
    /**
     * `kind` is 0 for one reward. It is 1 if the player also pays `loginMoneyNum` for the second reward: with the first
     * one, or after it. A missed day (`status` 3) costs `moneyNum` in addition.
     */
    signInOperSign: 'id: int48, day: int, kind: int',
    /** Opens the activity's red packet, which each player can do once. The server chooses its content. */
    signInOperReceiveRedPackets: 'id: int48',
    getSignInOperRedPacketRecords: 'id: int48',
  },
  client: {
    /**
     * `redPacket` is 1 if the player has opened the activity's red packet. `recharge` is the number of ingots that the
     * player has bought during the activity.
     */
    onGetSignInOperList: 'id: int48, redPacket: int, recharge: int48, days: SignInDay[]',
    /** Refuses a sign-in. A successful one is answered with `signInOperSignResult`. */
    onSignInOperSign: 'id: int48, ret: int',
    signInOperSignResult: 'id: int48, day: int, kind: int, items: ItemInfo[]',
    onSignInOperReceiveRedPackets: 'id: int48, ret: int, items: ItemInfo[]',
    /** The last opened red packets of all players. The newest is last. */
    onGetSignInOperRedPacketRecords: 'id: int48, logs: RedPacketLog[]',
  },
});

export type RedPacketLog = Struct<'RedPacketLog'>;
