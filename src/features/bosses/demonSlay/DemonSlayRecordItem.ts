import { ColorUtils } from '#data/ColorUtils';
import { Data } from '#data/Data';
import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import type { BossAward } from '#scene/rooms/demonRooms';
import { ItemView } from '#ui/ItemView';
import type { PainkillerRecordItemSkin } from './skins';

/** Maximum number of killed bosses whose rewards are listed. */
export const SHOWN_AWARDS = 5;

type Parts = PartsOf<typeof PainkillerRecordItemSkin>;
/** `bossTime` is optional, because some skins don't show the time. */
export interface DemonSlayRecordItem extends Omit<Parts, 'bossTime'>, Partial<Pick<Parts, 'bossTime'>> {}

/** Row with the rewards for a boss that the player has killed. */
export class DemonSlayRecordItem extends ItemView<BossAward> {
  static override skin = 'PainkillerRecordItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { body, color, items, time } = data;
    if (this.bossTime) {
      this.bossTime.text = Msg.getPHE('cut_soul_kill_time') + DateUtils.formatTime(time, 'MM-dd hh:mm:ss');
    }
    const name = Data.getItem('HeroData', body)?.name ?? '';
    this.bossName.markup = ColorUtils.getTipsTextByQuality(name, color);
    this.itemList.collection = items.flatMap(({ id, num }) => Item.getItemObject(0, id, num) ?? []);
    this.itemList.scrollH = 0;
  }
}

classes.register('DemonSlayRecordItem', DemonSlayRecordItem);
