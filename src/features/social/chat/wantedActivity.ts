import { Data } from '#data/Data';

/** Returns the activity ID of the wanted orders. The chat window has a separate tab for their messages. */
export const wantedActivity = (): number => Data.getSystemParam('OFFER_REWARD_ACTIVITY_ID') ?? 0;
