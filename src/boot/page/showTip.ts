/** Shows why there is no game, or takes it back. The page has the words. */
export function showTip(id: 'canvasTip' | 'failureTip' | 'darkTip', isShown = true): void {
  const tip = globalThis.document?.getElementById(id);
  if (tip) tip.hidden = !isShown;
}
