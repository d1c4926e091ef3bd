import { Data } from '#data/Data';
import { Item } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { BagItems } from '#player/bag/BagItems';
import { AttSource } from '#player/growth/AttSource';
import { holds } from '#player/growth/GrowthCom';
import { mergeAtts } from '#player/items/atts';
import { SpiritEquip } from '#player/items/index';
import type { SpiritInfo } from './SpiritInfo';
import { SpiritSoulInfo } from './SpiritSoulInfo';
import { isLoaded, type SpiritStepInfo } from './SpiritStepInfo';
import { SpiritStrengthenInfo } from './SpiritStrengthenInfo';
import type { SoulStrengthenData } from './tables';

/** Difference between the equipment part of a slot and the slot's ID. */
const BEFORE_FIRST_PART = 74;

/**
 * A slot of the spirit. Its attributes come from its levels. They don't include the attributes of the worn
 * equipment.
 */
export class SpiritSlotInfo extends AttSource {
  readonly strengthenInfo: SpiritStrengthenInfo;
  readonly soulInfo: SpiritSoulInfo;
  /** Code of the slot's red point. Set by the page that lists the slots. */
  redType = 0;
  /** Highest grade of equipment for which the player has received the one-time reward. */
  awardLv = 0;
  #spiritEquip: SpiritEquip | undefined;

  constructor(
    readonly info: SpiritInfo | undefined,
    private readonly cfg: SoulStrengthenData,
    readonly isTemp = false,
  ) {
    super();
    this.strengthenInfo = new SpiritStrengthenInfo(this, cfg, isTemp);
    this.soulInfo = new SpiritSoulInfo(this, Data.getItem('SoulInjectionData', cfg.id), isTemp);
  }

  get id(): number {
    return this.cfg.id;
  }
  get name(): string {
    return this.cfg.name ?? '';
  }
  /** Item that is described in the tip of an empty slot. */
  get preShowEquip() {
    return Item.getItemObject(0, this.cfg.emptyEquipId ?? 0);
  }

  get spiritEquip(): SpiritEquip | undefined {
    return this.#spiritEquip;
  }
  set_spiritEquip(equip: unknown): void {
    const next = equip instanceof SpiritEquip ? equip : undefined;
    if ((equip && !next) || next === this.#spiritEquip) return;
    this.#spiritEquip = next;
    this.info?.update_isCanUpBattle();
    if (this.isTemp) return;
    if (isLoaded()) {
      App.dispatch(Events.spiritEquipWorn, { idArr: [this.info?.id ?? 0], slotId: this.id });
      if (next) this.set_awardLv(next.equipLv);
    }
    use('SpiritCon')?.updateSlotPropById(this.id);
  }

  /** Sets `awardLv`, unless the new grade is lower. */
  set_awardLv(grade: number): void {
    if (Number.isFinite(grade) && grade > this.awardLv) this.awardLv = grade;
  }

  /**
   * Returns the best equipment in the bag for this slot. Returns undefined if its grade isn't higher than
   * that of the worn equipment.
   */
  canEquip(): SpiritEquip | undefined {
    const pieces = BagItems.in?.getItemByEquipPart(this.id + BEFORE_FIRST_PART) ?? [];
    const best = pieces.find(({ canUse }) => canUse) as SpiritEquip | undefined;
    return best && best.equipLv > (this.#spiritEquip?.equipLv ?? Number.NEGATIVE_INFINITY) ? best : undefined;
  }

  canStrengthen(): boolean {
    const { strengthenItem, costNum, isFullLevel } = this.strengthenInfo;
    return !!this.#spiritEquip && !isFullLevel && holds(strengthenItem, costNum);
  }
  canSoul(): boolean {
    const { injectionItem, costNum, isFullLevel } = this.soulInfo;
    return !!this.#spiritEquip && !isFullLevel && holds(injectionItem, costNum);
  }

  get steps(): readonly SpiritStepInfo[] {
    return [this.strengthenInfo, this.soulInfo];
  }
  protected override makeAtts(): Prop[] {
    return mergeAtts(...this.steps.map(({ curAtts }) => curAtts));
  }
  override get ability(): number {
    return this.strengthenInfo.ability + this.soulInfo.ability;
  }
  protected override onAtts(): void {
    this.info?.updateAtts();
  }

  /** Returns the base attributes of the worn equipment. `extraValue` is the value that the strengthening level adds. */
  getTotalBaseAtts() {
    const { curAtts } = this.strengthenInfo;
    return (this.#spiritEquip?.getBaseAtts() ?? []).map(({ name, cname, value }) => ({
      name,
      cname,
      baseValue: value,
      extraValue: curAtts.find(each => each.name === name)?.value ?? 0,
    }));
  }
}

classes.register('com.SpiritSlotInfo', SpiritSlotInfo);
