import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import { ownRid } from '#scene/ownRid';
import { DialogView } from '#ui/DialogView';
import { InviteType } from './inviteModes';
import type { Invitee } from './items';
import type { WantedFriendListWindowViewSkin } from './skins';

const MUTUAL = 4;

/** Players to invite, by tab: friends and guild members. */
const LISTS: readonly (() => readonly PlayerInfo[])[] = [
  () => use('FriendCon')?.viewGetList(MUTUAL) ?? [],
  () => (use('Party')?.getMemberList() ?? []).filter(({ rid }) => rid !== ownRid()),
];

export interface WantedFriendListWindowView extends PartsOf<typeof WantedFriendListWindowViewSkin> {}

export class WantedFriendListWindowView extends DialogView<number> {
  static override skin = 'WantedFriendListWindowViewSkin';
  override commands = [
    Events.followsChanged,
    Events.followersChanged,
    Events.guildMemberCame,
    Events.guildMemberGone,
    Events.partyIdChanged,
  ];
  override modal = true;
  readonly #players = new ListCollection<PlayerInfo>();

  protected override addUI(): void {
    super.addUI();
    this.addL(this.tabBar, 'change', this.#showList);
  }

  override update(): void {
    super.update();
    this.tabBar.selectedIndex = 0;
    this.#showList();
  }

  override command(): void {
    this.#renew();
  }

  protected override removeUI(): void {
    this.tabBar.selectedIndex = -1;
    super.removeUI();
  }

  #showList(): void {
    this.#players.replaceAll();
    this.#renew();
    this.itemList.scrollV = 0;
  }

  /** Updates the rows without moving them. */
  #renew(): void {
    const type = this.params || InviteType.WANTED;
    this.#players.renew(LISTS[this.tabBar.selectedIndex]?.());
    this.itemList.collection = [...this.#players].map(
      (player): Invitee => ({ rid: player.rid, player, type }),
    );
  }
}

classes.register('WantedFriendListWindowView', WantedFriendListWindowView);
