import type { Effect as PixiEffect } from 'pixi.js';
import { ConstD } from '#data/ConstD';
import { CConst } from '#platform/core/CConst';
import { classes } from '#platform/core/classes';
import type { Hashed } from '#platform/core/hash';
import { ObjectPool } from '#platform/core/ObjectPool';
import { DSprite } from '#platform/engine/animation/DSprite';
import type { FrameNotice, FrameSound } from '#platform/engine/animation/FrameArt';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayEvent } from '#platform/engine/events';
import { SoundUtils } from '#ui/SoundUtils';
import { stopBattleSounds } from '../common';
import type { Effect } from './UnitGuise';

/** Passed to the handlers of `EFFECT_PLAY_END`. */
export interface EffectEntry {
  id: number;
  effectResCfg: Effect;
  index: number;
  isLoop: boolean;
}

/**
 * Two animations that show one effect: one in front of an object, and one behind the object. The next effect
 * reuses them.
 */
class Slot {
  entry: EffectEntry | undefined;
  /**
   * True if the next call of `renderAction` must not advance the effect, because the effect has just started.
   */
  held = true;
  /** Number of animations that are still playing. */
  playing = 0;

  constructor(
    readonly front: MmeRender,
    readonly back: MmeRender,
  ) {}

  get halves(): [render: MmeRender, action: string | undefined][] {
    const { frontAction, backAction } = this.entry?.effectResCfg ?? {};
    return [
      [this.front, frontAction],
      [this.back, backAction],
    ];
  }
}

/**
 * Container that shows effects in front of an object and behind it. An effect that is already shown isn't
 * added again.
 */
export class GEffect extends DSprite {
  owner: Hashed | undefined;
  readonly #back = new DSprite();
  readonly #centre = new DSprite();
  readonly #front = new DSprite();
  #slots: Slot[] = [];
  #rendered = false;

  constructor() {
    super();
    this.addChild(this.#back, this.#centre, this.#front);
    for (const layer of [this.#back, this.#front]) layer.touchEnabled = layer.touchChildren = false;
    this.#centre.touchEnabled = false;
  }

  initialize(owner?: Hashed): void {
    this.#clear();
    this.owner = owner;
    this.#rendered = false;
  }

  setCentreLayer(object: DisplayContainer): void {
    this.#centre.removeChildren();
    this.#centre.addChild(object);
  }

  /**
   * Adds an effect. Returns its `uid`, or 0 if the effect was already added. PixiJS uses the same method name
   * to add masks and filters.
   */
  override addEffect(effect: Effect, visible?: boolean): number;
  override addEffect(effect: PixiEffect): void;
  override addEffect(effect: Effect | PixiEffect, visible = true): number | void {
    if ('pipe' in effect) return super.addEffect(effect);
    if (this.#find(effect)) return 0;
    let index = this.#slots.findIndex(({ entry }) => !entry);
    if (index < 0) index = this.#slots.push(this.#makeSlot()) - 1;
    const slot = this.#slots[index];
    slot.entry = { id: effect.uid, effectResCfg: effect, index, isLoop: false };
    slot.playing = 0;
    for (const [render, action] of slot.halves) {
      render.visible = visible;
      if (action) render.load(ConstD.getSkillEffectUrl(effect.res), action, CConst.DIRCTION_RIGHT);
    }
    return effect.uid;
  }

  playEffect(effect: Effect, direction: number, x = 0, y = 0, loop = false): void {
    const slot = this.#find(effect);
    if (!slot) return;
    slot.entry!.isLoop = loop;
    slot.playing = 0;
    for (const [render, action] of slot.halves) {
      render.position.set(x, y);
      if (!action) continue;
      render.gotoAction(action, direction, 0, loop);
      slot.playing++;
    }
    if (!this.#rendered) slot.held = true;
  }

  override removeEffect(effect: Effect | PixiEffect): void {
    if ('pipe' in effect) {
      super.removeEffect(effect);
      return;
    }
    const slot = this.#find(effect);
    if (!slot) return;
    slot.entry = undefined;
    slot.playing = 0;
    slot.front.unload();
    slot.back.unload();
  }

  /** Advances all effects by one frame. The frame events can add and remove effects during the loop. */
  renderAction(): void {
    this.#rendered = true;
    for (const slot of this.#slots) {
      if (slot.held) {
        slot.held = false;
        continue;
      }
      if (!slot.entry) continue;
      if (slot.front.isResComplete) slot.front.manualEnterFrame();
      if (slot.back.isResComplete) slot.back.manualEnterFrame();
    }
  }

  /** Unused in this project, but kept for extensions. */
  afterRenderAction(): void {
    this.#rendered = false;
  }

  updateDirection(direction: number): void {
    for (const { front, back } of this.#slots) {
      front.updateDirction(direction);
      back.updateDirction(direction);
    }
  }

  dispose(): void {
    this.#clear();
    FrameEventCenter.clearTargetEvent(this);
    this.#centre.removeChildren();
    if (this.owner) stopBattleSounds(this.owner.hashCode);
    this.owner = undefined;
    this.removeFromParent();
  }

  #find(effect: Effect): Slot | undefined {
    return this.#slots.find(({ entry }) => entry?.effectResCfg === effect);
  }

  #makeSlot(): Slot {
    const make = (layer: DSprite) => {
      const render = ObjectPool.pop(MmeRender);
      render.needPreloadTexture = true;
      render.addListener(RenderEvent.RENDER_PLAY_END, this.#onPlayEnd, this);
      render.addListener(RenderEvent.RENDER_FRAME_EVENT, this.#onEvent, this);
      render.addListener(RenderEvent.RENDER_FRAME_SOUND, this.#onSound, this);
      layer.addChild(render);
      return render;
    };
    return new Slot(make(this.#front), make(this.#back));
  }

  #clear(): void {
    for (const { front, back } of this.#slots) {
      for (const render of [front, back]) {
        render.removeListener(RenderEvent.RENDER_PLAY_END, this.#onPlayEnd, this);
        render.removeListener(RenderEvent.RENDER_FRAME_EVENT, this.#onEvent, this);
        render.removeListener(RenderEvent.RENDER_FRAME_SOUND, this.#onSound, this);
        render.dispose();
        ObjectPool.push(render);
      }
    }
    this.#slots = [];
  }

  /** Called when an animation ends. The effect ends when both animations have ended. */
  #onPlayEnd({ target }: DisplayEvent): void {
    const slot = this.#slots.find(({ front, back }) => front === target || back === target);
    const entry = slot?.entry;
    if (!entry || entry.isLoop) return;
    (target as MmeRender).unload();
    if (--slot.playing <= 0) FrameEventCenter.executeHandler(this, FrameEvent.EFFECT_PLAY_END, entry);
  }

  #onEvent({ data }: DisplayEvent<FrameNotice>): void {
    FrameEventCenter.executeHandler(this, data.frameEventName, data.frameEventParam);
  }

  #onSound({ data }: DisplayEvent<FrameSound>): void {
    SoundUtils.playBattleSound(data.frameEventParam, (this.owner ?? this).hashCode);
  }
}

classes.register('com.GEffect', GEffect);
