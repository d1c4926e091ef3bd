import type { Container, Effect as PixiEffect } from 'pixi.js';
import type { EffectResData } from '#data/tables';
import { App } from '#platform/core/App';
import { classes, isA, type Of } from '#platform/core/classes';
import { onPhase } from '#platform/core/frame';
import { ObjectPool } from '#platform/core/ObjectPool';
import { TimerManager } from '#platform/core/TimerManager';
import { DSprite } from '#platform/engine/animation/DSprite';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayObject } from '#platform/engine/displayed';
import { Shape } from '#platform/engine/Shape';
import { Tween } from '#platform/engine/tween/Tween';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { UI } from '#ui/UI';
import type { BaseGuise } from '../BaseGuise';
import { EnterType } from '../constants';
import type { Scene } from '../Scene';
import { STEP_TIME } from '../steps';
import { BaseMapLayer } from './BaseMapLayer';
import { keepGround, layGround } from './formerGround';
import { Glide } from './Glide';

/** Numbers of the layers that are still shown while a full-screen window is open. */
const BACKGROUND = [1, 2, 3, 5];
const BEHIND_FIGURES = [1, 2, 3];
/** Number of the layer that accepts taps on the ground. */
export const GROUND = 3;
/** Numbers of the layers in which only the objects accept taps. */
const WITH_TOUCHABLES = [4, 7];

export const FIGURES = 4;
/** Number of the layer with the colour mask. */
const MASKED = 10;
/** Number of the layer in front of the figures. */
const IN_FRONT = 9;
/** Distance in pixels by which the colour mask extends beyond the map. The pictures of the ground are larger than the map. */
const BEYOND = 250;

/**
 * Numbers of the layers for bullets, one in front of the figures and one behind them. The key is the bullet's
 * `enterType`. Bullets of the type 3 are above the map, and all others are among the figures.
 */
const BULLET_LAYERS: Readonly<Record<number, readonly [front: number, back: number]>> = {
  1: [IN_FRONT, 8],
  2: [12, 11],
};

/** Copy of a row in EffectResData. Each copy is displayed once. */
export type Effect = EffectResData & { uid: number };

/**
 * Milliseconds by which all movements are displayed later, so that small delays of a step aren't noticeable.
 */
const DISPLAY_DELAY = 7;

const gliding = new Set<BaseMapView>();
onPhase('tweens', now => {
  for (const view of gliding) view.glideOn(now);
});

/**
 * Displays the map of a scene. Consists of layers that scroll at different speeds, and the figures between
 * them.
 */
export class BaseMapView extends DisplayContainer {
  /** Scene to which the map belongs. Undefined after the player has left the map. */
  owner: Scene | undefined;
  layers: Record<number, BaseMapLayer> = {};
  /** Layers from back to front. */
  layerList: BaseMapLayer[] = [];
  /** Container for effects that are behind or in front of all figures. */
  effectContainer: Of<'GEffect'> | undefined;
  avatarContainer: DisplayContainer = new DisplayContainer();
  /** Layer above the map. */
  uiLayer: DisplayContainer | undefined;
  sceneColorMask: Shape | undefined;
  isExit = true;
  isDestroy = false;
  readonly #glide = new Glide();
  /** Time at which the movement to the latest positions begins, in milliseconds of the engine's clock. */
  #begun = 0;
  /** Duration of the movement to the latest positions, in milliseconds. */
  #length = STEP_TIME;
  #hasStepped = false;

  constructor(scene: Scene) {
    super();
    this.owner = scene;
    this.touchEnabled = false;
    this.width = App.desginWidth;
    this.height = scene.mapHeight;
    this.initMap();
  }

  protected get layerClass(): typeof BaseMapLayer {
    return BaseMapLayer;
  }

  protected get mapLayerIndexs(): readonly number[] {
    return [1, 2, 3, 10, 11, 6, 8, 4, 9, 7, 5, 12];
  }

  /** Objects in other layers that have to move exactly like the figures. */
  protected get marks(): readonly Container[] {
    return [];
  }

  protected initMap(): void {
    for (const index of this.mapLayerIndexs) {
      const layer = new this.layerClass(this.owner!, index);
      layer.touchEnabled = index === GROUND;
      layer.touchChildren = WITH_TOUCHABLES.includes(index);
      this.layers[index] = layer;
      this.layerList.push(layer);
      this.addChild(layer);
    }
    this.uiLayer = LayerManager.getLayer(Layer.MAP_EFFECT);
    this.avatarContainer.touchEnabled = false;
    const GEffect = classes.find('GEffect');
    const figures = this.layers[FIGURES];
    if (!GEffect) {
      figures.addChild(this.avatarContainer);
      return;
    }
    const effects = ObjectPool.pop(GEffect);
    effects.initialize();
    effects.setCentreLayer(this.avatarContainer);
    figures.addChild(effects);
    this.effectContainer = effects;
    FrameEventCenter.addEventProxy(effects, this);
    FrameEventCenter.addEventHandler(effects, FrameEvent.EFFECT_PLAY_END, this.onSceneEffectEnd, this);
  }

  /** Unused in this project, but kept for extensions. */
  getLayerByIndex(index: number): BaseMapLayer | undefined {
    return this.layers[index];
  }

  /** Keeps the pictures of the ground visible until the map of the next round has loaded. */
  handOverGround(): void {
    keepGround(this, this.#ground);
  }

  get #ground(): BaseMapLayer[] {
    return this.layerList.filter(({ layerIndex }) => BEHIND_FIGURES.includes(layerIndex));
  }

  // Life cycle

  /** Starts to load the pictures of the map. */
  readyMapRes(): void {
    for (const layer of this.layerList) layer.showBg();
  }

  enterMap(): void {
    this.isExit = false;
    gliding.add(this);
    layGround(this, this.#ground);
    this.onEnteredMap();
  }

  protected onEnteredMap(): void {
    this.owner?.onEnteredMap();
  }

  exitMap(): void {
    this.isExit = true;
    gliding.delete(this);
    this.#glide.clear();
    for (const layer of this.layerList) layer.hideBg();
    this.owner?.onLeftMap();
    this.owner = undefined;
  }

  /** While a full-screen window is open, hides everything except the background. */
  updateSceneState(): void {
    this.visible = true;
    const { hasFullUI } = UI.in;
    for (const layer of this.layerList) {
      if (!BACKGROUND.includes(layer.layerIndex)) layer.visible = !hasFullUI;
    }
  }

  override destroy(): void {
    if (this.isDestroy) return;
    this.isDestroy = true;
    this.onDestroy();
  }

  protected onDestroy(): void {
    gliding.delete(this);
    this.#glide.clear();
    const effects = this.effectContainer;
    if (effects) {
      FrameEventCenter.removeEventHandler(effects, FrameEvent.EFFECT_PLAY_END, this.onSceneEffectEnd, this);
      FrameEventCenter.removeEventProxy(effects);
      effects.dispose();
      ObjectPool.push(effects);
    }
    FrameEventCenter.clearTargetEvent(this);
    Tween.stop(this);
    if (this.sceneColorMask) Tween.stop(this.sceneColorMask.clear());
    for (const layer of this.layerList) layer.destroy();
    this.removeChildren();
    this.avatarContainer.removeChildren();
    this.effectContainer = this.sceneColorMask = this.uiLayer = undefined;
    this.layers = {};
    this.layerList = [];
    this.removeFromParent();
  }

  // Steps and frames

  onEnterFrame(_dt: number): void {
    const { owner } = this;
    const glide = this.#glide;
    if (!owner) return;
    for (const layer of this.layerList) layer.update(owner.camera);
    if (this.isExit) return;
    this.effectContainer?.renderAction();
    this.relayout();
    if (!this.stage) return;
    for (const layer of this.layerList) glide.follow(layer);
    for (const figure of this.avatarContainer.children) {
      if (figure instanceof DSprite) glide.follow(figure);
      // `contentLayer` moves up and down when the figure is in the air.
      if (isA(figure, 'GUnit')) glide.follow(figure.contentLayer);
    }
    for (const mark of this.marks) glide.follow(mark);
    glide.endStep();
    this.#length = owner.isSlowRate ? STEP_TIME * owner._slowFrame : STEP_TIME;
    this.#hasStepped = true;
  }

  /** Displays the movements between two steps. Called in each frame. */
  glideOn(now: number): void {
    if (this.#hasStepped) {
      this.#hasStepped = false;
      const time = TimerManager.getLastCycleTime(this.owner?.hashCode ?? 0);
      this.#begun = (time < 0 ? now : time) + DISPLAY_DELAY;
    }
    this.#glide.draw(Math.min(1, (now - this.#begun) / this.#length));
  }

  /** Sorts the figures by their vertical position, so that those in front cover those behind them. */
  relayout(): void {
    sortFigures(this.avatarContainer);
  }

  // Figures and effects

  /** Adds the object that displays a sprite to its layer. Returns false if there is no such object. */
  addGuise(guise: BaseGuise | undefined): boolean {
    const owner = guise?.owner;
    if (!guise || !owner) return false;
    const { $className, enterType } = owner;
    const isCompanion = $className === 'Pet' || $className === 'Peri';
    if ($className === 'Bullet') {
      if (isA(guise, 'GBullet')) this.#addBullet(guise, enterType);
    } else if (isCompanion && enterType === EnterType.SCREEN) this.layers[IN_FRONT].addChild(guise);
    else if (isCompanion && enterType === EnterType.SCREEN_TOP) this.uiLayer?.addChild(guise);
    else this.avatarContainer.addChild(guise);
    return true;
  }

  #addBullet(guise: Of<'GBullet'>, enterType: number): void {
    const [front, back] = BULLET_LAYERS[enterType] ?? [];
    const parent = enterType === 3 ? this.uiLayer : this.avatarContainer;
    guise.setParentLayer(this.layers[front] ?? parent, this.layers[back] ?? parent);
  }

  /** Adds a view behind all effects and figures. */
  addOtherUI(view: DisplayObject): void {
    this.layers[FIGURES].addChildAt(view, 0);
  }

  removeOtherUI(view: DisplayObject): void {
    view.removeFromParent();
  }

  /** Unused in this project, but kept for extensions. */
  setChildrenIndex(child: DisplayObject | undefined, index: number): boolean {
    const parent = child?.parent as DisplayContainer | null | undefined;
    if (!child || !parent || index >= parent.children.length) return false;
    parent.setChildIndex(child, index);
    return true;
  }

  /**
   * Adds an effect behind or in front of all figures. PixiJS calls the same method to add masks and filters.
   */
  override addEffect(effect: Effect, visible?: boolean): void;
  override addEffect(effect: PixiEffect): void;
  override addEffect(effect: Effect | PixiEffect, visible = true): void {
    if ('pipe' in effect) super.addEffect(effect);
    else this.effectContainer?.addEffect(effect, visible);
  }

  playEffect(effect: Effect, direction: number, x = 0, y = 0): void {
    this.effectContainer?.playEffect(effect, direction, x, y);
  }

  override removeEffect(effect: Effect | PixiEffect): void {
    if ('pipe' in effect) super.removeEffect(effect);
    else this.effectContainer?.removeEffect(effect);
  }

  protected onSceneEffectEnd({ effectResCfg }: { effectResCfg: Effect }): void {
    this.removeEffect(effectResCfg);
  }

  // Colour mask

  updateSceneColorMask(color: number): void {
    if (!this.sceneColorMask) {
      this.sceneColorMask = new Shape();
      this.sceneColorMask.touchEnabled = false;
      this.sceneColorMask.alpha = 0;
      this.layers[MASKED]?.addChildAt(this.sceneColorMask, 0);
    }
    const { width, height } = this;
    this.sceneColorMask
      .clear()
      .beginFill(color)
      .drawRect(-BEYOND, -BEYOND, width + 2 * BEYOND, height + 2 * BEYOND);
  }

  setSceneColorMask(color: number, alpha = 0, seconds = 0.5): void {
    if (this.isDestroy) return;
    this.updateSceneColorMask(color);
    const mask = this.sceneColorMask!;
    Tween.stop(mask);
    Tween.on(mask).to({ alpha }, seconds * 1000);
  }
}

export type Figure = { y: number; depth?: number; hashCode: number };

function inOrder(a: Figure, b: Figure): number {
  return a.y - b.y || (a.depth ?? 0) - (b.depth ?? 0) || a.hashCode - b.hashCode;
}

/**
 * Sorts the figures in a container. Only changes the order if necessary, because PixiJS has to update its
 * render instructions after each change.
 */
export function sortFigures(container: DisplayContainer, compare = inOrder): void {
  const children = container.children as unknown as Figure[];
  for (let i = 1; i < children.length; i++) {
    if (compare(children[i - 1], children[i]) <= 0) continue;
    children.sort(compare);
    const group = container.renderGroup ?? container.parentRenderGroup;
    if (group) group.structureDidChange = true;
    return;
  }
}

classes.register('BaseMapView', BaseMapView);
