import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { EquipView } from './EquipView';

/** Pages of other areas, and what they are told. */
const OTHERS = [
  ['AvatarTrainStackView', undefined],
  ['PromoteStackView', { promoteType: 1 }],
  ['TalentStackView', undefined],
] as const;

/** The hero: what he wears, and every way in which he grows. */
export class RoleView extends TabWindow {
  static override skin = 'RoleViewSkin';

  protected override get pages() {
    return [EquipView, ...OTHERS.map(([name]) => name)];
  }

  protected override get pageData() {
    return [undefined, ...OTHERS.map(([, data]) => data)];
  }
}

classes.register('RoleView', RoleView);
