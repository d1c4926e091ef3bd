/*
 * Lists the activity levels with their rewards and marks which of them the player has reached. The
 * window passes the level rows to the list, and each item compares its own level with the
 * player's. No events are named here, so the marks show the level at the time of drawing.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import type { PartyActivityLevelData } from '../growth/records';
import { Party } from '../hall/Party';
import type { GuildActivityPreviewWindowItemSkin, GuildActivityPreviewWindowViewSkin } from './skins';

export interface GuildActivityPreviewWindowView extends PartsOf<typeof GuildActivityPreviewWindowViewSkin> {}

/**
 * Window with the rewards of the activity levels. The first level has no reward, because players start at this level.
 */
export class GuildActivityPreviewWindowView extends DialogView {
  static override skin = 'GuildActivityPreviewWindowViewSkin';

  override update(): void {
    // Drops the first row by position, not by its level number, so the rows must be sorted with
    // the starting level first.
    this.levelList.collection = Party.in?.partyActiveLvDatas.slice(1) ?? [];
  }
}

export interface GuildActivityPreviewWindowItem extends PartsOf<typeof GuildActivityPreviewWindowItemSkin> {}

export class GuildActivityPreviewWindowItem extends ItemView<PartyActivityLevelData> {
  static override skin = 'GuildActivityPreviewWindowItemSkin';

  override update(): void {
    if (!this.data) return;
    const { level, rewards } = this.data;
    this.levelTxt.text = Msg.getPHE('party_activity_lv_msg', level);
    this.itemList.collection = rewards;
    // At level 3 the rows up to 3 count as reached and row 4 doesn't. Without a player the level
    // counts as 0.
    const isReached = (Player.in?.partyActivityLevel ?? 0) >= level;
    show(this.reachedTxt, isReached);
    show(this.closedTxt, !isReached);
  }
}

classes.register('GuildActivityPreviewWindowView', GuildActivityPreviewWindowView);
classes.register('GuildActivityPreviewWindowItem', GuildActivityPreviewWindowItem);
