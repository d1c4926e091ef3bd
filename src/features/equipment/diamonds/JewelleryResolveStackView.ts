/*
 * Lists the jewellery in the bag that can be dismantled, lets the player select several pieces and
 * hands them to `ResolveCon`. Each update rebuilds the list from the bag and starts with an empty
 * selection.
 */
import { EquipKind } from '#data/itemKinds';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { ResolveCon } from '#player/resolving/ResolveCon';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import type { JewelleryResolveStackViewSkin } from './skins';

/** Lowest level of jewellery that can be dismantled. */
const LEAST_LEVEL = 2;

export interface JewelleryResolveStackView extends PartsOf<typeof JewelleryResolveStackViewSkin> {}

/** Page that dismantles jewellery into upgrade material. */
export class JewelleryResolveStackView extends StackViewBase {
  static override skin = 'JewelleryResolveStackViewSkin';
  override commands = [Events.equipResolved];

  protected override initUI(): void {
    // Needed for `selectedItems`, which gives the button more than one piece at a time.
    this.itemList.multiSelect = true;
  }

  protected override addUI(): void {
    super.addUI();
    const { resolveBtn, helpBtn, itemList } = this;
    // Reads the selection at the moment of the tap, so it contains the current choice.
    this.onTap(resolveBtn, () => ResolveCon.in?.resolveChosen(itemList.selectedItems));
    this.onTap(helpBtn, () =>
      UI.in.openUI('IntroductionView', { content: Msg.getContent('jewellery_resolve_rule') }),
    );
  }

  override update(): void {
    const jewels = BagItems.in?.getItemsBySubType(EquipKind.JEWELLERY) ?? [];
    // Level 1 pieces are left out: of the levels 1, 2 and 4, the list shows 2 and 4.
    const choice = jewels.filter(({ equipLevel }) => equipLevel >= LEAST_LEVEL);
    this.itemList.collection = choice;
    // Clears the selection, because the old indexes could point to other pieces in the new list.
    this.itemList.selectedIndexes = [];
    // An empty bag and a bag with only level 1 pieces both show the hint.
    this.noItemTxt.visible = !choice.length;
  }
}

classes.register('JewelleryResolveStackView', JewelleryResolveStackView);
