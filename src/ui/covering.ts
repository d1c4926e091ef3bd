import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { callNextFrame } from '#platform/core/frame';
import { screen } from '#platform/engine/screen';
import { Layer } from '#platform/views/LayerManager';

// A finger on its way to what was there before takes nothing in a dialog that has just come over it.

/** The last dialog that has come. */
let covering = '';

/** The frame that draws it may be the next one, and where frames are slow he sees it much later. */
function cover(className: string, frames: number): void {
  if (covering !== className || !use('UI')?.isOpen(className)) return;
  if (screen.stage) screen.stage.touch.coveredAt = engineTime();
  if (frames) callNextFrame(cover, undefined, [className, frames - 1]);
}

App.addL(Events.windowOpened, ({ className }) => {
  if ((use('UI')?.getUI<string>(className)?.layerIndex ?? 0) < Layer.DIALOG) return;
  covering = className;
  cover(className, 2);
});
App.addL(Events.windowClosed, ({ className }) => {
  // What has been there before it came is there again.
  if (screen.stage && className === covering) screen.stage.touch.coveredAt = Number.NEGATIVE_INFINITY;
});
