import { CConst } from '../core/CConst';
import { classes } from '../core/classes';
import { GameLog, guarded } from '../core/log';
import { ObjectPool } from '../core/ObjectPool';
import { Animator } from '../engine/animation/Animator';
import { MmeRender } from '../engine/animation/MmeRender';
import { RenderEvent } from '../engine/animation/RenderEvent';
import type { DisplayContainer } from '../engine/DisplayContainer';
import { screen } from '../engine/screen';
import type { Image } from '../kit/Image';
import type { ListCollection } from '../kit/ListCollection';
import { UIImage } from '../kit/UIImage';
import { GCManager } from '../resources/GCManager';
import { ResManager } from '../resources/ResManager';
import { Layer, LayerManager } from './LayerManager';

type Source = Image['source'] | null;

/** Positions on the stage, as fractions of its width and height. */
const ANCHORS = new Map([
  ['LT', [0, 0]],
  ['MT', [0.5, 0]],
  ['RT', [1, 0]],
  ['LM', [0, 0.5]],
  ['RM', [1, 0.5]],
  ['LB', [0, 1]],
  ['MB', [0.5, 1]],
  ['RB', [1, 1]],
]);
const MIDDLE = [0.5, 0.5];

/** Plays effects in windows and over scenes, and counts the resources of windows so that they can be released. */
export class RenderUtils {
  /** Speed class of the device. 1 means that the device is too slow to play effects in windows. */
  static runtimeType: number | undefined;

  /**
   * Sources of the images that each owner shows, by the hash code of the owner. The references to images are weak,
   * because windows inside a removed window are never destroyed.
   */
  private static readonly _imageMap = new Map<
    number,
    Map<number, { image: WeakRef<Image>; source?: Source }>
  >();
  /** Releases the pictures of images that no longer exist. */
  static readonly #gone = new FinalizationRegistry<[owner: number, image: number]>(([owner, image]) => {
    const images = RenderUtils._imageMap.get(owner);
    GCManager.unuse(owner, images?.get(image)?.source);
    images?.delete(image);
    if (!images?.size) RenderUtils._imageMap.delete(owner);
  });
  /** Number of owners that use each resource group. */
  private static readonly _groups = new Map<string, number>();
  private static readonly _residents = GCManager.residents;
  /** Name of the group that contains each resource, by the resource's name. */
  private static _groupNames: Map<string, string> | undefined;

  /** Plays an effect inside a window. To reuse the returned renderer, pass it as `player` in the next call. */
  static playUIEffect(
    parent: DisplayContainer | undefined | null,
    player: MmeRender | undefined | null,
    url: string | undefined,
    action: string | undefined,
    times = 0,
    loop = false,
  ): MmeRender | undefined {
    if (!parent || !url || !action) return player ?? undefined;
    if (player && player.url !== url) player.unload();
    const effect = player ?? ObjectPool.pop(MmeRender);
    if (RenderUtils.runtimeType === 1) return effect;

    effect.load(url, action, CConst.DIRCTION_RIGHT, 0, loop);
    effect.touchEnabled = effect.touchChildren = false;
    if (!effect.parent) parent.addChild(effect);
    effect.playAction(action, CConst.DIRCTION_RIGHT, times || (loop ? 0 : 1), loop);
    return effect;
  }

  /**
   * Plays an effect once over the scene, at a position such as "LT" (top left) or "RB" (bottom right). Any other text
   * means the centre.
   */
  static playSceneEffect(
    url: string | undefined,
    action: string | undefined,
    layer: number = Layer.SCENE_EFFECT,
    anchor = 'M',
    offsetX = 0,
    offsetY = 0,
    removeAtEnd = true,
    callback?: (() => unknown) | null,
    owner?: unknown,
  ): MmeRender | undefined {
    if (!url || !action) return undefined;
    const effect = ObjectPool.pop(MmeRender);
    if (removeAtEnd || callback) {
      effect.addOnceListener(RenderEvent.RENDER_PLAY_END, () => {
        if (callback) guarded(callback, owner);
        if (removeAtEnd) effect.dispose();
      });
    }
    const [across, down] = ANCHORS.get(anchor) ?? MIDDLE;
    effect.x = (screen.stage?.stageWidth ?? 0) * across + offsetX;
    effect.y = (screen.stage?.stageHeight ?? 0) * down + offsetY;
    effect.touchEnabled = effect.touchChildren = false;
    LayerManager.addLayer(layer, effect);
    effect.load(url, action, CConst.DIRCTION_RIGHT);
    effect.playAction(action, CConst.DIRCTION_RIGHT);
    return effect;
  }

  /**
   * Plays an animated figure in a window. The figure's files are in a folder below `address`. To reuse the returned
   * animator, pass it in the next call.
   */
  static playAnimatorUrl(
    parent: DisplayContainer | undefined | null,
    animator: Animator | undefined | null,
    id: string | undefined,
    armature: string,
    action: string | undefined,
    address: string | undefined,
    loop = false,
    starts = true,
    flag = false,
    skipsWeakDevices = true,
  ): Animator | undefined {
    if (!parent || !id || !action || !address) return animator ?? undefined;
    const figure = animator ?? new Animator();
    if (skipsWeakDevices && RenderUtils.runtimeType === 1) return figure;
    showFigure(parent, figure);
    if (figure.resId === id && figure.address === address) figure.play(armature, action, loop);
    else figure.load(id, armature, action, address, loop, starts, flag);
    return figure;
  }

  /** Works like `playAnimatorUrl`, but with a figure from a resource group, and also on the slowest devices. */
  static playAnimatorGroup(
    parent: DisplayContainer | undefined | null,
    animator: Animator | undefined | null,
    id: string | undefined,
    armature: string,
    action: string | undefined,
    group: string | undefined,
    loop = false,
    starts = true,
    flag = false,
  ): Animator | undefined {
    if (!parent || !id || !action || !group) return animator ?? undefined;
    const figure = animator ?? new Animator();
    showFigure(parent, figure);
    if (figure.resId === id && figure.group === group) figure.play(armature, action, loop);
    else figure.load(id, armature, action, group, loop, starts, flag);
    return figure;
  }

  /**
   * Replaces the content of a collection with a copy of the list. Unused in this project, but kept for extensions.
   */
  static replaceAll<T>(collection: ListCollection<T> | undefined | null, list?: readonly T[] | null): void {
    collection?.replaceAll(list);
  }

  /** Shows a picture that is released together with its owner. */
  static renderImage(owner: number, image: Image | undefined | null, source?: Source): void {
    GameLog.assert(image, '无法对空的image设置资源');
    if (!image) return;
    if (image instanceof UIImage) {
      image.source = source;
      return;
    }
    let images = RenderUtils._imageMap.get(owner);
    if (!images) {
      images = new Map();
      RenderUtils._imageMap.set(owner, images);
    }
    const known = images.get(image.hashCode);
    GCManager.unuse(owner, known?.source);
    image.source = source;
    GCManager.use(owner, source);
    if (known) {
      known.source = source;
      return;
    }
    images.set(image.hashCode, { image: new WeakRef(image), source });
    RenderUtils.#gone.register(image, [owner, image.hashCode]);
  }

  static disposeImage(owner: number): void {
    const images = RenderUtils._imageMap.get(owner);
    RenderUtils._imageMap.delete(owner);
    for (const { image, source } of images?.values() ?? []) {
      GCManager.unuse(owner, source);
      const shown = image.deref();
      if (shown) shown.source = undefined;
    }
  }

  static retainResourceList(owner: number, groups?: readonly string[] | null): void {
    for (const group of groups ?? []) {
      GameLog.debug('加载ui资源组：', group);
      GCManager.use(owner, group);
      RenderUtils._groups.set(group, (RenderUtils._groups.get(group) ?? 0) + 1);
    }
  }

  static releaseResourceList(owner: number, groups?: readonly string[] | null): void {
    for (const group of groups ?? []) {
      GameLog.debug('销毁ui资源组：', group);
      GCManager.unuse(owner, group);
      RenderUtils._groups.set(group, Math.max(0, (RenderUtils._groups.get(group) ?? 0) - 1));
    }
  }

  /** Unused in this project, but kept for extensions. */
  static isGroupLoaded(group: string): boolean {
    return (RenderUtils._groups.get(group) ?? 0) > 0;
  }

  /** Unused in this project, but kept for extensions. */
  static isResidentRes(group: string): boolean {
    return RenderUtils._residents.includes(group);
  }

  /**
   * Returns the name of the resource group that contains a picture, for example "star". Unused in this project, but
   * kept for extensions.
   */
  static getGroupName(key: string): string | undefined {
    const groups = ResManager.groups();
    if (!groups.length) return undefined;
    RenderUtils._groupNames ??= new Map(
      groups.flatMap(({ name, items }) => items.map(item => [item.name, name] as const)),
    );
    const sheet = /^(.+)#./.exec(ResManager.alias(key) ?? '')?.[1];
    return sheet && RenderUtils._groupNames.get(sheet);
  }
}

/** Adds a figure to a window, unless the window already contains it. Touches reach the objects behind the figure. */
function showFigure(parent: DisplayContainer, figure: Animator): void {
  figure.touchEnabled = figure.touchChildren = false;
  if (!figure.parent) parent.addChild(figure);
}

classes.register('core.RenderUtils', RenderUtils);
