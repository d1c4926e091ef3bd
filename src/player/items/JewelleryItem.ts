import { classes } from '#platform/core/classes';
import { Item } from './Item';

export class JewelleryItem extends Item {
  /** What it does, such as "伤害加成+12.3%": tenths of a percent are cut off, not rounded. */
  getPropDes(): string {
    const att = this.getBaseAtts().at(-1);
    if (!att) return '';
    // 1.001 is a little less than 1,001 thousandths.
    const thousandths = Math.trunc(att.value * 1000 + 1e-6);
    return `${att.propCfg?.attExplain ?? ''}+${thousandths / 10}%`;
  }
}

classes.register('com.JewelleryItem', JewelleryItem);
