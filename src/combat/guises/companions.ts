/*
 * Chooses the pictures of companions and leaves the display to `GUnit`. A pet gets its halo and
 * title from its upgrade images and levels, and a spirit gets a body that depends on its fashion.
 * The calls at the end register the classes by name, so this module has to be imported before a
 * name is looked up.
 */
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import type { Pet } from '../units/Pet';
import type { Spirit } from '../units/Spirit';
import { GUnit, type Ornament, Upgrade, upgradeOrnament } from './GUnit';
import { heroOutfit } from './Outfit';

// Classes that display companions, which have no health bar.

export class GPet extends GUnit {
  declare owner: Pet | undefined;

  protected override halo(): Ornament | undefined {
    return upgradeOrnament(Upgrade.PET_HALO, this.owner?.jlImgId, this.owner?.jlLevel);
  }

  protected override title(): Ornament | undefined {
    return upgradeOrnament(Upgrade.PET_TITLE, this.owner?.wxImgId, this.owner?.wxLevel);
  }
}

export class GPeri extends GUnit {}

export class GStoic extends GUnit {}

export class GSpirit extends GUnit {
  declare owner: Spirit | undefined;

  protected override bodyUrl(): string {
    const { fashionId = 0, heroResCfg } = this.owner ?? {};
    // A fashion borrows the look of the hero it belongs to. With `fashionId` 0, the spirit's own
    // `heroResCfg` applies.
    const look = fashionId
      ? Data.getItem('HeroData', Data.getFashionHeroId(fashionId))?.heroResCfg
      : heroResCfg;
    return heroOutfit(look?.res).url;
  }

  /** Loads the new body. Returns true if the unit has to wait for it. */
  override updateFashion(): boolean {
    this.createBody();
    return !!this.body;
  }
}

classes.register('com.GPet', GPet);
classes.register('com.GPeri', GPeri);
classes.register('com.GStoic', GStoic);
classes.register('com.GSpirit', GSpirit);
