/*
 * Shows the equipment of the chosen slot beside what one upgrade would give, together with the
 * cost. A tap on the upgrade button goes to GodEquipCon, which checks the conditions and sends the
 * request, so this page calculates no costs itself. A newly shown slot passes through showItem and
 * showSlot, while refresh decides by event code how much of the page must be filled again.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { styled } from '#ui/widgets/attributes/styled';
import { GodArmsPage } from './GodArmsPage';
import { GodEquipCon, Red } from './GodEquipCon';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';
import type { GodArmsUpLevelStackViewSkin } from './skins';

// Style IDs for current attributes, for next attributes, and for the text MAX at the highest level.
const NOW = 35;
const NEXT = 43;
const FULL = 31;

type Parts = PartsOf<typeof GodArmsUpLevelStackViewSkin>;
export interface GodArmsUpLevelStackView
  extends Pick<
    Parts,
    | 'nextItem'
    | 'curBasePropList'
    | 'nextBasePropList'
    | 'curSpecialPropList'
    | 'nextSpecialPropList'
    | 'upGroup'
    | 'levelMax'
    | 'costView'
    | 'upLevelBtn'
    | 'getLinkBtn'
    | 'checkBox'
  > {}

/** Page that upgrades god equipment. An upgrade replaces the equipment with better god equipment. */
export class GodArmsUpLevelStackView extends GodArmsPage {
  static override skin = 'GodArmsUpLevelStackViewSkin';
  override commands = [
    Events.godEquipLoaded,
    Events.godEquipWorn,
    Events.godAttributesChanged,
    Events.godEquipGraded,
    Events.godAttributeKindChanged,
  ];
  protected override readonly redPoint = Red.LEVEL_SLOT;

  protected override initUI(): void {
    super.initUI();
    this.nextItem.isNextLevel = true;
    this.nextItem.showRedPoint = false;
    this.costView.costForm_2 = Msg.getContent('common_progress_6');
  }

  protected override addUI(): void {
    super.addUI();
    const { upLevelBtn, getLinkBtn, checkBox } = this;
    // Leaves out `prompt`, whose default of true makes GodEquipCon tell the player why an upgrade
    // is refused. The state of the check box travels as `isWhole`.
    this.onTap(upLevelBtn, () => {
      if (this.chosen) GodEquipCon.in?.upHeroEquip(this.chosen.slotId, false, checkBox.selected);
    });
    this.onTap(getLinkBtn, () => {
      if (this.chosen) UI.in.openUI('GodArmsResolveWindow');
    });
  }

  protected override showItem(slot: GodEquipSlotInfo): void {
    super.showItem(slot);
    // The cell gets the current slot, not a slot for the next level. It is set up with isNextLevel
    // in initUI.
    this.nextItem.data = slot;
  }

  protected override showSlot(slot: GodEquipSlotInfo): void {
    const { godEquip, levelModuleInfo, slotId } = slot;
    const { isFullLevel, curCostItem, curCostItemNum, curCostCurrency, curCostCurrencyNum } = levelModuleInfo;
    // Without equipment both this group and levelMax are hidden. With equipment exactly one of
    // them shows.
    this.upGroup.visible = !!godEquip && !isFullLevel;
    this.levelMax.visible = !!godEquip && isFullLevel;
    this.curBasePropList.collection = styled(slot.curBaseAtts, NOW);
    // At the highest level the current attributes fill this list again, in the FULL style, instead
    // of those of the next equipment.
    this.nextBasePropList.collection = isFullLevel
      ? styled(slot.curBaseAtts, FULL)
      : styled(slot.nextBaseAtts, NEXT);
    this.#showSpecial(slot);
    this.costView.itemId_1 = curCostItem;
    this.costView.costNum_1 = curCostItemNum;
    this.costView.currencyId_2 = curCostCurrency;
    this.costView.costNum_2 = curCostCurrencyNum;
    this.bindItem(this.upLevelBtn, Red.LEVEL, [slotId]);
  }

  /**
   * Separate from showSlot so that refresh can rebuild these two lists without touching base
   * attributes and costs.
   */
  #showSpecial(slot: GodEquipSlotInfo): void {
    this.curSpecialPropList.collection = styled(slot.curSpecialAtts, NOW);
    this.nextSpecialPropList.collection = slot.levelModuleInfo.isFullLevel
      ? styled(slot.curSpecialAtts, FULL)
      : styled(slot.nextSpecialAtts, NEXT);
  }

  protected override refresh(slot: GodEquipSlotInfo, ...[code]: Heard<this>): void {
    // New equipment can change everything here, so the whole choice is shown again. A new grade
    // changes neither the attributes nor the costs listed here, so the cells are enough. The other
    // codes rebuild the special lists.
    if (code === Events.godEquipWorn) this.showChosen();
    else if (code === Events.godEquipGraded) this.showItem(slot);
    else this.#showSpecial(slot);
  }
}

classes.register('GodArmsUpLevelStackView', GodArmsUpLevelStackView);
