import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import { DAY_SECONDS, DateUtils, HOUR_SECONDS } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { exposeFields } from '../fields';

/** Record from the server. Fields can be missing. */
export type Summary = Partial<Struct<'PlayerInfo'>>;

/** Default values of missing fields. */
const READABLE = {
  rid: undefined,
  vipLevel: 0,
  monthCard_m: 0,
  grade: undefined,
  partyName: undefined,
  mateRid: undefined,
  mateName: undefined,
  mateIcon: undefined,
};
const WRITABLE = { name: '', icon: 1, ability: 0, level: 0, offlineTime: undefined };

type Read<F> = {
  [K in keyof F & keyof Summary]: undefined extends F[K] ? Summary[K] : NonNullable<Summary[K]>;
};

export interface PlayerSummary extends Readonly<Read<typeof READABLE>>, Read<typeof WRITABLE> {}

/** Base class for other players, with the most important fields. */
export abstract class PlayerSummary {
  abstract get summary(): Summary;

  get isOnline(): boolean | undefined {
    return this.summary.isOnline;
  }
  set isOnline(isOnline: unknown) {
    this.summary.isOnline = !!isOnline;
  }

  get isOnlineDesc(): string {
    return Msg.getPHE(this.isOnline ? 'follow_on_line' : 'follow_off_line');
  }

  get offlineTimeDesc(): string {
    return Msg.getContent(this.isOnline ? 'common_on_line' : 'common_off_line');
  }

  // Time since the player was last online. It is calculated at each access.

  get offlineTimeSecond(): number {
    return Math.round(this.#away);
  }

  get offlineTimeHours(): number {
    return Math.floor(this.#away / HOUR_SECONDS);
  }

  get offlineTimeDays(): number {
    return Math.floor(this.#away / DAY_SECONDS);
  }

  /** Returns whether this player and the player on this device follow each other. */
  get isMutual(): boolean {
    return use('FriendCon')?.isMutual(this.rid ?? 0) ?? false;
  }

  get #away(): number {
    return this.offlineTime ? Math.max(0, DateUtils.serverNow / 1000 - this.offlineTime) : 0;
  }
}

exposeFields(PlayerSummary, player => player.summary, READABLE);
exposeFields(PlayerSummary, player => player.summary, WRITABLE, true);
