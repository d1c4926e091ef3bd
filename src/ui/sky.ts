import { screen } from '#platform/engine/screen';

/** How far the icons reach down from the upper edge and its notch, and how high those who fight stand above the lower one. */
const [ICONS, HEADS] = [600, 580];

/**
 * Where something may show over the fight for a moment: between the icons and the heads of those who fight. On a low
 * screen they meet, and it takes the `gap` beside the icons.
 */
export function skyTop(height: number, gap: number): number {
  const { stageHeight = 0, insets } = screen.stage ?? {};
  const top = ICONS + (insets?.top ?? 0);
  const room = stageHeight - HEADS - top;
  return room < height ? gap : top + (room - height) / 2;
}
