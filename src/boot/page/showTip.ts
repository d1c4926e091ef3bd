/** Shows why there is no game. The page has the words. */
export function showTip(id: 'canvasTip' | 'failureTip'): void {
  const tip = globalThis.document?.getElementById(id);
  if (tip) tip.hidden = false;
}
