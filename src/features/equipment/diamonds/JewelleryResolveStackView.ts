import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { Item } from '#player/items/Item';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { askWanted } from '#ui/widgets/resolving/askWanted';
import { DiamondCon } from './DiamondCon';
import type { JewelleryResolveStackViewSkin } from './skins';

const JEWELLERY = 61;
const RED = 6;
/** Of the lowest level nothing would remain. */
const LEAST_LEVEL = 2;

/** A slot waits for one of its kind. */
function isWanted({ quality }: Item): boolean {
  const diamonds = DiamondCon.in;
  if (!diamonds) return false;
  const { slotInfoArr_1, slotInfoArr_2 } = diamonds.get_sysInfo();
  const isRed = quality === RED;
  const suits = diamonds.getInfosByLv(isRed ? slotInfoArr_1 : slotInfoArr_2);
  return diamonds.checkSuitCanInlay(suits, isRed);
}

export interface JewelleryResolveStackView extends PartsOf<typeof JewelleryResolveStackViewSkin> {}

/** Makes of jewels what lets others rise. */
export class JewelleryResolveStackView extends StackViewBase {
  static override skin = 'JewelleryResolveStackViewSkin';
  override commands = [Events.equipResolved, Events.itemsChanged];

  protected override initUI(): void {
    super.initUI();
    this.itemList.multiSelect = true;
  }

  protected override addUI(): void {
    super.addUI();
    const { resolveBtn, helpBtn, itemList } = this;
    this.onTap(resolveBtn, () => {
      const chosen: readonly Item[] = itemList.selectedItems;
      askWanted(chosen, isWanted, () => use('ResolveCon')?.resolveChosen(chosen));
    });
    this.onTap(helpBtn, () =>
      UI.in.openUI('IntroductionView', { content: Msg.getContent('jewellery_resolve_rule') }),
    );
  }

  override update(): void {
    super.update();
    this.itemList.selectedIndexes = [];
    this.#showItems();
  }

  #showItems(): void {
    const jewels = use('BagItems')?.getItemsBySubType(JEWELLERY) ?? [];
    const choice = jewels.filter(({ equipLevel }) => equipLevel >= LEAST_LEVEL);
    // Another jewel may lie where a chosen one was.
    const { selectedItems } = this.itemList;
    this.itemList.collection = choice;
    this.itemList.selectedItems = selectedItems;
    this.noItemTxt.visible = !choice.length;
  }

  override command(): void {
    this.#showItems();
  }
}

classes.register('JewelleryResolveStackView', JewelleryResolveStackView);
