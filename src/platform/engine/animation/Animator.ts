import { classes } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';
import { DisplayContainer } from '../DisplayContainer';
import { MmeRender } from './MmeRender';
import { RenderEvent } from './RenderEvent';

declare module '../events' {
  interface DisplayEvents {
    /** The pictures of an `Animator` have been loaded or are missing, and its size is known. */
    ready: DisplayEvent;
  }
}

/** Plays a large animation in the user interface, such as a character. */
export class Animator extends DisplayContainer {
  /** Name of the animation's folder. */
  resId = '';
  /** Address of the folder that contains the animation's folder. Empty if the animation belongs to a resource group. */
  address = '';
  /** Resource group of the animation. Empty if `address` is used. */
  group = '';
  readonly #render = new MmeRender();
  #action = '';
  #loop = false;
  /** False if the animation waits for `play`. */
  #starts = true;

  constructor() {
    super();
    this.#render.addListener(RenderEvent.RES_READY, this.#onReady, this);
    super.addChild(this.#render);
  }

  /**
   * Loads an animation. `place` is an address if it contains a slash, otherwise a resource group. If `starts` is false,
   * the first picture is shown until `play` is called, so that several animations can start at the same time.
   * `_armature` and `_flag` are ignored: they belong to skeletal animations, which this project doesn't use.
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
    // The animations of all resource groups are in the same folder.
    const root = isAddress ? place.replace(/\/?$/, '/') : `${GameConfig.RES}assets/res/animator/`;
    this.#render.load(id && root + id, action, undefined, 0, loop);
  }

  /** Plays an action from the start, as soon as the pictures have been loaded. */
  play(_armature: string, action: string, loop = this.#loop): void {
    this.#action = action;
    this.#loop = loop;
    this.#starts = true;
    if (this.#render.isResComplete) this.#render.playAction(action, 0, 1, loop);
  }

  /** Removes the pictures. The object is empty until the next `load`. */
  unload(): void {
    this.resId = this.address = this.group = '';
    this.#render.unload();
  }

  /**
   * Unloads and removes the animation. Doesn't call the base method, which would delete the position and scale: views
   * may still set them.
   */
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
