/*
 * Shows the suits in tabs, and the required equipment and tiers of the chosen suit. Updating fills
 * the tabs and selects one, but the suit itself arrives with the diamondSuitChosen event, whose
 * handler stores it and fills both lists. The other events are compared with the stored suit and
 * refresh its rows in place.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { DiamondCon } from './DiamondCon';
import type { DiamondSuitInfo } from './DiamondSuitInfo';
import { showAtts } from './showAtts';
import type { DiamondSuitActivationStackViewSkin } from './skins';

export interface DiamondSuitActivationStackView extends PartsOf<typeof DiamondSuitActivationStackViewSkin> {}

/** Page of the diamond suits, with their requirements and tiers. */
export class DiamondSuitActivationStackView extends StackViewBase {
  static override skin = 'DiamondSuitActivationStackViewSkin';
  override commands = [Events.diamondSuitChosen, Events.diamondStepActivated, Events.diamondSlotsCounted];
  private _suitInfo: DiamondSuitInfo | undefined;

  protected override addUI(): void {
    super.addUI();
    this.regUI(this, 'YZTZ-TZ');
    this.onTap(this.lookBtn, () => showAtts(DiamondCon.in?.get_sysInfo().curSuitAtts));
  }

  override update(): void {
    const diamonds = DiamondCon.in;
    if (!diamonds) return;
    const tabs = diamonds.getInfosByLv(diamonds.get_sysInfo().suitInfoArr);
    this.tabList.collection = tabs;
    // In an open page, the selection stays the same.
    this.tabList.selectedItem ??=
      tabs.find(({ suits }) => diamonds.checkSuitCanActive(suits)) ??
      tabs.find(({ suits }) => diamonds.checkSuitCanNotActive(suits)) ??
      tabs[0];
    this.#showPower();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.diamondSuitChosen) {
      this._suitInfo = data.selectedItem;
      this.#showRequired();
      this.propDataGrp.collection = data.selectedItem.itemIntfArr;
      this.propDataGrp.scrollV = 0;
      return;
    }
    const suit = this._suitInfo;
    // Before a suit is chosen there are no rows to refresh, and events about other suits don't
    // concern the rows shown.
    if (!suit || data.id !== suit.id) return;
    // New slot counts affect the required equipment and every tier, so all rows are refreshed. An
    // activation touches a single tier: with targets 2, 4 and 6 and a data.num of 4, only the
    // middle row is refreshed.
    if (code === Events.diamondSlotsCounted) this.#showRequired();
    for (const tier of suit.itemIntfArr)
      if (code === Events.diamondSlotsCounted || tier.targetNum === data.num)
        this.propDataGrp.collection?.refreshItem(tier);
    this.#showPower();
  }

  #showRequired(): void {
    this.itemList.collection = this._suitInfo?.showRewardItems;
  }
  #showPower(): void {
    this.powerNumView.text = Math.floor(DiamondCon.in?.get_sysInfo().suitAbility ?? 0);
  }

  protected override removeUI(): void {
    // Clears the selection so that the next update picks a tab again. Otherwise `??=` would keep
    // the old tab, even if another suit could now be activated.
    this.tabList.selectedIndex = -1;
  }
}

classes.register('DiamondSuitActivationStackView', DiamondSuitActivationStackView);
