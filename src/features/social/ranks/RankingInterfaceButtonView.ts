import type { RankData } from '#data/tables';
import { classes } from '#platform/core/classes';
import { TabBarItemBase } from '#ui/widgets/tabs/TabBarItemBase';

const RED_POINT = 11_301;

export class RankingInterfaceButtonView extends TabBarItemBase<RankData> {
  static override skin = 'RankingTabSkin';

  constructor() {
    super();
    // The tabs are below each other, so they must not grow to fill the list.
    this.grow = 0;
  }

  override updateLabel(): void {
    this.labelDisplay.text = this.data?.desc ?? 'NULL';
  }

  override redPoint(): void {
    this.bindItem(this, RED_POINT, [this.data?.name]);
  }

  /** Also places the red point again, because its position depends on the size. */
  protected override resized(width: number, height: number): void {
    super.resized(width, height);
    if (this.isReady && this.data) this.redPoint();
  }
}

classes.register('RankingInterfaceButtonView', RankingInterfaceButtonView);
