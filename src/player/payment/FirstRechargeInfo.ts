import { CronUtils } from '#data/CronUtils';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import { use } from '#platform/core/classes';

export const State = { FOR_SALE: 1, BOUGHT: 2, TAKEN: 3 } as const;

// IDs of the pet, the soldier and the item that the adverts show.
const PET = 200;
const SOLDIER = 10_001;
const WEAPON = 1116;

/** Functions that return the companion that is shown with an offer. The key is the ID of the offer. */
const FIGURES: Readonly<Record<number, () => { readonly effectRes?: string } | undefined>> = {
  1: () => use('PetCon')?.petSysInfo.getPetInfoById(PET),
  2: () => use('SoldierCon')?.sysInfo.getInfoById(SOLDIER),
};
const ITEMS: Readonly<Record<number, number>> = { 3: WEAPON };

/** An offer for the player's first payment. */
export class FirstRechargeInfo {
  #status = 0;
  #closeTime = 0;

  constructor(
    private readonly row: Partial<Loaded<'FirstRecahrgeData'>>,
    private readonly onChange: (info: FirstRechargeInfo) => void,
  ) {}

  get id(): number {
    return this.row.id ?? 0;
  }
  get label(): string {
    return this.row.name ?? '';
  }
  get dropId(): number {
    return this.row.dropId ?? 0;
  }
  get cycleId(): number {
    return this.row.cycleId ?? 0;
  }

  get status(): number {
    return this.#status;
  }
  set status(value: number) {
    if (value === this.#status) return;
    this.#status = value;
    this.onChange(this);
  }
  get isCanBuy(): boolean {
    return this.#status === State.FOR_SALE;
  }
  get isCanClaim(): boolean {
    return this.#status === State.BOUGHT;
  }
  get hasGetReward(): boolean {
    return this.#status === State.TAKEN;
  }

  /** End of the offer on the server's clock, in seconds. */
  get closeTime(): number {
    return this.#closeTime;
  }
  set closeTime(value: number) {
    if (typeof value === 'number' && !Number.isNaN(value)) this.#closeTime = value;
  }

  get isInCycle(): boolean {
    return CronUtils.instance.getDefaultStartTime(this.cycleId) !== 0;
  }
  get dropItemArr(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.dropId);
  }
  get heroRes(): string | undefined {
    return FIGURES[this.id]?.()?.effectRes;
  }
  get showItem(): ItemLike | undefined {
    const id = ITEMS[this.id];
    return id ? Item.getItemObject(0, id) : undefined;
  }
}
