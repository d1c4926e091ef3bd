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

/** An action that the art lacks ends on the next step: a unit must not hang in the state behind it. */
const NOTHING: Clip = { length: 1, frames: [{ start: 0, end: 1 }] };

/** The row of an effect that colours whom it befalls. */
export interface ColorInfo {
  color?: ColorValue;
}

interface After {
  fn: Handler;
  owner: unknown;
  values: readonly unknown[];
}

/**
 * The moving figure of a unit. It goes one frame on with each step of its scene, and what its pictures bring
 * becomes frame events on it. The fight lives on `FRAME_MOVE`: without one at every step nothing that was
 * thrown comes down.
 */
export class UnitBody extends DisplayContainer {
  /** Whose colour shows. */
  colorInfo: ColorInfo | undefined = undefined;
  isResComplete = false;
  #render: MmeRender | undefined = undefined;
  #after: After | undefined = undefined;
  #ended = false;
  #tells = false;

  /** Resets the pooled body. */
  initialize(): void {
    this.dispose();
    this.position.set(0, 0);
    this.scale.set(1, 1);
    this.alpha = 1;
    this.visible = true;
    this.filters = null;
  }

  /**
   * `RES_COMPLETE` follows in any case, but never before this returns. With `all` it waits for the pictures of
   * every action; `tells` lets the events and sounds of the pictures be heard.
   */
  createBody(
    folder: string,
    action: string,
    direction: number,
    startFrame = 0,
    loop = false,
    all = false,
    tells = false,
  ): void {
    this.isResComplete = false;
    this.#after = undefined;
    this.#ended = false;
    this.#tells = tells;
    this.#render ??= this.#makeRender();
    this.#render.load(folder, action, direction, startFrame, loop, all);
  }

  /** `callback` runs when the action has ended, unless another has begun. A direction of 0 keeps the side. */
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

  renderAction(): void {
    this.#render?.manualEnterFrame();
  }

  updateDirction(direction: number): void {
    this.#render?.updateDirction(direction);
  }

  /** None before `createBody`. Outfits change by loading another folder into it. */
  get unitRender(): MmeRender | undefined {
    return this.#render;
  }

  getUnitRefPoint(name: string): Point {
    return this.#render?.getRefPoint(name) ?? new Point();
  }

  hasActionByName(action: string): boolean {
    return this.getTotalFrameByActionName(action) > 0;
  }

  getTotalFrameByActionName(action: string, _direction = 0): number {
    return this.#render?.getTotalFrame(action) ?? 0;
  }

  updateColorTransform(info: ColorInfo): void {
    this.colorInfo = info;
    // A tint and no filter: coloured units are drawn in one go with the others.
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

  /** Once for each body: a change of outfit makes no unit ready again. */
  #onReady(): void {
    if (this.isResComplete) return;
    this.isResComplete = true;
    FrameEventCenter.executeHandler(this, FrameEvent.RES_COMPLETE);
  }

  /** A new outfit that joins at the last frame of an ended action ends once more; nobody hears that. */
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
    if (!this.#tells) return;
    if (frameEventParam) FrameEventCenter.executeHandler(this, frameEventName, frameEventParam);
    else FrameEventCenter.executeHandler(this, frameEventName);
  }

  #onSound({ data }: DisplayEvent<FrameSound>): void {
    if (this.#tells) FrameEventCenter.executeHandler(this, FrameEvent.FRAME_SOUND, data.frameEventParam);
  }
}

classes.register('core.UnitBody', UnitBody);
