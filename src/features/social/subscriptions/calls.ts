import { calls } from '#platform/core/remote/calls';

export const subscriptionCalls = calls('Player', {
  hall: { getWxSubscribes: '', wxSubscribe: 'id: int', wxUnsubscribe: 'id: int' },
  client: { onGetWxSubscribes: 'ids: int[]', onWxUnsubscribe: 'id: int' },
});

declare module '#platform/core/remote/calls' {
  interface CallLists {
    subscriptions: typeof subscriptionCalls;
  }
}
