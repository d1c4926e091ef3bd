/*
 * Lists the packs for the platform's VIP levels and lets the player buy them. A tap on a row goes
 * to `PlatformVip.platformVipBuy`; the server's answer changes the status in the pack's record,
 * and the event that follows makes the window assign the list again. Rows take their price, items
 * and status from that record and keep no state of their own.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { setBtnEnabled } from '#ui/common/locks';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { Sale } from '../Sale';
import { PlatformVip } from './PlatformVip';
import type { PlatformVipSubData } from './records';
import type { QQVipSpecialItemViewSkin, QQVipSpecialViewSkin } from './skins';

const PLATFORM = PlatformVip.PLATFORM_WANBA_ID;

export interface QQVipSpecialView extends PartsOf<typeof QQVipSpecialViewSkin> {}

/** Window that sells packs for the VIP levels on the platform. The window `openUIName` opens when this one closes. */
export class QQVipSpecialView extends PanelView<{ readonly openUIName?: WindowName }> {
  static override skin = 'QQVipSpecialViewSkin';
  override commands = [Events.platformVipLevelChanged, Events.platformVipKnown, Events.platformBought];

  protected override addUI(): void {
    super.addUI();
    PlatformVip.in?.reqTencentGetVip();
  }

  override update(): void {
    this.#showLevel();
    this.#showList();
  }

  /**
   * A purchase redraws only the list, a change of level only the level text, and
   * `platformVipKnown` both.
   */
  override command(...[code]: Heard<this>): void {
    if (code !== Events.platformBought) this.#showLevel();
    if (code !== Events.platformVipLevelChanged) this.#showList();
  }

  #showLevel(): void {
    this.levelTxt.text = FontMerge.getKey('vip_6', Player.in?.platformVipLevel ?? 0);
  }

  #showList(): void {
    // `datas` is a new array on each read, but it holds the same pack objects, so the statuses
    // that `PlatformVip` has set are in it.
    const packs = PlatformVip.in?.getPlatformDataById(PLATFORM)?.datas;
    if (packs) this.itemList.collection = packs;
  }

  /**
   * Without `openUIName` the window just closes.
   */
  override close(): void {
    const previous = this.params?.openUIName;
    if (previous) UI.in.openUI(previous);
    super.close();
  }
}

/** Message IDs of the button's label, by the status of the pack. */
const LABELS: Readonly<Record<number, string>> = {
  [Sale.NONE]: 'pvip_buy_no_buy',
  [Sale.OPEN]: 'pvip_buy_btn_buy',
  [Sale.BOUGHT]: 'pvip_buy_btn_has_buy',
};

export interface QQVipSpecialItemView extends PartsOf<typeof QQVipSpecialItemViewSkin> {}

/**
 * One pack in the list. `QQVipSpecialViewSkin` names this class as a string, so the name in
 * `classes.register` must match it.
 */
export class QQVipSpecialItemView extends ItemView<PlatformVipSubData | undefined> {
  static override skin = 'QQVipSpecialItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    // Reads `data` at the time of the tap, so the purchase is for the pack that the row holds
    // then.
    this.onTap(this.buyBtn, () => PlatformVip.in?.platformVipBuy(PLATFORM, this.data));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.originalTxt.text = String(data.originalPrice);
    this.priceTxt.text = String(data.price);
    this.levelTxt.text = FontMerge.getKey('vip_6', data.vipLevel);
    this.itemList.collection = data.buyAwards;
    this.buyBtn.label = Msg.getContent(LABELS[data.vipBuyStatus] ?? '');
    // Only a pack with status `Sale.OPEN` can be bought. Records start with `Sale.NONE`, so the
    // button stays disabled until the server has reported the pack as open.
    setBtnEnabled(this.buyBtn, data.vipBuyStatus === Sale.OPEN);
  }
}

classes.register('QQVipSpecialView', QQVipSpecialView);
classes.register('QQVipSpecialItemView', QQVipSpecialItemView);
