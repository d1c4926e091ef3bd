/*
 * Shows the stoic's level, experience, price and skill, and lets the player raise it or change its
 * look. The buttons for this only send calls through `StoicCon`; the page itself changes when an
 * event arrives. `command` then animates the bar after a raise, follows a changed look, or redraws
 * everything with `update`. The arrows, the drawn look and `showBtn` share `#browsed`, which
 * `update` first sets from the look in use.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { SKILL_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { showTempBar, TempBarRun } from '#ui/widgets/bars/TempBarRun';
import { show } from '#ui/widgets/show';
import { COST_FORM } from '../CompanionPage';
import { Red, StoicCon } from './StoicCon';
import { StoicFigure } from './StoicFigure';
import type { StoicInfo } from './StoicInfo';
import type { StoicLevelInfo } from './StoicLevelInfo';
import type { StoicUpLevelStackViewSkin } from './skins';

/**
 * Can't be mistaken for a browsed level, because `#browse` accepts nothing below 1.
 */
const UNKNOWN = -1;

/**
 * Merges with the class of the same name, so that parts of the skin, such as `expBar`, are typed
 * as its fields.
 */
export interface StoicUpLevelStackView extends PartsOf<typeof StoicUpLevelStackViewSkin> {}

/** Page on which the player raises the stoic's level, and can select the look of an earlier level. */
export class StoicUpLevelStackView extends StackViewBase {
  static override skin = 'StoicUpLevelStackViewSkin';
  override commands = [Events.stoicsLoaded, Events.stoicRaised, Events.stoicImageChanged];
  readonly #figure = new StoicFigure();
  readonly #run = new TempBarRun();
  /** Number of the level whose look the page shows. `UNKNOWN` until the page has shown a stoic. */
  #browsed = UNKNOWN;

  get #stoic(): StoicInfo | undefined {
    return StoicCon.in?.stoicSysInfo.curStoicInfo;
  }
  /**
   * A box that is off the stage counts as not selected, even if `selected` is still true.
   */
  get #autoBuys(): boolean {
    return !!this.autoCheckBox.stage && this.autoCheckBox.selected;
  }

  protected override initUI(): void {
    this.skillIconItem.tipType = SKILL_TIP;
    this.expBar.isOverToplimit = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.autoCheckBox.selected = false;
    this.costView.costForm_2 = COST_FORM;
    this.#addAction(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.#addAction(this.lookBtn, stoic => UI.in.openUI('StoicMainPropInfoWindow', stoic));
    this.#addAction(this.upLevelBtn, ({ id }) => StoicCon.in?.stoicLvUp(id, this.#autoBuys));
    this.#addAction(this.autoUpLevelBtn, ({ id }) => StoicCon.in?.stoicLvUpAll(id, this.#autoBuys));
    // `#browsed` is read at the tap, so the call names the look that is shown then.
    this.#addAction(this.showBtn, ({ id }) => StoicCon.in?.changeStoicImage(id, this.#browsed));
    this.#addAction(this.leftBtn, stoic => this.#browse(stoic, -1));
    this.#addAction(this.rightBtn, stoic => this.#browse(stoic, 1));
    this.onTap(this.autoCheckBox, () => {
      if (this.autoCheckBox.selected) Prompt.msgId('auto_buy_item_with_ingot');
    });
  }

  /** Adds a tap listener that does nothing while the player has no stoic. */
  #addAction(button: Button, action: (stoic: StoicInfo) => unknown): void {
    // The stoic is looked up at each tap, not when the listener is added, so one that is loaded
    // later works too.
    this.onTap(button, () => {
      if (this.#stoic) action(this.#stoic);
    });
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    this.invalidateState();
    const stoic = this.#stoic;
    if (!stoic) return;
    // Later updates keep the level to which the player has browsed.
    if (this.#browsed === UNKNOWN) this.#browsed = stoic.showImgId;
    const { levelInfo } = stoic;
    // An animation of an earlier raise has to end before the bar is set directly, or both would
    // write to it.
    this.#run.stop();
    showTempBar(this.expBar, levelInfo.needExp, levelInfo.exp, levelInfo.tempExp);
    this.#showStep(levelInfo, levelInfo.tempExp);
    this.nameTxt.text = stoic.name;
    this.#showSkill(stoic);
    this.#showLook(stoic);
    this.bindItem(this.upLevelBtn, Red.RAISE);
    this.bindItem(this.autoUpLevelBtn, Red.RAISE);
  }

  #showSkill({ skillCfg, skillLevel }: StoicInfo): void {
    this.skillIconItem.data = { skillCfg, skillLevel };
    this.skillLvTxt.text = Msg.getPHE('common_level_desc', skillLevel);
  }

  /** Returns the highest level whose look can be shown: the next one, or the current one if it is the last. */
  #lastLook({ level, levelInfo }: StoicInfo): number {
    return levelInfo.isFullLevel ? level : level + 1;
  }

  #browse(stoic: StoicInfo, step: -1 | 1): void {
    const wanted = this.#browsed + step;
    // At level 3, if it isn't the last, the looks 1 to 4 can be reached: 3 + 1 = 4 passes, 4 + 1 =
    // 5 is ignored.
    if (wanted < 1 || wanted > this.#lastLook(stoic)) return;
    this.#browsed = wanted;
    this.#showLook(stoic);
  }

  /**
   * Draws the look of the level `#browsed` and the sign that fits it. With level 5 and look 3 in
   * use, browsing to 3 shows `haveShowImg`, to 4 or 5 `showBtn`, and to 6 `noActivatedGrp`.
   */
  #showLook(stoic: StoicInfo): void {
    const browsed = this.#browsed;
    this.#figure.show(this, stoic.getLevelInfoByLevel(browsed));
    this.lvTxt.text = Msg.getPHE('common_grade_desc_2', browsed);
    const isLocked = browsed > stoic.level;
    show(this.haveShowImg, browsed === stoic.showImgId);
    show(this.showBtn, browsed !== stoic.showImgId && !isLocked);
    show(this.noActivatedGrp, isLocked);
    if (isLocked) {
      this.conditionTxt.text = Msg.getPHE('stoic_unlock_condition', browsed);
      // Comes from the current level, not the browsed one. This fits because browsing reaches only
      // one locked look, that of the next level.
      this.addPowerTxt.text = Math.round(stoic.levelInfo.AddAttPower);
    }
    enable(this.leftBtn, browsed > 1);
    enable(this.rightBtn, browsed < this.#lastLook(stoic));
  }

  /**
   * `tempExp` is a parameter because it comes from the bar while the bar is moving, and from the
   * level otherwise.
   */
  #showStep(levelInfo: StoicLevelInfo, tempExp: number): void {
    const { costView } = this;
    this.powerNumView.text = Math.round(levelInfo.ability);
    costView.itemId_1 = levelInfo.consumeType;
    costView.costNum_1 = levelInfo.consumeNumber;
    costView.currencyId_2 = levelInfo.moneyType;
    costView.costNum_2 = levelInfo.moneyNum;

    const { nextTempExpRate } = levelInfo;
    // Temporary experience that the stoic already has takes precedence in the text. Without it, a
    // rate of 0.25 for the next level is shown as 25; if both are 0, the group is hidden.
    show(this.promptGrp, !!tempExp || !!nextTempExpRate);
    this.promptTxt.text = tempExp
      ? Msg.getPHE('promote_temp_exp_clear')
      : Msg.getPHE('promote_temp_exp_get', Math.round(100 * nextTempExpRate));
  }

  override command(...[code, event]: Heard<this>): void {
    const stoic = this.#stoic;
    // An event without `idArr` passes for any stoic; one with it has to name this stoic.
    if (!stoic || (event?.idArr && !event.idArr.includes(stoic.id))) return;
    if (code === Events.stoicRaised) {
      const { levelInfo } = stoic;
      if (levelInfo.isFullLevel) this.invalidateState();
      this.#showSkill(stoic);
      this.#run.start(
        this.expBar,
        event,
        () => levelInfo.needExp,
        () => this.#showStep(levelInfo, this.expBar.tempValue),
        // A new level can give temporary experience.
        () => this.#showStep(levelInfo, levelInfo.tempExp),
      );
    } else if (code === Events.stoicImageChanged) {
      // Leaves the browsed level for the look that is now in use.
      this.#browsed = stoic.showImgId;
      this.#showLook(stoic);
    } else this.update();
  }

  protected override getCurrentState(): string {
    // Without a stoic, the page has the state for levels that can be raised.
    return this.#stoic?.levelInfo.isFullLevel ? 'fullLevel_state' : 'notFullLevel_state';
  }

  protected override removeUI(): void {
    // The callbacks of the animation write to parts of this page, so it must not outlast them.
    this.#run.stop();
    this.#figure.dispose(this);
  }
}

function enable(button: Button, isEnabled: boolean): void {
  button.touchEnabled = isEnabled;
  button.filters = isEnabled ? null : FiltersUtils.GRAY_FILTER;
}

classes.register('StoicUpLevelStackView', StoicUpLevelStackView);
