import { classes } from '#platform/core/classes';
import { StackViewBase } from '#ui/StackViewBase';
import { TabWindow } from '#ui/TabWindow';
import { DungeonAbyssStackView } from '../abyss/DungeonAbyssStackView';
import { DungeonDreamView } from '../dream/DungeonDreamView';
import { DungeonMaterialView } from '../material/DungeonMaterialView';
import { DungeonTower } from '../tower/DungeonTower';

type Page = new () => StackViewBase;

/** A page of a mode in another place; an empty one until that is written. */
const pageOf = (name: string): Page => classes.find<Page>(name) ?? StackViewBase;

/** The way to all dungeons that the player fights alone. */
export class DungeonView extends TabWindow {
  static override skin = 'RoundNewInterfaceSkin';
  protected override get pages(): Page[] {
    return [
      DungeonMaterialView,
      pageOf('BossPersonalView'),
      DungeonTower,
      DungeonDreamView,
      DungeonAbyssStackView,
    ];
  }
}

classes.register('DungeonView', DungeonView);
declare module '#platform/core/classes' {
  interface Classes {
    DungeonView: typeof DungeonView;
  }
}
