import { calls } from '#platform/core/remote/calls';

export const subscriptionCalls = calls('Player', {
  hall: { getWxSubscribes: '', wxSubscribe: 'id: int', wxUnsubscribe: 'id: int' },
  client: { onGetWxSubscribes: 'ids: int[]', onWxUnsubscribe: 'id: int' },
});
