import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { EquipView } from './EquipView';

/** Names of the pages that belong to other features, each with the parameters for the page. */
const OTHERS = [
  ['AvatarTrainStackView', undefined],
  ['PromoteStackView', { promoteType: 1 }],
  ['TalentStackView', undefined],
] as const;

/** Window of the hero, with pages for equipment, avatar, promotion and talents. */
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
