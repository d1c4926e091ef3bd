import type { Texture } from 'pixi.js';
import { GameLog } from '#platform/core/log';
import { Picture } from '#platform/resources/Picture';
import { Resource } from '#platform/resources/Resource';
import { needsUpload, uploadAhead } from '#platform/resources/uploads';
import { AWAITED, SHOWN } from '#platform/resources/urgency';
import { FrameArt, folderName } from './FrameArt';

/** Animations of a folder that stay loaded until `release` is called. */
export interface KeptArt {
  /**
   * Resolves when the pictures of the action, or of all actions, have been loaded. The result is undefined if
   * the folder has no animations, or if `release` was called before.
   */
  readonly art: Promise<FrameArt | undefined>;
  /** Cancels the loading or releases the files. */
  release(): void;
}

/** Animations by their loaded description, so that all objects with the same folder share them. */
const arts = new WeakMap<object, FrameArt>();

/** First actions of a character. If all actions are loaded, only these have to be on the graphics card at the start. */
const FIRST = ['C_entry', 'C_idle'];

/** Loads the animations of a folder: either all of them, or a single action, which is shown immediately. */
export function keepArt(folder: string, action?: string): KeptArt {
  let released = false;
  // A single action is needed immediately, so it loads before the characters of the next fight.
  const priority = action ? SHOWN : 0;
  const releases: (() => void)[] = [];
  const keep = (file: string, kind: 'json' | 'image') =>
    new Promise<object | undefined>(arrival => {
      releases.push(Resource.at(`${folder.replace(/\/$/, '')}/${file}`, kind).keep(arrival, priority));
    });

  async function load(): Promise<FrameArt | undefined> {
    try {
      const description = await keep(`${folderName(folder)}.json`, 'json');
      if (released || !description) return undefined;
      const art = artOf(folder, description);
      const first = action ? [] : FIRST.flatMap(each => art.sheetNames(each));
      const sheets = art.sheetNames(action).map(async name => {
        const sheet = (await keep(`${name}.png`, 'image')) as Texture | undefined;
        if (!released) art.addSheet(name, sheet);
        // Uploads a loaded picture again if it was removed from the graphics card. Otherwise the character's name and
        // health bar would appear before the character.
        const picture = sheet?.source;
        if (!(picture instanceof Picture && needsUpload(picture))) return;
        const isFirst = first.includes(name);
        const upload = uploadAhead(picture, true, { priority: isFirst ? AWAITED : priority });
        if (isFirst || !first.length) await upload;
      });
      await Promise.all(sheets);
      return released ? undefined : art;
    } catch (failure) {
      GameLog.error(`The description of the animation ${folder} is invalid`, failure);
      return undefined;
    }
  }

  return {
    art: load(),
    release() {
      released = true;
      for (const release of releases) release();
    },
  };
}

function artOf(folder: string, description: object): FrameArt {
  let art = arts.get(description);
  if (!art) {
    art = new FrameArt(folder, description);
    arts.set(description, art);
  }
  return art;
}
