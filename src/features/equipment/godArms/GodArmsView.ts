import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { GodArmsPerfectionStackView } from './GodArmsPerfectionStackView';
import { GodArmsUpDiamondStackView } from './GodArmsUpDiamondStackView';
import { GodArmsUpGradeStackView } from './GodArmsUpGradeStackView';
import { GodArmsUpLevelStackView } from './GodArmsUpLevelStackView';

/** Window of god equipment, with pages for the level, the attributes, the grade and the diamonds. */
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
