/*
 * Shows the portraits of `LordCon` in a grid and requests the selected one when the player
 * confirms. The list's `selectedItem` is the only record of the choice: `#chosen` reads it for
 * both the detail area and the request. `update` fills the list and ensures a selection before it
 * shows the details, and later taps refresh only the details. The cells draw themselves from the
 * same `HeadInfo` objects, so the grey state of a cell and of the button both depend on
 * `isUnlock`.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import type { HeadInfo } from './HeadInfo';
import { LordCon } from './LordCon';
import type { LordChangeHeadWindowSkin, LordHeadItemSkin } from './skins';

export interface LordChangeHeadWindow extends PartsOf<typeof LordChangeHeadWindowSkin> {}

/** Window that lists all portraits, with the unlock condition of the selected one. */
export class LordChangeHeadWindow extends DialogView {
  static override skin = 'LordChangeHeadWindowSkin';

  protected override initUI(): void {
    this.headIconList.layout = new GridLayout({ columns: 5, gap: 12, pad: 4 });
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.headIconList);
    this.headIconList.scrollV = 0;
    this.addL(this.headIconList, 'itemTap', this.#showChosen);
    this.onTap(this.closeBtn, this.close);
    this.onTap(this.confirmChangeBtn, () => {
      // The window closes at once, without waiting for the server, and also when nothing is
      // selected and so no request is sent.
      if (this.#chosen) LordCon.in?.changeIcon(this.#chosen.id);
      this.close();
    });
  }

  get #chosen(): HeadInfo | undefined {
    return this.headIconList.selectedItem;
  }

  override update(): void {
    const lord = LordCon.in;
    if (!lord) return;
    const heads = lord.headInfoArr;
    this.headIconList.collection = heads;
    // An existing selection is kept, so a repeated update doesn't discard the player's choice.
    // Otherwise the current portrait is selected; if it isn't in the list, `indexOf` gives -1 and
    // `Math.max` turns that into 0, the first portrait.
    if (!this.#chosen) this.headIconList.selectedIndex = Math.max(0, heads.indexOf(lord.curHeadInfo!));
    this.#showChosen();
  }

  #showChosen(): void {
    const head = this.#chosen;
    if (!head) return;
    this.playerHeadIcon.data = head.id;
    this.headIconNameTxt.text = head.headName;
    this.headIconDescTxt.text = head.headdes;
    this.approachTxt.text = head.unlockCondition;
    // A locked portrait can still be selected to read its condition, but the button then takes no
    // touches, so a tap can't request it.
    this.confirmChangeBtn.touchEnabled = head.isUnlock;
    this.confirmChangeBtn.filters = head.isUnlock ? null : FiltersUtils.GRAY_FILTER;
  }
}

export interface LordHeroHeadItem extends PartsOf<typeof LordHeadItemSkin> {}

/** Cell of a portrait. Locked portraits are grey. */
export class LordHeroHeadItem extends ItemView<HeadInfo | undefined> {
  /** The list of the window replaces this skin by `LordHeadItemSkin`. */
  protected override defaultSkin() {
    return findSkin('PlayerHeadIconSkin');
  }

  override update(): void {
    // Without data, the cell keeps its present image and filter.
    if (!this.data) return;
    this.updateImage(this.headIcon, ConstD.getLordHeadIconUrl(this.data.headPic));
    this.headIcon.filters = this.data.isUnlock ? null : FiltersUtils.GRAY_FILTER;
  }
}

classes.register('LordChangeHeadWindow', LordChangeHeadWindow);
classes.register('LordHeroHeadItem', LordHeroHeadItem);
