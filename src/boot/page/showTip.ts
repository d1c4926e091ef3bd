/** Shows or hides a message of the page that explains why the game can't run. */
export function showTip(id: 'canvasTip' | 'failureTip' | 'darkTip', isShown = true): void {
  const tip = globalThis.document?.getElementById(id);
  if (tip) tip.hidden = !isShown;
}
