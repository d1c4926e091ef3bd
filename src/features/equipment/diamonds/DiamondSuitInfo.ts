import { EquipKind } from '#data/itemKinds';
import { Item } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { HeroEquips } from '#player/equipment/HeroEquips';
import type { Item as BagItem } from '#player/items/Item';
import type { DiamondSysInfo } from './DiamondSysInfo';

/** `targetNum` of the tier that unlocks the jewellery slots of a suit. */
const WHOLE = 8;

/**
 * Tier of a diamond suit. The player can activate the tier when enough slots hold equipment that is good
 * enough for the suit.
 */
export class DiamondSuitTier {
  haveNum = 0;
  isActive = false;

  constructor(
    /** ID of the suit. */
    readonly mainId: number,
    /** Number of slots with fitting equipment that the tier requires. */
    readonly targetNum: number,
    readonly propId: number,
  ) {}

  get atts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.propId);
  }
}

/**
 * Diamond suit with its tiers and its jewellery. `slot_1` is the jewellery in the red slot, `slot_2` the
 * jewellery in the colour slot.
 */
export class DiamondSuitInfo {
  readonly itemIntfArr: readonly DiamondSuitTier[];
  /** Minimum equipment for the suit, by slot. Better equipment counts, too. */
  readonly showRewardItems: readonly BagItem[];
  slot_1: BagItem | undefined;
  slot_2: BagItem | undefined;

  constructor(
    private readonly sysInfo: DiamondSysInfo,
    readonly cfg: Loaded<'DiamondEquipOutfit'>,
  ) {
    this.itemIntfArr = (cfg.items ?? [])
      .map(({ num, propId }) => new DiamondSuitTier(cfg.id, num, propId))
      .sort((a, b) => a.targetNum - b.targetNum);
    this.showRewardItems = (cfg.showRewardItem ?? []).flatMap(id => Item.getItemObject(0, id) ?? []);
  }

  get id(): number {
    return this.cfg.id;
  }
  get num(): number {
    return this.cfg.num ?? 0;
  }
  /** ID of the stage in the target plan that the suit requires. */
  get lvForFilter(): number {
    return this.showRewardItems[0]?.wakeLv ?? 0;
  }

  // Tiers

  getItemIntfByNum(num: number): DiamondSuitTier | undefined {
    return this.itemIntfArr.find(({ targetNum }) => targetNum === num);
  }
  /** Highest active tier. Only this tier gives attributes. */
  get highest(): DiamondSuitTier | undefined {
    return this.itemIntfArr.findLast(({ isActive }) => isActive);
  }
  get nextTier(): DiamondSuitTier | undefined {
    return this.itemIntfArr[this.itemIntfArr.findLastIndex(({ isActive }) => isActive) + 1];
  }

  updateIntfHaveNum(): void {
    const slots = HeroEquips.in?.getNormalEquipInfos() ?? [];
    const diamonds = use('DiamondCon');
    const fitting = slots.filter(({ equip }, place) =>
      diamonds?.judgeIsFitCondition(equip, this.showRewardItems[place]),
    );
    for (const tier of this.itemIntfArr) tier.haveNum = tier.isActive ? tier.targetNum : fitting.length;
    App.dispatch(Events.diamondSlotsCounted, { id: this.id });
  }

  // Jewellery

  getSlotIsUnlock_1(): boolean {
    return !!this.cfg.redSlotId && !!this.getItemIntfByNum(WHOLE)?.isActive;
  }
  getSlotIsUnlock_2(): boolean {
    if (!this.cfg.colorSlotId || !this.getItemIntfByNum(WHOLE)?.isActive) return false;
    return !!HeroEquips.in?.getNormalEquipInfos().every(({ equip }) => equip?.subType === EquipKind.GOD);
  }
  getItem(slotId: number): BagItem | undefined {
    if (!slotId) return undefined;
    if (slotId === this.cfg.redSlotId) return this.slot_1;
    return slotId === this.cfg.colorSlotId ? this.slot_2 : undefined;
  }

  set_slot_1(item: BagItem | undefined): void {
    if (item === this.slot_1) return;
    this.slot_1 = item;
    this.#onJewel();
    App.dispatch(Events.redJewelChanged, { id: this.id });
  }
  set_slot_2(item: BagItem | undefined): void {
    if (item === this.slot_2) return;
    this.slot_2 = item;
    this.#onJewel();
    App.dispatch(Events.colourJewelChanged, { id: this.id });
  }
  #onJewel(): void {
    this.sysInfo.updateSlotAtts();
    use('DiamondCon')?.updateSlotPropById(this.id);
  }
}
