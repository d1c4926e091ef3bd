import type { FrameName } from '#platform/kit/style';

/** Frames for the qualities green, blue, purple, orange, gold and red. */
const FRAMES: readonly FrameName[] = ['quality2', 'quality3', 'quality4', 'quality5', 'quality5', 'quality6'];

/** Returns the frame in the colour of a quality. Qualities start at 1. */
export const qualityFrame = (quality: number): FrameName =>
  FRAMES[Math.min(quality, FRAMES.length) - 1] ?? 'quality1';
