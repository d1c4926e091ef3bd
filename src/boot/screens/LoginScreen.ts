import type { DisplayObject } from '#platform/engine/displayed';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { UIViewBase } from '#platform/views/UIViewBase';
import { Login } from '../Login';

/** A screen on the road to the game: the login flow opens and closes it, no view manager knows of it. */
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
    LayerManager.addLayer(this.layerIndex, this);
  }

  openMusic(): boolean {
    return false;
  }

  /** Nothing in this game asks for it. */
  isInUIStack(): boolean {
    return false;
  }

  /** A tap with the sound of a button. */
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
