import { ConstD } from '#data/ConstD';
import type { ItemLike } from '#data/items';
import { CConst } from '#platform/core/CConst';
import { classes, type Of } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { NumberUtils } from '#platform/core/NumberUtils';
import { ObjectPool } from '#platform/core/ObjectPool';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayEvent } from '#platform/engine/events';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { topInset } from '#ui/insets';
import { releaseBattleWait } from '../battleWait';
import { ownRid } from '../ownRid';
import type { Room } from '../Room';
import { BaseMapLayer } from './BaseMapLayer';
import { BaseMapView } from './BaseMapView';
import { FloatTexts } from './FloatTexts';

// Numbers of the layers for floating texts and for the names of skills.
const FLOATS = 7;
const SKILL_NAMES = 12;

/** Milliseconds in which a dropped item jumps out of the boss. */
const LEAP_TIME = 600;
/** Milliseconds after which a dropped item starts to fly to the player. */
const STAY_TIME = 2500;
/** Milliseconds in which a dropped item flies to the player. */
const FLIGHT_TIME = 500;
/** Distance between the name of a skill and the top of the view, in pixels. */
const SKILL_NAME_TOP = 200;

type Drop = Of<'GoodsItemDrop1'>;

export class RoomMapLayer extends BaseMapLayer {}

/** Displays the map of a room. Also shows the names of skills, dropped items, and floating texts. */
export class RoomMapView extends BaseMapView {
  declare owner: Room | undefined;
  readonly _skillNameEffects: MmeRender[] = [];
  readonly #floats: FloatTexts;

  constructor(room: Room) {
    super(room);
    const numbers = new DisplayContainer();
    numbers.touchEnabled = numbers.touchChildren = false;
    this.layers[FLOATS].addChild(numbers);
    this.#floats = new FloatTexts(room, numbers);
  }

  protected override get layerClass(): typeof BaseMapLayer {
    return RoomMapLayer;
  }

  // Skills

  playSkillNameEffect(effectId: string, action = 'skillName'): void {
    const url = ConstD.getSkillEffectUrl(effectId);
    if (!url || !this.owner) return;
    const effect = ObjectPool.pop(MmeRender);
    effect.position.set(0, this.owner.offsety + topInset() + SKILL_NAME_TOP);
    effect.touchEnabled = effect.touchChildren = false;
    this._skillNameEffects.push(effect);
    effect.addListener(RenderEvent.RENDER_PLAY_END, this.onSkillNameEffectEnd, this);
    this.layers[SKILL_NAMES].addChild(effect);
    effect.load(url, action);
    effect.playAction(action, CConst.DIRCTION_RIGHT, 1);
  }

  private onSkillNameEffectEnd({ target }: DisplayEvent): void {
    this.clearSkillNameEffect(target as MmeRender);
  }

  private clearSkillNameEffect(effect: MmeRender): void {
    const index = this._skillNameEffects.indexOf(effect);
    if (index < 0) return;
    this._skillNameEffects.splice(index, 1);
    effect.removeListener(RenderEvent.RENDER_PLAY_END, this.onSkillNameEffectEnd, this);
    effect.removeFromParent();
    effect.unload();
    ObjectPool.push(effect);
  }

  // Dropped items

  /**
   * Shows how items jump out of a dead boss and fly to the player. If `advancesQueue` is set, the queue
   * `battleWait` continues when the last item has reached the player.
   */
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
    const drops = items.map(item => {
      const drop = ObjectPool.pop(DropIcon);
      drop.data = item;
      Object.assign(drop, flightFrom(x, y, room));
      drop.position.set(x, y);
      return drop;
    });
    for (const drop of drops.toReversed()) this.avatarContainer.addChild(drop);
    for (const drop of drops) {
      drop.factor = 0;
      Tween.on(drop).to({ factor: 1 }, LEAP_TIME);
      const ends = advancesQueue && drop === drops.at(-1);
      Functor.delay(() => flyToPlayer(drop, room, ownerRid, ends), STAY_TIME);
    }
  }

  // Floating texts

  onBuffAdd(casterEid: number, targetEid: number, buffId: number, level: number): void {
    this.#floats.onBuffAdd(casterEid, targetEid, buffId, level);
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
    this.#floats.onBuffEffect(targetEid, flags, change, absorbed, hasKilled);
  }

  protected override onDestroy(): void {
    this.#floats.destroy();
    for (const effect of [...this._skillNameEffects]) this.clearSkillNameEffect(effect);
    super.onDestroy();
  }
}

const random = (range: number): number => Math.floor(Math.random() * range);

/** Returns a random arc for a dropped item. It ends on the road and within the view. */
export function flightFrom(x: number, y: number, { camera, roadTop, roadFloor }: Room): Partial<Drop> {
  const highW = random(100);
  return {
    startX: x,
    startY: y,
    highX: Math.random() < 0.5 ? x + highW : x - highW,
    highY: y - random(100) - 100,
    highW,
    endY: NumberUtils.limit(y + random(100) - 50, roadTop, roadFloor),
    leftx: camera.x + random(150) + 40,
    rightx: camera.right - random(150) - 40,
  };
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
  const x = avatar.x - drop.width / 2 + 40;
  Tween.on(drop)
    .to({ x, y: avatar.y - 80, scaleX: 0.5, scaleY: 0.5 }, FLIGHT_TIME, Ease.backInOut)
    .call(land);
}

classes.register('RoomMapLayer', RoomMapLayer);
classes.register('RoomMapView', RoomMapView);
