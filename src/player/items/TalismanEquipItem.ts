import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { Item } from './Item';

const SLOTS = 5;

/** Talisman. `equipPart` is its kind, and only one talisman of each kind can be worn. */
export class TalismanEquipItem extends Item {
  isLock = !!this.extra?.lock;
  /** Set if the talisman was selected for dismantling. */
  isSelected = false;
  readonly buffData = Data.getItem('BuffDataNew', this.useBuff);

  /**
   * Returns whether the talisman has a higher quality than the worn talisman of the same kind. If the player
   * wears none of this kind, returns whether a slot is free.
   */
  get isBetter(): boolean {
    const slots = use('TalismanCon')?.viewGetSlotList() ?? [];
    const worn = slots.filter(({ isEmpty }) => !isEmpty).map(({ equipPart }) => equipPart);
    return (
      slots.some(({ equipPart, quality }) => equipPart === this.equipPart && quality < this.quality) ||
      (worn.length < SLOTS && !worn.includes(this.equipPart))
    );
  }

  get isBetterSort(): number {
    return Number(this.isBetter);
  }

  get buffName(): string {
    return this.buffData?.name || Msg.getContent('common_nothing');
  }

  get buffDesc(): string {
    return this.buffData ? Data.getBuffDesc(this.useBuff, 1) : Msg.getContent('common_nothing');
  }

  /** Unused in this project, but kept for extensions. */
  get itemIconUrl(): string {
    return this.fullIcon ?? '';
  }
}

classes.register('com.TalismanEquipItem', TalismanEquipItem);
