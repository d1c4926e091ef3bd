/*
 * Shows who holds the seats and lets the player challenge them, look at the holders and open the
 * list of records. The window draws the first seat itself and leaves the other two to the cells of
 * a list. In both classes, `update` draws what depends on the table row and then calls `command`,
 * which draws only what a fight can change. Challenges go through `whileOpen` to the player's
 * component, which checks the remaining rules. A timer switches between the remaining time of the
 * fights and that of their announcement.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import { Ease } from '#platform/engine/tween/Ease';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { bob, stopBob } from '#ui/common/bob';
import { renderPlayer, unloadPlayer, unrenderPlayer } from '#ui/common/figures';
import { textOverFlow } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { RED } from './OverLord';
import type { OverLordInfo } from './OverLordInfo';
import type { KingFightItemViewSkin, KingFightMainViewSkin } from './skins';

/** Maximum number of characters shown from the text of the newest record. */
const SHOWN = 15;
const TITLE_SCALE = 1.6;

/**
 * Parts that the window, for the first seat, and the cells, for the other seats, have under the
 * same names. This lets `showHolder` serve both.
 */
type Seat = Pick<KingFightParts, 'playerNameTxt' | 'playerIcon' | 'vipItem' | 'challengeBtn'>;
type KingFightParts = PartsOf<typeof KingFightItemViewSkin>;

function showHolder(view: Seat, seat: OverLordInfo): void {
  view.playerNameTxt.text = seat.name;
  view.playerIcon.data = seat.headIcon;
  view.vipItem.data = seat.vipLevel;
  // An empty seat has the level 0, so the badge is hidden instead of showing that number.
  view.vipItem.visible = !!seat.rid;
  view.challengeBtn.label = seat.buttonLabel;
}

/** Calls `action` if players can fight for the seats now. Otherwise shows a message. */
function whileOpen(action: () => unknown): void {
  if (Player.in?.overLord?.isOpen) action();
  else Prompt.msgId('activity_not_open');
}
/**
 * The component can still refuse, for example if the seat is empty and worse than the player's
 * own. It shows or handles that itself, so the result is ignored here.
 */
const challenge = (seat: number) => whileOpen(() => Player.in?.overLord?.reqChallenegOverlord(seat));
function lookAt(seat: OverLordInfo | undefined): void {
  // An empty seat has the `rid` 0 and thus nobody to look at.
  if (seat?.rid) Player.in?.getAnotherPlayerInfo(seat.rid);
}

export interface OverLordView extends PartsOf<typeof KingFightMainViewSkin> {}

/** Window with the three seats, and the remaining time of the fights. */
export class OverLordView extends PanelView<{ readonly closeShowCity?: boolean }> {
  static override skin = 'KingFightMainViewSkin';
  override commands = [Events.overlordSeatsChanged];
  readonly #title = new EffectSlot();

  get #first(): OverLordInfo | undefined {
    return Player.in?.overLord?.getFirstInfo();
  }

  protected override addUI(): void {
    super.addUI();
    // Both ways out of the window go through `#leave`, so that `closeShowCity` is respected in
    // either case.
    this.panelBottomView.backHandler = this.panelBottomView.closeHandler = () => this.#leave();
    this.onTap(this.challengeBtn, () => challenge(1));
    this.onTap(this.recordBtn, () => whileOpen(() => UI.in.openUI('OverLordRecordView')));
    this.addL(this.playerIcon, 'tap', () => lookAt(this.#first));
    RedManager.onOpen(RED);
  }

  #leave(): void {
    const { closeShowCity } = this.params ?? {};
    this.close();
    if (closeShowCity) UI.in.openUI('HomeCityView');
  }

  protected override removeUI(): void {
    stopBob(this.titleEffect);
    this.#title.dispose();
    unrenderPlayer(this.rolePic);
  }

  override update(): void {
    const seats = Player.in?.overLord;
    const first = this.#first;
    if (!seats || !first) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_2'));
    this.descTxt.markup = Msg.getPHE('overlord_power_up_label');
    this.titleEffect.scaleX = this.titleEffect.scaleY = TITLE_SCALE;
    this.#title.show(this.titleEffect, first.titleUrl, 'idle');
    bob(this.titleEffect, 265, 255, Ease.quadInOut);
    this.firstItemList.collection = first.dropItems;
    // Seats 2 and 3. The list creates an `OverLordItemView` for each of them.
    this.itemList.collection = seats.getOtherInfo();
    this.command();
  }

  override command(): void {
    const seats = Player.in?.overLord;
    const first = this.#first;
    if (!seats || !first) return;
    showHolder(this, first);
    // Depends on whether the avatar is found, not on whether the seat is taken. The placeholder
    // and the figure exclude each other, and a figure from an earlier holder is unloaded.
    const isKnown = !!Player.in?.avatarTrain?.getAvatarInfo(first.avatarId);
    this.noDataGroup.visible = !isKnown;
    if (isKnown) renderPlayer(this.rolePic, 1, first.avatarId, first.weaponId, first.fashionId);
    else unloadPlayer(this.rolePic);
    this.myRankNumTxt.text = seats.myRank;
    this.recordTxt.markup = seats.getFirstRec()?.str ?? '';
    // Has to follow the assignment of the markup, because it shortens the text that the label has
    // at that moment.
    textOverFlow(this.recordTxt, SHOWN);
    this.addCycle(SECOND, this.#showTime);
    // Fills in the time at once, rather than when the first second has passed.
    this.#showTime();
  }

  /**
   * Shows the remaining time of the fights or of their announcement. When both have ended, leaves the last
   * text.
   */
  #showTime(): void {
    const { endTimeStr = '', preEndTimeStr = '' } = Player.in?.overLord ?? {};
    // The time of the fights comes first, so the announcement is shown only when no time is left
    // for the fights. Both strings are empty as soon as less than one full second remains.
    if (endTimeStr) {
      this.remainingTimeTitleTxt.text = Msg.getContent('common_activity_close_time');
      this.remainingTimeTxt.text = endTimeStr;
    } else if (preEndTimeStr) this.openTime.text = Msg.getPHE('common_remain_msg', preEndTimeStr);
    else return;
    // During the fights, the newest record, the time and the player's rank are visible. During the
    // announcement, only `noOpenGroup` is. The early return above keeps the groups as they are
    // too, not just the text.
    for (const group of [this.dataGroup, this.timeGroup, this.rankGroup]) group.visible = !!endTimeStr;
    this.noOpenGroup.visible = !endTimeStr;
  }
}

export interface OverLordItemView extends KingFightParts {}

/** Cell of the second or third seat. */
export class OverLordItemView extends ItemView<OverLordInfo> {
  static override skin = 'KingFightItemViewSkin';
  override commands = [Events.overlordSeatsChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.challengeBtn, () => {
      if (this.data) challenge(this.data.id);
    });
    this.addL(this.playerIcon, 'tap', () => lookAt(this.data));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.headImg.currentState = String(data.id);
    this.rankTxt.text = data.id;
    this.itemList.collection = data.dropItems;
    this.command();
  }

  override command(): void {
    // A fight replaces the holder inside the seat object, not the object itself, so `data` is
    // still the right seat and already has the new holder.
    if (this.data) showHolder(this, this.data);
  }
}

classes.register('OverLordView', OverLordView);
classes.register('OverLordItemView', OverLordItemView);
