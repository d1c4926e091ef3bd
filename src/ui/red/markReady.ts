import type { Component } from '#platform/kit/Component';
import type { View } from '../View';

/** Nothing asks for it anew: its screen marks the control with each update. */
const OF_SCREEN = 0;
const always = () => true;

/** A point for as long as a screen shows that something can be taken here. */
export function markReady(
  screen: Pick<View, 'regRed' | 'unregRed'>,
  control: Component,
  isReady: boolean,
): void {
  if (isReady) screen.regRed(control, OF_SCREEN, always);
  else screen.unregRed(control);
}
