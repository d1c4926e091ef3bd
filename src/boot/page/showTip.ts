/** Shows or hides one of the page's messages that tell why the game can't run. */
export function showTip(id: 'canvasTip' | 'failureTip' | 'darkTip', isShown = true): void {
  const tip = globalThis.document?.getElementById(id);
  if (tip) tip.hidden = !isShown;
}
