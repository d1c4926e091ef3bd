import { calls } from '#platform/core/remote/calls';

export const subscriptionCalls = calls('Player', {
  hall: {
    /** Asks for all kinds of messages that the player gets. */
    getWxSubscribes: '',
    /**
     * The player has agreed to get messages of a kind from the platform. `id` is a row of WeixinSubscribeData. The
     * first subscription ever gives SUB_WECHAT_AWARD, which reaches the bag. The server then sets `wxSubAward`.
     */
    wxSubscribe: 'id: int',
    wxUnsubscribe: 'id: int',
  },
  client: { onGetWxSubscribes: 'ids: int[]', onWxUnsubscribe: 'id: int' },
});
