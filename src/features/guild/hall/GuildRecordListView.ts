import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { showPlace } from './place';
import type { GuildRecordListItemSkin, GuildRecordListViewSkin } from './skins';

export interface GuildRecord {
  readonly name: string;
  /** Server time in seconds at which the member cleared the floor. 0 if the time is unknown. */
  readonly time: number;
}

export interface GuildRecordListView extends PartsOf<typeof GuildRecordListViewSkin> {}

/** Window with the members who have cleared a floor of the guild's tower, and the times at which they did. */
export class GuildRecordListView extends DialogView<readonly GuildRecord[]> {
  static override skin = 'GuildRecordListViewSkin';
  override autoClose = true;

  override update(): void {
    this.recordList.collection = this.params ?? [];
  }
}

export interface GuildRecordListItem extends PartsOf<typeof GuildRecordListItemSkin> {}

export class GuildRecordListItem extends ItemView<GuildRecord> {
  static override skin = 'GuildRecordListItemSkin';

  override update(): void {
    if (!this.data) return;
    const { name, time } = this.data;
    showPlace(this, this.itemIndex + 1);
    this.nameTxt.text = name;
    show(this.timeTxt, time > 0);
    if (time > 0) this.timeTxt.text = DateUtils.formatDigit(DateUtils.getRelativeDate(1000 * time));
  }
}

classes.register('GuildRecordListView', GuildRecordListView);
classes.register('GuildRecordListItem', GuildRecordListItem);
