import { Data } from '#data/Data';

/** The wanted orders have a channel of their own among the activities. */
export const wantedActivity = (): number => Data.getSystemParam('OFFER_REWARD_ACTIVITY_ID') ?? 0;
