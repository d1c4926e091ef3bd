/*
 * Picks the first mail of the filtered list, or undefined if there is none.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '..';

export const openings: Openings = { MailWindow: () => use('MailCon')?.getMailInfoArrByFlag(4, true)[0] };
