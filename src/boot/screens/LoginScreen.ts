import type { DisplayObject } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { UIViewBase } from '#platform/views/UIViewBase';
import { Login } from '../Login';

/** Base class of the login screens. `Login` opens and closes them, not the view manager. */
export abstract class LoginScreen<P = any> extends UIViewBase<P> {
  constructor() {
    super();
    this.autoDestroy = true;
    this.modal = false;
    this.layerIndex = Layer.SCENE_PANEL;
    this.stretch();
  }

  open(params?: P): void {
    this.onOpenUI(params);
    // Impatient players tap on the loading screen.
    screen.stage?.touch.ignore();
    LayerManager.addLayer(this.layerIndex, this);
  }

  /** Unused in this project, but kept for extensions. */
  openMusic(): boolean {
    return false;
  }

  /** Unused in this project, but kept for extensions. */
  isInUIStack(): boolean {
    return false;
  }

  /** Adds a tap handler that also plays the button sound. */
  protected onTap(
    target: DisplayObject,
    handler: (event: any) => void,
    type: 'tap' | 'itemTap' = 'tap',
  ): void {
    this.addL(target, type, event => {
      Login.playPreloadSound();
      handler.call(this, event);
    });
  }
}
