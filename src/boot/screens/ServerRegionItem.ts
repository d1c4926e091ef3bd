/*
 * Labels a button of the region list, in the skin that the block buttons use as well.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemViewBase } from '#platform/views/ItemViewBase';
import { ServerGroupItemSkin } from '../skins';

export interface Region {
  /** 0 for the list of the player's recent servers. */
  readonly region_id: number;
  readonly region_name?: string;
}

export interface ServerRegionItem extends PartsOf<typeof ServerGroupItemSkin> {}

export class ServerRegionItem extends ItemViewBase<Region | undefined> {
  protected override defaultSkin() {
    return ServerGroupItemSkin;
  }

  override update(): void {
    const region = this.data;
    // A region ID other than 0 shows the region's name, and ID 0 shows the history text. Without
    // data, the label text is undefined.
    this.labelDisplay.text = region?.region_id
      ? region.region_name
      : region && Msg.getContent('sys_server_list_history');
  }
}

classes.register('login.ServerRegionItem', ServerRegionItem);
