import { classes } from '../core/classes';
import { ItemRenderer } from '../kit/ItemRenderer';
import { viewing } from './viewing';

/** A row of a list, or a small widget that shows one record. `update` follows each setting of `data`. */
export class ItemViewBase<T = any> extends viewing(ItemRenderer)<T> {
  protected override dataChanged(): void {
    // Before its arrival there is nothing to see, and `addUI` hasn't run.
    if (this.isEntered) this.update();
  }
}

classes.register('core.ItemViewBase', ItemViewBase);
