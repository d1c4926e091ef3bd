/*
 * Shows the suits in two lists, one for each kind of slot, and turns a tap on an unlocked slot
 * into the matching window. A filled slot opens the upgrade window, an empty one the window for
 * choosing jewellery. Both lists are filled on update; later events refresh one cell and the power
 * number only.
 */
import { ConstD } from '#data/ConstD';
import { Quality } from '#data/itemKinds';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { DiamondCon } from './DiamondCon';
import type { DiamondSuitInfo } from './DiamondSuitInfo';
import { showAtts } from './showAtts';
import type { DiamondInlayStackViewSkin } from './skins';

export interface DiamondInlayStackView extends PartsOf<typeof DiamondInlayStackViewSkin> {}

/** Page with the jewellery slots of all suits. Red slots are on the left, colour slots on the right. */
export class DiamondInlayStackView extends StackViewBase {
  static override skin = 'DiamondInlayStackViewSkin';
  override commands = [Events.redJewelChanged, Events.colourJewelChanged, Events.jewelRaised];

  protected override addUI(): void {
    super.addUI();
    const { leftList, rightList, lookBtn, scroller } = this;
    this.onTap(lookBtn, () => showAtts(DiamondCon.in?.get_sysInfo().curSlotAtts));
    this.addL(leftList, 'itemTap', ({ data: { item } }: DisplayEvent<ItemTap<DiamondSuitInfo>>) =>
      this.#open(item, item.cfg.redSlotId, item.getSlotIsUnlock_1(), Quality.RED),
    );
    this.addL(rightList, 'itemTap', ({ data: { item } }: DisplayEvent<ItemTap<DiamondSuitInfo>>) =>
      this.#open(item, item.cfg.colorSlotId, item.getSlotIsUnlock_2(), Quality.COLOURED),
    );
    scroller.viewport!.scrollV = 0;
  }

  #open(info: DiamondSuitInfo, slotId = 0, isOpen: boolean, quality: number): void {
    const sysInfo = DiamondCon.in?.get_sysInfo();
    // A locked slot ends here with a message, before the target is stored, so the previous target
    // stays in place.
    if (!isOpen || !sysInfo) {
      Prompt.msgId('diamond_lock');
      return;
    }
    // Has to be set before the window opens. The window for choosing jewellery receives only a
    // quality, so the slot is known just from this shared field.
    sysInfo.jewelleryTargetId = slotId;
    if (info.getItem(slotId)) UI.in.openUI('JewelleryUpgradeWindow', { info, slotId });
    else UI.in.openUI('DiamondInlayChooseWindow', quality);
  }

  override update(): void {
    const diamonds = DiamondCon.in;
    if (!diamonds) return;
    const { slotInfoArr_1, slotInfoArr_2 } = diamonds.get_sysInfo();
    this.updateImage(this.bgImg, ConstD.getDiamondImg('bg_1', true));
    this.leftList.collection = diamonds.getInfosByLv(slotInfoArr_1);
    this.rightList.collection = diamonds.getInfosByLv(slotInfoArr_2);
    this.#showPower();
  }

  override command(...[code, data]: Heard<this>): void {
    const sysInfo = DiamondCon.in?.get_sysInfo();
    const isUpgrade = code === Events.jewelRaised;
    // The upgrade event carries a slot id, while the two other events carry a suit id, so the suit
    // is looked up in different ways.
    const suit = isUpgrade ? sysInfo?.getSuitInfoBySlotId(data.slotId) : sysInfo?.getSuitInfoById(data.id);
    if (!suit) return;
    // For an upgrade, the slot id decides the side: if it equals the suit's red slot the left list
    // is refreshed, otherwise the right one. For the other events, the event code itself tells the
    // side.
    const isRed = isUpgrade ? suit.cfg.redSlotId === data.slotId : code === Events.redJewelChanged;
    (isRed ? this.leftList : this.rightList).collection?.refreshItem(suit);
    this.#showPower();
  }

  #showPower(): void {
    // Rounds down, so a power of 1250.8 appears as 1250.
    this.powerNumView.text = Math.floor(DiamondCon.in?.get_sysInfo().slotAbility ?? 0);
  }
}

classes.register('DiamondInlayStackView', DiamondInlayStackView);
