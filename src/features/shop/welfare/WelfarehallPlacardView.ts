/*
 * Fills the placard page with a localized title and the notice text that Login holds, and puts the
 * text back at its top when the UI is added.
 */
import { Login } from '#boot/Login';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { WelfarehallPlacardViewSkin } from './skins';
import { WelfarePage } from './WelfarePage';

export interface WelfarehallPlacardView extends PartsOf<typeof WelfarehallPlacardViewSkin> {}

/** Page with the notice that was shown at the login. */
export class WelfarehallPlacardView extends WelfarePage {
  static override skin = 'WelfarehallPlacardViewSkin';
  protected readonly banner = 6;

  protected override addUI(): void {
    super.addUI();
    this.textGrp.scrollV = 0;
  }

  protected override showPage(): void {
    this.titleTxt.text = Msg.getContent('welfare_placard_title');
    // Goes to `markup`, not `text` as the title does, so formatting in the notice isn't treated as
    // plain characters.
    this.contentTxt.markup = Login.noticeContent;
  }
}

classes.register('WelfarehallPlacardView', WelfarehallPlacardView);
