import type { Texture } from 'pixi.js';
import { GameLog } from '#platform/core/log';
import { Picture } from '#platform/resources/Picture';
import { Resource } from '#platform/resources/Resource';
import { needsUpload, uploadAhead } from '#platform/resources/uploads';
import { SHOWN } from '#platform/resources/urgency';
import { FrameArt, type FrameDescription, folderName } from './FrameArt';

/** Art that somebody shows. */
export interface KeptArt {
  /**
   * The folder's art, once the pictures of the action are there; without an action, all pictures. None when the
   * folder has no art, or when it was released before.
   */
  readonly art: Promise<FrameArt | undefined>;
  /** Ends the load, or lets the files go. */
  release(): void;
}

/** As long as a description is loaded, all who show its folder share one art. */
const arts = new WeakMap<object, FrameArt>();

/** With these a fighter comes into sight. Nobody waits until his other pictures are back on the graphics card. */
const FIRST = ['C_entry', 'C_idle'];
export function keepArt(folder: string, action?: string): KeptArt {
  let released = false;
  // Who asks for one action shows it now: he doesn't wait behind the fighters of the next stage.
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
        // One that is loaded may have left the graphics card, and what belongs to it would be there without it.
        const picture = sheet?.source;
        if (!(picture instanceof Picture && needsUpload(picture))) return;
        const isFirst = first.includes(name);
        const upload = uploadAhead(picture, true, { priority: priority || Number(isFirst) });
        if (isFirst || !first.length) await upload;
      });
      await Promise.all(sheets);
      return released ? undefined : art;
    } catch (failure) {
      GameLog.error(`${folder} is no animation`, failure);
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
  if (!art) arts.set(description, (art = new FrameArt(folder, description as FrameDescription)));
  return art;
}
