/*
 * Draws the list rows of the wanted windows: offered and owned orders, remaining uses, team places
 * and players to invite. A list gives each row its record as `data`, and `update` draws it. Since
 * a row can get another record later, `update` also has to undo what the previous one left, such
 * as tasks, tips and icons. Taps send requests through `Wanted.instance` or the invite mode and
 * don't change the record. Events then make the affected rows redraw.
 */
import { Item } from '#data/items';
import type { RewardTokenData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DAY_SECONDS } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import { setBtnEnabled } from '#ui/common/locks';
import { formatCycleTimeStr } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { ITEM_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { headOf, showHead } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { InviteType, inviteModeOf } from './inviteModes';
import { READY, type WantedSlot } from './RewardTokenTeam';
import type {
  WantedFriendListItemSkin,
  WantedHallMyOrderItemSkin,
  WantedHallOrderItemSkin,
  WantedPublishItemSkin,
  WantedTimesItemSkin,
} from './skins';
import { FREE_RED, Wanted } from './Wanted';
import type { WantedShopData, WantedToken } from './WantedToken';

/**
 * Picture for an order whose kind isn't shown to the player.
 */
const UNKNOWN_ORDER = 'xsl_random';

export interface WantedHallOrderItem extends PartsOf<typeof WantedHallOrderItemSkin> {}

/** Row of a wanted order that the shop offers. A tap buys the order. */
export class WantedHallOrderItem extends ItemView<WantedShopData> {
  static override skin = 'WantedHallOrderItemSkin';
  override commands = [Events.orderBought];

  protected override addUI(): void {
    super.addUI();
    this.costView.costForm_1 = '{$1}';
    this.addL(this, 'tap', this.#buy);
    this.addL(this.getBtn, 'tap', event => {
      // The button lies inside the row, so the tap would also reach the row's own listener and buy
      // a second time.
      event.stop();
      this.#get();
    });
  }

  override command(...[, entry]: Heard<this>): void {
    // Each shop row hears the event, but only the one with the bought order redraws.
    if (entry.id === this.data?.id) this.update();
  }

  readonly #buy = () => {
    if (this.data) Wanted.instance?.buyRewardToken(this.data.id);
  };
  readonly #get = () => {
    // A guide can call this directly, so it checks again that the order is free and never buys a
    // paid one.
    if (this.data?.isFree) this.#buy();
  };

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { isFree, presentItemId } = data;
    this.giftGroup.visible = presentItemId > 0;
    this.updateImage(this.giftIcon, presentItemId ? Item.getItemObject(0, presentItemId)?.icon : '');
    this.getBtn.visible = this.freeGroup.visible = isFree;
    this.costView.visible = this.paidGroup.visible = !isFree;
    this.#showOrder(data);
    // A row that showed a free order before still has its countdown task. Removing it first stops
    // it for a paid order, and avoids a second one for a free order.
    this.removeTask(this.hashCode);
    if (isFree) {
      this.bindItem(this.getBtn, FREE_RED);
      this.addCycle(1000, this.#showTime);
      this.#showTime();
    } else {
      // Undoes the binding that a free order may have left on this button.
      this.unbindItem(this.getBtn);
      this.costView.currencyId_1 = data.moneyType;
      this.costView.costNum_1 = data.moneyNum;
      // With a limit of 5 and 2 purchases this shows 3. Without a record of purchases it shows 0.
      this.countTxt.text = Msg.getPHE('wanted_day_txt', data.getRemainCount());
    }
    // Depends on the order's ID, so it belongs in `update`: each row needs its own name, and the
    // name changes with the record.
    this.regUI(this.getBtn, `XS-XSDT-MFLQAN:${data.id}`);
    this.regGuide(`WantedHallOrderItem.onGetClick:${data.id}`, this.#get);
  }

  #showOrder(order: WantedShopData): void {
    const item = order.getSubData();
    // A free order stays hidden even if its item is set: it gets the unknown picture, its plain
    // name and no tip.
    const isKnown = !!item && !order.isFree;
    this.updateImage(this.itemIcon, isKnown ? item.icon : UNKNOWN_ORDER);
    const gradeIcon = isKnown ? item.wantedGradeIcon : undefined;
    this.gradeIcon.visible = !!gradeIcon;
    this.updateImage(this.gradeIcon, gradeIcon);
    // Moves the name to the right if there is a grade icon.
    this.nameTxt.horizontalCenter = gradeIcon ? 22 : 0;
    const name = item ? order.name : '';
    this.nameTxt.markup = isKnown ? item.itemColorName : name;
    if (isKnown) this.attachTip(this.itemIcon, ITEM_TIP, item, { canUse: false });
    else this.detachTip(this.itemIcon);
  }

  #showTime(): void {
    // Negative once the time has passed, and 0 without a record. Both hide the time and enable the
    // button.
    const seconds = this.data?.getRemainTime() ?? 0;
    const isLeft = seconds > 0;
    this.timeTxt.visible = isLeft;
    if (isLeft) this.timeTxt.text = Msg.getPHE('wanted_can_receive', formatCycleTimeStr(seconds));
    setBtnEnabled(this.getBtn, !isLeft);
  }
}

export interface WantedHallMyOrderItem extends PartsOf<typeof WantedHallMyOrderItemSkin> {}

/** Row of a wanted order that the player owns. A tap creates a team for the order. */
export class WantedHallMyOrderItem extends ItemView<WantedToken> {
  static override skin = 'WantedHallMyOrderItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', this.#use);
    this.regUI(this, 'XS-XSDT-XSL');
    this.regGuide('WantedHallMyOrderItem.onItemClick', this.#use);
    // Runs as long as the row does and reads the current record each time, so `update` needn't
    // restart it.
    this.addCycle(1000, this.#showTime);
  }

  #use(): void {
    const { info } = this.data ?? {};
    // Sends the number of this single order and not its kind, because the player can own several
    // of one kind.
    if (info) Wanted.instance?.useRewardToken(info.idx);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const boss = data.getSubData();
    this.updateImage(this.gradeIcon, data.getWantedItem()?.wantedGradeIcon);
    this.updateImage(this.headImg, boss?.headPic);
    this.levelTxt.text = boss ? Msg.getPHE('equip_level_txt', boss.bosslv) : '';
    this.nameTxt.text = boss?.bossName ?? '';
    const seconds = data.getRemainTime();
    // Marks orders that end in less than a day: one hour left shows the mark, while exactly one
    // day or an expired order doesn't.
    show(this.markIcon, seconds > 0 && seconds < DAY_SECONDS);
    this.#showTime();
  }

  #showTime(): void {
    if (this.data)
      this.timeTxt.text = Msg.getPHE('common_remain_msg', formatCycleTimeStr(this.data.getRemainTime()));
  }
}

export interface WantedTimesItem extends PartsOf<typeof WantedTimesItemSkin> {}

/** Row that shows how often the player can still use a kind of wanted order. */
export class WantedTimesItem extends ItemView<RewardTokenData> {
  static override skin = 'WantedTimesItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const token = Wanted.instance?.getWantedToken(data.id);
    // The text stays empty if the order's kind or its item is unknown.
    this.timesTxt.text = token?.getWantedItem() ? Msg.getPHE('wanted_time_txt', ...playsOf(token)) : '';
  }
}

/** Returns the name of a wanted order, the number of uses that are left, and the maximum number of uses. */
export function playsOf({ id, name, playNum }: WantedToken): [string, number, number] {
  // A kind without an entry hasn't been used yet.
  const used = Wanted.instance?.tokenUseInfoMap.get(id) ?? 0;
  // With `playNum` 3 and 1 use, 2 of 3 are left. More uses than `playNum` give 0, not a negative
  // number.
  return [name, Math.max(0, playNum - used), playNum];
}

export interface WantedPublishItem extends PartsOf<typeof WantedPublishItemSkin> {}

/** Row of a team member, or of a free place. */
export class WantedPublishItem extends ItemView<WantedSlot> {
  static override skin = 'WantedPublishItemSkin';
  override commands = [Events.orderMemberReady];

  protected override addUI(): void {
    super.addUI();
    const invite = () => UI.in.openUI('WantedInviteWindowView', InviteType.WANTED);
    this.addL(this.inviteBtn, 'tap', invite);
    this.addL(this.kickBtn, 'tap', () => {
      const member = this.data?.data;
      // A free place has no member, so nothing is sent.
      if (member) Wanted.instance?.reqRewardTokenKickSomeoneOut(member.info);
    });
    this.regUI(this.inviteBtn, 'XS-XSZD-JHYQAN');
    this.regGuide('WantedPublishItem.onInviteClick', invite);
  }

  override command(...[, { orid }]: Heard<this>): void {
    // Another ready status changes only the marks, so the head and the texts aren't drawn again.
    if (orid === this.data?.data?.info.rid) this.#showMarks();
  }

  override update(): void {
    if (!this.data) return;
    const info = this.data.data?.info;
    this.inviteBtn.visible = !info;
    for (const part of [this.headIcon, this.nameTxt, this.levelTxt, this.abilityTxt]) part.visible = !!info;
    // Must run before the return below, so that a free place loses the icons and the kick button
    // of the previous member.
    this.#showMarks();
    if (!info) return;
    this.headIcon.setHeadIcon(headOf(info));
    this.nameTxt.text = info.name;
    this.levelTxt.text = Msg.getPHE('threecity_player_lv', info.level ?? 0);
    this.abilityTxt.text = Msg.getPHE('common_ability_desc', info.ability ?? 0);
  }

  #showMarks(): void {
    const { data: member, leaderRid } = this.data;
    const isLeader = member?.info.rid === leaderRid;
    const team = Wanted.instance?.currentTeam;
    this.leaderIcon.visible = isLeader;
    // The leader sets no status, so the row always shows the leader as ready.
    this.readyIcon.visible = isLeader || member?.status === READY;
    // Only the leader sees this button, and not in the own row. The comparison is by identity, so
    // the slot must hold the same member object as the team.
    this.kickBtn.visible = !!member && !!team?.isLeader && member !== team.getMe();
  }
}

/** Player who can be invited. `type` is the game mode of the team, see `InviteType`. */
export interface Invitee {
  readonly rid: number | undefined;
  readonly player: PlayerInfo;
  readonly type: number;
}

export interface WantedFriendListItem extends PartsOf<typeof WantedFriendListItemSkin> {}

/**
 * Row of a player who can be invited. It works for each game mode, because `type` in its record
 * selects the mode.
 */
export class WantedFriendListItem extends ItemView<Invitee> {
  static override skin = 'WantedFriendListItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.inviteBtn, 'tap', () => {
      if (!this.data) return;
      const mode = inviteModeOf(this.data.type);
      // Checked at the tap, because the team can end while the list is open.
      if (mode.team()) mode.invite(this.data.player);
      else Prompt.msgId('msg_team_no');
    });
  }

  override update(): void {
    const player = this.data?.player;
    if (!player) return;
    showHead(this.headIcon, player);
    this.onlineTxt.markup = player.isOnlineDesc;
    this.nameTxt.text = player.name;
    this.vipItem.data = player.vipLevel;
    this.levelTxt.text = player.level;
    this.abilityTxt.text = player.ability;
    // Offline players stay in the list but can't be invited.
    this.inviteBtn.visible = !!player.isOnline;
  }
}

classes.register('WantedHallOrderItem', WantedHallOrderItem);
classes.register('WantedHallMyOrderItem', WantedHallMyOrderItem);
classes.register('WantedTimesItem', WantedTimesItem);
classes.register('WantedPublishItem', WantedPublishItem);
classes.register('WantedFriendListItem', WantedFriendListItem);
