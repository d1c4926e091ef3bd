import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { UIView } from '#ui/UIView';
import { View } from '#ui/View';
import type { PanelBottomViewSkin } from '../skins';

type Handler = (this: UIView) => unknown;

export interface PanelBottomView extends Partial<PartsOf<typeof PanelBottomViewSkin>> {}

/** Standard parts of windows: the title, and the buttons for closing and going back. */
export class PanelBottomView extends View {
  static override skin = 'PanelBottomViewSkin';
  declare readonly backBtn: Button | undefined;
  #text = '';
  #index = 0;
  #owner: UIView | undefined;
  #onBack: Handler | undefined;
  #onClose: Handler | undefined;

  constructor() {
    super();
    this.fillsWidth = true;
  }

  /** Title in markup. Ignored if `UIViewNameData` contains a title for the window. */
  get title(): string {
    return this.#text;
  }
  set title(value: string) {
    if (value === this.#text) return;
    this.#text = value;
    this.#showTitle();
  }

  /** Index of the title in `UIViewNameData`, for windows with several tabs. */
  get titleIndex(): number {
    return this.#index;
  }
  set titleIndex(value: number) {
    if (typeof value !== 'number' || Number.isNaN(value) || value === this.#index) return;
    this.#index = value;
    this.#showTitle();
  }

  /** Window that contains this view. Set each time the window is added to the stage. */
  get ownerView(): UIView | undefined {
    return this.#owner;
  }
  set ownerView(value: UIView | undefined) {
    if (!(value instanceof UIView)) return;
    this.#owner = value;
    this.#showTitle();
  }

  // `backHandler` and `closeHandler` are removed when the window leaves the stage, so the window must set them in
  // `addUI`.
  set backHandler(value: Handler | undefined) {
    this.#onBack = value;
  }
  set closeHandler(value: Handler | undefined) {
    this.#onClose = value;
  }

  protected override addUI(): void {
    super.addUI();
    this.regUI(this.closeBtn, 'GBAN');
    this.onTap(this.closeBtn, this.#leave);
    this.onTap(this.backBtn, this.#goBack);
  }

  override update(): void {
    this.#showTitle();
  }

  protected override removeUI(): void {
    this.#onBack = this.#onClose = undefined;
  }

  #leave(): void {
    if (!this.#owner) return;
    if (this.#onClose) this.#onClose.call(this.#owner);
    else this.#owner.close();
  }

  #goBack(): void {
    if (this.#onBack && this.#owner) this.#onBack.call(this.#owner);
    else this.#leave();
  }

  #showTitle(): void {
    if (!this.titleDisplay) return;
    const name = this.#owner?.className ?? '';
    const row = [`${name}:${this.#index}`, `${name}:0`, name]
      .map(key => Data.getOppItem('UIViewNameData', key))
      .find(found => found);
    this.titleDisplay.markup = row?.name || this.#text;
  }
}

classes.register('PanelBottomView', PanelBottomView);
