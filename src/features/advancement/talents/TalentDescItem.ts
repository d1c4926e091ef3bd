import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { describe } from './describe';
import type { TalentDescItemSkin } from './skins';
import type { TalentInfo } from './TalentInfo';

export interface TalentDescItem extends PartsOf<typeof TalentDescItemSkin> {}

/** Row with the description of a talent. For an inactive talent, it shows the values of the first level. */
export class TalentDescItem extends ItemView<TalentInfo | undefined> {
  static override skin = 'TalentDescItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.currentState = data.isActive ? 'active' : 'not_active';
    this.descTxt.runs = describe(data, data.shownValueDic);
  }
}

classes.register('TalentDescItem', TalentDescItem);
