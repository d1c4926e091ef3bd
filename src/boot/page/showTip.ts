/**
 * Shows or hides a message of the page that explains why the game can't run. The message replaces the loading picture.
 */
export function showTip(id: 'canvasTip' | 'failureTip' | 'darkTip', isShown = true): void {
  const tip = globalThis.document?.getElementById(id);
  if (!tip) return;
  tip.hidden = !isShown;
  const loading = document.getElementById('loadingDiv');
  if (loading && isShown) loading.hidden = true;
}
