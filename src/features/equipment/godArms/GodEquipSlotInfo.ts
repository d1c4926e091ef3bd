import { EquipKind } from '#data/itemKinds';
import { Item } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { powerOf } from '#player/growth/Exterior';
import { UpgradeChain } from '#player/growth/UpgradeChain';
import type { BaseAtt } from '#player/items/atts';
import type { Equip } from '#player/items/Equip';
import { SuitCon } from '#player/suits/SuitCon';
import { GodEquipGradeModuleInfo } from './GodEquipGradeModuleInfo';
import type { GodEquipPropSlotInfo } from './GodEquipPropSlotInfo';
import type { GodEquipSysInfo } from './GodEquipSysInfo';

/** Types of the god equipment suits. */
export const GOD_SUITS = [10, 11, 12];

export class GodEquipLevelModuleInfo extends UpgradeChain {}

/**
 * Equipment slot with the data for god equipment. Once the slot has held god equipment, it also stores other
 * equipment.
 */
export class GodEquipSlotInfo {
  readonly levelModuleInfo = new GodEquipLevelModuleInfo(this);
  readonly gradeModuleInfo = new GodEquipGradeModuleInfo(this);
  /** Red point code for the cell of this slot. The page that lists the slots sets it. */
  redPointType = 0;
  #isOpen = false;
  #godEquip: Equip | undefined;
  readonly #props: GodEquipPropSlotInfo[] = [];

  /** `isTemp` is true for the slot of another player. Such a slot raises no events and adds no attributes. */
  constructor(
    private readonly parent: GodEquipSysInfo | undefined,
    readonly slotId: number,
    readonly isTemp = false,
  ) {}

  get isInit(): boolean {
    return !!this.parent?.isInitFinished;
  }

  get isOpen(): boolean {
    return this.#isOpen;
  }
  set_isOpen(value: boolean): void {
    if (value === this.#isOpen) return;
    this.#isOpen = value;
    if (!this.#godEquip) this.set_godEquip(HeroEquips.in?.getEquipInfoBySlotId(this.slotId)?.equip);
  }

  get godEquip(): Equip | undefined {
    return this.#godEquip;
  }
  /** Equipment that `levelModuleInfo` upgrades. */
  get worn(): Equip | undefined {
    return this.#godEquip;
  }
  set_godEquip(equip: Equip | undefined): void {
    if (equip === this.#godEquip || (!this.#isOpen && equip && equip.subType !== EquipKind.GOD)) return;
    this.#godEquip = equip;
    if (equip) this.#isOpen = true;
    if (this.isTemp) return;
    if (this.isInit) {
      App.dispatch(Events.godEquipWorn, { slotId: this.slotId });
      this.updateAtts();
    }
    for (const type of GOD_SUITS) SuitCon.in?.sysInfo.valueChange(type);
  }
  /**
   * Equipment that the next upgrade gives. It keeps the extra data of the current equipment, such as the
   * mounted diamond.
   */
  get nextGodEquip(): Equip | undefined {
    const { extra } = this.#godEquip ?? {};
    const text = extra && StringUtils.formatJson(extra);
    return Item.getItemObject(0, this.levelModuleInfo.nextLevelItemId, 1, text) as Equip | undefined;
  }

  // Attribute slots

  get propSlotInfoArr(): readonly GodEquipPropSlotInfo[] {
    return this.#props;
  }
  getPropSlotInfoBySlotId(id: number): GodEquipPropSlotInfo | null {
    return this.#props.find(({ slotId }) => slotId === id) ?? null;
  }
  add_propSlotInfo(prop: GodEquipPropSlotInfo): void {
    this.#props.push(prop);
    if (this.isTemp) return;
    if (this.isInit) App.dispatch(Events.godAttributesChanged, { slotId: this.slotId });
    this.updateAtts();
  }
  updateAtts(): void {
    if (!this.isTemp) use('GodEquipCon')?.updateGodEquipPropById(this.slotId);
  }

  // Attributes

  get curBaseAtts(): BaseAtt[] {
    return this.godEquip?.getBaseAtts() ?? [];
  }
  get nextBaseAtts(): BaseAtt[] {
    return this.nextGodEquip?.getBaseAtts() ?? [];
  }
  get curSpAtts(): BaseAtt[] {
    return this.godEquip?.getBaseAtts(2) ?? [];
  }
  /** Unused in this project, but kept for extensions. */
  get nextSpAtts(): BaseAtt[] {
    return this.nextGodEquip?.getBaseAtts(2) ?? [];
  }
  get curSpecialAtts(): Prop[] {
    return this.#props.flatMap(({ curAtts }) => curAtts);
  }
  get nextSpecialAtts(): Prop[] {
    return this.#props.flatMap(({ nextAtts }) => nextAtts);
  }
  /** Unused in this project, but kept for extensions. */
  get curSpAbility(): number {
    return powerOf(this.curSpecialAtts);
  }
  get curGradeAtts(): Prop[] {
    return this.gradeModuleInfo.curAtts;
  }
  get curGradeAbility(): number {
    return powerOf(this.curGradeAtts);
  }
  /** Power that the next grade adds. */
  get curGradeAbilityDelta(): number {
    const now = new Map(this.curGradeAtts.map(({ name, value }) => [name, value]));
    return powerOf(
      this.gradeModuleInfo.nextAtts.map(prop => ({ ...prop, value: prop.value - (now.get(prop.name) ?? 0) })),
    );
  }
}

classes.register('com.GodEquipLevelModuleInfo', GodEquipLevelModuleInfo);
classes.register('com.GodEquipSlotInfo', GodEquipSlotInfo);
