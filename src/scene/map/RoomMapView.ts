import { RenderLayer } from 'pixi.js';
import { ConstD } from '#data/ConstD';
import type { ItemLike } from '#data/items';
import { App } from '#platform/core/App';
import { CConst } from '#platform/core/CConst';
import { classes, type Of } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { ObjectPool } from '#platform/core/ObjectPool';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayEvent } from '#platform/engine/events';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { topInset } from '#ui/insets';
import { mainRoom } from '#ui/ownRoomAgent';
import { releaseBattleWait } from '../battleWait';
import { ownRid } from '../ownRid';
import type { Room } from '../Room';
import { BaseMapLayer } from './BaseMapLayer';
import { BaseMapView } from './BaseMapView';
import { FloatTexts } from './FloatTexts';

const FLOATS = 7;
const SKILL_NAMES = 12;

/** Milliseconds: a drop leaps out of the fallen, stays to be read, and flies to the player. */
const LEAP_TIME = 600;
const STAY_TIME = 2500;
/** Where no window names it again. */
const LONG_STAY_TIME = 3300;
const FLIGHT_TIME = 500;

/** Drops stand side by side above all heads, where nothing covers them and they cover nobody. */
const ABOVE_ROAD = 215;
/** How far a second row is above it, below the word of the victory. */
const ROW = 138;
const COLUMN = 134;
/** The view comes nearer by so much while they hang there. */
const NEARER = 1.1;
/** So many fit beside each other. Two rows hang lower, or the upper one would reach the word of the victory. */
const MOST_IN_ROW = 6;
const LOWER = 50;
/** Beside a row, and between two names. */
const EDGE = 10;
const GAP = 18;
/** Below the title of a boss, who often meets a skill at once, and below the heads of the fighters. */
const SKILL_NAME = { x: 0, y: 260, scale: 1 };
/** On the road icons and lines of gains stand there: it comes below the fighters, above the chat. */
const BEFORE_FEET = { x: 225, y: 707, scale: 0.8 };
/** Milliseconds until the blow. A name that isn't there by then would come over the next ones. */
const BLOW = 600;

type Drop = Of<'GoodsItemDrop1'>;

export class RoomMapLayer extends BaseMapLayer {}

/** The map of a battle: it also shows names of skills, what falls from the dead, and numbers. */
export class RoomMapView extends BaseMapView {
  declare owner: Room | undefined;
  readonly _skillNameEffects: MmeRender[] = [];
  private readonly floats: FloatTexts;
  /** They go with the camera: he reads them while it still comes to rest. */
  private readonly drops = new DisplayContainer();
  /** Where the camera was when the first of them fell. */
  private dropsFrom = 0;
  /** Draws what fighters say: the numbers of blows rise behind it. */
  readonly words = new RenderLayer();

  constructor(room: Room) {
    super(room);
    const numbers = new DisplayContainer();
    for (const part of [numbers, this.drops]) {
      part.touchEnabled = part.touchChildren = false;
      this.layers[FLOATS].addChild(part);
    }
    this.layers[FLOATS].addChildAt(this.words, 1);
    this.floats = new FloatTexts(room, numbers);
  }

  protected override get layerClass(): typeof BaseMapLayer {
    return RoomMapLayer;
  }

  // Skills

  playSkillNameEffect(effectId: string, action = 'skillName'): void {
    const url = ConstD.getSkillEffectUrl(effectId);
    if (!url || !this.owner) return;
    const road = mainRoom();
    const isOnRoad = !!road && !road.isBoss;
    const effect = ObjectPool.pop(MmeRender);
    const { x, y, scale } = isOnRoad ? BEFORE_FEET : SKILL_NAME;
    effect.position.set(x, this.owner.offsety + topInset() + y);
    effect.scale.set(scale);
    effect.visible = true;
    effect.touchEnabled = effect.touchChildren = false;
    this._skillNameEffects.push(effect);
    effect.addListener(RenderEvent.RENDER_PLAY_END, this.onSkillNameEffectEnd, this);
    this.layers[SKILL_NAMES].addChild(effect);
    const until = engineTime() + BLOW;
    effect.addOnceListener(
      RenderEvent.RES_READY,
      () => engineTime() > until && this.clearSkillNameEffect(effect),
    );
    effect.load(url, action);
    effect.playAction(action, CConst.DIRCTION_RIGHT, 1);
  }

  private onSkillNameEffectEnd({ target }: DisplayEvent): void {
    this.clearSkillNameEffect(target as MmeRender);
  }

  clearSkillNames(): void {
    for (const effect of [...this._skillNameEffects]) this.clearSkillNameEffect(effect);
  }

  private clearSkillNameEffect(effect: MmeRender): void {
    const index = this._skillNameEffects.indexOf(effect);
    if (index < 0) return;
    this._skillNameEffects.splice(index, 1);
    effect.removeListener(RenderEvent.RENDER_PLAY_END, this.onSkillNameEffectEnd, this);
    effect.removeFromParent();
    effect.unload();
    // Whoever takes it next expects it as it was made.
    effect.position.set(0, 0);
    ObjectPool.push(effect);
  }

  // Drops

  protected override get marks(): readonly DisplayContainer[] {
    return [this.drops];
  }

  override onEnterFrame(dt: number): void {
    if (this.owner) this.drops.x = this.drops.children.length ? this.owner.camera.x - this.dropsFrom : 0;
    super.onEnterFrame(dt);
  }

  /** Throws the items out of the fallen. The end of the flight may let the queue of the battle's end go on. */
  showDropItems(
    ownerRid: number,
    x: number,
    y: number,
    items: readonly ItemLike[],
    advancesQueue: boolean,
  ): void {
    const room = this.owner;
    const DropIcon = classes.find('GoodsItemDrop1');
    if (!room || !DropIcon || !items.length) {
      if (room && advancesQueue) releaseBattleWait(room, true);
      return;
    }
    if (!this.drops.children.length) this.dropsFrom = room.camera.x;
    const moved = room.camera.x - this.dropsFrom;
    const startX = x - moved;
    const places = placesAbove(room, items.length).map(place => ({ ...place, x: place.x - moved }));
    const drops = items.map((item, index) => {
      const drop = ObjectPool.pop(DropIcon);
      const place = places[index];
      drop.nameRoom = place.width - GAP;
      drop.data = item;
      Object.assign(drop, {
        startX,
        startY: y,
        highX: (startX + place.x) / 2,
        highY: place.y,
        highW: 0,
        endY: place.y,
        leftx: place.x,
        rightx: place.x,
      });
      drop.position.set(startX, y);
      drop.scale.set(1);
      return drop;
    });
    for (const drop of drops.toReversed()) this.drops.addChild(drop);
    for (const drop of drops) {
      drop.factor = 0;
      Tween.on(drop).to({ factor: 1 }, LEAP_TIME);
      const ends = advancesQueue && drop === drops.at(-1);
      const stay = advancesQueue ? STAY_TIME : LONG_STAY_TIME;
      Functor.delay(() => flyToPlayer(drop, room, ownerRid, ends), stay);
    }
  }

  // Words and numbers

  onBuffAdd(casterEid: number, targetEid: number, buffId: number, level: number): void {
    this.floats.onBuffAdd(casterEid, targetEid, buffId, level);
  }

  onBuffRemove(_casterEid: number, _targetEid: number, _buffId: number): void {}

  onBuffEffect(
    _casterEid: number,
    targetEid: number,
    _buffId: number,
    flags: number,
    change: number,
    absorbed: number,
    hasKilled: boolean,
  ): void {
    this.floats.onBuffEffect(targetEid, flags, change, absorbed, hasKilled);
  }

  protected override onDestroy(): void {
    this.floats.destroy();
    this.clearSkillNames();
    super.onDestroy();
  }
}

/** In as few rows as they need, each in the middle of what the player sees. */
export function placesAbove(
  { camera, roadTop }: Pick<Room, 'camera' | 'roadTop'>,
  count: number,
): { x: number; y: number; width: number }[] {
  const rows = Math.ceil(count / MOST_IN_ROW);
  const most = Math.ceil(count / rows);
  const width = Math.min(COLUMN, (camera.width / NEARER - 2 * EDGE) / most);
  const middle = camera.x + camera.width / 2;
  // A higher view has more of it between the word of the victory and the road.
  const sky = Math.max(0, camera.height - App.desginHeight) / 2;
  const lowest = roadTop - ABOVE_ROAD - sky + LOWER * (rows - 1);
  return Array.from({ length: count }, (_, index) => {
    const row = Math.floor(index / most);
    const inRow = Math.min(most, count - row * most);
    return {
      x: middle + ((index % most) - (inRow - 1) / 2) * width,
      y: lowest - (rows - 1 - row) * ROW,
      width,
    };
  });
}

function flyToPlayer(drop: Drop, room: Room, ownerRid: number, ends: boolean): void {
  Tween.stop(drop);
  const avatar = ownerRid === ownRid() ? room.getPlayerAvatar(ownerRid) : undefined;
  const land = () => {
    drop.removeFromParent();
    ObjectPool.push(drop);
    if (ends) releaseBattleWait(room, true);
  };
  if (!avatar) {
    land();
    return;
  }
  const x = avatar.x - drop.width / 2 + 40 - (drop.parent?.x ?? 0);
  Tween.on(drop)
    .to({ x, y: avatar.y - 80, scaleX: 0.5, scaleY: 0.5 }, FLIGHT_TIME, Ease.backInOut)
    .call(land);
}

classes.register('RoomMapLayer', RoomMapLayer);
classes.register('RoomMapView', RoomMapView);
