import { classes } from '#platform/core/classes';
import { addTick } from '#platform/core/frame';
import { TimerManager } from '#platform/core/TimerManager';
import { startEngine } from '#platform/engine/startEngine';
import { loadFonts } from '#platform/engine/text/fonts';
import { RootLayer } from '#platform/kit/index';
import { registerSkins } from '#platform/kit/skin';
import { LayerManager } from '#platform/views/LayerManager';
import '#platform/resources/AssetAdapter';
import { UI } from '#ui/UI';
import './FigureRow';
import { GalleryView } from './GalleryView';
import { SearchView } from './SearchView';
import * as skins from './skins';

/** Page on which developers can view the characters and effects of the sample art without a server. */
class Showroom extends RootLayer {
  protected override childrenCreated(): void {
    LayerManager.init(this);
    UI.registerUI('GalleryView', GalleryView);
    UI.registerUI('SearchView', SearchView);
    UI.in.openUI('GalleryView');
  }
}

classes.register('Showroom', Showroom);
registerSkins(skins);
await loadFonts();
const stage = await startEngine({ entry: 'Showroom', host: document.body });
TimerManager.initialize(stage);
addTick(TimerManager.onFrame, TimerManager);
// Makes the classes available to the console and to tests.
Object.assign(window, { classes });
