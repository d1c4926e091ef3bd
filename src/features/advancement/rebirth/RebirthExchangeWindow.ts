/*
 * Shows what one exchange of experience for cultivation costs and yields, and how many exchanges
 * remain. Taps go to `RebirthCon`, which checks the conditions and sends the request; the window
 * itself changes no values. Later changes come back as events, which `command` turns into a
 * refresh of one line or of the whole window. The look of the exchange button depends on both the
 * experience and the remaining exchanges, so refreshing either line also refreshes the button.
 */
import { enoughColor } from '#data/ColorUtils';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { RebirthCon, Red } from './RebirthCon';
import type { RebirthExchangeWindowSkin } from './skins';

export interface RebirthExchangeWindow extends PartsOf<typeof RebirthExchangeWindowSkin> {}

/** Window that exchanges experience for cultivation. */
export class RebirthExchangeWindow extends DialogView {
  static override skin = 'RebirthExchangeWindowSkin';
  override commands = [
    Events.rebirthLoaded,
    Events.gradeChanged,
    Events.expChanged,
    Events.cultivateCountChanged,
  ];

  protected override addUI(): void {
    super.addUI();
    const { checkBox, addBtn, exchangeBtn } = this;
    // One exchange per tap. Messages stay on by default, so a refused tap tells the player why.
    this.onTap(exchangeBtn, () => RebirthCon.in?.changeCultivation(1));
    this.onTap(addBtn, () => UI.in.openUI('RebirthPurchaseWindow'));
    // The box has the opposite meaning of the setting: a selected box turns the reminder off.
    // `update` inverts it in the same way.
    this.onTap(checkBox, () => RebirthCon.in?.set_isPromptExchange(!checkBox.selected));
  }

  override update(): void {
    const rebirth = RebirthCon.in;
    if (!rebirth) return;
    this.checkBox.selected = !rebirth.isPromptExchange;
    this.getCulNumTxt.text = Msg.getPHE('rebirth_exc_cul_num', rebirth.sysInfo.curGradeGetVal);
    this.#showExp();
    this.#showTimes();
    this.bindItem(this.exchangeBtn, Red.EXCHANGE);
  }

  /**
   * Experience can change often, so it and the number of exchanges refresh only their own line.
   * The other events can change the grade and with it all values.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.expChanged) this.#showExp();
    else if (code === Events.cultivateCountChanged) this.#showTimes();
    else this.update();
  }

  /**
   * Missing values count as 0. With a cost of 5000, 4200 experience gives false and 5000 gives
   * true.
   */
  get #canPay(): boolean {
    return (Player.in?.exp ?? 0) >= (RebirthCon.in?.sysInfo.curGradeUseExp ?? 0);
  }
  get #times(): number {
    return RebirthCon.in?.sysInfo.remainExchangeTimes ?? 0;
  }

  /**
   * Uses `markup` and not `text`, because the message contains a colour that shows whether the
   * experience is enough.
   */
  #showExp(): void {
    const need = RebirthCon.in?.sysInfo.curGradeUseExp ?? 0;
    this.costExpNumTxt.markup = Msg.getPHE('rebirth_exc_exp', enoughColor(this.#canPay), need);
    this.#showButton();
  }
  #showTimes(): void {
    this.remainExchangeTimesTxt.markup = Msg.getPHE(
      'rebirth_exc_num',
      enoughColor(this.#times > 0),
      this.#times,
    );
    this.#showButton();
  }

  /** The button is grey if an exchange isn't possible, but a tap still shows the reason. */
  #showButton(): void {
    this.exchangeBtn.filters = this.#canPay && this.#times > 0 ? null : FiltersUtils.GRAY_FILTER;
  }
}

classes.register('RebirthExchangeWindow', RebirthExchangeWindow);
