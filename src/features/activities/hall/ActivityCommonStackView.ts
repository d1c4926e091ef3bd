import type { PartsOf } from '#platform/kit/skin';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { StackViewBase } from '#ui/StackViewBase';
import type { ActivityCommonStackViewSkin } from './skins';

export interface ActivityCommonStackView extends PartsOf<typeof ActivityCommonStackViewSkin> {}

/** Page with all recurring activities of one page type. `viewData` is the page type. */
export class ActivityCommonStackView extends StackViewBase<number> {
  static override skin = 'ActivityCommonStackViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.regUI(this, 'HDDT-RCHDJM');
  }

  override update(): void {
    this.itemList.collection = ActivityHallCon.in?.getInfoArr_PageType(this.viewData ?? 1) ?? [];
  }
}
