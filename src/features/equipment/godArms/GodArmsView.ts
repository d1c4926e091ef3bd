import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { GodArmsPerfectionStackView } from './GodArmsPerfectionStackView';
import { GodArmsUpDiamondStackView } from './GodArmsUpDiamondStackView';
import { GodArmsUpGradeStackView } from './GodArmsUpGradeStackView';
import { GodArmsUpLevelStackView } from './GodArmsUpLevelStackView';

/** God equipment: its level, its drawn attributes, its grade, and the diamonds that are set into it. */
export class GodArmsView extends TabWindow {
  static override skin = 'GodArmsViewSkin';
  protected override get pages() {
    return [
      GodArmsUpLevelStackView,
      GodArmsPerfectionStackView,
      GodArmsUpGradeStackView,
      GodArmsUpDiamondStackView,
    ];
  }
}

classes.register('GodArmsView', GodArmsView);
