/*
 * Shows the attribute rows of the selected slot with two costs and two buttons, one to reroll and
 * one to refine. The buttons only send requests through `GodEquipCon`, and the rows change when an
 * event comes back to `refresh`. Each button also checks whether the other one is still waiting
 * for its answer.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { isAwaiting } from '#platform/core/remote/answers';
import type { PartsOf } from '#platform/kit/skin';
import { GodArmsPage } from './GodArmsPage';
import { GodEquipCon, Red } from './GodEquipCon';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';
import type { GodArmsPerfectionStackViewSkin } from './skins';

type Parts = PartsOf<typeof GodArmsPerfectionStackViewSkin>;
/**
 * Picks just the parts that this page adds, because `GodArmsPage` already declares the common
 * ones.
 */
export interface GodArmsPerfectionStackView
  extends Pick<
    Parts,
    'propScroller' | 'propList' | 'typeCostView' | 'propCostView' | 'typeBtn' | 'propBtn'
  > {}

/** Page that rerolls the attributes of a slot, or refines them to increase their values. */
export class GodArmsPerfectionStackView extends GodArmsPage {
  static override skin = 'GodArmsPerfectionStackViewSkin';
  override commands = [
    Events.godEquipLoaded,
    Events.godEquipWorn,
    Events.godAttributesChanged,
    Events.godEquipGraded,
    Events.godAttributeKindChanged,
  ];
  protected override readonly redPoint = Red.ATTRIBUTE_SLOT;

  protected override addUI(): void {
    super.addUI();
    const { typeBtn, propBtn } = this;
    // Each button changes the attributes on which the other one acts, so the player must see them first.
    this.onTap(typeBtn, () => {
      if (this.chosen && !isAwaiting(propBtn)) GodEquipCon.in?.equipClear(this.chosen.slotId);
    });
    this.onTap(propBtn, () => {
      if (this.chosen && !isAwaiting(typeBtn)) GodEquipCon.in?.attUpClear(this.chosen.slotId, false);
    });
  }

  /**
   * Both costs come from the slot's grade, so they have to be set again when the grade changes.
   * The red points are bound with the slot ID and therefore have to follow each change of slot.
   */
  protected override showSlot(slot: GodEquipSlotInfo): void {
    const { curTypeRefreshItem, curTypeRefreshItemNum, curConsumeItem, curConsumeNumber } =
      slot.gradeModuleInfo;
    this.#showProps(slot);
    this.typeCostView.itemId_1 = curTypeRefreshItem;
    this.typeCostView.costNum_1 = curTypeRefreshItemNum;
    this.propCostView.itemId_1 = curConsumeItem;
    this.propCostView.costNum_1 = curConsumeNumber;
    this.bindItem(this.typeBtn, Red.REROLL, [slot.slotId]);
    this.bindItem(this.propBtn, Red.REFINE, [slot.slotId]);
  }

  /**
   * A slot without equipment gets an empty list instead of its stored attribute slots. Scrolling
   * is stopped before the position is reset, because a scroll still in motion could move the list
   * away from the top again.
   */
  #showProps(slot: GodEquipSlotInfo): void {
    this.propList.collection = slot.godEquip ? slot.propSlotInfoArr : [];
    this.propScroller.stopScroll();
    this.propList.scrollV = 0;
  }

  /**
   * Attribute events replace the rows only and leave the costs as they are. `godEquipLoaded`
   * doesn't arrive here, since the base class answers it with a full update.
   */
  protected override refresh(slot: GodEquipSlotInfo, ...[code]: Heard<this>): void {
    // Updates the whole page, because the values of the attributes depend on the equipment.
    if (code === Events.godEquipWorn || code === Events.godEquipGraded) this.showChosen();
    else this.#showProps(slot);
  }
}

classes.register('GodArmsPerfectionStackView', GodArmsPerfectionStackView);
