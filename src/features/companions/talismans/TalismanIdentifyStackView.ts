/*
 * Shows the talismans in the bag and the scroll price of two lotteries, and passes taps on the
 * four draw buttons to SeekTreasure. The page doesn't handle the result of a draw itself: it
 * redraws when `itemsChanged` reports a talisman.
 */
import { Data } from '#data/Data';
import { EquipKind } from '#data/itemKinds';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import type { CostView } from '#ui/widgets/CostView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { show } from '#ui/widgets/show';
import type { TalismanIdentifyStackViewSkin } from './skins';
import { GENERAL, PERFECT, Red, TalismanCon } from './TalismanCon';

// Ways to use a lottery.
const ONCE = 1;
/**
 * A code for the kind of draw, not a number of draws, so it can't be used to multiply a price.
 */
const TEN_TIMES = 2;

export interface TalismanIdentifyStackView extends PartsOf<typeof TalismanIdentifyStackViewSkin> {}

/**
 * Page on which the player exchanges scrolls for random talismans. Missing perfect scrolls can be bought here, but no
 * general scrolls.
 */
export class TalismanIdentifyStackView extends StackViewBase {
  static override skin = 'TalismanIdentifyStackViewSkin';
  override commands = [Events.itemsChanged];

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_4;
  }

  protected override addUI(): void {
    super.addUI();
    const draws = [
      [this.oneGeneralBtn, GENERAL, ONCE, Red.GENERAL_ONCE],
      [this.tenGeneralBtn, GENERAL, TEN_TIMES, Red.GENERAL_TEN],
      [this.onePerfectBtn, PERFECT, ONCE, Red.PERFECT_ONCE],
      [this.tenPerfectBtn, PERFECT, TEN_TIMES, Red.PERFECT_TEN],
    ] as const;
    for (const [button, drawId, kind, red] of draws) {
      this.bindItem(button, red);
      // The check box is read at the moment of the tap. For general scrolls the last argument is
      // `false` whatever the box says.
      this.onTap(button, () =>
        use('SeekTreasure')?.drawCard(drawId, kind, drawId === PERFECT && this.checkBox.selected),
      );
    }
    this.itemList.scrollV = 0;
  }

  override update(): void {
    showPrice(this.generalCost, GENERAL);
    showPrice(this.perfectCost, PERFECT);
    const talismans = TalismanCon.in?.viewGetBagItems() ?? [];
    this.itemList.collection = talismans;
    show(this.emptyTxt, !talismans.length);
  }

  override command(...[, { itemIds }]: Heard<this>): void {
    // One talisman among the changed items is enough. IDs without a row in ItemData are ignored.
    if (itemIds.some(id => Data.getItem('ItemData', id)?.subType === EquipKind.TALISMAN)) this.update();
  }
}

function showPrice(view: CostView, drawId: number): void {
  // Without SeekTreasure or the lottery's data, both item and amount become 0. The amount shown is
  // that of a single draw.
  const pool = use('SeekTreasure')?.getInfoById(drawId);
  view.itemId_1 = pool?.normalCostItem ?? 0;
  view.costNum_1 = pool?.itemCost(ONCE) ?? 0;
}

classes.register('TalismanIdentifyStackView', TalismanIdentifyStackView);
