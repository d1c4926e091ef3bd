import { classes } from '../core/classes';
import { ItemRenderer } from '../kit/ItemRenderer';
import { viewing } from './viewing';

/** Row of a list, or a small widget that shows one record. `update` runs each time `data` is set. */
export class ItemViewBase<T = any> extends viewing(ItemRenderer)<T> {
  protected override dataChanged(): void {
    // Before the row is on the stage, `addUI` hasn't run.
    if (this.isEntered) this.update();
  }
}

classes.register('core.ItemViewBase', ItemViewBase);
