import { Data } from '#data/Data';

/** Returns the activity ID of the wanted orders, which have their own chat tab. */
export const wantedActivity = (): number => Data.getSystemParam('OFFER_REWARD_ACTIVITY_ID') ?? 0;
