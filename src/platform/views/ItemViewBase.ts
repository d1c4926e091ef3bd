import { classes } from '../core/classes';
import { ItemRenderer } from '../kit/ItemRenderer';
import { viewing } from './viewing';

/** Row of a list, or a small widget that shows one record. `update` runs each time `data` is set. */
export class ItemViewBase<T = any> extends viewing(ItemRenderer)<T> {
  protected override dataChanged(): void {
    // `update` can only run after `addUI`, which is called when the row is added to the stage.
    if (this.isEntered) this.update();
  }
}

classes.register('core.ItemViewBase', ItemViewBase);
