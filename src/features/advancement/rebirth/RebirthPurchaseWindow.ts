/*
 * Shows the price of one more exchange and how many can still be bought, and sends the purchase
 * when the player confirms. The price and the maximum come from the rebirth system information,
 * the number already bought from the player. Confirming doesn't close the window here, so the
 * count is refreshed when it changes.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { RebirthCon } from './RebirthCon';
import type { RebirthPurchaseWindowSkin } from './skins';

export interface RebirthPurchaseWindow extends PartsOf<typeof RebirthPurchaseWindowSkin> {}

/** Window in which the player buys more exchanges of experience for cultivation. */
export class RebirthPurchaseWindow extends DialogView {
  static override skin = 'RebirthPurchaseWindowSkin';
  override commands = [Events.rebirthLoaded, Events.culBuyCountChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.confirmBtn, () => RebirthCon.in?.buyCultivateCount());
    this.onTap(this.cancelBtn, () => this.close());
  }

  override update(): void {
    const info = RebirthCon.in?.sysInfo;
    if (!info) return;
    const icon = ConstD.getCurrencyIconByType(info.buyExchangeTimesMoneyType);
    this.updateImage(this.currencyIconImg, icon);
    this.costNumTxt.text = String(info.buyExchangeTimesMoneyNum);
    this.#showTimes();
  }

  override command(...[code]: Heard<this>): void {
    // A purchase changes only the remaining count, so the price and its icon stay as they are.
    if (code === Events.culBuyCountChanged) this.#showTimes();
    else this.update();
  }

  #showTimes(): void {
    const max = RebirthCon.in?.sysInfo.buyExchangeTimesMaxTimes ?? 0;
    // With a maximum of 10 and 3 already bought, the text shows 7.
    this.remainNumTxt.markup = Msg.getPHE('common_times', '#86310c', max - (Player.in?.culBuyCount ?? 0));
  }
}

classes.register('RebirthPurchaseWindow', RebirthPurchaseWindow);
