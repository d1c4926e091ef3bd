import { classes } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';
import { DisplayContainer } from '../DisplayContainer';
import { MmeRender } from './MmeRender';
import { RenderEvent } from './RenderEvent';

declare module '../events' {
  interface DisplayEvents {
    /** An animator's art is there, or known to be missing, and its size is true. */
    ready: DisplayEvent;
  }
}

/** The large figures of the interface: a folder under a root, played by themselves. */
export class Animator extends DisplayContainer {
  resId = '';
  /** Where its folder lies, or else the resource group that holds it. */
  address = '';
  group = '';
  readonly #render = new MmeRender();
  #action = '';
  #loop = false;
  #starts = true;

  constructor() {
    super();
    this.#render.addListener(RenderEvent.RES_READY, this.#onReady, this);
    super.addChild(this.#render);
  }

  /**
   * `place` is an address when it has a slash, else a group. With `starts` off it shows its first picture and
   * waits for `play`, so that figures laid over each other can start in step. A folder holds one armature, and
   * the last flag changes nothing.
   */
  load(
    id: string,
    _armature: string,
    action: string,
    place: string,
    loop = false,
    starts = true,
    _flag = false,
  ): void {
    const isAddress = place.includes('/');
    this.resId = id;
    this.address = isAddress ? place : '';
    this.group = isAddress ? '' : place;
    this.#action = action;
    this.#loop = loop;
    this.#starts = starts;
    // Files of a group lie where all the others do; the group only says when they are loaded.
    const root = isAddress ? place.replace(/\/?$/, '/') : `${GameConfig.RES}assets/res/animator/`;
    this.#render.load(id && root + id, action, undefined, 0, loop);
  }

  /** From the start; once there is art, if it isn't there yet. */
  play(_armature: string, action: string, loop = this.#loop): void {
    this.#action = action;
    this.#loop = loop;
    this.#starts = true;
    if (this.#render.isResComplete) this.#render.playAction(action, 0, 1, loop);
  }

  /** Shows nothing until the next `load`. */
  unload(): void {
    this.resId = this.address = this.group = '';
    this.#render.unload();
  }

  /** For good. PixiJS would take its scale and place away, which views still write in their last moments. */
  override destroy(): void {
    this.unload();
    this.removeFromParent();
  }

  #onReady(): void {
    if (this.#starts) this.play('', this.#action);
    this.dispatch('ready');
  }
}

classes.register('core.Animator', Animator);
