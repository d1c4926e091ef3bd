/*
 * Lets the player choose whom to invite, from a tab with friends or a tab with guild members.
 * `update` selects the first tab and fills the list, and each change of the tab calls `#showList`
 * again, which takes the players from the matching function in `LISTS`.
 */
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import { ownRid } from '#scene/ownRid';
import { DialogView } from '#ui/DialogView';
import { InviteType } from './inviteModes';
import type { Invitee } from './items';
import type { WantedFriendListWindowViewSkin } from './skins';

/** List of players who are friends with each other. */
const MUTUAL_FRIENDS = 4;

/** Functions that return the players to invite. The index is the tab: friends, then guild members. */
const LISTS: readonly (() => readonly PlayerInfo[])[] = [
  () => use('FriendCon')?.viewGetList(MUTUAL_FRIENDS) ?? [],
  () => (use('Party')?.getMemberList() ?? []).filter(({ rid }) => rid !== ownRid()),
];

export interface WantedFriendListWindowView extends PartsOf<typeof WantedFriendListWindowViewSkin> {}

export class WantedFriendListWindowView extends DialogView<number> {
  static override skin = 'WantedFriendListWindowViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.tabBar, 'change', this.#showList);
  }

  override update(): void {
    this.tabBar.selectedIndex = 0;
    // Called directly, so that the list is filled even if setting the index causes no change
    // event.
    this.#showList();
  }

  protected override removeUI(): void {
    this.tabBar.selectedIndex = -1;
  }

  #showList(): void {
    // The window's parameter is the type of invitation. If it is missing or 0, the invitation is
    // for a wanted order.
    const type = this.params || InviteType.WANTED;
    // An index of -1, which `removeUI` sets, matches no function and gives an empty list.
    const players = LISTS[this.tabBar.selectedIndex]?.() ?? [];
    this.itemList.collection = players.map((player): Invitee => ({ rid: player.rid, player, type }));
    this.itemList.scrollV = 0;
  }
}

classes.register('WantedFriendListWindowView', WantedFriendListWindowView);
