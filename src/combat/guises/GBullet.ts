import type { Effect as PixiEffect } from 'pixi.js';
import { ConstD } from '#data/ConstD';
import type { EffectResData } from '#data/tables';
import { CConst } from '#platform/core/CConst';
import { classes, isA } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { DSprite } from '#platform/engine/animation/DSprite';
import type { FrameMove, FrameNotice, FrameSound } from '#platform/engine/animation/FrameArt';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayEvent } from '#platform/engine/events';
import { showsEffects } from '#scene/performance';
import { SoundUtils } from '#ui/SoundUtils';
import { shakeMap } from '../shake';
import { BulletGuise } from './BulletGuise';

/** Displays a bullet with two animations: one in front of the units, and one behind them. */
export class GBullet extends BulletGuise {
  readonly front = new DSprite();
  readonly back = new DSprite();
  #renders: MmeRender[] = [];
  #effect: EffectResData | undefined;
  /** Animations that are still playing. */
  readonly #playing = new Set<MmeRender>();

  protected override preInitialize(): void {
    for (const layer of [this.front, this.back]) layer.touchEnabled = layer.touchChildren = false;
  }

  override create(): void {
    super.create();
    const { owner } = this;
    if (!owner?.effectResCfg) return;
    this.addEffect(owner.effectResCfg, showsEffects(owner.prid));
    this.playEffect(owner.right ? CConst.DIRCTION_RIGHT : CConst.DIRCTION_LEFT, owner.x, owner.y);
  }

  /** Loads the bullet's animations. PixiJS calls the same method to add masks and filters. */
  override addEffect(effect: EffectResData | PixiEffect, visible = true): void {
    if ('pipe' in effect) {
      super.addEffect(effect);
      return;
    }
    this.stopEffect();
    this.#effect = effect;
    if (!this.#renders.length) this.#renders = [this.#makeRender(this.front), this.#makeRender(this.back)];
    const url = ConstD.getSkillEffectUrl(effect.res);
    for (const [render, action] of this.#halves()) {
      render.visible = visible;
      if (action) render.load(url, action, CConst.DIRCTION_RIGHT, 0, false, true);
    }
  }

  playEffect(direction: number, x: number, y: number, loop = false): void {
    this.updateXY(x, y, 0);
    for (const [render, action] of this.#halves()) {
      if (!action) continue;
      this.#playing.add(render);
      render.gotoAction(action, direction, 0, loop);
    }
  }

  stopEffect(): void {
    this.#effect = undefined;
    this.#playing.clear();
    for (const render of this.#renders) render.unload();
  }

  override get isLoaded(): boolean {
    for (const render of this.#playing) if (!render.isResComplete) return false;
    return true;
  }

  override renderAction(): void {
    for (const render of this.#renders) if (render.isResComplete) render.manualEnterFrame();
  }

  override updateXY(x: number, y: number, _z: number): void {
    for (const layer of [this.front, this.back]) {
      if (layer.x !== x) layer.x = x;
      if (layer.y !== y) layer.y = y;
    }
  }

  /** Unused in this project, but kept for extensions. */
  get flyHeight(): number {
    return this.#renders[0]?.y ?? 0;
  }

  /**
   * Adds the front and the back animation to layers of the map. If the bullet and its caster have the same y,
   * the front animation covers the caster, and the caster covers the back animation.
   */
  setParentLayer(frontParent: DisplayContainer, backParent: DisplayContainer): void {
    const caster = this.owner?.scene?.getSpriteByEid(this.owner.castereid);
    const depth = (isA(caster, 'Role') && caster.guise?.getNewDepth()) || 0;
    this.front.depth = depth;
    this.back.depth = -depth;
    frontParent.addChild(this.front);
    backParent.addChild(this.back);
  }

  /**
   * Returns the front and the back animation with their actions. Without a folder of pictures, the actions are
   * undefined, because the fight would wait forever for the end of these animations.
   */
  #halves(): [render: MmeRender, action: string | undefined][] {
    const [front, back] = this.#renders;
    const { res, frontAction, backAction } = this.#effect ?? {};
    return [
      [front, res ? frontAction : undefined],
      [back, res ? backAction : undefined],
    ];
  }

  #makeRender(layer: DSprite): MmeRender {
    const render = ObjectPool.pop(MmeRender);
    render.needPreloadTexture = true;
    render.addListener(RenderEvent.RENDER_PLAY_END, this.#onPlayEnd, this);
    render.addListener(RenderEvent.RENDER_FRAME_MOVE, this.#onMove, this);
    render.addListener(RenderEvent.RENDER_FRAME_EVENT, this.#onEvent, this);
    render.addListener(RenderEvent.RENDER_FRAME_SOUND, this.#onSound, this);
    layer.addChild(render);
    return render;
  }

  #onMove({ target, data }: DisplayEvent<FrameMove>): void {
    const carrier = this.#renders[this.#effect?.frontAction ? 0 : 1];
    if (target === carrier) this.moveBullet(data.offsetx, data.offsety);
  }

  #onEvent({ data }: DisplayEvent<FrameNotice>): void {
    const { frameEventName, frameEventParam } = data;
    if (frameEventName === FrameEvent.HIT) this.owner?.bulletHit();
    else if (frameEventName === FrameEvent.PLAY_SHAKE) shakeMap(this.owner?.scene, frameEventParam);
  }

  #onSound({ data }: DisplayEvent<FrameSound>): void {
    if (this.owner) SoundUtils.playBattleSound(data.frameEventParam, this.owner.hashCode);
  }

  #onPlayEnd({ target }: DisplayEvent): void {
    const render = target as MmeRender;
    render.unload();
    if (this.#playing.delete(render) && !this.#playing.size) this.owner?.onBulletEffectEnd();
  }

  /** Removes the animations from the map, but keeps them for the next bullet. */
  protected override onDestroy(): void {
    this.stopEffect();
    this.front.removeFromParent();
    this.back.removeFromParent();
    super.onDestroy();
  }
}

classes.register('com.GBullet', GBullet);
