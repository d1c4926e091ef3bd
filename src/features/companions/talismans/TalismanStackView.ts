import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import type { TalismanMainStackViewSkin } from './skins';
import { TalismanCon } from './TalismanCon';
import { TalismanSlots } from './TalismanSlots';

const SOUL_RED = 30_303;

export interface TalismanStackView extends PartsOf<typeof TalismanMainStackViewSkin> {}

/** Page with the slots and the talismans in the bag. */
export class TalismanStackView extends StackViewBase {
  static override skin = 'TalismanMainStackViewSkin';
  override commands = [Events.itemsChanged, Events.talismansWorn, Events.suitRaised];
  readonly #slots = new TalismanSlots(this);

  protected override addUI(): void {
    super.addUI();
    this.#slots.open(SOUL_RED);
    this.addL(this.bagList, 'itemTap', ({ data }) => {
      // Clears the selection. Otherwise, the frame would mark another talisman when the list changes.
      this.bagList.selectedIndex = -1;
      UI.in.openUI('TalismanInfoTipView', { currentState: '2', info: data.item });
    });
    this.bagList.scrollV = 0;
  }

  override update(): void {
    this.#slots.show();
    this.#showBag();
    this.powerNumView.text = Math.round(TalismanCon.in?.totalAbility ?? 0);
  }

  /** Shows the talismans in the bag. Those that are better than a worn one come first. */
  #showBag(): void {
    const talismans = TalismanCon.in?.viewGetBagItems() ?? [];
    this.bagList.collection = talismans.toSorted((a, b) => b.isBetterSort - a.isBetterSort);
    show(this.emptyTxt, !talismans.length);
  }

  override command(...[code]: Heard<this>): void {
    if (code !== Events.itemsChanged) this.update();
    else this.#showBag();
  }
}

classes.register('TalismanStackView', TalismanStackView);
