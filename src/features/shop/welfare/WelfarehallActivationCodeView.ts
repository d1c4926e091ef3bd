/*
 * Takes a gift code from the player and hands it to `Welfarehall`, which rejects an empty one. The
 * button follows the input: each change enables or disables it. Showing the page through `update`
 * clears the input, whereas `renew` is deliberately empty.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { setBtnEnabled } from '#ui/common/locks';
import type { WelfarehallActivationCodeViewSkin } from './skins';
import { Welfarehall } from './Welfarehall';
import { WelfarePage } from './WelfarePage';

export interface WelfarehallActivationCodeView extends PartsOf<typeof WelfarehallActivationCodeViewSkin> {}

/** Page on which the player enters gift codes. */
export class WelfarehallActivationCodeView extends WelfarePage {
  static override skin = 'WelfarehallActivationCodeViewSkin';
  protected readonly banner = 5;

  protected override addUI(): void {
    super.addUI();
    this.codeInput.prompt = Msg.getContent('welfarehall_activation_code_empty');
    this.addL(this.codeInput, 'change', this.#showButton);
    this.onTap(this.getBtn, () => Welfarehall.in?.useGift(this.codeInput.text));
  }

  /** Keeps the code that the player is typing. */
  override renew(): void {}

  protected override showPage(): void {
    this.codeInput.text = '';
    // Matches the button to the emptied input at once, without relying on a `change` event for
    // text set by code.
    this.#showButton();
  }

  #showButton(): void {
    setBtnEnabled(this.getBtn, !!this.codeInput.text);
  }
}

classes.register('WelfarehallActivationCodeView', WelfarehallActivationCodeView);
