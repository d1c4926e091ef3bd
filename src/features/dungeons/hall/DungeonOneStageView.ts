/*
 * Shows two lists of rewards, for first passes and for passes in general, and hides the first one
 * if it has nothing to show. The opener supplies all data as parameters; the window itself asks
 * for nothing.
 */
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import type { DungeonOneStageViewSkin } from './skins';

const COLUMNS = 4;

interface Passed {
  /** Rewards for passing stages for the first time. */
  readonly firstItems?: readonly ItemLike[];
  readonly passItems: readonly ItemLike[];
}

export interface DungeonOneStageView extends PartsOf<typeof DungeonOneStageViewSkin> {}

/** Window with the rewards of stages that were passed without a fight. */
export class DungeonOneStageView extends DialogView<Passed> {
  static override skin = 'DungeonOneStageViewSkin';

  protected override initUI(): void {
    for (const list of [this.itemFirstList, this.passItemList]) listNamedRewards(list, COLUMNS);
  }

  protected override addUI(): void {
    super.addUI();
    // Both lists start from the top, whatever position they were left in.
    for (const { viewport } of [this.scroller1, this.scroller2]) if (viewport) viewport.scrollV = 0;
    this.onTap(this.sureBtn, this.close);
  }

  override update(): void {
    if (!this.params) return;
    const { firstItems = [], passItems } = this.params;
    // State 2 takes the first title and scroller out of the layout. A missing `firstItems` counts
    // as empty and gives state 2 as well.
    this.currentState = firstItems.length ? '1' : '2';
    this.itemFirstList.collection = [...firstItems];
    this.passItemList.collection = [...passItems];
  }

  protected override removeUI(): void {
    // Ends a scroll still in motion when the window goes away.
    for (const scroller of [this.scroller1, this.scroller2]) scroller.stopScroll();
  }
}

classes.register('DungeonOneStageView', DungeonOneStageView);
