/*
 * Fills the figure area of a pet's attribute window with its stars and its animated figure, and
 * leaves the rest to the base class. One `FigureSlot` serves all pets shown in the window and is
 * released in `disposeFigure`.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { showStars } from '#ui/widgets/starTiers';
import { CompanionPropWindow } from '../CompanionPropWindow';
import type { PetInfo } from './PetInfo';
import type { PetMainPropInfoWindowSkin } from './skins';

type Parts = PartsOf<typeof PetMainPropInfoWindowSkin>;
/**
 * Types the two parts of the skin that this class uses itself, without declaring fields for them.
 */
export interface PetMainPropInfoWindow extends Pick<Parts, 'petEffectContainer' | 'starList'> {}

export class PetMainPropInfoWindow extends CompanionPropWindow<PetInfo> {
  static override skin = 'PetMainPropInfoWindowSkin';
  readonly #figure = new FigureSlot();

  protected override showFigure({ star, effectRes, effectActionName }: PetInfo): void {
    showStars(this.starList, star);
    this.#figure.show(this.petEffectContainer, effectRes, effectActionName);
  }
  protected override disposeFigure(): void {
    this.#figure.dispose();
  }
}

classes.register('PetMainPropInfoWindow', PetMainPropInfoWindow);
