import { CallQueue } from '#data/CallQueue';
import { ConstD } from '#data/ConstD';
import { BOUND_INGOT, GOLD, INGOT } from '#data/CurrencyConstD';
import { BAG_BUTTON } from '#data/ItemFromID_D';
import { UIName } from '#data/UIName';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { guarded } from '#platform/core/log';
import type { DisplayObject } from '#platform/engine/displayed';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { Component } from '#platform/kit/Component';
import { Image } from '#platform/kit/Image';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { drawImg } from '#ui/common/pictures';
import { Flight, FlyData, type Place } from './FlyData';

/** Offset in pixels from the centre of the bag's button to the centre of the icon on the button. */
const BAG_SHIFT = { x: -30, y: 30 };
/** Names of the controls that show the player's money, by currency type. */
const PURSES: Record<number, string> = {
  [INGOT]: 'JSXXL-YB',
  [BOUND_INGOT]: 'JSXXL-BDYB',
  [GOLD]: 'JSXXL-TQ',
};

// Width and height of the pictures in pixels
const ICON_SIZE = 84;
const COIN_SIZE = 48;
// Seconds before the next object of the queue starts
const ITEM_GAP = 0.1;
const COIN_GAP = 0.02;

const random = (low: number, high: number) => low + Math.random() * (high - low);

/** Shows objects that fly to a control, for example the icons of received items, or coins. */
export class FlyAnimateManager {
  static #instance: FlyAnimateManager | undefined;
  readonly #flights = CallQueue.get('FLY_ANIM');
  readonly #items = CallQueue.get('FLY_ITEM');
  readonly #coins = CallQueue.get('FLY_MONEY');
  #layer!: Component;

  static get instance(): FlyAnimateManager {
    FlyAnimateManager.#instance ??= new FlyAnimateManager();
    return FlyAnimateManager.#instance;
  }

  /** Called once, after the layers of the interface were created. */
  init(): void {
    this.#layer = LayerManager.getLayer(Layer.SCENE_EFFECT);
    App.addL(Events.functionFlies, ({ data, copy, queue }) => this.playFly(data, copy, queue));
    App.addL(Events.itemsFly, ({ itemIds, fromPt, callback }) => this.playItemFly(itemIds, fromPt, callback));
    App.addL(Events.moneyFlies, ({ moneyType, count, fromPt, callback }) =>
      this.playMoneyFly(moneyType, count, fromPt, callback),
    );
    // Removes all flying objects when the player enters a scene. Their callbacks are still called.
    App.addL(Events.mapEntered, () => this.#layer.removeChildren());
  }

  /**
   * Lets an object fly. With `copy`, a copy flies and the original object stays in place. `gap` is the time
   * in seconds before the next object of the queue starts.
   */
  playFly(flight: FlyData, copy = false, gap = 0): void {
    const { target } = flight;
    if (!target) return;
    if (copy) {
      flight.fromPt ??= this.#layer.toLocal(target.toGlobal({ x: 0, y: 0 }));
      flight.target = drawImg(target);
    }
    if (gap > 0) this.#flights.addAsync(() => this.#fly(flight, this.#flights, gap));
    else this.#fly(flight);
  }

  /** Lets the icons of items fly to the bag, one after the other. Items without an icon are skipped. */
  playItemFly(itemIds: readonly number[], fromPt?: Place, callback?: () => unknown): void {
    const icons = itemIds.map(ConstD.getItemIconById).filter(Boolean);
    if (!icons.length) callback?.();
    for (const [index, icon] of icons.entries()) {
      const flight = Object.assign(new FlyData(), {
        target: pictureOf(icon, ICON_SIZE),
        fromPt: fromPt && { ...fromPt },
        toUI: BAG_BUTTON,
        mode: Flight.HIGH_ITEM,
        onFinish: index === icons.length - 1 ? callback : undefined,
      });
      this.#items.addAsync(() => this.#fly(flight, this.#items, ITEM_GAP));
    }
  }

  playMoneyFly(moneyType: number, count?: number, fromPt?: Place, callback?: () => unknown): void {
    const icon = ConstD.getCurrencyIconByType(moneyType);
    const coins = icon ? count || 3 : 0;
    if (!coins) callback?.();
    for (let index = 0; index < coins; index++) {
      const target = pictureOf(icon!, COIN_SIZE);
      target.scale.set(random(0.7, 1.1));
      const start = fromPt ?? this.#middle;
      const angle = random(0, 2 * Math.PI);
      const reach = random(100, 400);
      const flight = Object.assign(new FlyData(), {
        target,
        fromPt: { ...start },
        ctrlPt: { x: start.x + Math.cos(angle) * reach, y: start.y + Math.sin(angle) * reach },
        toPt: { x: 10, y: 10 },
        toUI: PURSES[moneyType] ?? BAG_BUTTON,
        mode: Flight.COIN,
        onStart: () => Tween.on(target).to({ scaleX: 0.6, scaleY: 0.6 }, 1000, Ease.quintIn),
        onFinish: index === coins - 1 ? callback : undefined,
      });
      const gap = Math.random() < 0.5 ? 0 : COIN_GAP;
      this.#coins.addAsync(() => this.#fly(flight, this.#coins, gap));
    }
  }

  get #middle(): Place {
    return { x: this.#layer.width / 2, y: this.#layer.height / 2 };
  }

  #fly(flight: FlyData, queue?: CallQueue, gap = 0): void {
    flight.fromPt ??= this.#middle;
    flight.toPt = this.#goalOf(flight);
    if (flight.mode === Flight.HIGH_ITEM || flight.mode === Flight.LOW_ITEM) this.#wrapItem(flight);
    const target = flight.target!;
    target.x = flight.fromPt.x;
    target.y = flight.fromPt.y;
    this.#layer.addChild(target);
    const tween = flight.ctrlPt
      ? Tween.on(flight).to({ factor: 1 }, flight.duration)
      : Tween.on(target).to({ x: flight.toPt.x, y: flight.toPt.y }, flight.duration);
    tween.call(() => this.#land(flight, target));
    if (flight.onStart) guarded(flight.onStart, undefined);
    if (!queue) return;
    if (gap > 0) Functor.delay(() => queue.next(), gap * 1000);
    else queue.next();
  }

  #land(flight: FlyData, target: DisplayObject): void {
    Tween.stop(flight);
    Tween.stop(target);
    target.parent?.removeChild(target);
    if (flight.onFinish) guarded(flight.onFinish, undefined);
    App.dispatch(Events.flightEnded, { toUI: flight.toUI });
  }

  #goalOf({ toUI, toPt }: FlyData): Place {
    const control = toUI ? UIName.getUI<DisplayObject>(toUI) : undefined;
    if (!control) return toPt ?? { x: this.#layer.width / 2, y: this.#layer.height - 50 };
    const point = toPt ?? { x: control.width / 2, y: control.height / 2 };
    const shift = toUI === BAG_BUTTON ? BAG_SHIFT : { x: 0, y: 0 };
    return this.#layer.toLocal(control.toGlobal({ x: point.x + shift.x, y: point.y + shift.y }));
  }

  /**
   * Prepares the icon of an item for its flight along a curve. At the beginning of the flight, the icon shrinks
   * and fades out. Then it appears again in its original size.
   */
  #wrapItem(flight: FlyData): void {
    const target = flight.target!;
    const { width, height } = target;
    const start = flight.fromPt!;
    const to = flight.toPt!;
    target.x = -width / 2;
    target.y = -height / 2;
    const from = { x: start.x + width / 2, y: start.y + height / 2 };
    flight.fromPt = from;
    const isHigh = flight.mode === Flight.HIGH_ITEM;
    flight.ctrlPt ??= {
      x: (from.x + to.x) / 2,
      y: isHigh ? Math.min(from.y + 100, to.y - 200) : Math.min(from.y - 60, to.y + 200),
    };
    Tween.on(target).to({ y: isHigh ? -100 : 60 }, 600, Ease.quadOut);
    Tween.on(target)
      .to({ x: 0.4 * width, y: 0.4 * height, scaleX: 0.2, scaleY: 0.2, alpha: 0 }, 400, Ease.quintIn)
      .set({ scaleX: 1, scaleY: 1, alpha: 1 });
    const holder = new Component();
    holder.touchEnabled = holder.touchChildren = false;
    holder.addChild(target);
    flight.target = holder;
  }
}

function pictureOf(source: string, size: number): Image {
  return Object.assign(new Image(), { source, width: size, height: size, touchEnabled: false });
}

classes.register('FlyAnimateManager', FlyAnimateManager);
