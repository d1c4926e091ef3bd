/*
 * Raises the soul level of the selected slot, either by one step per tap or in a series that
 * `OneClickUp` runs with `soulUpLv`. `TalismanSlots` provides the list and the selection. Each
 * refresh ends in `#showChosen`, which derives the state of the window from the selected slot and
 * fills the parts that belong to it.
 */
import { PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { OneClickUp } from '#ui/OneClickUp';
import { AttStyle, styled } from '#ui/widgets/attributes/styled';
import { showExp } from '#ui/widgets/bars/BarRun';
import type { TalismanSpiritWindowViewSkin } from './skins';
import { Red, TalismanCon } from './TalismanCon';
import { TalismanSlots } from './TalismanSlots';

export interface TalismanSoulView extends PartsOf<typeof TalismanSpiritWindowViewSkin> {}

/** Window in which the player raises the soul levels of the slots: by one step, or automatically step by step. */
export class TalismanSoulView extends DialogView {
  static override skin = 'TalismanSpiritWindowViewSkin';
  override commands = [Events.talismanSoulRaised];
  /** Selecting another slot stops the automatic upgrade, because the window then shows that slot's cost. */
  readonly #slots = new TalismanSlots(this, () => {
    OneClickUp.closeOneClick();
    this.#showChosen();
  });

  protected override addUI(): void {
    super.addUI();
    // Without a red point code, `open` returns before it sets up `soulBtn`, which the skin of this
    // window doesn't have.
    this.#slots.open();
    const { levelBtn, autoBtn, stopBtn, checkBox } = this;
    this.bindSound(stopBtn);
    const talismans = TalismanCon.in;
    OneClickUp.register(this, autoBtn, stopBtn, talismans, talismans?.soulUpLv);
    this.onTap(levelBtn, () => {
      const { chosen } = this.#slots;
      if (chosen) talismans?.soulUpLv(chosen.slotId, this.#autoBuy, false);
    });
    // The slot and the purchase choice are read at the tap and handed over for the series. The
    // last argument is true here, but false for the single step above.
    this.onTap(autoBtn, () => {
      const { chosen } = this.#slots;
      if (chosen && talismans)
        OneClickUp.openOneClick(talismans.hashCode, chosen.slotId, this.#autoBuy, true);
    });
    // A running series was started with the earlier value of `#autoBuy`, so it ends when the
    // player changes the choice.
    this.onTap(checkBox, () => OneClickUp.closeOneClick());
  }

  get #autoBuy(): number {
    return this.checkBox.selected ? 1 : 0;
  }

  override update(): void {
    // Must run before `command`, which reads the selection that `show` sets.
    this.#slots.show();
    this.command();
  }

  override command(): void {
    this.powerNumView.text = Math.round(TalismanCon.in?.totalGradeAbility ?? 0);
    this.#showChosen();
  }

  /**
   * Chooses the state in a fixed order: an empty slot comes before a full one, and `canUpSoul`
   * counts only if a next soul level exists. For example, if `preLevel` is 20, a slot of level 15
   * is 'locked' and a slot of level 20 is 'normal'. Only 'normal' has a cost.
   */
  #showChosen(): void {
    const slot = this.#slots.chosen;
    const isFull = !!slot?.isFullSoul;
    if (!slot || slot.isEmpty) this.currentState = 'empty';
    else if (isFull) this.currentState = 'full';
    else this.currentState = slot.canUpSoul ? 'normal' : 'locked';
    const rising = this.currentState === 'normal' ? slot : undefined;
    this.costView.itemId_1 = rising?.soulCostId ?? 0;
    this.costView.costNum_1 = rising?.soulCostNum ?? 0;
    if (!slot || slot.isEmpty) return;
    for (const button of [this.levelBtn, this.autoBtn]) this.bindItem(button, Red.SOUL, [slot.slotId]);
    this.curList.collection = styled(slot.soulAtt, AttStyle.NOW);
    // At the last soul level, `nextSoulAtt` is empty, so the current attributes are shown again in
    // the style for a full level.
    this.nextList.collection = isFull
      ? PropUtils.buildStyleArr(slot.soulAtt, AttStyle.FULL)
      : styled(slot.nextSoulAtt, AttStyle.NEXT);
    this.conditionTxt.text = slot.soulCondition;
    showExp(this.expBar, isFull, slot.maxExp, slot.soulExp);
  }

  protected override removeUI(): void {
    OneClickUp.unRegister(this.hashCode);
  }
}

classes.register('TalismanSoulView', TalismanSoulView);
