/*
 * Reads the JSON descriptions of the animations that two tables list, and returns a function that
 * finds a description by the URL of its folder.
 */
import type { FrameDescription } from '#platform/engine/animation/FrameArt';
import { art } from '../art';
import { tableParts } from '.';

const FOLDERS: Record<string, string> = { HeroResData: 'hero', EffectResData: 'effect' };

/**
 * Loads the descriptions of all animations. Fights without a display need them: `BareGuise.describe = await
 * loadFrames()`.
 */
export async function loadFrames(): Promise<(folder: string) => FrameDescription | undefined> {
  const frames = new Map<string, FrameDescription>();
  for (const { table, rows } of tableParts) {
    if (!FOLDERS[table]) continue;
    for (const { res } of rows as { res?: string }[]) {
      const folder = `${FOLDERS[table]}/${res}`;
      if (!res || frames.has(folder)) continue;
      const drawn = await art(`resource/assets/res/${folder}/${res}.json`);
      if (drawn) frames.set(folder, JSON.parse(drawn.body.toString()));
    }
  }
  // The keys look like `hero/x`, so `assets/res/hero/x/` loses everything up to `/res/`, and its
  // last slash.
  return url => frames.get(url.replace(/^.*\/res\//, '').replace(/\/$/, ''));
}
