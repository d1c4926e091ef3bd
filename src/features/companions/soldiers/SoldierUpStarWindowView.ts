/*
 * Adapts the common star window to soldiers. The constructor supplies the events, the track that
 * holds the stars and the request that raises them, and the overrides fill in the figure and the
 * buffs. A raise goes out through `SoldierCon`, and the window follows when `soldierStarred`
 * arrives.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { CompanionStarWindow } from '../CompanionStarWindow';
import { Red, SoldierCon } from './SoldierCon';
import type { SoldierInfo } from './SoldierInfo';
import type { SoldierUpStarWindowViewSkin } from './skins';

type Parts = PartsOf<typeof SoldierUpStarWindowViewSkin>;
export interface SoldierUpStarWindowView extends Omit<Parts, keyof CompanionStarWindow<SoldierInfo>> {}

/** Window in which the player raises the stars of a soldier, which unlock buffs. */
export class SoldierUpStarWindowView extends CompanionStarWindow<SoldierInfo> {
  static override skin = 'SoldierUpStarWindowViewSkin';
  /**
   * Showing and disposing have to use the same slot, so it lives as long as the window.
   */
  readonly #figure = new FigureSlot();

  constructor() {
    super({
      loaded: Events.soldiersLoaded,
      moved: Events.soldierStarred,
      red: Red.STAR,
      ground: 'co_bg_1',
      starsOf: ({ starInfo }) => starInfo,
      // Without a `SoldierCon` nothing is sent.
      raise: id => SoldierCon.in?.soldierStarLvUpAll(id),
    });
  }

  protected override showFigure({ wornRes, effectActionName }: SoldierInfo): void {
    this.#figure.show(this.soldierEffectContainer, wornRes, effectActionName);
  }
  protected override disposeFigure(): void {
    this.#figure.dispose();
  }

  protected override showBuffs({ skillModuleInfo }: SoldierInfo): void {
    // Passes a new array, so the list never holds the array of the soldier's own record.
    this.buffList.collection = [...skillModuleInfo.buffInfoArr];
  }
}

classes.register('SoldierUpStarWindowView', SoldierUpStarWindowView);
