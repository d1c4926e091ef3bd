import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemViewBase } from '#platform/views/ItemViewBase';
import { ServerGroupItemSkin } from '../skins';

const SIZE = 50;

/** Returns the index of the block of fifty servers that contains a server. Block 0 contains the IDs 1 to 50. */
export const blockOf = (serverId: number | string): number => Math.ceil(Number(serverId) / SIZE) - 1;

export interface ServerGroupItem extends PartsOf<typeof ServerGroupItemSkin> {}

/** Row of a list that shows a block of fifty servers. */
export class ServerGroupItem extends ItemViewBase<number | undefined> {
  protected override defaultSkin() {
    return ServerGroupItemSkin;
  }

  override update(): void {
    const index = this.data;
    this.labelDisplay.text =
      index === undefined ? '' : Msg.getPHE('sys_server_list_name', SIZE * index + 1, SIZE * (index + 1));
  }
}

classes.register('login.ServerGroupItem', ServerGroupItem);
