/*
 * Adds the drawing of a peri to the shared companion attribute window. The window owns one
 * `EffectSlot`, which `showFigure` fills through the same `showPeri` that the pages use and
 * `disposeFigure` releases. `PeriUpLevelStackView` opens it with the selected peri.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { CompanionPropWindow } from '../CompanionPropWindow';
import type { PeriInfo } from './PeriInfo';
import { showPeri } from './PeriPage';
import type { PeriMainPropInfoWindowSkin } from './skins';

export interface PeriMainPropInfoWindow
  extends Pick<PartsOf<typeof PeriMainPropInfoWindowSkin>, 'periEffectContainer'> {}

export class PeriMainPropInfoWindow extends CompanionPropWindow<PeriInfo> {
  static override skin = 'PeriMainPropInfoWindowSkin';
  readonly #figure = new EffectSlot();

  protected override showFigure(peri: PeriInfo): void {
    showPeri(this.#figure, this.periEffectContainer, peri);
  }
  protected override disposeFigure(): void {
    this.#figure.dispose();
  }
}

classes.register('PeriMainPropInfoWindow', PeriMainPropInfoWindow);
