/*
 * Lists the material dungeons and offers a button that sweeps all of them at once. `update`
 * rebuilds the list and then the texts and the price through `#showRest`. `command` limits the
 * redrawing to the parts that each event affects. List, price and requests all come from
 * `DungeonCon`.
 */
import { INGOT } from '#data/CurrencyConstD';
import { Feature } from '#data/features';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { VipManager } from '#player/vip/VipManager';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { DungeonCon, SWEEP_RED } from './DungeonCon';
import type { DungeonMaterialViewSkin } from './skins';

export interface DungeonMaterialView extends PartsOf<typeof DungeonMaterialViewSkin> {}

export class DungeonMaterialView extends StackViewBase {
  static override skin = 'DungeonMaterialViewSkin';
  override commands = [
    Events.materialsChanged,
    Events.levelChanged,
    Events.vipLevelChanged,
    Events.materialSwept,
  ];

  protected override addUI(): void {
    super.addUI();
    this.regUI(this, 'FB-CLFB');
    this.costView.costForm_1 = '{$1}';
    this.bindItem(this.sweepBtn, SWEEP_RED);
    this.onTap(this.sweepBtn, () => DungeonCon.in?.reqAutoSweepMaterialPlot());
    this.onTap(this.monthCardBtn, () => UI.in.openUI('WelfarehallView', 0));
    this.list.scrollV = 0;
  }

  protected override onShow(): void {
    // Rewards stay in `haloItems` until the server accepts the claim, so unclaimed ones are
    // offered again whenever the page is shown.
    DungeonCon.in?.offerHalo();
  }

  override update(): void {
    this.list.collection = DungeonCon.in?.getMaterialList() ?? [];
    this.#showRest();
  }

  #showRest(): void {
    this.#showHint();
    this.#showCost();
    const hasCard = use('Welfarehall')?.hasMonthCard();
    show(this.monthCardBtn, !hasCard && NewFunction.isShow(Feature.MONTH_CARD));
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.vipLevelChanged) {
      this.#showHint();
      // A higher VIP level can give additional uses, so the price may change.
      this.#showCost();
    } else if (code === Events.materialSwept) this.#showCost();
    else if (code === Events.levelChanged) {
      // The level decides which dungeons are listed and which are open, so both content and order
      // can change.
      this.list.collection?.renew(DungeonCon.in?.getMaterialList());
      this.#showRest();
    } else this.update();
  }

  #showHint(): void {
    const vip = VipManager.instance?.getVipAddCountTipMsg(VipRight.MATERIAL_DUNGEONS) ?? '';
    const profit = Msg.getPHE('welfarehall_month_card_material_profit');
    // Without a VIP hint, the line break is omitted too, so that the text doesn't begin with an
    // empty line.
    this.descTxt.markup = vip ? `${vip}<br/>${profit}` : profit;
  }

  #showCost(): void {
    this.costView.currencyId_1 = INGOT;
    // Two passed dungeons at 20 ingots each give 40, but a single free sweep among them makes the
    // total 0. It is also 0 if nothing can be swept.
    this.costView.costNum_1 = DungeonCon.in?.sweepAllMoney ?? 0;
  }
}

classes.register('DungeonMaterialView', DungeonMaterialView);
