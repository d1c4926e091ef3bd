/*
 * Supplies the peri-specific half of a star window. The constructor hands the base class the
 * events, the red point code, the background, the way to read a peri's star record, and the
 * request to raise it. The overrides fill in what differs between companions: the figure and the
 * buffs of the current and next step.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { CompanionStarWindow } from '../CompanionStarWindow';
import { PeriCon, Red } from './PeriCon';
import type { PeriInfo } from './PeriInfo';
import { showPeri } from './PeriPage';
import type { PeriUpStarWindowViewSkin } from './skins';

type Parts = PartsOf<typeof PeriUpStarWindowViewSkin>;
/**
 * Merging this interface into the class types the skin's parts without declaring fields. `Omit`
 * leaves the members of the base class with their own types.
 */
export interface PeriUpStarWindowView extends Omit<Parts, keyof CompanionStarWindow<PeriInfo>> {}

/** Window in which the player raises the stars of a peri, and with them its buff. */
export class PeriUpStarWindowView extends CompanionStarWindow<PeriInfo> {
  static override skin = 'PeriUpStarWindowViewSkin';
  readonly #figure = new EffectSlot();

  constructor() {
    super({
      loaded: Events.perisLoaded,
      moved: Events.periStarred,
      red: Red.STAR,
      ground: 'co_bg_4',
      starsOf: ({ newStarInfo }) => newStarInfo,
      // Sends nothing while `PeriCon` has no instance.
      raise: id => PeriCon.in?.reqPeriStarLvUpAll(id),
    });
  }

  protected override showFigure(peri: PeriInfo): void {
    showPeri(this.#figure, this.periEffectContainer, peri);
  }
  protected override disposeFigure(): void {
    this.#figure.dispose();
  }

  protected override showBuffs({ newStarInfo: stars }: PeriInfo): void {
    this.selfBuff.data = stars.buffInfo;
    this.curBuffLvTxt.text = Msg.getPHE('common_level_desc', stars.curBuffLv);
    this.nextBuff.data = stars.nextBuffInfo;
    this.nextBuffLvTxt.text = Msg.getPHE('common_level_desc', stars.nextBuffLv);
  }
}

classes.register('PeriUpStarWindowView', PeriUpStarWindowView);
