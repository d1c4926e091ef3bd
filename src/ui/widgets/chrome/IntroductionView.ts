import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { IntroductionViewSkin } from '../skins';

interface Introduction {
  readonly title?: string;
  /** Help text in markup. If undefined, `skinName` or `msgId` determines the message that contains the text. */
  readonly content?: string;
  readonly skinName?: string;
  readonly msgId?: number | string;
}

export interface IntroductionView extends PartsOf<typeof IntroductionViewSkin> {}

/** Help window, opened by the question mark of other windows. */
export class IntroductionView extends DialogView<Introduction> {
  static override skin = 'IntroductionViewSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.closeBtn, 'tap', this.close);
    this.introScroller.viewport!.scrollV = 0;
  }

  override update(): void {
    if (!this.params) return;
    const { title, content, skinName, msgId } = this.params;
    this.panelBottomView.title = title || Msg.getContent('common_introduction_title');
    this.descTxt.markup = content || Msg.getPHE(`common_introduction_${skinName || msgId || ''}`);
  }
}

classes.register('IntroductionView', IntroductionView);
