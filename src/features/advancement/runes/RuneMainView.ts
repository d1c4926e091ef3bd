import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { Rune } from './Rune';
import { RuneResolveStackView } from './RuneResolveStackView';
import { RuneStackView } from './RuneStackView';

export class RuneMainView extends TabWindow {
  static override skin = 'RuneMainViewSkin';
  protected override get pages() {
    return [RuneStackView, RuneResolveStackView];
  }

  /** Clears `params` after the first update, so that later updates select the first page. */
  override update(): void {
    super.update();
    this.params = undefined;
  }

  protected override removeUI(): void {
    super.removeUI();
    if (Rune.in) Rune.in.resolveSelected = [];
  }
}

classes.register('RuneMainView', RuneMainView);
