/*
 * Draws one row of the title list: name, mark for the worn title, mask for titles that aren't
 * active, and red point.
 */
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { TitleListItemSkin } from './skins';
import type { TitleInfo } from './TitleInfo';

/** Code of the red point on a title that can be activated. */
const TITLE_RED = 30_200;

export interface TitleListItem extends PartsOf<typeof TitleListItemSkin> {}

export class TitleListItem extends ItemView<TitleInfo | undefined> {
  static override skin = 'TitleListItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.titleNameTxt.markup = PHE.format(data.name);
    this.isWearImg.visible = data.isWear;
    this.maskImg.visible = !data.isActive;
    // An active title can't be activated again, so its binding is removed. This also matters when
    // the row gets another title as its data.
    if (data.isActive) this.unbindItem(this);
    else this.bindItem(this, TITLE_RED, [data.id]);
  }
}

classes.register('TitleListItem', TitleListItem);
