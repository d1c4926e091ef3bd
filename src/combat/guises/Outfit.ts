import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Key } from '#data/rows';
import { ObjectPool } from '#platform/core/ObjectPool';
import { PreloadUtils } from '#scene/PreloadUtils';

/** A folder of pictures that a figure can put on, and the file that describes it. */
export interface Outfit {
  url: string;
  description: string;
}

/** What a row of "ExteriorData" looks like; figures of players come in two shapes. */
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

/** Loads what will be put on, so that nobody stands there without it meanwhile. The last wish counts. */
export class Dresser {
  private loader: PreloadUtils | undefined = undefined;

  /**
   * Who wants what is `worn` already only takes an earlier wish back. `actions` are those that will be played, where
   * it isn't all.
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
