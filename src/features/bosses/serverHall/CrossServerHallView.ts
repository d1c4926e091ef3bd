import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';

/** Where players of all servers gather for fights. Each mode brings its page by itself. */
export class CrossServerHallView extends TabWindow {
  static override skin = 'CrossServerHallViewSkin';
  override modal = true;

  protected override get pages() {
    return ['TeamDungeonMainView', 'UnderTownStackView', 'BossBloodyBattleView'] as const;
  }
}

classes.register('CrossServerHallView', CrossServerHallView);
