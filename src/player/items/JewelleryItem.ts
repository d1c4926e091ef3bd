import { classes } from '#platform/core/classes';
import { Item } from './Item';

export class JewelleryItem extends Item {
  /** Returns a description such as "伤害加成+12.3%", with the percentage rounded down. */
  getPropDes(): string {
    const att = this.getBaseAtts().at(-1);
    if (!att) return '';
    // Adds a small amount, because 1.001 * 1000 is slightly less than 1001.
    const thousandths = Math.trunc(att.value * 1000 + 1e-6);
    return `${att.propCfg?.attExplain ?? ''}+${thousandths / 10}%`;
  }
}

classes.register('com.JewelleryItem', JewelleryItem);
