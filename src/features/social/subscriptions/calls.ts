import { calls } from '#platform/core/remote/calls';

export const subscriptionCalls = calls('Player', {
  hall: {
    /** Asks for all kinds of messages that the player gets. */
    getWxSubscribes: '',
    /** The player has agreed to get messages of a kind from the platform. `id` is a row of WeixinSubscribeData. */
    wxSubscribe: 'id: int',
    wxUnsubscribe: 'id: int',
  },
  client: { onGetWxSubscribes: 'ids: int[]', onWxUnsubscribe: 'id: int' },
});
