/*
 * Turns the server's data about seats and challenges into values that the views can show. A seat
 * pairs the settings from its table row with the current holder, whom `OverLord` replaces after a
 * fight. A record builds its text once, when it is created. The record texts and the moves in
 * `OverLord` both rely on `isBetter`, so they agree on which victories count.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { playerText } from '#framework/messages/playerText';
import type { Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';

export type Holder = Partial<Struct<'OverlordInfo'>>;
export interface Challenge {
  readonly player?: Holder;
  readonly oplayer?: Holder;
  readonly time?: number;
  readonly isWin?: boolean;
}

const rowOf = (seat: number) => Data.getItem('OverlordCompeteDate', seat);

/** Returns true if `seat` is better than the player's current seat `own`. 0 stands for no seat. */
export const isBetter = (seat: number, own = 0) => !own || own > seat;

/** One of the three seats, with the player who holds it. */
export class OverLordInfo {
  readonly config: ReturnType<typeof rowOf>;
  /**
   * The `rank` in here can be the seat before the last fight: a winner who moves from seat 3 to
   * seat 1 still has 3. The number of this seat is `id`.
   */
  data: Holder = {};

  constructor(readonly id: number) {
    this.config = rowOf(id);
  }

  get titleUrl(): string {
    return ConstD.getSkillEffectUrl(this.config?.titleRes ?? '');
  }
  get dropItems() {
    return DropGroupUtils.getAllDropItems(this.config?.dropId ?? 0);
  }
  get rid(): number {
    return this.data.rid ?? 0;
  }
  get name(): string {
    return this.rid ? (this.data.name ?? '') : Msg.getContent('rank_no_boby_get_rank');
  }
  get headIcon(): number | undefined {
    return this.rid ? this.data.icon : undefined;
  }
  get vipLevel(): number {
    return this.#ofHolder('vipLevel');
  }
  get buttonLabel(): string {
    return Msg.getContent(this.rid ? 'overlord_button_challenge' : 'overlord_button_seat');
  }
  get avatarId(): number {
    return this.#ofHolder('avatarId');
  }
  get weaponId(): number {
    return this.#ofHolder('weaponId');
  }
  get fashionId(): number {
    return this.#ofHolder('fashionId');
  }

  #ofHolder(name: 'vipLevel' | 'avatarId' | 'weaponId' | 'fashionId'): number {
    return (this.rid && this.data[name]) || 0;
  }
}

/**
 * Record of a challenge. `str` is the text. It is empty if a victory wouldn't give the challenger a better
 * seat.
 */
export class OverLordRecInfo {
  readonly str: string;

  constructor(readonly data: Challenge) {
    const { player = {}, oplayer = {} } = data;
    // The texts refer to these values by position, so `{0}` must stay the challenger's name and
    // `{3}` the challenged seat.
    const values = [playerText(player.name), playerText(oplayer.name), player.rank ?? 0, oplayer.rank ?? 0];
    this.str = PHE.format(StringUtils.substitute(this.#template, values), values);
  }

  get time(): number {
    return this.data.time ?? 0;
  }

  /**
   * An empty seat is checked before `gains`, so taking one has a text whatever seat the challenger
   * had. A defeat has a text only if a victory would have helped: from seat 3 against seat 1, but
   * not from 1 against 2.
   */
  get #template(): string {
    const { player, oplayer, isWin } = this.data;
    const seat = oplayer?.rank ?? 0;
    const gains = isBetter(seat, player?.rank);
    if (!isWin) return gains ? Msg.getContent('overlord_challenge_failure') : '';
    if (!oplayer?.rid) return rowOf(seat)?.seatRecord ?? '';
    return gains ? (rowOf(seat)?.changeRecord ?? '') : '';
  }
}
