/*
 * Builds a unit from nested layers and keeps them in step with the `Sprite` in `owner`. The body
 * lies inside the buff container, which lies inside the skill container, so effects surround the
 * body and all of it rises together. `initialize` takes the containers from the pool, `create`
 * adds the body, position, halo and title, and `renderAction` then advances everything by a frame.
 * Skill effects and buffs are tracked in two lists, which decide what may be added, removed or
 * coloured. Subclasses choose the pictures by overriding `bodyUrl`, `halo` and `title`.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { App } from '#platform/core/App';
import { CConst } from '#platform/core/CConst';
import { classes, type Of, use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { ObjectPool } from '#platform/core/ObjectPool';
import { DSprite } from '#platform/engine/animation/DSprite';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { MotionShadow } from '#platform/engine/animation/MotionShadow';
import type { UnitBody } from '#platform/engine/animation/UnitBody';
import { Point } from '#platform/engine/geometry';
import { Tween } from '#platform/engine/tween/Tween';
import { Player } from '#player/Player';
import { PerformanceLevel, performanceLevel, showsEffects } from '#scene/performance';
import type { Sprite } from '#scene/Sprite';
import type { BuffInfo } from '../BuffInfo';
import { dropBody, groundShadow, takeBody } from './bodies';
import { type EffectEntry, GEffect } from './GEffect';
import { type Effect, UnitGuise } from './UnitGuise';

/** ID in EffectResData. */
const SLOW_EFFECT = 103;
/** Milliseconds. */
const FADE_TIME = 800;

/** IDs of the rows in UpgradeData with halos and titles. */
export const Upgrade = {
  AVATAR_HALO: 1,
  SOLDIER_HALO: 2,
  SOLDIER_TITLE: 3,
  PET_HALO: 6,
  PET_TITLE: 7,
} as const;

/** Animation of a halo or a title. */
export interface Ornament {
  /** Folder with the pictures of the halo or title. */
  res: string | undefined;
  /**
   * Name of the animation to play from that folder.
   */
  action: string;
}

/** Displays a unit in a fight: body with effects, shadow, halo and title. */
export class GUnit extends UnitGuise {
  /**
   * Contains everything that moves up when the unit is in the air. The shadow and the halo stay on the
   * ground.
   */
  readonly contentLayer = new DSprite();
  readonly bodyContainer = new DSprite();
  readonly shadow = groundShadow();
  readonly haloEffect = new MmeRender();
  readonly titleEffect = new MmeRender();
  /**
   * Both containers exist only between `initialize` and `onDestroy`, which returns them to the
   * pool.
   */
  skillEffect: GEffect = undefined!;
  buffEffect: GEffect = undefined!;
  body: UnitBody | undefined;
  motionShadow: MotionShadow | undefined;
  /**
   * Skill effects that are currently added. `#onEffectEnd` uses this list to tell them from buff
   * effects.
   */
  #effects: Effect[] = [];
  /** Buffs whose effect is displayed, newest first. */
  #buffs: BuffInfo[] = [];

  protected override preInitialize(): void {
    this.addChild(this.shadow, this.haloEffect, this.contentLayer);
  }

  protected override initialize(): void {
    super.initialize();
    this.enabled = false;
    this.skillEffect = this.#makeContainer();
    this.buffEffect = this.#makeContainer();
    // The nesting is skill container, buff container, body. Adding the outermost one to
    // `contentLayer` is enough to lift all three.
    this.skillEffect.setCentreLayer(this.buffEffect);
    this.buffEffect.setCentreLayer(this.bodyContainer);
    this.contentLayer.addChild(this.skillEffect, this.titleEffect);
  }

  #makeContainer(): GEffect {
    const container = ObjectPool.pop(GEffect);
    container.initialize(this.owner);
    // Passes events of the container on to this unit. Both containers share one handler for the
    // end of an effect.
    FrameEventCenter.addEventProxy(container, this);
    FrameEventCenter.addEventHandler(container, FrameEvent.EFFECT_PLAY_END, this.#onEffectEnd, this);
    return container;
  }

  override create(): void {
    // Needs an owner. The body is created first, and a repeated call replaces it, because
    // `createBody` destroys the old one.
    super.create();
    this.createBody();
    this.shadow.source = ConstD.getHeroShadowUrl('player_shadow');
    const { x, y, z } = this.owner!;
    this.updateXY(x, y, z);
    this.updateHaloEffect();
    this.updateTitleEffect();
  }

  protected override onDestroy(): void {
    this.destroyBody();
    Tween.stop(this);
    for (const container of [this.skillEffect, this.buffEffect]) {
      // The proxy has to go before the container enters the pool, or the events of its next user
      // would still reach this unit.
      FrameEventCenter.removeEventProxy(container);
      container.dispose();
      ObjectPool.push(container);
    }
    FrameEventCenter.clearTargetEvent(this);
    this.motionShadow?.dispose();
    ObjectPool.push(this.motionShadow);
    this.motionShadow = undefined;
    this.haloEffect.unload();
    this.titleEffect.unload();
    // `initialize` doesn't reset the lists or the height, so they have to be emptied here before
    // the object is used again.
    this.#effects = [];
    this.#buffs = [];
    this.contentLayer.y = 0;
    super.onDestroy();
  }

  /** Returns the folder with the body's pictures, or an empty string if there is none. */
  protected bodyUrl(): string {
    return ConstD.getHeroGuiseUrl(this.owner?.heroResCfg?.res);
  }

  protected createBody(): void {
    this.destroyBody();
    const url = this.bodyUrl();
    // An empty URL leaves the unit without a body. The other methods allow for that with their
    // defaults.
    if (url) takeBody(this, url, true);
  }

  protected destroyBody(): void {
    dropBody(this);
  }

  /** Changes the pictures of the body. The current action continues at the same frame. */
  protected changeOutfit(render: MmeRender | undefined, url: string): void {
    // Does nothing without a new URL, before the first pictures are set, or if the same pictures
    // are already displayed, so repeated calls don't restart a load.
    if (!url || !render?.url || render.url === url) return;
    render.load(
      url,
      render.getCurActionName() || 'C_idle',
      this.owner?.direction,
      render.curFrame,
      render.getLoop(),
      true,
    );
  }

  override get isLoaded(): boolean {
    // A unit without a body counts as loaded, because there is nothing to wait for.
    return this.body?.isResComplete ?? true;
  }

  override renderAction(): void {
    if (this.body?.isResComplete) this.body.renderAction();
    // A frame event may have removed the unit and destroyed this object.
    if (this.isDispose) return;
    this.skillEffect.renderAction();
    this.buffEffect.renderAction();
    // A halo or title without a URL has nothing loaded and is skipped.
    for (const render of this.ornaments()) if (render.url) render.manualEnterFrame();
  }

  protected ornaments(): readonly MmeRender[] {
    // The renders that `renderAction` advances. A subclass with more of them can extend the list.
    return [this.haloEffect, this.titleEffect];
  }

  override playAction(
    action: string,
    direction = 0,
    loop = false,
    callback?: Handler | null,
    owner?: unknown,
    values?: readonly unknown[] | null,
  ): void {
    this.body?.playAction(action, this.#facing(direction), loop, callback, owner, values);
  }

  override endAction(): void {
    // Tells the handlers on the body that the action was interrupted. It doesn't choose a
    // following action.
    if (this.body) FrameEventCenter.executeHandler(this.body, FrameEvent.ACTION_INTERRUPT);
  }

  override hasActionByName(action: string): boolean {
    return this.body?.hasActionByName(action) ?? false;
  }

  override getTotalFrameByActionName(action: string): number {
    return this.body?.getTotalFrameByActionName(action) ?? 0;
  }

  override getRefPoint(name: string): Point {
    return this.body?.getUnitRefPoint(name) ?? new Point();
  }

  #facing(direction: number): number {
    // Direction 0 means that none was given: 0 with an owner facing 3 gives 3, while 5 stays 5.
    // Without an owner the result is 0.
    return direction || this.owner?.direction || 0;
  }

  /** Unused in this project, but kept for extensions. */
  get flyHeight(): number {
    return this.contentLayer.y;
  }

  override updateXY(x: number, y: number, z: number): void {
    super.updateXY(x, y, z);
    // z is used directly as the y of the layer, so z = -40 puts the content at y -40 while the
    // shadow and the halo stay where they are.
    if (this.contentLayer.y !== z) this.contentLayer.y = z;
  }

  override updateDirection(direction: number): void {
    this.body?.updateDirction(direction);
    // Buff effects turn with the unit. Skill effects keep the direction they got in
    // `playSkillEffect`.
    this.buffEffect.updateDirection(direction);
  }

  override onGuiseReady(): void {
    super.onGuiseReady();
    this.showUI();
  }

  override updateUIPosition(): void {
    const { x, y } = this.getRefPoint('D_HPSite');
    // With `D_HPSite` at (5, -120), the title is at (5, -130). The point comes from the body, so
    // the position is only meaningful once there is one.
    this.titleEffect.position.set(x, y - 10);
  }

  override showUI(): void {
    this.haloEffect.visible = this.titleEffect.visible = this.shadow.visible = true;
  }

  override hideUI(): void {
    this.haloEffect.visible = this.titleEffect.visible = this.shadow.visible = false;
    this.hideHp();
  }

  override disappear(): void {
    // Stops running tweens first, so that they don't compete with the fading. The unit still
    // exists afterwards and has to be destroyed separately.
    Tween.stop(this);
    Tween.on(this).to({ alpha: 0 }, FADE_TIME);
  }

  /** Starts the trail behind a charging unit. The WeChat version has no trails. */
  override startCharge(): void {
    if (App.isWxGame) return;
    // The trail is created at the first charge and kept for later ones until `onDestroy`, so these
    // settings are made once.
    if (!this.motionShadow) {
      this.motionShadow = ObjectPool.pop(MotionShadow);
      this.motionShadow.initialize(this);
      this.motionShadow.fadeTime = 400;
      this.motionShadow.gap = 15;
    }
    this.motionShadow.start();
  }

  override stopCharge(): void {
    this.motionShadow?.stop();
  }

  // Halo and title

  protected halo(): Ornament | undefined {
    // Subclasses override this. With undefined, `showOrnament` just removes the current picture.
    return undefined;
  }

  protected title(): Ornament | undefined {
    return undefined;
  }

  override updateHaloEffect(): void {
    // If the owner shows no halo, this leaves the render as it is.
    if (this.owner?.isShowHalo) showOrnament(this.haloEffect, this.halo());
  }

  override updateTitleEffect(): void {
    if (this.owner?.isShowTitle) showOrnament(this.titleEffect, this.title());
  }

  // Effects

  override addSkillEffect(effect: Effect, visible = true): void {
    // Compares objects, not IDs. Two copies of the same row count as different effects and can run
    // at the same time.
    if (this.#effects.includes(effect)) return;
    this.#effects.push(effect);
    this.skillEffect.addEffect(effect, visible);
  }

  override playSkillEffect(effect: Effect, direction = 0, x = 0, y = 0, loop = false): void {
    this.skillEffect.playEffect(effect, this.#facing(direction), x, y, loop);
  }

  override removeSkillEffect(effect: Effect): void {
    const index = this.#effects.indexOf(effect);
    // An effect that was already removed is ignored, so its end is reported to the buff at most
    // once.
    if (index < 0) return;
    this.#effects.splice(index, 1);
    this.skillEffect.removeEffect(effect);
    const { xbuff } = effect;
    // Cleared before the owner is told, so the effect no longer refers to the buff if that call
    // leads back here.
    effect.xbuff = undefined;
    if (xbuff) this.owner?.buff?.playAddBuffEffectEnd(xbuff);
  }

  #onEffectEnd({ effectResCfg }: EffectEntry): void {
    if (this.#effects.includes(effectResCfg)) this.removeSkillEffect(effectResCfg);
    else this.buffEffect.removeEffect(effectResCfg);
  }

  override addBuffEffect(info: BuffInfo): void {
    const row = Data.getItem('EffectResData', info.buffCfg?.buffResCfg.buffEffectId ?? 0);
    if (!row || this.#buffs.includes(info)) return;
    // Each buff gets its own copy, because `removeBuffEffect` compares objects to find out whose
    // colour the body has.
    const effect: Effect = Data.cloneEffectCfg(row);
    info.effectResCfg = effect;
    // The newest buff goes to the front, so the search for a remaining colour finds the latest one
    // first.
    this.#buffs.unshift(info);
    if (effect.res) {
      this.buffEffect.addEffect(effect);
      // Loops, because the effect lasts until the buff is removed.
      this.buffEffect.playEffect(effect, this.owner!.direction, 0, 0, true);
    }
    if (effect.color) this.body?.updateColorTransform(effect);
  }

  override removeBuffEffect(info: BuffInfo): void {
    const index = this.#buffs.indexOf(info);
    if (index < 0) return;
    this.#buffs.splice(index, 1);
    const effect = info.effectResCfg!;
    if (effect.res) this.buffEffect.removeEffect(effect);
    // Only the buff that currently colours the body may change the colour. If A and then B colour
    // it, removing A changes nothing, while removing B brings back the colour of A. Without
    // another coloured buff, the colour is cleared.
    if (!effect.color || this.body?.colorInfo !== effect) return;
    const next = this.#buffs.find(({ effectResCfg }) => effectResCfg?.color)?.effectResCfg;
    if (next) this.body.updateColorTransform(next);
    else this.body.clearColorTransform();
  }

  protected playOnce(effectId: number, visible: boolean): void {
    const row = Data.getItem('EffectResData', effectId);
    if (!row) return;
    const effect: Effect = Data.cloneEffectCfg(row);
    // The effect must be in `#effects` before it plays, so that `#onEffectEnd` recognises it and
    // removes it. An unknown ID plays nothing.
    this.addSkillEffect(effect, visible);
    this.playSkillEffect(effect);
  }

  override playSlowEffect(): void {
    // At the lowest performance level, the effect is still added and played, but as invisible.
    this.playOnce(SLOW_EFFECT, performanceLevel() !== PerformanceLevel.LOW);
  }

  /** Whether the performance level allows the effects of this unit. */
  protected get effectVisible(): boolean {
    return showsEffects(this.owner?.prid ?? 0);
  }
}

/** Replaces the displayed halo or title. */
export function showOrnament(render: MmeRender, ornament: Ornament | undefined): void {
  // Unloads first, so that a missing ornament or an empty folder leaves nothing displayed.
  render.unload();
  if (ornament?.res) {
    render.load(ConstD.getSkillEffectUrl(ornament.res), ornament.action, CConst.DIRCTION_RIGHT, 0, true);
  }
}

/**
 * Returns the halo or title that a unit gets at this level. `row` is the ID in UpgradeData. If the player has
 * selected the appearance of a different level, `imageId` is that level.
 */
export function upgradeOrnament(row: number, imageId = 0, level = 0): Ornament {
  // Levels start at 1 and the array at 0. Level 5 without an `imageId` reads index 4, and with
  // `imageId` 2 it reads index 1. If both are 0, index -1 finds nothing and `res` is undefined, so
  // no ornament appears.
  return { res: Data.getItem('UpgradeData', row)?.data?.[(imageId || level) - 1]?.res, action: 'idle' };
}

/** Returns the ID of the title that a player wears, or 0. */
export function wornTitle(owner: Sprite): number {
  // The title of the player's own unit comes from `Player`. For others, it comes from their agent
  // in the scene, and without an agent the result is 0.
  const worn = owner.hold
    ? Player.in?.titleId
    : (owner.scene?.getAgentByRid(owner.prid) as Of<'CityAgent'> | undefined)?.titleId;
  return worn ?? 0;
}

export function titleOrnament(titleId: number): Ornament | undefined {
  const title = use('TitleCon')?.getTitleInfoById(titleId);
  // An unknown title gives undefined, which `showOrnament` treats as no title.
  return title && { res: title.effectRes, action: title.effectActionName };
}

classes.register('com.GUnit', GUnit);
