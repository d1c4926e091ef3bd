import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Heard } from '#platform/core/heard';
import { ShakeEffect } from '#platform/engine/animation/ShakeEffect';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { Equip } from '#player/items/Equip';
import { Player } from '#player/Player';
import { playDragonBoneRes, unloadPlayDragonBoneRes } from '#ui/common/figures';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { qualityFrame } from '#ui/widgets/qualityFrame';
import type { DrawInfo } from './DrawInfo';
import { prizeName } from './SeekAltarStackView';
import { type DrawnItems, FIRST_POOL, SeekTreasure } from './SeekTreasure';
import {
  BUST_Y,
  CARD,
  CARDS_TOP,
  EFFECT_Y,
  type SeekAltarResultItemSkin,
  type SeekAltarResultViewSkin,
} from './skins';

// Prizes of the kinds `high` and `special` are shown large for `EFFECT_CLOSE_TIME` milliseconds. They grow to their
// full size in `EFFECT_TWEEN_TIME` milliseconds.
const EFFECT_CLOSE_TIME = 3000;
const EFFECT_TWEEN_TIME = 100;

/** Milliseconds until the first card turns, if the player skips animations. */
const SKIPPED_START = 300;
/** Milliseconds after which an effect counts as ended, even if its images can't be loaded. */
const LONGEST_EFFECT = 4000;
/** Number of cards in a row. */
const ROW = 5;
/** Number of cards after which the list scrolls. */
const STEP = 10;
/** Lowest quality of items that are presented as `high`. Equipment needs the next quality. */
const HIGH_QUALITY = 5;
const SUMMON = 'seektreasure_zhaohuan';
const PEDESTAL = 'seektreasure_taizuotexiao';
const REVEAL = 'seektreasure_chouqutexiao';

type Rarity = 'special' | 'high' | 'ordinary';

/** Returns how a prize is presented. */
function rarityOf(item: ItemLike): Rarity {
  if (Data.isSpecialGoods(item.subType)) return 'special';
  const isEquipment = item instanceof Equip && item.isNormalEquip;
  return item.quality >= (isEquipment ? HIGH_QUALITY + 1 : HIGH_QUALITY) ? 'high' : 'ordinary';
}

const isSkipping = () => !!SeekTreasure.in?.isSkipEffect || !!SeekTreasure.in?.isTempSkip;

/**
 * Plays an effect once, then calls `then`. Calls `then` immediately if the device plays no effects. `then`
 * may be called twice.
 */
function playOnce(
  slot: EffectSlot,
  holder: DisplayContainer,
  name: string,
  action: string,
  then: () => void,
): void {
  const player = slot.show(holder, ConstD.getUIEffect(`${name}/`), action, false);
  if (!player?.url) {
    then();
    return;
  }
  player.addOnceListener('renderPlayEnd', then);
  Functor.delay(then, LONGEST_EFFECT);
}

export interface SeekAltarResultItem extends PartsOf<typeof SeekAltarResultItemSkin> {}

/** A card that turns over to show a prize. */
export class SeekAltarResultItem extends ItemView<ItemLike> {
  static override skin = 'SeekAltarResultItemSkin';
  readonly #effect = new EffectSlot();
  /** Whether `reveal` was called before the card was ready to show its prize. */
  #isAwaited = false;
  /** Increases with each change of the card, so that callbacks of earlier animations are ignored. */
  #turn = 0;

  override update(): void {
    if (!this.data) return;
    this.#turn++;
    this.#effect.hide();
    this.#open(false);
    if (this.#isAwaited) this.reveal();
  }

  #open(isOpen: boolean): void {
    this.backImg.visible = !isOpen;
    this.faceGrp.visible = isOpen;
    this.goodsItem.visible = this.nameTxt.visible = false;
  }

  reveal(): void {
    this.#isAwaited = !this.isReady || !this.data;
    if (this.#isAwaited) return;
    this.#open(true);
    const turn = ++this.#turn;
    const end = () => {
      if (turn !== this.#turn) return;
      this.#turn++;
      this.#effect.hide();
      if (rarityOf(this.data) === 'ordinary') this.showItem();
      App.dispatch(Events.prizeRevealed);
    };
    if (rarityOf(this.data) !== 'ordinary' || isSkipping()) end();
    else playOnce(this.#effect, this.effectContainer, REVEAL, 'putong', end);
  }

  showItem(): void {
    if (!this.isReady || !this.data) return;
    this.#open(true);
    this.goodsItem.visible = this.nameTxt.visible = true;
    this.goodsItem.data = this.data;
    this.nameTxt.runs = prizeName(this.data);
  }

  protected override removeUI(): void {
    this.#turn++;
    this.#isAwaited = false;
    this.#effect.dispose();
  }
}

export interface SeekAltarResultView extends PartsOf<typeof SeekAltarResultViewSkin> {}

/**
 * Shows the prizes of an altar card by card. High and special prizes are shown large. The player already owns all
 * prizes: closing, skipping or drawing again only ends the animations.
 */
export class SeekAltarResultView extends DialogView<DrawnItems> {
  static override skin = 'SeekAltarResultViewSkin';
  override isRenewed = false;
  override modalAlpha = 0.8;
  override commands = [Events.altarChanged, Events.prizeRevealed];
  readonly #low = new EffectSlot();
  readonly #high = new EffectSlot();
  readonly #summon = new EffectSlot();
  readonly #reveal = new EffectSlot();
  #drawId = 0;
  /** Index of the card that is being turned. */
  #index = 0;
  #delay = 0;
  /** Increases with each step of the animation, so that callbacks of earlier steps are ignored. */
  #step = 0;

  get #pool(): DrawInfo | undefined {
    return SeekTreasure.in?.getInfoById(this.#drawId);
  }
  get #items(): readonly ItemLike[] {
    return this.params?.items ?? [];
  }
  #card(index: number): SeekAltarResultItem | undefined {
    return this.itemList.rendererAt(index) as SeekAltarResultItem | undefined;
  }

  /**
   * Starts a step of the animation. Returns a callback for the end of this step, which calls `then` unless a later step
   * has started.
   */
  #next(then: () => void): () => void {
    const step = ++this.#step;
    return () => {
      if (step === this.#step && this.isReady) then();
    };
  }
  #wait(ms: number, then: () => void): void {
    clearTimeout(this.#delay);
    this.#delay = this.after(ms, this.#next(then));
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.skipBtn, 'tap', () => {
      const draws = SeekTreasure.in;
      if (draws) draws.isTempSkip = true;
    });
    this.addL(this.tapLayer, 'tap', this.#continue);
  }

  override update(): void {
    const { params } = this;
    if (!params) return;
    const draws = SeekTreasure.in;
    if (draws) draws.isTempSkip = false;
    this.#drawId = params.drawId;
    this.autoClose = false;
    this.#hideReveal();
    for (const part of [this.summonGrp, this.skipBtn, this.costGrp, this.hintTxt, this.itemScroller])
      part.visible = false;
    this.#showOffers();

    // Centers the card of a single draw.
    const isSingle = params.type === 1;
    this.itemScroller.left = isSingle ? 310 : 20;
    this.itemScroller.top = isSingle ? CARDS_TOP + 84 : CARDS_TOP;
    this.itemList.collection = params.items;
    this.itemList.scrollV = 0;
    this.#index = 0;
    this.#low.show(this.lowContainer, ConstD.getUIEffect(`${PEDESTAL}/`), 'shanguang');
    this.#high.show(this.highContainer, ConstD.getUIEffect(`${PEDESTAL}/`), 'lizi');

    if (draws?.isSkipEffect) {
      this.#wait(SKIPPED_START, () => this.#start());
      return;
    }
    this.summonGrp.visible = this.skipBtn.visible = true;
    playOnce(
      this.#summon,
      this.summonGrp,
      SUMMON,
      'xiaoshi',
      this.#next(() => this.#start()),
    );
  }

  #showOffers(): void {
    for (const [index, offer] of [this.offer1, this.offer2, this.offer3].entries())
      offer.setOffer(this.#pool, index + 1, this.params?.altarType);
  }

  #start(): void {
    this.#summon.hide();
    this.summonGrp.visible = false;
    this.itemScroller.visible = true;
    this.#turn(0);
  }

  #turn(index: number): void {
    if (index < this.#items.length && index % STEP === 0) this.itemList.scrollV = (CARD.height * index) / ROW;
    this.#index = index;
    this.#hideReveal();
    const card = this.#card(index);
    if (card && index < this.#items.length) card.reveal();
    else this.#finish();
  }

  override command(...[code, event]: Heard<this>): void {
    if (code === Events.altarChanged) {
      if (event.type !== this.params?.altarType || !event.now) return;
      this.#drawId = event.recruitId;
      this.#showOffers();
      return;
    }
    const item = this.#items[this.#index];
    const rarity = item && rarityOf(item);
    if (rarity === 'special') this.#showSpecial(item);
    else if (rarity === 'high') this.#showHigh(item);
    else this.#turn(this.#index + 1);
  }

  /** Called after a high or special prize was shown. Turns the next card. */
  #continue(): void {
    this.#card(this.#index)?.showItem();
    this.#turn(this.#index + 1);
  }

  #finish(): void {
    this.skipBtn.visible = false;
    this.costGrp.visible = this.hintTxt.visible = true;
    this.#index = this.#items.length;
    for (const index of this.#items.keys()) this.#card(index)?.showItem();
    this.autoClose = true;
  }

  /**
   * Closes the window. Then opens windows with offers if all cards were turned and the prizes came from the pool
   * `FIRST_POOL`.
   */
  override close(): void {
    const hasEnded = this.autoClose;
    super.close();
    if (!hasEnded) return;
    const draws = SeekTreasure.in;
    const pool = draws?.getInfoById(FIRST_POOL);
    if (!draws || !pool || this.#drawId !== FIRST_POOL) return;
    if (draws.isFirstEquip) {
      draws.isFirstEquip = false;
      if (pool.specialLeft) UI.in.openUI('LotteryPopupWindow', pool);
    }
    use('FirstPopUpWindow')?.checkShowWindow();
  }

  #present(part: 'highGrp' | 'specialGrp', holder: DisplayContainer, then: () => void): void {
    this[part].visible = this.tapLayer.visible = true;
    const end = this.#next(() => {
      this.#reveal.show(holder, ConstD.getUIEffect(`${REVEAL}/`), 'gaoji_xunhuan');
      then();
    });
    playOnce(this.#reveal, holder, REVEAL, 'gaoji', end);
  }

  #showHigh(item: ItemLike): void {
    this.#present('highGrp', this.highEffect, () => {
      this.highItem.data = item;
      this.highItem.visible = true;
      this.#grow(this.highItemGrp, { scale: 0.1 }, { scale: 1 }, () => {
        this.highTxt.runs = prizeName(item);
      });
    });
  }

  #showSpecial(item: ItemLike): void {
    const position = Data.getSeekAltarSpecialPos(item.id, item.subType);
    const { ey = 0, sy = 0, ty = 0, minscale = 0.1, maxscale = 1 } = position ?? {};
    this.specialEffect.y = EFFECT_Y - ey;
    this.#present('specialGrp', this.specialEffect, () => {
      const companion = Player.in?.assistController?.getInfoByItemId(item.id);
      const quality = companion?.quality ?? 1;
      this.qualityImg.frame = qualityFrame(quality);
      this.specialTxt.markup = ColorUtils.getTipsTextByQuality(companion?.name ?? '', quality);
      this.nameGrp.visible = true;
      playDragonBoneRes(this.bustContainer, item, 1);
      this.#grow(this.bustGrp, { y: BUST_Y + sy, scale: minscale }, { y: BUST_Y + ty, scale: maxscale });
    });
  }

  #grow(
    part: SeekAltarResultView['bustGrp'],
    { y = part.y, scale: from }: { y?: number; scale: number },
    { y: end = y, scale: to }: { y?: number; scale: number },
    then?: () => void,
  ): void {
    Tween.stop(part);
    part.y = y;
    part.scaleX = part.scaleY = from;
    const shake = this.#next(() => {
      then?.();
      ShakeEffect.start(this.shakeGrp, 10, 10, 100);
      this.#wait(EFFECT_CLOSE_TIME, () => this.#continue());
    });
    Tween.on(part).to({ y: end, scaleX: to, scaleY: to }, EFFECT_TWEEN_TIME).call(shake);
  }

  #hideReveal(): void {
    this.#step++;
    clearTimeout(this.#delay);
    this.#reveal.hide();
    for (const part of [this.highItemGrp, this.bustGrp]) {
      Tween.stop(part);
      part.scaleX = part.scaleY = 1;
    }
    unloadPlayDragonBoneRes(this.bustContainer);
    ShakeEffect.stop(this.shakeGrp);
    this.highItem.visible = false;
    this.highTxt.text = this.specialTxt.text = '';
    for (const part of [this.highGrp, this.specialGrp, this.nameGrp, this.tapLayer]) part.visible = false;
  }

  protected override removeUI(): void {
    this.#hideReveal();
    for (const slot of [this.#low, this.#high, this.#summon, this.#reveal]) slot.dispose();
  }
}

classes.register('SeekAltarResultItem', SeekAltarResultItem);
classes.register('SeekAltarResultView', SeekAltarResultView);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.prizeRevealed]: undefined;
  }
}
