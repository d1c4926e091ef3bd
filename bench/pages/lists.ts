import { WebGLRenderer } from 'pixi.js';
import { engineTime } from '../../src/platform/core/clock';
import { runFrame } from '../../src/platform/core/frame';
import '../../src/platform/engine/startEngine';
import { Stage } from '../../src/platform/engine/Stage';
import { RootLayer } from '../../src/platform/kit';
import { registerSkins } from '../../src/platform/kit/skin';
import { LayerManager } from '../../src/platform/views/LayerManager';
import '../../src/showroom/FigureRow';
import { FIGURES } from '../../src/showroom/figures';
import { GalleryView } from '../../src/showroom/GalleryView';
import * as skins from '../../src/showroom/skins';
import { UI } from '../../src/ui/UI';

/** Milliseconds of script until the picture is drawn, the median of many times. */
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
      // A frame with time to spare paints all its texts itself, so that they are measured too.
      runFrame(engineTime() + 1000);
      renderer.render({ container: stage });
      return performance.now() - begun;
    });
    return times.sort((a, b) => a - b)[20];
  };

  UI.in.openUI('GalleryView');
  const { figureList } = UI.in.getUI<GalleryView>('GalleryView')!;
  const all = Object.values(FIGURES).flat();
  const rows = Array.from({ length: 200 }, (_, index) => all[index % all.length]);
  const refill = time(() => figureList.collection!.replaceAll(rows));
  const reopen = time(() => {
    UI.in.closeUI('GalleryView');
    UI.in.openUI('GalleryView');
  });
  return { refill, reopen };
}
