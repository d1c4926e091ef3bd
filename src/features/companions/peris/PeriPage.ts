/*
 * Gives the two peri pages their records and their picture. `sysInfo` takes the records from the
 * current `PeriCon`, and the page's own `EffectSlot` shows the selected peri until `disposeFigure`
 * releases it.
 */
import { ConstD } from '#data/ConstD';
import type { Group } from '#platform/kit/Group';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { CompanionPage } from '../CompanionPage';
import { PeriCon } from './PeriCon';
import type { PeriInfo } from './PeriInfo';

/**
 * The skin supplies this part. It is declared here because the base class uses it, and the
 * subclasses leave it out of their own parts.
 */
export interface PeriPage {
  readonly periEffectContainer: Group;
}

/** Base class of `PeriUpLevelStackView` and `PeriBoundaryStackView`. */
export abstract class PeriPage extends CompanionPage<PeriInfo> {
  readonly #figure = new EffectSlot();

  protected override get sysInfo() {
    return PeriCon.in?.periSysInfo;
  }
  protected override get stand() {
    return this.periEffectContainer;
  }

  protected override showFigure(peri: PeriInfo): void {
    showPeri(this.#figure, this.periEffectContainer, peri);
  }
  protected override disposeFigure(): void {
    this.#figure.dispose();
  }
}

/** Shows a peri. Peris are drawn as an effect, not as a figure. */
export function showPeri(slot: EffectSlot, holder: Group, { effectRes, effectActionName }: PeriInfo): void {
  slot.show(holder, ConstD.getSkillEffectUrl(effectRes), effectActionName);
}
