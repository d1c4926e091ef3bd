import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Key } from '#data/rows';
import { ObjectPool } from '#platform/core/ObjectPool';
import { PreloadUtils } from '#scene/PreloadUtils';

/** Picture folder of a body, fashion or weapon, and its description file. */
export interface Outfit {
  url: string;
  description: string;
}

/** Returns the pictures of a row in "ExteriorData". Players have a male and a female version. */
export const fashionOf = (id: Key, sex = 0): Outfit =>
  fashion(Data.getItem('ExteriorData', id)?.exteriorRes, sex);

export const fashion = (name: string | undefined, sex = 0): Outfit => ({
  url: ConstD.getFashionUrl(name, sex),
  description: ConstD.getFashionUrl(name, sex, true),
});

export const heroOutfit = (name: string | undefined): Outfit => ({
  url: ConstD.getHeroGuiseUrl(name),
  description: ConstD.getHeroGuiseUrl(name, true),
});

/** Loads new pictures before they replace the current ones. Only the last request counts. */
export class Dresser {
  private loader: PreloadUtils | undefined = undefined;

  /**
   * Loads the pictures, then calls `then`. If they are `worn` already, only cancels an earlier request. `actions`
   * limits the loaded actions.
   */
  load(
    { url, description }: Outfit,
    worn: string | undefined,
    then: () => void,
    actions?: readonly string[],
  ): void {
    this.loader?.unloadResource();
    if (!url || url === worn) return;
    this.loader ??= ObjectPool.pop(PreloadUtils);
    this.loader.preloadFashionResource(description, actions, then);
  }

  destroy(): void {
    this.loader?.destroy();
    ObjectPool.push(this.loader);
    this.loader = undefined;
  }
}
