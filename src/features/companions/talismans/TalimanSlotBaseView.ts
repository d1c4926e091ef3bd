import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { TalismanEquipItem } from '#player/items/index';
import { colored } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import type { TalismanItemSkin } from './skins';
import { Red } from './TalismanCon';
import type { TalismanSlotInfo } from './TalismanSlotInfo';

const SOUL = '#86310C';

export interface TalismanCell<T> extends ItemView<T>, PartsOf<typeof TalismanItemSkin> {}

/** Base class of cells that show a talisman. */
export abstract class TalismanCell<T> extends ItemView<T> {
  static override skin = 'TalismanItemSkin';

  protected override initUI(): void {
    for (const part of [this.checkBox, this.upPowerFlag, this.selectGroup, this.downGroup])
      part.visible = false;
  }

  protected showItem(item: TalismanEquipItem | undefined): void {
    this.icon.visible = !item;
    this.goodsItem.visible = !!item;
    if (item) this.goodsItem.data = item;
  }
}

/**
 * Base class of the cells that show a talisman slot. Each page has its own subclass, which sets the code of the red
 * point.
 */
export abstract class TalimanSlotBaseView extends TalismanCell<TalismanSlotInfo> {
  override commands = [Events.talismanRaised, Events.talismanSoulRaised];
  protected abstract readonly red: number;

  override update(): void {
    const { data: slot } = this;
    if (!slot) return;
    this.showItem(slot.item);
    this.levelGroup.visible = !slot.isEmpty;
    if (slot.isEmpty) this.icon.source = slot.defaultIconUrl;
    this.lvTxt.text = String(slot.level);
    const soul = colored(SOUL, slot.gradeDesc);
    this.nameTxt.markup = slot.isEmpty ? '' : slot.itemColorName + soul;
    this.bindItem(this, this.red, [slot.slotId]);
  }

  override command(...[, slotId]: Heard<this>): void {
    if (slotId === this.data?.slotId) this.update();
  }
}

export class TalismanSlotItemView extends TalimanSlotBaseView {
  protected override readonly red = Red.WEAR;
}
export class TalismanSlotLevelView extends TalimanSlotBaseView {
  protected override readonly red = Red.SLOT_LEVEL;
}
export class TalismanSlotSoulView extends TalimanSlotBaseView {
  protected override readonly red = Red.SLOT_SOUL;
}

/** Cell of a talisman in the bag that the player can wear. */
export class TalismanUseItemView extends TalismanCell<TalismanEquipItem> {
  override update(): void {
    const { data: item } = this;
    if (!item) return;
    this.levelGroup.visible = false;
    this.showItem(item);
    this.nameTxt.markup = item.itemColorName;
    this.upPowerFlag.visible = item.isBetter;
  }
}

/** Cell of a talisman in the bag that the player can lock. */
export class TalismanLockItemView extends TalismanCell<TalismanEquipItem> {
  override commands = [Events.talismanLocked];

  protected override addUI(): void {
    super.addUI();
    // Stops the event, so that a tap doesn't select the talisman. The player selects talismans by quality here.
    this.addL(this, 'tap', event => {
      event.stop();
      UI.in.openUI('TalismanLockTipView', this.data);
    });
  }

  override update(): void {
    const { data: item } = this;
    if (!item) return;
    this.levelGroup.visible = false;
    this.showItem(item);
    this.nameTxt.markup = item.itemColorName;
    this.checkBox.selected = item.isLock;
    this.checkBox.visible = !item.isSelected;
    this.selectGroup.visible = item.isSelected;
  }

  override command(...[, idx]: Heard<this>): void {
    if (idx === this.data?.idx) this.update();
  }
}

classes.register('TalismanSlotItemView', TalismanSlotItemView);
classes.register('TalismanSlotLevelView', TalismanSlotLevelView);
classes.register('TalismanSlotSoulView', TalismanSlotSoulView);
classes.register('TalismanUseItemView', TalismanUseItemView);
classes.register('TalismanLockItemView', TalismanLockItemView);
