/*
 * Lets the player reroll the attributes of the chosen equipment slot, compare the drawn ones with
 * the current ones, and accept them. Rerolls and replacements go through `RebirthCon`, which
 * stores the answers in the slot; events then tell this page which part to draw again. The base
 * class supplies the list of slots and the chosen slot, and calls of `showChosen` bring the
 * details up to date. Locked attributes add a currency cost to the item cost of a reroll, so a
 * change of a lock refreshes the costs.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { RebirthCon, Red } from './RebirthCon';
import type { RebirthSlotInfo } from './RebirthSlotInfo';
import { RebirthSlotPage } from './RebirthSlotPage';
import type { RebirthPerfectionStackViewSkin } from './skins';

type Parts = PartsOf<typeof RebirthPerfectionStackViewSkin>;
/**
 * Lists only the parts that this page adds. Others that it uses, such as `powerNumView` and
 * `equipItemList`, are declared by the base class.
 */
export interface RebirthPerfectionStackView
  extends Pick<
    Parts,
    | 'curPropList'
    | 'tempPropList'
    | 'lockCostView'
    | 'normalCostView'
    | 'lockPromptGrp'
    | 'lockTxt'
    | 'checkBox'
    | 'clearBtn'
    | 'exchangeBtn'
  > {}

/**
 * Page that rerolls the attributes of an equipment slot. The player can replace the current attributes with
 * the new ones.
 */
export class RebirthPerfectionStackView extends RebirthSlotPage {
  static override skin = 'RebirthPerfectionStackViewSkin';
  protected override readonly redPoint = 30_709;
  override commands = [
    Events.rebirthLoaded,
    Events.rebirthEquipWorn,
    Events.rebirthAttributesChanged,
    Events.rebirthAttributesDrawn,
    Events.rebirthAttributeLocked,
  ];

  protected override initUI(): void {
    this.lockCostView.costForm_1 = Msg.getContent('common_progress_6');
    // The drawn attributes are for display only, so the list and its children ignore taps.
    this.tempPropList.touchEnabled = this.tempPropList.touchChildren = false;
  }

  protected override addUI(): void {
    super.addUI();
    const { clearBtn, exchangeBtn, checkBox } = this;
    this.onTap(clearBtn, () => {
      // The checkbox is read at the time of the tap and decides whether missing items are bought
      // automatically.
      if (this.chosen) RebirthCon.in?.reincarnationClear(this.chosen.slotId, checkBox.selected);
    });
    this.onTap(exchangeBtn, () => {
      if (this.chosen) RebirthCon.in?.replaceSlotAtts(this.chosen.slotId);
    });
  }

  override command(...[code, data]: Heard<this>): void {
    // Handled first, because the code below relies on `data.slotId`, and this event concerns all
    // slots.
    if (code === Events.rebirthLoaded) {
      this.update();
      return;
    }
    const { chosen } = this;
    if (code === Events.rebirthEquipWorn) {
      const slot = this.sysInfo?.getSlotInfoBySlotId(data.slotId);
      if (!slot) return;
      // The entry in the list is refreshed for any slot, but the details only if that slot is the
      // chosen one.
      this.equipItemList.collection?.refreshItem(slot);
      if (slot === chosen) this.showChosen();
      return;
    }
    // The remaining events concern the attributes of one slot. Those of a slot that isn't on
    // display can be skipped, because `showSlot` reads everything again when it is chosen.
    if (!chosen || data.slotId !== chosen.slotId) return;
    if (code === Events.rebirthAttributesChanged) {
      this.showPower();
      this.curPropList.collection = chosen.propSlotInfoArr;
    } else if (code === Events.rebirthAttributesDrawn) this.#showDrawn(chosen);
    else this.#showCosts(chosen);
  }

  /**
   * The ability comes from `sysInfo` and not from the chosen slot. It is rounded down, and 0 if
   * there is no data.
   */
  protected override showPower(): void {
    this.powerNumView.text = Math.floor(this.sysInfo?.curClearAbility ?? 0);
  }

  protected override showSlot(slot: RebirthSlotInfo): void {
    super.showSlot(slot);
    this.curPropList.collection = slot.propSlotInfoArr;
    this.#showDrawn(slot);
    this.#showCosts(slot);
    // The slot ID is passed on to the check for `Red.DRAW`, which needs it to find the slot.
    this.bindItem(this.clearBtn, Red.DRAW, [slot.slotId]);
  }

  /**
   * Without drawn attributes the button is only grey. A tap still reaches `replaceSlotAtts`, which
   * shows a message.
   */
  #showDrawn({ tempPropSlotInfoArr: drawn }: RebirthSlotInfo): void {
    this.tempPropList.collection = drawn;
    this.exchangeBtn.filters = drawn.length ? null : FiltersUtils.GRAY_FILTER;
  }

  /**
   * Shows the two parts of the price separately: currency for the locks and items for the reroll.
   * With 2 locked attributes the prompt is visible and contains the number 2; with none it is
   * hidden and its text is empty.
   */
  #showCosts(slot: RebirthSlotInfo): void {
    const { propLockMoneyType, propLockMoneyNum, clearItemId, clearItemNum, propLockNum } = slot;
    this.lockCostView.currencyId_1 = propLockMoneyType;
    this.lockCostView.costNum_1 = propLockMoneyNum;
    this.normalCostView.itemId_1 = clearItemId;
    this.normalCostView.costNum_1 = clearItemNum;
    this.lockPromptGrp.visible = propLockNum > 0;
    this.lockTxt.text = propLockNum ? Msg.getPHE('rebirth_lock_cost_prompt', propLockNum) : '';
  }
}

classes.register('RebirthPerfectionStackView', RebirthPerfectionStackView);
