import { Claim, inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { Struct } from '#platform/core/remote/calls';
import type { OpenGiftData } from './tables';

/** A daily reward for the buyers of a pack. `day` is 1 on the day of the purchase. */
export class OpenGiftItem {
  status = 0;

  constructor(
    /** ID of the pack. */
    readonly parentId: number,
    /** Day on which the pack is for sale, counted from the server's opening. */
    readonly days: number,
    readonly day: number,
    readonly cfg: Partial<NonNullable<OpenGiftData['items']>[number]>,
  ) {}

  get canGet(): boolean {
    return this.status === Claim.READY;
  }
  /** Unused in this project, but kept for extensions. */
  get hasGet(): boolean {
    return this.status === Claim.TAKEN;
  }
  get itemList(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.cfg.dropId ?? 0);
  }
}

const inList = inOrder<OpenGiftItem>(
  ({ canGet }) => (canGet ? 0 : 1),
  ({ status }) => status,
  ({ day }) => day,
);

/** A pack for one of the first days of a server. */
export class OpenGiftInfo {
  status = 0;
  readonly cfg: Partial<OpenGiftData>;
  private readonly gifts = new Map<number, OpenGiftItem>();

  constructor(readonly id: number) {
    this.cfg = Data.getItem('OpenGiftData', id) ?? {};
  }

  setData({ status, gifts }: Struct<'OpenGiftPack'>): void {
    this.status = status;
    for (const { day, status: state } of gifts) {
      const gift = this.gifts.get(day) ?? this.#giftOf(day);
      gift.status = state;
      this.gifts.set(day, gift);
    }
  }
  #giftOf(day: number): OpenGiftItem {
    const row = this.cfg.items?.find(item => item.day === day) ?? {};
    return new OpenGiftItem(this.id, this.days, day, row);
  }

  get type(): number {
    return this.cfg.type ?? 1;
  }
  get days(): number {
    return this.cfg.days ?? 0;
  }
  get itemList(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.cfg.buyDropId ?? 0);
  }

  /** Sorted rewards: first those that can be claimed, then those of later days, last the claimed ones. */
  get giftList(): OpenGiftItem[] {
    return [...this.gifts.values()].sort(inList);
  }
  /** Unused in this project, but kept for extensions. */
  getGiftItem(day: number): OpenGiftItem | undefined {
    return this.gifts.get(day);
  }
  hasReward(): boolean {
    return [...this.gifts.values()].some(({ canGet }) => canGet);
  }
  hasDayReward(day: number): boolean {
    return !!this.gifts.get(day)?.canGet;
  }

  onOpenGiftReceive(day: number): void {
    const gift = this.gifts.get(day);
    if (gift) gift.status = Claim.TAKEN;
  }
}
