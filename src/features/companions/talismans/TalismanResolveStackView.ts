/*
 * Dismantles the unlocked talismans in the bag whose quality the player has selected. A tap on a
 * quality, a changed bag or a changed lock leads to `#choose`, which marks the talismans, fills
 * the lists and stores the result in `#chosen`. The button sends that stored result and doesn't
 * read the bag again.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { TalismanEquipItem } from '#player/items/index';
import { askWanted } from '#player/resolving/askWanted';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import type { TalismanResolveStackViewSkin } from './skins';
import { TalismanCon } from './TalismanCon';

/** Indexes of the two lowest qualities, which are selected when the page opens. */
const AT_FIRST = [5, 6];

export interface TalismanResolveStackView extends PartsOf<typeof TalismanResolveStackViewSkin> {}

/** Page on which the player dismantles all talismans of the selected qualities. Locked talismans are kept. */
export class TalismanResolveStackView extends StackViewBase {
  static override skin = 'TalismanResolveStackViewSkin';
  override commands = [Events.itemsChanged, Events.talismansResolved, Events.talismanLocked];
  #chosen: readonly TalismanEquipItem[] = [];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(this.resolveBtn, () => {
      // Keeps this array for `resolve`. `#choose` replaces `#chosen` with a new array, so a
      // selection that changes before `resolve` runs doesn't alter what is sent.
      const chosen = this.#chosen;
      const resolve = () => TalismanCon.in?.talismanResolve(chosen);
      askWanted(chosen, ({ isBetter }) => isBetter, resolve);
    });
    this.addL(this.qualityList, 'itemTap', () => this.#choose());
    // The skin lists the qualities from 7 down to 1, so the indexes 5 and 6 stand for the
    // qualities 2 and 1.
    this.qualityList.selectedIndexes = AT_FIRST;
    this.itemList.scrollV = 0;
  }

  override update(): void {
    this.#choose();
  }

  #choose(): void {
    const talismans = TalismanCon.in?.viewGetBagItems() ?? [];
    const qualities = this.qualityList.selectedItems.map(({ quality }) => quality);
    // The mark is kept on the item itself, so it must be written for unselected talismans too.
    // Otherwise, a talisman would stay marked after its quality is deselected or after it is
    // locked.
    for (const talisman of talismans)
      talisman.isSelected = !talisman.isLock && qualities.includes(talisman.quality);
    const chosen = talismans.filter(({ isSelected }) => isSelected);
    this.#chosen = chosen;
    this.resolveView.items = chosen;
    this.itemList.collection = talismans;
    show(this.emptyTxt, !talismans.length);
  }

  override command(...[code]: Heard<this>): void {
    // `talismansResolved` only scrolls back to the top. The list itself is rebuilt on
    // `itemsChanged`.
    if (code === Events.itemsChanged) this.later(this.update);
    else if (code === Events.talismanLocked) this.#choose();
    else this.itemList.scrollV = 0;
  }
}

classes.register('TalismanResolveStackView', TalismanResolveStackView);
