/*
 * Puts together the pages of the dungeon window; the tabs themselves come from its skin.
 */
import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { DungeonAbyssStackView } from '../abyss/DungeonAbyssStackView';
import { DungeonTower } from '../dailyTower/DungeonTower';
import { DungeonDreamView } from '../dream/DungeonDreamView';
import { DungeonMaterialView } from '../material/DungeonMaterialView';

/** Window with a page for each single-player dungeon mode. */
export class DungeonView extends TabWindow {
  static override skin = 'RoundNewInterfaceSkin';
  /**
   * The order is that of the tabs in `RoundNewInterfaceSkin`, so change both together. The fourth
   * page, DungeonDreamView, goes with the fourth tab, 幻境.
   */
  protected override get pages() {
    return [
      DungeonMaterialView,
      'BossPersonalView',
      DungeonTower,
      DungeonDreamView,
      DungeonAbyssStackView,
    ] as const;
  }
}

classes.register('DungeonView', DungeonView);
