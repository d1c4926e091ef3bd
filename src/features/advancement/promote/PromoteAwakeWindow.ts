/*
 * Shows the awakening of one promotion system and passes the player's tap on to `PromoteCon`.
 * `show` fills the window in two parts: `#showStep` sets power, price and button, and `#showStage`
 * sets the ring and the effect texts. After a change, `onChange` repeats the first part but
 * rebuilds the ring only if a new stage began, and otherwise lights a single star. Both paths
 * share `#stars`, whose objects are also the list's data.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { RingLayout } from '#platform/kit/layout/RingLayout';
import type { PartsOf } from '#platform/kit/skin';
import { CommonUtils } from '#ui/CommonUtils';
import { UI } from '#ui/UI';
import type { AwakeStar } from './PromoteAwakeItem';
import type { PromoteAwakeModuleInfo } from './PromoteAwakeModuleInfo';
import { PromoteCon } from './PromoteCon';
import type { PromoteSysInfo } from './PromoteSysInfo';
import { PromoteWindow } from './PromoteWindow';
import type { PromoteAwakeWindowSkin } from './skins';

const STARS = 10;

const effectOf = ({ curSysAttRate }: PromoteAwakeModuleInfo) =>
  Msg.getPHE('promote_awake_effect_value_form', CommonUtils.numToPercent(curSysAttRate));

export interface PromoteAwakeWindow extends PartsOf<typeof PromoteAwakeWindowSkin> {}

/** Window for the awakening of a promotion system, with the current stage and stars. */
export class PromoteAwakeWindow extends PromoteWindow {
  static override skin = 'PromoteAwakeWindowSkin';
  override commands = [Events.promotionsLoaded, Events.promotionAwoken];
  #stars: AwakeStar[] = [];

  protected override initUI(): void {
    this.itemList.itemRenderer = 'PromoteAwakeItem';
    this.itemList.layout = new RingLayout();
  }

  protected override addUI(): void {
    super.addUI();
    const { autoCheckBox } = this;
    // Automatic buying has to be chosen again whenever the window's UI is added.
    autoCheckBox.selected = false;
    this.onAction(autoCheckBox, () => {
      if (autoCheckBox.selected) Prompt.msgId('auto_buy_item_with_ingot');
    });
    this.onAction(this.lookBtn, ({ awakeModuleInfo }) => {
      UI.in.openUI('CommonPropView', { propArr: awakeModuleInfo.displayAtts });
    });
    this.onAction(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onAction(this.awakeBtn, ({ id }) => {
      PromoteCon.in?.modeAwakenUp(id, autoCheckBox.selected);
    });
  }

  protected override show({ awakeModuleInfo }: PromoteSysInfo): void {
    this.#showStep(awakeModuleInfo);
    this.#showStage(awakeModuleInfo);
    this.bindRed(this.awakeBtn, 'AWAKE_BTN');
  }

  #showStep({ ability, consumeItem, consumeNumber, isUpGrade }: PromoteAwakeModuleInfo): void {
    // The state depends on the level, so reaching the last level has to switch it to `full_level`.
    this.invalidateState();
    this.powerNumView.text = Math.round(ability);
    this.costView.itemId_1 = consumeItem;
    this.costView.costNum_1 = consumeNumber;
    // Not the label itself, because quick taps then go on after the last star.
    this.awakeBtn.labelDisplay!.text = Msg.getContent(isUpGrade ? 'promote_awake_break' : 'promote_awake');
  }

  #showStage(awakening: PromoteAwakeModuleInfo): void {
    // A `star` of 3 lights the indexes 0 to 2, and a `star` of 0 lights none.
    this.#stars = Array.from({ length: STARS }, (_, index) => ({ isLit: awakening.star > index }));
    this.itemList.collection = this.#stars;
    this.curGradeTxt.text = Msg.getPHE('promote_cur_awake_effect', awakening.curStage);
    this.curPropTxt.text = effectOf(awakening);
    // In the last stage this is the last level, so the text for the next stage then names the
    // current one.
    const next = awakening.getNextAwakeModuleInfo();
    this.nextGradeTxt.text = Msg.getPHE('promote_next_awake_effect', next.curStage);
    this.nextPropTxt.text = effectOf(next);
  }

  protected override getCurrentState(): string {
    const awakening = this.system?.awakeModuleInfo;
    // A locked awakening counts as not full, even if its table has no further level.
    return awakening?.isOpen_Awake && awakening.isFullLevel ? 'full_level' : 'not_full_level';
  }

  protected override onChange({ awakeModuleInfo }: PromoteSysInfo, ..._heard: Heard<this>): void {
    this.#showStep(awakeModuleInfo);
    // `star` counts from 1. A `star` of 0 reads index -1, finds nothing and leaves the ring as it
    // is.
    const star = this.#stars[awakeModuleInfo.star - 1];
    if (awakeModuleInfo.isHaveUpGrade) this.#showStage(awakeModuleInfo);
    else if (star) {
      // Lights only the newest star. The ones before it must already be lit by `#showStage` or by
      // earlier changes.
      star.isLit = true;
      this.itemList.collection?.refreshItem(star);
    }
  }
}

classes.register('PromoteAwakeWindow', PromoteAwakeWindow);
