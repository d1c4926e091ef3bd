/*
 * Shows one server as a row with a status lamp and a line of region name and server ID.
 * `ServerListView` uses `lampOf` too, so its chosen server and the rows get the same picture.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemViewBase } from '#platform/views/ItemViewBase';
import type { ServerRecord } from '../serverList';
import { ServerListItemSkin } from '../skins';

/** Names of the pictures that show how busy a server is, by `status`. */
const LAMPS = ['idle', 'idle', 'crowded', 'crowded', 'busy'];

/**
 * A missing status counts as 0, and status 2 gives `serverlist_state_crowded`. A status without an
 * entry, such as 5, gives undefined instead of a broken name.
 */
export function lampOf({ status = 0 }: ServerRecord): string | undefined {
  return LAMPS[status] && `serverlist_state_${LAMPS[status]}`;
}

export interface ServerListItem extends PartsOf<typeof ServerListItemSkin> {}

export class ServerListItem extends ItemViewBase<ServerRecord | undefined> {
  protected override defaultSkin() {
    return ServerListItemSkin;
  }

  override update(): void {
    const server = this.data;
    this.statusIcon.source = server && lampOf(server);
    this.nameTxt.markup = server
      ? (server.region_name || Msg.getContent('sys_default_region_name')) +
        Msg.getPHE('sys_show_name_and_server', '    ', server.svr_id)
      : '';
  }
}

classes.register('login.ServerListItem', ServerListItem);
