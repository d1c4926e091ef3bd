/*
 * Lets the player browse the posters: a list at the top selects one, and below it appear its
 * picture, put together from the fragments, its fragment cells and its bonuses. Opening the window
 * and tapping a poster both end in `#showChosen`, which redraws all of that from the selected
 * item. After an activation only the pictures and bonuses are redrawn, because the cells of
 * posters and fragments listen to `fragmentWon` themselves. A tap on a fragment opens its tip.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { Image } from '#platform/kit/Image';
import type { ItemTap } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { PosterSuit } from './PosterSuit';
import type { PosterSuitInfo } from './PosterSuitInfo';
import { SuitFragmentInfo } from './SuitFragmentInfo';
import type { SuitMainViewSkin } from './skins';

/** Width of the frame around the poster, in pixels. */
const RIM = 4;
/** Highest number of fragments that a poster can have. */
const PICTURES = 9;

export interface SuitMainView extends PartsOf<typeof SuitMainViewSkin> {}

/** Window of all posters, with the fragments of the selected one. */
export class SuitMainView extends PanelView<number | undefined> {
  static override skin = 'SuitMainViewSkin';
  override commands = [Events.fragmentWon];

  /**
   * Shortcut to the list inside `tweenListView`. Its selection is the only record of which poster
   * is shown.
   */
  get #suits() {
    return this.tweenListView.itemList;
  }
  get #chosen(): PosterSuitInfo | undefined {
    return this.#suits.selectedItem;
  }

  protected override initUI(): void {
    this.#suits.itemRenderer = 'SuitListItem';
    this.#suits.needSelection = true;
    this.fragmentItemList.layout = new GridLayout({ columns: 4, justify: 'gaps' });
  }

  protected override addUI(): void {
    super.addUI();
    // The name of a method of `PosterSuitInfo`, passed as a string, so it must follow if that
    // method is renamed.
    this.tweenListView.checkFuncTionName = 'checkRedPoint';
    this.addL(this.#suits, 'itemTap', this.#showChosen);
    // The fragment list is only filled from the selected poster, so a tapped fragment implies that
    // `#chosen` exists.
    this.addL(this.fragmentItemList, 'itemTap', ({ data }: DisplayEvent<ItemTap<SuitFragmentInfo>>) =>
      UI.in.openUI('SuitFragmentTipsView', { data: this.#chosen!, subData: data.item }),
    );
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: 'SuitMainViewSkin' }));
  }

  override update(): void {
    const suits = PosterSuit.in?.suitList ?? [];
    // Without a parameter this gives `NaN`, which equals no ID. `findIndex` then returns -1, and
    // `Math.max` turns that into 0, the first poster. An unknown ID ends the same way.
    const wanted = Number.parseInt(String(this.params), 10);
    this.#suits.collection = suits;
    this.#suits.selectedIndex = Math.max(
      0,
      suits.findIndex(({ suitId }) => suitId === wanted),
    );
    // The listener in `addUI` is for taps, so the selection made here in code is drawn explicitly.
    this.#showChosen();
  }

  override command(...[, { suitId }]: Heard<this>): void {
    if (suitId === this.#chosen?.suitId) this.#showPictures();
    this.#showParts();
  }

  #showChosen(): void {
    this.suitNameTxt.text = this.#chosen?.name ?? '';
    this.fragmentItemList.collection = this.#chosen?.datas ?? [];
    this.#showPictures();
    this.#showParts();
  }

  /** Shows the pictures of the selected poster's fragments. Fragments that aren't activated are grey. */
  #showPictures(): void {
    // The images are reached by a name built from their number, which the typed fields don't allow
    // without this cast.
    const parts = this as unknown as Record<string, Image>;
    const { length: count } = this.#chosen?.datas ?? [];
    // The grid is as close to a square as the count allows: 4 fragments give 2 columns and 2 rows,
    // 5 give 3 columns and 2 rows, and 9 give 3 of each.
    const columns = Math.ceil(Math.sqrt(count));
    const width = (this.posterGrp.width - 2 * RIM) / columns;
    // The group is 380 high, so 372 remain between the rims, and each of two rows gets 186.
    const height = (this.posterGrp.height - 2 * RIM) / Math.ceil(count / columns);
    // Always goes through all nine images, so that those left over from a poster with more
    // fragments are emptied and hidden.
    for (let index = 0; index < PICTURES; index++) {
      const image = parts[`fragmentImg${index + 1}`];
      const fragment = this.#chosen?.getFragment(index + 1);
      this.updateImage(image, fragment?.picture ?? '');
      image.visible = !!fragment;
      image.width = width;
      image.height = height;
      image.left = RIM + width * (index % columns);
      // Images fill the grid row by row. With 3 columns, index 4 lands in the second row and
      // second column.
      image.top = RIM + height * Math.floor(index / columns);
      image.filters = fragment?.status === SuitFragmentInfo.ACTIVATED ? null : FiltersUtils.GRAY_FILTER;
    }
  }

  #showParts(): void {
    this.propItemList.collection = this.#chosen?.parts ?? [];
    // The dividing lines disappear once the picture is complete.
    this.lineImg.visible = !this.#chosen?.isAllActivated();
  }
}

classes.register('SuitMainView', SuitMainView);
