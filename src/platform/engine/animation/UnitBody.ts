import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import { type ColorValue, parseColor } from '#platform/core/richText';
import { DisplayContainer } from '../DisplayContainer';
import type { DisplayEvent } from '../events';
import { Point } from '../geometry';
import type { Clip, FrameMove, FrameNotice, FrameSound } from './FrameArt';
import { FrameEvent } from './FrameEvent';
import { FrameEventCenter } from './FrameEventCenter';
import { MmeRender } from './MmeRender';
import { RenderEvent } from './RenderEvent';

/**
 * Empty action that is played instead of a missing one. It ends after one step, because units wait for the end of an
 * action before they change their state.
 */
const NOTHING: Clip = { length: 1, frames: [{ start: 0, end: 1 }] };

/** Table row of an effect that colours a unit. */
export interface ColorInfo {
  color?: ColorValue;
}

/** Callback for the end of an action. */
interface After {
  fn: Handler;
  owner: unknown;
  values: readonly unknown[];
}

/**
 * The animated body of a unit. Each step of the scene advances it by one step, and raises the events of the animation
 * through `FrameEventCenter`. `FRAME_MOVE` is raised at each step, because it also moves units that fly or fall.
 */
export class UnitBody extends DisplayContainer {
  /** Effect that determines the current colour. */
  colorInfo: ColorInfo | undefined;
  isResComplete = false;
  #render: MmeRender | undefined;
  #after: After | undefined;
  #ended = false;
  /** True if events and sounds of the animation are raised. */
  #raisesEvents = false;

  /** Resets a body that comes from the object pool. */
  initialize(): void {
    this.dispose();
    this.position.set(0, 0);
    this.scale.set(1, 1);
    this.alpha = 1;
    this.visible = true;
    this.filters = null;
  }

  /**
   * Loads the animations of a folder. Raises `RES_COMPLETE` once, always asynchronously. With `all`, the pictures of
   * all actions are loaded first. With `raisesEvents`, events and sounds of the animation are raised.
   */
  createBody(
    folder: string,
    action: string,
    direction: number,
    startFrame = 0,
    loop = false,
    all = false,
    raisesEvents = false,
  ): void {
    this.isResComplete = false;
    this.#after = undefined;
    this.#ended = false;
    this.#raisesEvents = raisesEvents;
    this.#render ??= this.#makeRender();
    this.#render.load(folder, action, direction, startFrame, loop, all);
  }

  /**
   * Plays an action. `callback` is called at its end, unless another action has started before. A direction of 0 keeps
   * the current one.
   */
  playAction(
    action: string,
    direction = 0,
    loop = false,
    callback?: Handler | null,
    owner?: unknown,
    values: readonly unknown[] | null = [],
  ): void {
    this.#after = callback ? { fn: callback, owner, values: values ?? [] } : undefined;
    this.#ended = false;
    this.#render?.gotoAction(action, direction, 0, loop);
  }

  /** Advances the animation by one step. */
  renderAction(): void {
    this.#render?.manualEnterFrame();
  }

  updateDirction(direction: number): void {
    this.#render?.updateDirction(direction);
  }

  /**
   * Animation of the body, or undefined before `createBody`. To change the outfit, load another folder into this
   * animation.
   */
  get unitRender(): MmeRender | undefined {
    return this.#render;
  }

  getUnitRefPoint(name: string): Point {
    return this.#render?.getRefPoint(name) ?? new Point();
  }

  hasActionByName(action: string): boolean {
    return this.getTotalFrameByActionName(action) > 0;
  }

  getTotalFrameByActionName(action: string): number {
    return this.#render?.getTotalFrame(action) ?? 0;
  }

  updateColorTransform(info: ColorInfo): void {
    this.colorInfo = info;
    // Uses a tint, because a filter would prevent PixiJS from drawing the unit together with other objects.
    this.tint = parseColor(info.color) ?? 0xffffff;
  }

  clearColorTransform(): void {
    this.colorInfo = undefined;
    this.tint = 0xffffff;
  }

  dispose(): void {
    this.#render?.dispose();
    this.#render = undefined;
    this.#after = undefined;
    this.isResComplete = false;
    this.clearColorTransform();
    this.removeFromParent();
  }

  #makeRender(): MmeRender {
    const render = new MmeRender();
    render.standIn = NOTHING;
    render.addListener(RenderEvent.RES_READY, this.#onReady, this);
    render.addListener(RenderEvent.RENDER_PLAY_END, this.#onPlayEnd, this);
    render.addListener(RenderEvent.RENDER_FRAME_MOVE, this.#onMove, this);
    render.addListener(RenderEvent.RENDER_FRAME_EVENT, this.#onEvent, this);
    render.addListener(RenderEvent.RENDER_FRAME_SOUND, this.#onSound, this);
    this.addChild(render);
    return render;
  }

  /** Raises `RES_COMPLETE` once after `createBody`, but not after a change of the outfit. */
  #onReady(): void {
    if (this.isResComplete) return;
    this.isResComplete = true;
    FrameEventCenter.executeHandler(this, FrameEvent.RES_COMPLETE);
  }

  /**
   * Raises `ACTION_PLAY_END` once for each action. After a change of the outfit, the new animation can end the same
   * action again; that end is ignored.
   */
  #onPlayEnd(): void {
    if (this.#ended) return;
    this.#ended = true;
    const after = this.#after;
    FrameEventCenter.executeHandler(this, FrameEvent.ACTION_PLAY_END);
    if (!after || after !== this.#after) return;
    this.#after = undefined;
    guarded(after.fn, after.owner, ...after.values);
  }

  #onMove({ data }: DisplayEvent<FrameMove>): void {
    FrameEventCenter.executeHandler(this, FrameEvent.FRAME_MOVE, data.offsetx, data.offsety);
  }

  #onEvent({ data: { frameEventName, frameEventParam } }: DisplayEvent<FrameNotice>): void {
    if (!this.#raisesEvents) return;
    if (frameEventParam) FrameEventCenter.executeHandler(this, frameEventName, frameEventParam);
    else FrameEventCenter.executeHandler(this, frameEventName);
  }

  #onSound({ data }: DisplayEvent<FrameSound>): void {
    if (this.#raisesEvents)
      FrameEventCenter.executeHandler(this, FrameEvent.FRAME_SOUND, data.frameEventParam);
  }
}

classes.register('core.UnitBody', UnitBody);
