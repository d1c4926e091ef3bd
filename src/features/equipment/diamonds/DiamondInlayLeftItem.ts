import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { DiamondCon, Red } from './DiamondCon';
import type { DiamondSuitInfo } from './DiamondSuitInfo';
import type { DiamondInlayItemSkin } from './skins';

/** Position of the red point in pixels, relative to the upper right corner of the cell. */
const ON_SLOT = { x: -264, y: 15 };

export interface DiamondInlayLeftItem extends PartsOf<typeof DiamondInlayItemSkin> {}

/** Cell of a suit's red jewellery slot. It shows the jewellery, and the condition that unlocks the slot. */
export class DiamondInlayLeftItem extends ItemView<DiamondSuitInfo | undefined> {
  readonly isLeft: boolean = true;

  protected override defaultSkin() {
    return findSkin('DiamondInlayItemSkin');
  }

  override update(): void {
    const { data: suit, isLeft } = this;
    if (!suit) return;
    const jewel = isLeft ? suit.slot_1 : suit.slot_2;
    const isOpen = isLeft ? suit.getSlotIsUnlock_1() : suit.getSlotIsUnlock_2();
    if (!isOpen) this.currentState = 'lock';
    else this.currentState = jewel ? 'item' : 'unlock';
    this.updateImage(this.itemImg, jewel && ConstD.getItemIcon(jewel.icon));
    this.descTxt.markup = Msg.getPHE(
      isLeft ? 'diamond_slot_unlock_condition' : 'diamond_slot_unlock_condition_2',
      suit.cfg.name ?? '',
      suit.num ? `(${Msg.getPHE('diamond_tab_2', suit.num)})` : '',
    );
    const diamonds = DiamondCon.in;
    this.regRed(this, Red.SLOT, diamonds?.checkSuitCanInlay, diamonds, [suit, isLeft], 'TR', ON_SLOT);
  }
}

/** Cell of a suit's colour jewellery slot. */
export class DiamondInlayRightItem extends DiamondInlayLeftItem {
  override readonly isLeft = false;
}

classes.register('DiamondInlayLeftItem', DiamondInlayLeftItem);
classes.register('DiamondInlayRightItem', DiamondInlayRightItem);
