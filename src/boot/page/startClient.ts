import { callPage } from '#platform/core/bridge';
import { GameLog } from '#platform/core/log';
import { startEngine } from '#platform/engine/startEngine';
import { loadFonts } from '#platform/engine/text/fonts';
import { definePageFunctions } from './pageFunctions';
import { showTip } from './showTip';

/** Called by the page when everything that the client needs is loaded. */
export async function startClient(): Promise<void> {
  if (!document.createElement('canvas').getContext('2d')) {
    showTip('canvasTip');
    return;
  }
  definePageFunctions();
  try {
    void loadFonts();
    await startEngine({
      entry: 'Main',
      host: document.getElementById('game')!,
      contentWidth: 750,
      contentHeight: 1206,
      scaleMode: 'fixedWidth',
      frameRate: 60,
      canvasScaleFactor: canvasScale(),
      onDark: isDark => showTip('darkTip', isDark),
    });
    callPage('registerRebootApp');
  } catch (failure) {
    GameLog.error('脚本错误：', failure);
    showTip('failureTip');
  }
}

/**
 * Returns the number of canvas pixels for each pixel of the page, or undefined if the page doesn't limit the
 * resolution.
 */
function canvasScale(): number | undefined {
  const ratio = window.devicePixelRatio || 1;
  const share = callPage('getResolutionScale', ratio);
  if (!share) return undefined;
  console.log('scaleCanvas: ', ratio * share);
  return ratio * share;
}
