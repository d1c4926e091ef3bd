/*
 * Shows the chosen slot's piece beside its next stage, with the cost of the upgrade, and sends
 * requests to upgrade it or to put on equipment automatically. `update` redraws the page, while
 * `command` limits a change of one piece to its cell, the power and, if that slot is chosen, the
 * details. The view doesn't change slots itself: it redraws when events report the change.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { AttStyle, styled } from '#ui/widgets/attributes/styled';
import { RebirthCon, Red } from './RebirthCon';
import type { RebirthSlotInfo } from './RebirthSlotInfo';
import { RebirthSlotPage } from './RebirthSlotPage';
import type { RebirthUpLevelStackViewSkin } from './skins';

/** Style ID of the next attributes. */
const NEXT = 43;

type Parts = PartsOf<typeof RebirthUpLevelStackViewSkin>;
/**
 * Lists only the parts that `RebirthSlotPage` doesn't already declare.
 */
export interface RebirthUpLevelStackView
  extends Pick<
    Parts,
    | 'goodsItem'
    | 'curBasePropList'
    | 'nextBasePropList'
    | 'costView'
    | 'getLinkBtn'
    | 'upLevelBtn'
    | 'autoWearBtn'
  > {}

/** Page that equips and upgrades rebirth equipment. */
export class RebirthUpLevelStackView extends RebirthSlotPage {
  static override skin = 'RebirthUpLevelStackViewSkin';
  protected override readonly redPoint = 30_705;
  // Handles `suitRaised` as well, because `rebirthEquipWorn` is raised before the suit bonus is updated.
  override commands = [Events.rebirthLoaded, Events.rebirthEquipWorn, Events.suitRaised];

  protected override initUI(): void {
    this.costView.costForm_2 = Msg.getContent('common_progress_6');
  }

  protected override addUI(): void {
    super.addUI();
    const { getLinkBtn, upLevelBtn, autoWearBtn } = this;
    this.onTap(getLinkBtn, () => {
      if (this.chosen) UI.in.openUI('RebirthResolveWindow');
    });
    this.onTap(upLevelBtn, () => {
      if (this.chosen) RebirthCon.in?.upReincarnationEquip(this.chosen.slotId);
    });
    this.onTap(autoWearBtn, () => RebirthCon.in?.autoWearEquip());
  }

  override update(): void {
    super.update();
    // This red point belongs to the whole page, whereas the one of the upgrade button is bound in
    // `showSlot` with the ID of the slot shown.
    this.bindItem(this.autoWearBtn, Red.WEAR);
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.rebirthLoaded) this.update();
    else if (code === Events.suitRaised) this.showPower();
    else {
      // Only `rebirthEquipWorn` gets here, and its data holds the slot ID.
      const slot = this.sysInfo?.getSlotInfoBySlotId(data.slotId);
      if (!slot) return;
      this.equipItemList.collection?.refreshItem(slot);
      this.showPower();
      if (slot === this.chosen) this.showChosen();
    }
  }

  protected override showPower(): void {
    // A fraction is cut off: 1234.7 is shown as 1234.
    this.powerNumView.text = Math.floor(this.sysInfo?.curEquipAbility ?? 0);
  }

  protected override showSlot(slot: RebirthSlotInfo): void {
    super.showSlot(slot);
    const { rebirthEquip, levelModuleInfo, curBaseAtts, nextBaseAtts } = slot;
    const { isFullLevel, curCostItem, curCostItemNum, curCostCurrency, curCostCurrencyNum } = levelModuleInfo;
    const levelState = isFullLevel ? 'fullLevel_state' : 'notFullLevel_state';
    // An empty slot takes precedence over the level. The names must match the states of
    // `RebirthUpLevelStackViewSkin`.
    this.currentState = rebirthEquip ? levelState : 'emptySlot_state';
    this.goodsItem.visible = !!rebirthEquip;
    // When the slot is empty, the hidden view keeps its old data.
    if (rebirthEquip) this.goodsItem.data = rebirthEquip;
    this.curBasePropList.collection = styled(curBaseAtts, AttStyle.NOW);
    this.nextBasePropList.collection = styled(nextBaseAtts, NEXT);
    // Cost 1 is the item, cost 2 the currency, whose format `initUI` sets.
    this.costView.itemId_1 = curCostItem;
    this.costView.costNum_1 = curCostItemNum;
    this.costView.currencyId_2 = curCostCurrency;
    this.costView.costNum_2 = curCostCurrencyNum;
    this.bindItem(this.upLevelBtn, Red.RAISE, [slot.slotId]);
  }
}

classes.register('RebirthUpLevelStackView', RebirthUpLevelStackView);
