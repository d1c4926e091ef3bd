import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';

/** Window with a page for each team mode in which players of all servers take part. */
export class CrossServerHallView extends TabWindow {
  static override skin = 'CrossServerHallViewSkin';

  protected override get pages() {
    return ['TeamDungeonMainView', 'UnderTownStackView', 'BossBloodyBattleView'] as const;
  }
}

classes.register('CrossServerHallView', CrossServerHallView);
