/*
 * Binds the red point of a tab to the TYPE check of TalentCon for its talentType, and unbinds it
 * without data.
 */
import { classes } from '#platform/core/classes';
import { TabBarItemBase } from '#ui/widgets/tabs/TabBarItemBase';
import { Red } from './TalentCon';

/** Tab for the talents of one type. */
export class TabBarItem_Talent extends TabBarItemBase<{ talentType: number }> {
  override redPoint(): void {
    if (this.data) this.bindItem(this, Red.TYPE, [this.data.talentType]);
    else this.unbindItem(this);
  }
}

classes.register('TabBarItem_Talent', TabBarItem_Talent);
