import { Claim, inOrder } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { Sale } from '../Sale';

/**
 * Codes of red points: `buyLevel` and `buyInvest` if the player can buy a fund, `level` and `invest` if a payout can be
 * claimed.
 */
export const RED = { buyLevel: 10_101, level: 10_102, buyInvest: 10_201, invest: 10_202 };

/** Returns true if there is no `reason` to refuse. With `showMsg`, shows the reason to the player. */
export function isAllowed(reason: string | false | undefined, showMsg: boolean): boolean {
  if (reason && showMsg) Prompt.msgId(reason);
  return !reason;
}

/** A payout of a fund. The player gets it at a certain level or on a certain day. */
export abstract class Payout {
  status: number = Claim.OPEN;

  constructor(
    readonly name = '',
    private readonly dropId = 0,
  ) {}

  /** Level or day at which the player gets the payout. */
  abstract get at(): number;

  get dropItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.dropId);
  }
}

/** Sort keys of payouts by status: those that can be claimed come first, claimed ones last. */
const PLACES = [1, 0, 2];
const inList = inOrder<Payout>(
  ({ status }) => PLACES[status] ?? 0,
  ({ at }) => at,
);

export class LevelFundSubInfo extends Payout {
  readonly level: number;

  constructor({ level = 0, name, dropId }: NonNullable<Loaded<'LevelFundData'>['data']>[number]) {
    super(name, dropId);
    this.level = level;
  }
  get at(): number {
    return this.level;
  }
}

/** The fund that pays out when the player reaches certain levels. */
export class LevelFundInfo {
  readonly name: string;
  readonly #payouts: readonly LevelFundSubInfo[];

  constructor({ name = '', data = [] }: Loaded<'LevelFundData'>) {
    this.name = name;
    this.#payouts = data.map(row => new LevelFundSubInfo(row));
  }

  get list(): LevelFundSubInfo[] {
    return this.#payouts.toSorted(inList);
  }
  getSubInfo(level: number): LevelFundSubInfo | undefined {
    return this.#payouts.find(payout => payout.level === level);
  }

  checkCanClaimByLevel(level: number, showMsg = true): boolean {
    if (!NewFunction.isOpen(Feature.LEVEL_FUND, showMsg)) return false;
    return isAllowed(this.#reasonAgainst(level), showMsg);
  }
  /** Returns the ID of the message that says why the player can't claim the payout. */
  #reasonAgainst(level: number): string | undefined {
    const payout = this.getSubInfo(level);
    const player = Player.in;
    if (!payout) return 'level_fund_not_found';
    if (!player?.levelFundBought) return 'level_fund_no_buy';
    if (player.level < level) return 'level_fund_level_limit';
    if (payout.status === Claim.OPEN) return 'level_fund_not_claim';
    return payout.status === Claim.TAKEN ? 'level_fund_has_claim' : undefined;
  }

  setServerData(list: readonly Struct<'LevelPayout'>[]): void {
    for (const { level, status } of list) {
      const payout = this.getSubInfo(level);
      if (payout) payout.status = status;
    }
  }

  /**
   * Called when the player's level has changed, or when the player has bought the fund. Allows the player to claim the
   * payouts for the reached levels.
   */
  onLevelChange(before: number, now: number): void {
    const released = this.#payouts.filter(
      ({ status, level }) => status === Claim.OPEN && level > before && level <= now,
    );
    if (!released.length) return;
    for (const payout of released) payout.status = Claim.READY;
    App.dispatch(Events.levelFundReached, { changeList: released.map(({ level }) => level) });
  }
}

export class InvestFundSubInfo extends Payout {
  readonly day: number;

  constructor(
    /** ID of the fund. */
    readonly id: number,
    { day = 0, name, dropId }: NonNullable<Loaded<'InvestFundData'>['items']>[number],
  ) {
    super(name, dropId);
    this.day = day;
  }
  get at(): number {
    return this.day;
  }
}

/** A fund that pays out every day. The server decides which funds are available. */
export class InvestFundInfo {
  readonly id: number;
  readonly name: string;
  readonly price: number;
  readonly moneyType: number;
  readonly funcId: number;
  readonly vipLv: number;
  isOpen = false;
  buyStatus: number = Sale.NONE;
  private endTime = 0;
  readonly #payouts: readonly InvestFundSubInfo[];

  constructor(row: Loaded<'InvestFundData'>) {
    const { id = 0, name = '', price = 0, moneyType = 0, funcId = 0, vipLv = 0, items = [] } = row;
    this.id = id;
    this.name = name;
    this.price = price;
    this.moneyType = moneyType;
    this.funcId = funcId;
    this.vipLv = vipLv;
    this.#payouts = items.map(item => new InvestFundSubInfo(id, item));
  }

  /** Seconds until the fund is no longer for sale. */
  get remainTime(): number {
    return this.endTime && this.endTime - DateUtils.serverNow / 1000;
  }

  get list(): InvestFundSubInfo[] {
    return this.#payouts.toSorted(inList);
  }
  getSubInfo(day: number): InvestFundSubInfo | undefined {
    return this.#payouts.find(payout => payout.day === day);
  }

  setServerData({ buyStatus, endTime, claimItems }: Struct<'InvestFundState'>): void {
    this.isOpen = true;
    this.buyStatus = buyStatus;
    this.endTime = endTime;
    for (const { day, status } of claimItems) {
      const payout = this.getSubInfo(day);
      if (payout) payout.status = status;
    }
  }
}
