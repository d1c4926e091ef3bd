import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { Animator } from '#platform/engine/animation/Animator';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import { RenderUtils } from '#platform/views/RenderUtils';
import { EffectSlot } from '../widgets/EffectSlot';
import { FigureSlot } from '../widgets/FigureSlot';

type Holder = DisplayContainer | undefined | null;

const IDLE = 'idle';
/** Milliseconds after which `renderPlayer` draws. */
const DELAY = 100;

/** Type of exteriors that are weapons. */
const WEAPON = 1;
/** Type of exteriors that are dresses. */
const FASHION = 2;

// Sub-types of items
const TITLE = 8;
const PERI = 35;
const EXTERIOR = 54;
const WAR_SPIRIT = 55;
/** Sub-types of items that are shown as an effect, not as a figure. */
const EFFECTS = [TITLE, PERI];

/**
 * Figure of a player in a container. Dress and weapon are separate animations that start at the same time.
 */
class PlayerFigure {
  readonly #layers = [new Animator(), new Animator()] as const;
  #loading = new Set<Animator>();
  #look = '';

  constructor(private readonly container: DisplayContainer) {
    for (const layer of this.#layers) layer.addListener('ready', () => this.#onReady(layer));
    container.addChild(...this.#layers);
  }

  /**
   * `isOwn` is set for the player on this device. This figure changes when the player puts on different
   * exteriors.
   */
  show(fashion: string, weapon: string, scale: number, isOwn: boolean): void {
    if (isOwn) App.addL(Events.fashionWorn, this.#onFashion, this);
    else App.removeL(Events.fashionWorn, this.#onFashion, this);
    const addresses = [fashion, weapon];
    this.container.scaleX = this.container.scaleY = scale;
    // Does nothing if the figure already shows this dress and weapon.
    if (this.#look === addresses.join()) return;
    this.#look = addresses.join();
    this.#loading = new Set(this.#layers.filter((_, index) => addresses[index]));
    for (const [index, layer] of this.#layers.entries()) {
      layer.unload();
      // Hides both animations until both are loaded, so that the weapon never appears alone.
      layer.visible = false;
      const name = addresses[index];
      const root = ConstD.getAnimatorUrl();
      RenderUtils.playAnimatorUrl(this.container, layer, name, name, IDLE, root, true, false, false, false);
    }
  }

  unload(): void {
    this.#look = '';
    this.#loading.clear();
    for (const layer of this.#layers) layer.unload();
  }

  destroy(): void {
    App.removeL(Events.fashionWorn, this.#onFashion, this);
    for (const layer of this.#layers) layer.destroy();
  }

  #onReady(layer: Animator): void {
    if (!this.#loading.delete(layer) || this.#loading.size) return;
    for (const each of this.#layers.toReversed()) {
      each.visible = true;
      if (each.resId) each.play(each.resId, IDLE, true);
    }
  }

  #onFashion(): void {
    // Does nothing if `renderPlayer` was called for this container and hasn't drawn yet, because that call may draw a
    // different player.
    if (!waiting.has(this.container)) renderPlayer(this.container, this.container.scaleX);
  }
}

const players = new WeakMap<DisplayContainer, PlayerFigure>();
/**
 * Timers of the delayed calls of `renderPlayer`. If it is called several times for the same container, only the last
 * call draws.
 */
const waiting = new WeakMap<DisplayContainer, number>();
/** Figures and effects of items, by container. */
const items = new WeakMap<
  DisplayContainer,
  { readonly _bustAnimator: FigureSlot; readonly _bustEffect: EffectSlot }
>();

/** Draws a player after a short delay. Without `avatarId`, draws the player on this device. */
export function renderPlayer(
  container: Holder,
  scale = 1,
  avatarId = 0,
  weaponId = 0,
  fashionId = 0,
  skipsWeakDevices = true,
): void {
  if (!container || (skipsWeakDevices && RenderUtils.runtimeType === 1)) return;
  cancel(container);
  const draw = () => realRender(container, scale, avatarId, weaponId, fashionId);
  waiting.set(container, Functor.delay(draw, DELAY));
}

export function realRender(container: Holder, scale = 1, avatarId = 0, weaponId = 0, fashionId = 0): void {
  if (!container) return;
  cancel(container);
  const player = use('Player');
  const training = player?.avatarTrain;
  const isOwn = !avatarId;
  const avatar = avatarId || player?.upAvatarId;
  const info = avatar && (training?.getAvatarInfo(avatar) ?? plainLook(avatar));
  if (!info) return;
  const look = (exteriorId: number | undefined, own: string): string =>
    exteriorId ? (training?.getExteriorInfo(exteriorId)?.getDragonByAvatarId(avatar) ?? '') : own;
  let figure = players.get(container);
  if (!figure) {
    figure = new PlayerFigure(container);
    players.set(container, figure);
  }
  figure.show(
    look(isOwn ? player?.battlefashionId : fashionId, info.fashionRes),
    look(isOwn ? player?.battleweaponId : weaponId, info.weaponRes),
    scale,
    isOwn,
  );
}

/** Returns the look that an avatar has in fights. Used if the player has no data about avatar training. */
function plainLook(avatarId: number): { fashionRes: string; weaponRes: string } | undefined {
  const row = Data.getItem('AvatarData', avatarId);
  const { res = '' } = Data.getItem('HeroData', row?.heroId ?? 0)?.heroResCfg ?? {};
  return row && { fashionRes: res, weaponRes: row.weapon ?? '' };
}

/** Removes the player's figure from the container. */
export function unrenderPlayer(container: Holder): void {
  if (!container) return;
  cancel(container);
  players.get(container)?.destroy();
  players.delete(container);
}

/** Hides the player's figure until the next call of `renderPlayer`. */
export function unloadPlayer(container: Holder): void {
  if (!container) return;
  cancel(container);
  players.get(container)?.unload();
}

function cancel(container: DisplayContainer): void {
  clearTimeout(waiting.get(container));
  waiting.delete(container);
}

/** Returns the companion, exterior or title that an item unlocks. */
function modelOf({ id, subType }: { id: number; subType: number }): any {
  const player = use('Player');
  if (Data.isSpecialGoods(subType)) return player?.assistController?.getInfoByItemId(id);
  if (subType === WAR_SPIRIT) return player?.warSpirtCon?.getInfo();
  if (subType === EXTERIOR) return player?.avatarTrain?.getItemMap(id);
  return subType === TITLE ? use('TitleCon')?.getInfoByItemId(id) : undefined;
}

/** Shows the figure or the effect of what an item unlocks. Returns false if the item unlocks nothing. */
export function playDragonBoneRes(
  container: Holder,
  item: { id: number; subType: number } | undefined | null,
  scale = 0.7,
): boolean {
  const model = container && item && modelOf(item);
  if (!model) return false;
  const shown = items.get(container) ?? { _bustAnimator: new FigureSlot(), _bustEffect: new EffectSlot() };
  items.set(container, shown);
  if (item.subType === EXTERIOR) {
    shown._bustAnimator.show(container, undefined);
    shown._bustEffect.hide();
    const { upAvatarId, battleweaponId, battlefashionId } = use('Player')!;
    const weapon = model.type === WEAPON ? model.id : battleweaponId;
    const fashion = model.type === FASHION ? model.id : battlefashionId;
    renderPlayer(container, scale, upAvatarId, weapon, fashion);
    return true;
  }
  unloadPlayer(container);
  const address = item.subType === WAR_SPIRIT ? model.dragonBones : model.effectRes;
  const isEffect = EFFECTS.includes(item.subType);
  if (address) container.scaleX = container.scaleY = scale;
  shown._bustAnimator.show(container, isEffect ? undefined : address, model.effectActionName || IDLE);
  const action = address && isEffect ? model.effectActionName : undefined;
  shown._bustEffect.show(container, ConstD.getSkillEffectUrl(address), action);
  return true;
}

export function unloadPlayDragonBoneRes(container: Holder): void {
  if (!container) return;
  unloadPlayer(container);
  const shown = items.get(container);
  shown?._bustAnimator.dispose();
  shown?._bustEffect.dispose();
  items.delete(container);
}
