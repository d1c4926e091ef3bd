/*
 * Lets the user choose a group of figures with the tabs and a figure from the list, and plays the
 * figure on the stand. Choosing a tab runs `update`, which fills the list and shows the first
 * entry. Taps in the list, chips in the rows and `SearchView` also end in `show`.
 */
import { classes } from '#platform/core/classes';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { FIGURES, type FigureRecord } from './figures';
import type { GallerySkin } from './skins';

export interface GalleryView extends PartsOf<typeof GallerySkin> {}

/** Shows all animated characters and effects of the sample art, with their actions. */
export class GalleryView extends UIView {
  static override skin = 'GallerySkin';
  override layerIndex = Layer.GROUND_PANEL;
  override modal = false;
  readonly #figure = new MmeRender();

  constructor() {
    super();
    this.stretch();
  }

  protected override initUI(): void {
    this.stand.addChild(this.#figure);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.tabBar, 'change', this.update);
    this.addL(this.figureList, 'itemTap', event => this.show((event.data as ItemTap<FigureRecord>).item));
    this.addL(this.searchBtn, 'tap', () => UI.in.openUI('SearchView'));
  }

  override update(): void {
    // The tabs are built from the keys of `FIGURES`, so the selected label is a valid key.
    const figures = FIGURES[this.tabBar.selectedItem as string];
    this.figureList.collection = figures;
    this.figureList.scrollV = 0;
    this.figureList.selectedIndex = 0;
    this.show(figures[0]);
  }

  /**
   * Shows a character or effect that repeats an action. By default, a character attacks, and an effect plays its only
   * action.
   */
  show({ label, folder, actions }: FigureRecord, action = actions[2] ?? actions[0]): void {
    // In the list of a character, index 2 is 'C_attack1'. An effect has only 'front' at index 0,
    // so the default falls back to that.
    this.nameTxt.text = label;
    this.#figure.scaleX = this.#figure.scaleY = folder.includes('boss') ? 0.9 : 1.6;
    this.#figure.x = this.stand.width / 2;
    this.#figure.y = folder.includes('/effect/') ? 250 : 350;
    // Another action of the same figure needs no new loading.
    if (this.#figure.url !== folder) this.#figure.load(folder, action);
    this.#figure.playAction(action, 0, 0);
  }

  protected override removeUI(): void {
    this.#figure.unload();
  }
}

classes.register('GalleryView', GalleryView);
