import * as Events from '#framework/events';
import { classes, isA } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { LoadingView } from '#platform/resources/Loader';
import { Layer } from '#platform/views/LayerManager';
import { SceneManager } from '#scene/SceneManager';
import { UIView } from '#ui/UIView';
import { reportProgress } from './reportProgress';
import type { WantedLoadingViewSkin } from './skins';

export interface WantedLoadingView extends PartsOf<typeof WantedLoadingViewSkin> {}

/** Loading screen of a team. Shows the loading progress of each member. */
export class WantedLoadingView extends UIView implements LoadingView {
  static override skin = 'WantedLoadingViewSkin';
  override layerIndex = Layer.LOADING;
  override modalAlpha = 1;
  override commands = [Events.agentAdded];

  constructor() {
    super();
    this.stretch();
  }

  override update(): void {
    const room = SceneManager.in.room;
    if (isA(room, 'RRoom')) this.itemList.collection = room.agentList;
  }

  // `LoadingView` requires these methods. They are empty, because this view is opened and closed by its class name, and
  // has no text.
  show(): void {}
  hide(): void {}
  setText(): void {}

  setProgress(percent: number): void {
    reportProgress(percent);
  }
}

classes.register('WantedLoadingView', WantedLoadingView, ['core.ILoadingView']);
