/*
 * Displays a soldier in the outfit of its fashion or, without one, of its hero. The same choice of
 * outfit serves a new body and a change of fashion on an existing one, so both agree.
 */
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import type { Soldier } from '../units/Soldier';
import { GHero } from './GHero';
import { type Ornament, Upgrade, upgradeOrnament } from './GUnit';
import { fashion, heroOutfit, type Outfit, OutfitLoader } from './Outfit';

export class GSoldier extends GHero {
  declare owner: Soldier | undefined;
  readonly #loader = new OutfitLoader();

  #outfit(): Outfit {
    const { fashionId = 0, heroResCfg } = this.owner ?? {};
    // A `fashionId` of 0 means no fashion.
    return fashionId ? fashion(Data.getSoldierFashionHeroId(fashionId)) : heroOutfit(heroResCfg?.res);
  }

  protected override bodyUrl(): string {
    return this.#outfit().url;
  }

  /** Loads the new fashion, then displays it. Returns false, because the unit doesn't have to wait. */
  override updateFashion(): boolean {
    const outfit = this.#outfit();
    if (!this.body || this.owner?.isDead) return false;
    // Loading takes time, so the callback checks again whether the owner is dead and reads the
    // body again, as it may have been replaced.
    this.#loader.load(outfit, this.body.unitRender?.url, () => {
      if (!this.owner?.isDead) this.changeOutfit(this.body?.unitRender, outfit.url);
    });
    return false;
  }

  protected override halo(): Ornament | undefined {
    // With `fzImgId` 2 and `fzLevel` 5, the halo of level 2 is displayed.
    return upgradeOrnament(Upgrade.SOLDIER_HALO, this.owner?.fzImgId, this.owner?.fzLevel);
  }

  protected override title(): Ornament | undefined {
    return upgradeOrnament(Upgrade.SOLDIER_TITLE, this.owner?.syImgId, this.owner?.syLevel);
  }

  protected override onDestroy(): void {
    // Ends the loader before the base class takes the unit apart.
    this.#loader.destroy();
    super.onDestroy();
  }
}

classes.register('com.GSoldier', GSoldier);
