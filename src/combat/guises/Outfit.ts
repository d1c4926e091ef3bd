import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Key } from '#data/rows';
import { ObjectPool } from '#platform/core/ObjectPool';
import { PreloadUtils } from '#scene/PreloadUtils';

/** Folder with the pictures of a body, fashion or weapon, and the address of the file that describes them. */
export interface Outfit {
  url: string;
  description: string;
}

/**
 * Returns the pictures of a fashion or weapon. `id` is the ID in ExteriorData. There are different pictures
 * for male and female players.
 */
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

/**
 * Loads the pictures of a new fashion or weapon. The old fashion or weapon stays visible until the pictures
 * have loaded.
 */
export class OutfitLoader {
  #loader: PreloadUtils | undefined;

  /**
   * Loads the pictures and calls `then`, unless these pictures are already displayed. `worn` is the folder of
   * the displayed pictures. With `actions`, only loads the pictures of these actions. Each call cancels the
   * previous one.
   */
  load(
    { url, description }: Outfit,
    worn: string | undefined,
    then: () => void,
    actions?: readonly string[],
  ): void {
    this.#loader?.unloadResource();
    if (!url || url === worn) return;
    this.#loader ??= ObjectPool.pop(PreloadUtils);
    this.#loader.preloadFashionResource(description, actions, then);
  }

  destroy(): void {
    this.#loader?.destroy();
    ObjectPool.push(this.#loader);
    this.#loader = undefined;
  }
}
