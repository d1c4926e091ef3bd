import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { Rune } from './Rune';
import type { RuneResolveStackViewSkin } from './skins';

export interface RuneResolveStackView extends PartsOf<typeof RuneResolveStackViewSkin> {}

/** Page that dismantles the selected runes. Runes of the first grade aren't listed. */
export class RuneResolveStackView extends StackViewBase {
  static override skin = 'RuneResolveStackViewSkin';
  override commands = [Events.itemsChanged, Events.runesChanged];

  protected override initUI(): void {
    this.resolveList.multiSelect = true;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.resolveList, 'itemTap', this.#remember);
    this.onTap(this.resolveBtn, () => Rune.in?.reqResolveRuen(this.resolveList.selectedItems));
  }

  override update(): void {
    if (!Rune.in) return;
    const runes = Rune.in.viewGetBagItems().filter(({ grade }) => grade > 1);
    const { resolveSelected } = Rune.in;
    this.resolveList.collection = runes;
    // Selects the same rune objects again. Bag positions don't identify runes, because another rune may have
    // taken the position.
    this.resolveList.selectedItems = resolveSelected.filter(rune => runes.includes(rune));
    this.#remember();
    this.emptyTxt.visible = !runes.length;
  }

  #remember(): void {
    if (Rune.in) Rune.in.resolveSelected = this.resolveList.selectedItems;
  }
}

classes.register('RuneResolveStackView', RuneResolveStackView);
