import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { LevelEffect, PromoteFigure } from './figures';
import { DOUBLED, ONCE, PromoteCon } from './PromoteCon';
import type { PromoteRewardInfo } from './PromoteRewardInfo';
import type { SuccessPromoteViewSkin } from './skins';

const SCALE = 0.75;

export interface SuccessPromoteView extends PartsOf<typeof SuccessPromoteViewSkin> {}

/**
 * Window in which the player can claim the award for a new promotion level, or pay to double it. If the
 * player closes the window, the award can be claimed later.
 */
export class SuccessPromoteView extends DialogView<PromoteRewardInfo> {
  static override skin = 'SuccessPromoteViewSkin';
  override autoClose = true;
  // Moves the window down. The player may still be tapping when the window opens, and must not hit a button.
  override centerOffsetV = 115;
  readonly #figure = new PromoteFigure();
  readonly #effect = new LevelEffect();

  protected override initUI(): void {
    this.costView.costForm_1 = Msg.getContent('common_progress_7');
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => this.#claim(ONCE));
    this.onTap(this.getMoreBtn, () => this.#claim(DOUBLED));
  }

  override update(): void {
    if (!this.params) return;
    const { parent, lv, awardItemArr, costType, costNum } = this.params;
    this.titleImg.source = 'successPromote_text_gh';
    this.goodsItem.data = awardItemArr[0];
    this.descTxt.markup = Msg.getPHE('promote_get_more_award_desc', parent.name, lv);
    this.#figure.show(parent.type, this.container, undefined, SCALE);
    this.#effect.play(this.effectContainer, parent.levelModuleInfo.res);
    this.costView.currencyId_1 = costType;
    this.costView.costNum_1 = costNum;
  }

  #claim(kind: number): void {
    if (this.params) PromoteCon.in?.getGradeAward(this.params.parent.id, this.params.index, kind);
  }

  protected override removeUI(): void {
    this.#figure.dispose(this.container);
    this.#effect.dispose(this.effectContainer);
  }
}

classes.register('SuccessPromoteView', SuccessPromoteView);
