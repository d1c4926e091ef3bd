/*
 * Shows or hides a window's star balance depending on the platform, and asks the page for the
 * number if it offers that call. Until an answer arrives, the text is 0.
 */
import { callPage, pageHas, pageSetting } from '#platform/core/bridge';
import type { Component } from '#platform/kit/Component';
import type { Label } from '#platform/kit/Label';
import { show } from '#ui/widgets/show';

interface Window {
  readonly isReady: boolean;
  readonly qqStarGrp: Component;
  readonly qqStarTxt: Label;
}

/** Shows how many stars the player has. Stars are the money of the platform "qqgame". */
export function showStars(window: Window): void {
  const hasStars = pageSetting('$serverData')?.platform === 'qqgame';
  show(window.qqStarGrp, hasStars);
  if (!hasStars) return;
  window.qqStarTxt.text = '0';
  if (!pageHas('sdk_getStarBalance')) return;
  callPage('sdk_getStarBalance', (_first: unknown, _second: unknown, stars?: number) => {
    // The answer can arrive when the window is no longer ready.
    if (window.isReady) window.qqStarTxt.text = String(stars || 0);
  });
}
