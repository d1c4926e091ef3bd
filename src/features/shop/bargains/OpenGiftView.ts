/*
 * Shows tabs for the days, tabs for the packs of the selected day, and the details of the selected
 * pack. Control runs downwards: `update` selects a day, `#showPacks` fills the pack tabs, and
 * `#showPack` draws price, VIP hint, countdown and rewards. Each step relies on the selection made
 * by the one before it. Events from `OpenGift` enter this chain at the top or redraw just the
 * parts that they affect. Taps on the buttons go back to `OpenGift`.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import { disableBtn, enableBtn } from '#ui/common/locks';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { showClaim } from '#ui/widgets/claiming';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import { OpenGift, RED } from './OpenGift';
import type { OpenGiftInfo, OpenGiftItem } from './OpenGiftInfo';
import type { OpenGiftItemRenderSkin, OpenGiftTabSkin, OpenGiftViewSkin } from './skins';

/** Values of a pack's `status`. All others mean that the pack is for sale. */
const Status = { BOUGHT: 3, OVER: 4 } as const;
/** Value of `type` for the cheaper pack of a day. */
const PLAIN = 1;

/** Returns the seconds that are left until the end of the day. */
function secondsToday(): number {
  const now = DateUtils.serverNow;
  const end = DateUtils.getServerTime(DateUtils.getRelativeDate(now).setHours(23, 59, 59, 0));
  // At 23:59:50.5 the gap is 8.5 seconds, which is rounded up to 9. During the last second of the
  // day the end has already passed, and the result is 0.
  return Math.max(0, Math.ceil((end - now) / 1000));
}

/**
 * The interface merges with the class of the same name. This gives the parts of the skin their
 * types without declaring fields, which could overwrite them.
 */
export interface OpenGiftView extends PartsOf<typeof OpenGiftViewSkin> {}

/** Window with the packs for the first days of a server, and their rewards. */
export class OpenGiftView extends PanelView {
  static override skin = 'OpenGiftViewSkin';
  override commands = [
    Events.openPacksKnown,
    Events.openPackBought,
    Events.openPackTaken,
    Events.vipLevelChanged,
    Events.vipPointChanged,
  ];
  readonly #figure = new FigureSlot();
  /** Index of the selected pack. It is kept when the player selects another day. */
  #place = 0;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.buyBtn, () => {
      if (this.#pack) OpenGift.in?.openGiftBuy(this.#pack.id);
    });
    this.addL(this.dayBar, 'itemTap', this.#showPacks);
    // Only a tap on a pack changes `#place`. A tap on a day leaves it alone.
    this.addL(this.tabBar, 'itemTap', () => {
      this.#place = this.tabBar.selectedIndex;
      this.#showPack();
    });
    this.bindItem(this.loginGrp, RED.login);
  }

  override update(): void {
    const gifts = OpenGift.in;
    const days = gifts?.getDayList() ?? [];
    // The days are sorted and end at today at the latest, so checking the last one is enough. It
    // is an earlier day if no pack is for sale today.
    const isToday = days.at(-1)?.day === NewFunction.openServerDay();
    const waiting = days.findIndex(({ day }) => gifts?.checkDayHasRed(day));
    this.dayBar.collection = days;
    // Today's tab has priority. Otherwise the first day with a waiting reward is selected: for the
    // days 1, 2 and 5 with a reward on day 2 that is index 1. If none is waiting, `findIndex`
    // returns -1, which becomes 0.
    this.dayBar.selectedIndex = isToday ? days.length - 1 : Math.max(0, waiting);
    this.#showPacks();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.openPacksKnown) this.update();
    else if (code === Events.vipLevelChanged || code === Events.vipPointChanged) this.#showVip();
    else if (data.id === this.#pack?.id) {
      // A purchase changes the button and the rewards, a claim only the rewards. Events about
      // packs other than the selected one are ignored.
      if (code === Events.openPackBought) this.#showSale();
      this.#showGifts();
    }
  }

  get #pack(): OpenGiftInfo | undefined {
    return this.tabBar.selectedItem;
  }

  #showPacks(): void {
    // Without a selected day the argument is undefined, which matches no pack, so the list is
    // empty.
    const packs = OpenGift.in?.getTypeList(this.dayBar.selectedItem?.day) ?? [];
    this.tabBar.collection = packs;
    // The index is limited without changing `#place`. If the second pack was selected and this day
    // has one, index 0 is used, and a later day with two packs shows the second again.
    this.tabBar.selectedIndex = Math.min(this.#place, packs.length - 1);
    this.#showPack();
  }

  #showPack(): void {
    const pack = this.#pack;
    // The old countdown has to stop before the early return, or it would go on when no pack is
    // selected.
    this.removeTask(this.hashCode);
    if (!pack) return;
    const { bannerPic, moneyType = 0, moneyNum = 0, price = 0, effectRes, scale = 1 } = pack.cfg;
    const { itemList } = pack;
    this.updateImage(this.bannerImg, ConstD.getGiftBanner(bannerPic));
    this.updateImage(this.currencyImg, `currency_${moneyType}`);
    this.rewardList.collection = itemList;
    this.effectGrp.scale.set(scale);
    this.#figure.show(this.effectGrp, effectRes);
    // The first item of the pack is shown only if the pack has no effect of its own.
    this.showItem.visible = !effectRes;
    this.showItem.data = itemList[0];
    this.oldPriceTxt.text = String(price);
    this.priceTxt.text = String(moneyNum);
    this.#showVip();
    this.#showSale();
    this.#showGifts();
    // The list is scrolled back here and not in `#showGifts`, so claiming a reward doesn't move
    // it.
    this.giftList.scrollV = 0;
    // Only a pack that is for sale today needs a countdown. The direct call below fills in the
    // text without waiting for the first tick.
    if (pack.days === NewFunction.openServerDay()) this.addCycle(1000, this.#showTime);
    this.#showTime();
  }

  #showVip(): void {
    const levels = VipManager.instance;
    const vip = this.#pack?.cfg.vip ?? 0;
    const { vipLevel = 0, vipPoint = 0 } = Player.in ?? {};
    const shown = levels?.getShowLevel(vip) ?? 0;
    // A level that needs 1000 points leaves 700 for a player with 300. The number can be negative
    // for players above the level, but `chargeTxt` is hidden for them.
    const missing = (levels?.getVipData(vip)?.exp ?? 0) - vipPoint;
    this.vipTxt.text = Msg.getPHE('opengift_buy_vip_limit', shown);
    this.chargeTxt.text = Msg.getPHE('opengift_vip_charge', missing, shown);
    this.vipTxt.visible = vip > 0;
    show(this.chargeTxt, vipLevel < vip);
  }

  #showTime(): void {
    // The day is compared again on each tick. When the server's day changes while the window is
    // open, the text switches to the expired message and the countdown ends.
    const isToday = this.#pack?.days === NewFunction.openServerDay();
    this.timeTxt.text = isToday
      ? DateUtils.formatDigitTimespan(secondsToday())
      : Msg.getContent('opengift_time_limit');
    if (!isToday) this.removeTask(this.hashCode);
  }

  #showSale(): void {
    // A pack must be selected. `#showPack` returns early without one, and `command` gets here only
    // if the ID of the event matches the selected pack.
    const { status, cfg } = this.#pack!;
    if (status === Status.BOUGHT || status === Status.OVER) {
      this.buyBtn.label = Msg.getContent(status === Status.BOUGHT ? 'common_has_buy' : 'opengift_time_limit');
      disableBtn(this.buyBtn);
    } else {
      this.buyBtn.label = Msg.getPHE(
        'opengift_buy_btn_vip',
        VipManager.instance?.getShowLevel(cfg.vip ?? 0) ?? 0,
      );
      enableBtn(this.buyBtn);
    }
  }

  #showGifts(): void {
    // `giftList` is sorted anew on each read, so a reward that was just claimed moves to the end.
    this.giftList.collection = this.#pack?.giftList ?? [];
  }

  protected override onClose(): void {
    // The next opening starts with the first pack again.
    this.#place = 0;
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

export interface OpenGiftTab extends PartsOf<typeof OpenGiftTabSkin> {}

export class OpenGiftTab extends ItemView<OpenGiftInfo> {
  static override skin = 'OpenGiftTabSkin';

  constructor() {
    super();
    this.grow = 1;
    // Taps hit the tab itself and not the images in it.
    this.touchChildren = false;
  }

  override update(): void {
    if (!this.data) return;
    const { type, days, id } = this.data;
    // Type 1 uses the pictures ending in `sv1` and `sv2`, all other types those ending in `bv1`
    // and `bv2`.
    const name = `openServerGift_text_${type === PLAIN ? 'sv' : 'bv'}`;
    this.updateImage(this.img1, `${name}1`);
    this.updateImage(this.img2, `${name}2`);
    this.bindItem(this, RED.pack, [days, id]);
  }
}

export interface OpenGiftItemRender extends PartsOf<typeof OpenGiftItemRenderSkin> {}

/** Row with a daily reward for the buyers of a pack. */
export class OpenGiftItemRender extends ItemView<OpenGiftItem> {
  static override skin = 'OpenGiftItemRenderSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => {
      if (this.data) OpenGift.in?.openGiftReceiveGift(this.data.parentId, this.data.day);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { parentId, days, day, canGet, status, itemList } = this.data;
    this.dayTxt.text = Msg.getPHE('opengift_day_msg', day);
    this.itemList.collection = itemList;
    // The list has to match the parameters of `checkDayItemRed` in `OpenGift`.
    this.bindItem(this.getBtn, RED.gift, [days, parentId, day]);
    this.getBtn.label = Msg.getContent(canGet ? 'common_get' : 'common_no_get');
    showClaim(this, status);
  }
}

classes.register('OpenGiftView', OpenGiftView);
classes.register('OpenGiftTab', OpenGiftTab);
classes.register('OpenGiftItemRender', OpenGiftItemRender);
