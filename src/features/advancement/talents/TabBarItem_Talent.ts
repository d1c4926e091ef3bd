import { classes } from '#platform/core/classes';
import { TabBarItemBase, type TabRecord } from '#ui/widgets/tabs/TabBarItemBase';

export interface TalentTab extends TabRecord {
  readonly talentType: number;
}

/** Marked while a talent of its type can rise. */
export class TabBarItem_Talent extends TabBarItemBase<TalentTab> {
  override redPoint(): void {
    if (this.data) this.bindItem(this, 31_300, [this.data.talentType]);
    else this.unbindItem(this);
  }
}

classes.register('TabBarItem_Talent', TabBarItem_Talent);
declare module '#platform/core/classes' {
  interface Classes {
    TabBarItem_Talent: typeof TabBarItem_Talent;
  }
}
