import { INGOT } from '#data/CurrencyConstD';
import { NoMoreConst } from '#data/NoMoreConst';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { PartsOf } from '#platform/kit/skin';
import { payAgreed } from '#ui/common/pay';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import { Player } from '../Player';
import type { BuyMaterialDungeonTimesLimitWindowSkin } from './skins';

interface Sweep {
  /** Price of the sweep or challenge in ingots. */
  readonly price: number;
  /** ID of the stage. Without an ID, all dungeons are swept. */
  readonly id?: number;
  readonly name?: string;
  readonly isChallenge?: boolean;
}

const words = (message: string) => Msg.getContent(message).split(',');

export interface BuyMaterialDungeonTimesLimitWindow
  extends PartsOf<typeof BuyMaterialDungeonTimesLimitWindowSkin> {}

/** Asks for confirmation before the player pays for a sweep or a challenge of a material dungeon. */
export class BuyMaterialDungeonTimesLimitWindow extends DialogView<Sweep> {
  static override skin = 'BuyMaterialDungeonTimesLimitWindowSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    this.selectedCheckBox.selected = false;
    this.onTap(this.sureBtn, this.#onSure);
    this.onTap(this.cancelBtn, this.close);
  }

  override update(): void {
    if (!this.params) return;
    const { price, id, name, isChallenge } = this.params;
    const [sweepAll = '', sweepOne = '', allDungeons = '', challenge = ''] = words('material_sweep_desc');
    const [sweepTitle = '', challengeTitle = ''] = words('material_sweep_window_title');
    this.price.text = price;
    const action = isChallenge ? challenge : sweepOne;
    this.sweepTxt.text = id ? action : sweepAll;
    this.dungeonName.text = id ? Msg.getPHE('material_sweep_copy_name', name) : allDungeons;
    this.panelBottomView.title = isChallenge ? challengeTitle : sweepTitle;
    // The question about a challenge can't be switched off.
    show(this.selectedCheckBox, !isChallenge);
  }

  #onSure(): void {
    const { price, id } = this.params!;
    const dungeons = use('DungeonCon');
    const current = dungeons?.priceOf(id) ?? price;
    if (current !== price) {
      // The price has changed since the window opened. Shows the new price, and waits for another tap.
      pauseTaps();
      this.params = { ...this.params!, price: current };
      this.update();
      return;
    }
    if (this.selectedCheckBox.selected) NoMoreConst.dungeonMaterialMop = true;
    if ((Player.in?.ownCurrencyNum(INGOT) ?? 0) < price) {
      Prompt.msgId('common_currency_not_enough');
      return;
    }
    payAgreed(this, { moneyType: INGOT, num: price }, () => {
      if (id) dungeons?.realReqChallengeMop(id);
      else dungeons?.realReqSweepAll();
    });
    this.close();
  }
}

classes.register('BuyMaterialDungeonTimesLimitWindow', BuyMaterialDungeonTimesLimitWindow);
