/*
 * Shows the current stoic with its enchant level, its slots and its power, and leads to the
 * windows for enchanting and strengthening. The stoic is read from `StoicCon` at each use rather
 * than stored, so taps and events work on the current one. `update` draws the whole page, while
 * `command` redraws only what an event has changed. The skin state depends on whether the enchant
 * level is full.
 */
import { ConstD } from '#data/ConstD';
import { StarUtils } from '#data/StarUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { OneClickUp } from '#ui/OneClickUp';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { showBar } from '#ui/widgets/bars/BarRun';
import { Red, StoicCon } from './StoicCon';
import type { StoicEnchantModuleInfo } from './StoicEnchantModuleInfo';
import { StoicFigure } from './StoicFigure';
import type { StoicInfo } from './StoicInfo';
import type { StoicEnchantingStackViewSkin } from './skins';

export interface StoicEnchantingStackView extends PartsOf<typeof StoicEnchantingStackViewSkin> {}

/** Page with the enchantments of the stoic. Buttons open the windows for enchanting and strengthening. */
export class StoicEnchantingStackView extends StackViewBase {
  static override skin = 'StoicEnchantingStackViewSkin';
  override commands = [
    Events.stoicsLoaded,
    Events.enchantmentsRaised,
    Events.enchantmentChanged,
    Events.enchantmentStrengthened,
  ];
  /**
   * Holds an effect and the rendered player, so `removeUI` must dispose of it.
   */
  readonly #figure = new StoicFigure();

  get #stoic(): StoicInfo | undefined {
    return StoicCon.in?.stoicSysInfo.curStoicInfo;
  }

  protected override addUI(): void {
    super.addUI();
    this.#addAction(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.#addAction(this.lookBtn, ({ curAtts }) => UI.in.openUI('CommonPropView', { propArr: curAtts }));
    this.#addAction(this.enchantBtn, () => UI.in.openUI('StoicEnchantWindowView'));
    this.#addAction(this.strenthenBtn, ({ strengthenInfo: { isOpen, needStarNum } }) => {
      // The prompt names the lowest star number that unlocks strengthening: if levels with 30 and
      // 40 stars have the feature, it says 30.
      if (isOpen) UI.in.openUI('StoicStrengthenWindow');
      else Prompt.msgId('stoic_enchant_strenthen_not_open', needStarNum);
    });
  }

  /** Adds a tap listener that does nothing while the player has no stoic. */
  #addAction(button: Button, action: (module: StoicEnchantModuleInfo) => unknown): void {
    // The stoic is looked up on each tap, not when the listener is added, so the action gets the
    // module of the stoic that is current then.
    this.onTap(button, () => {
      if (this.#stoic) action(this.#stoic.enchantModuleInfo);
    });
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    // Comes before the check for a stoic, so that the page also gets its state without one;
    // `getCurrentState` then returns the state for a level that isn't full.
    this.invalidateState();
    const stoic = this.#stoic;
    if (!stoic) return;
    // Uses the look that was chosen, not the one of the current level: a level 8 stoic with image
    // 3 appears as in row 3.
    this.#figure.show(this, stoic.getLevelInfoByLevel(stoic.showImgId));
    this.#showStrengthening(stoic.enchantModuleInfo);
    this.skillList.collection = stoic.enchantModuleInfo.skillInfoArr;
    this.#showLevel(stoic.enchantModuleInfo);
    this.bindItem(this.enchantBtn, Red.ENCHANT);
    this.bindItem(this.strenthenBtn, Red.STRENGTHEN_WINDOW);
  }

  #showStrengthening({ ability, strengthenInfo: { isOpen, level } }: StoicEnchantModuleInfo): void {
    this.powerNumView.text = Math.round(ability);
    // Before strengthening is unlocked, the button shows its plain name instead of a level.
    this.strenthenBtn.label = isOpen
      ? Msg.getPHE('common_level_desc', level)
      : Msg.getPHE('stoic_strenthen_btn');
  }

  #showLevel({ levelInfo: { star, starName, totalStar, needExp, exp } }: StoicEnchantModuleInfo): void {
    // Clears the image if the level has no star name, so that the one of an earlier level doesn't
    // stay.
    this.lvImg.source = starName ? ConstD.getStoicEnchantLevelImg(starName) : undefined;
    StarUtils.setStarData(this.starList, star, 1, totalStar);
    showBar(this.expBar, needExp, exp);
  }

  override command(...[code, event]: Heard<this>): void {
    const stoic = this.#stoic;
    // Events without a payload or without `idArr` pass; the others must name the current stoic.
    if (!stoic || (event?.idArr && !event.idArr.includes(stoic.id))) return;
    const module = stoic.enchantModuleInfo;
    if (code === Events.stoicsLoaded) this.update();
    else if (code === Events.enchantmentStrengthened) this.#showStrengthening(module);
    else if (code === Events.enchantmentChanged) {
      // Refreshes one row instead of replacing the collection. An ID without a slot is ignored.
      const slot = module.getSkillInfoBySlotId(event.slotId);
      if (slot) this.skillList.collection?.refreshItem(slot);
    } else {
      // Handles a raised enchant level or experience. The state is invalidated only at the full
      // level, because `commitState` also ends an automatic series, which should go on during
      // ordinary raises.
      if (module.levelInfo.isFullLevel) this.invalidateState();
      this.powerNumView.text = Math.round(module.ability);
      this.#showLevel(module);
    }
  }

  /** Also stops an automatic series of upgrades. */
  override commitState(): void {
    OneClickUp.closeOneClick();
    super.commitState();
  }

  protected override getCurrentState(): string {
    const isFull = this.#stoic?.enchantModuleInfo.levelInfo.isFullLevel;
    return isFull ? 'fullLevel_state' : 'notFullLevel_state';
  }

  protected override removeUI(): void {
    this.#figure.dispose(this);
  }
}

classes.register('StoicEnchantingStackView', StoicEnchantingStackView);
