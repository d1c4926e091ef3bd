import { WebGLRenderer } from 'pixi.js';
import { engineTime } from '#platform/core/clock';
import { runFrame } from '#platform/core/frame';
import '#platform/engine/startEngine';
import { Stage } from '#platform/engine/Stage';
import { RootLayer } from '#platform/kit/index';
import { registerSkins } from '#platform/kit/skin';
import { LayerManager } from '#platform/views/LayerManager';
import '#showroom/FigureRow';
import { FIGURES } from '#showroom/figures';
import { GalleryView } from '#showroom/GalleryView';
import * as skins from '#showroom/skins';
import { UI } from '#ui/UI';

/**
 * Returns two median times in milliseconds: `refill` for replacing all rows of a list, and `reopen` for closing a
 * window and opening it again. Both include drawing the next frame.
 */
export async function run(): Promise<{ refill: number; reopen: number }> {
  const renderer = new WebGLRenderer();
  await renderer.init({ width: 750, height: 1206, skipExtensionImports: true });
  const stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  registerSkins(skins);
  UI.registerUI('GalleryView', GalleryView);

  const time = (work: () => void) => {
    const times = Array.from({ length: 41 }, () => {
      const begun = performance.now();
      work();
      // Gives the frame enough time to draw all texts, so that they are included in the measurement.
      runFrame(engineTime() + 1000);
      renderer.render({ container: stage });
      return performance.now() - begun;
    });
    return times.sort((a, b) => a - b)[20];
  };

  UI.in.openUI<string>('GalleryView');
  const { figureList } = UI.in.getUI('GalleryView')!;
  const all = Object.values(FIGURES).flat();
  const rows = Array.from({ length: 200 }, (_, index) => all[index % all.length]);
  const refill = time(() => figureList.collection!.replaceAll(rows));
  const reopen = time(() => {
    UI.in.closeUI('GalleryView');
    UI.in.openUI<string>('GalleryView');
  });
  return { refill, reopen };
}
