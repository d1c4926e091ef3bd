import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';

/** Window with the pages of the cross-server team modes. */
export class CrossServerHallView extends TabWindow {
  static override skin = 'CrossServerHallViewSkin';
  override modal = true;

  protected override get pages() {
    return ['TeamDungeonMainView', 'UnderTownStackView', 'BossBloodyBattleView'] as const;
  }
}

classes.register('CrossServerHallView', CrossServerHallView);
