/*
 * Raises the level of the selected slot and compares its present rate and buff with those of the
 * next level. `TalismanSlots` provides the selection, which is shared with the other pages.
 * `update` rebuilds the slot list and then calls `command`, while the answer to an upgrade runs
 * `command` alone and so keeps the list as it is.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import type { TalismanUpgradeStackViewSkin } from './skins';
import { Red, TalismanCon } from './TalismanCon';
import { TalismanSlots } from './TalismanSlots';

/**
 * Code of the red point on `soulBtn`. With 0 or no code, `open` would also leave out the button's
 * tap listener.
 */
const SOUL_RED = 30_305;

export interface TalismanUpgradeStackView extends PartsOf<typeof TalismanUpgradeStackViewSkin> {}

/**
 * Page on which the player raises the levels of the slots. A higher level raises the attributes and the buff of the
 * talisman in the slot.
 */
export class TalismanUpgradeStackView extends StackViewBase {
  static override skin = 'TalismanUpgradeStackViewSkin';
  override commands = [Events.talismanRaised];
  readonly #slots = new TalismanSlots(this, () => this.#showChosen());

  protected override addUI(): void {
    super.addUI();
    this.#slots.open(SOUL_RED);
    this.onTap(this.upgradeBtn, () => {
      const { chosen } = this.#slots;
      if (chosen) TalismanCon.in?.talismanUpLv(chosen.slotId, this.checkBox.selected ? 1 : 0);
    });
  }

  override update(): void {
    this.#slots.show();
    this.command();
  }

  override command(): void {
    this.powerNumView.text = Math.round(TalismanCon.in?.totalLevelAbility ?? 0);
    this.#showChosen();
  }

  #showChosen(): void {
    const slot = this.#slots.chosen;
    if (!slot || slot.isEmpty) this.currentState = 'empty';
    else this.currentState = slot.isFullLevel ? 'full' : 'normal';
    // Set only if a next level exists. At the full level and for an empty slot, the cost becomes
    // 0.
    const rising = this.currentState === 'normal' ? slot : undefined;
    this.costView.itemId_1 = rising?.upLevelCostId ?? 0;
    this.costView.costNum_1 = rising?.upLevelCostNum ?? 0;
    if (!slot || slot.isEmpty) {
      // Otherwise, the button would keep the binding to the slot that was shown before.
      this.unbindItem(this.upgradeBtn);
      return;
    }
    this.bindItem(this.upgradeBtn, Red.RAISE, [slot.slotId]);
    this.curRateTxt.text = slot.rate;
    this.nextRateTxt.text = slot.nextRate;
    // `buffName` returns a placeholder text if there is no buff. The check gives an empty string
    // instead, which also blanks the descriptions below through `&&`.
    const name = slot.buffData ? slot.buffName : '';
    const nextName = rising ? name : '';
    this.curSkillTxt.text = name;
    this.curSkillDescTxt.markup = name && slot.buffDesc;
    this.nextSkillTxt.text = nextName;
    this.nextSkillDescTxt.markup = nextName && slot.nextBuffDesc;
  }
}

classes.register('TalismanUpgradeStackView', TalismanUpgradeStackView);
