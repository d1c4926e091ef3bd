/*
 * Shows one altar and lets the player draw from it. The altar is looked up through the altar type
 * in `viewData` and the game state in `SeekTreasure.in`, and no pool is stored here, so each
 * refresh reads the altar that is current at that moment. `update` builds the whole page, while
 * `command` repeats just the parts that an event affects. A one-second cycle runs beside this to
 * count down a temporary discount or raised limit. `prizeName` is shared with the result window,
 * so that both color prize names alike.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { EquipKind } from '#data/itemKinds';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { formatCycleTimeStr } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { ITEM_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { showBar } from '#ui/widgets/bars/BarRun';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import type { DrawInfo, ShownPrize } from './DrawInfo';
import { AltarType, BAG_RED, RECRUIT_RANKING, SeekTreasure } from './SeekTreasure';
import { LUCKY_MARK, type SeekAltarPreviewSkin, type SeekAltarStackViewSkin } from './skins';

const RANK_RED = 10_039;
/** Height of the gate that altars without a picture show, in pixels. */
const GATE_HEIGHT = 200;
/** Number of entries of the log that the page shows. */
const LOG_LINES = 3;

/** Returns the colored name of a prize. */
export const prizeName = ({ subType, desc, quality, itemTipsColorName }: ItemLike) =>
  StringUtils.textToRichText(
    subType === EquipKind.PROMOTION
      ? ColorUtils.getTipsTextByQuality(desc ?? '', quality)
      : itemTipsColorName,
  );

export interface SeekAltarPreviewItem extends PartsOf<typeof SeekAltarPreviewSkin> {}

/** A possible prize of an altar, and the luck at which it is guaranteed. */
export class SeekAltarPreviewItem extends ItemView<ShownPrize> {
  /**
   * Cells without data keep their state. An entry without an item clears its name, and a missing
   * or zero `value` hides the luck mark.
   */
  override update(): void {
    if (!this.data) return;
    const { item, value } = this.data;
    this.goodsItem.data = item;
    // A reused cell would still show the previous prize.
    this.goodsItem.visible = !!item;
    this.nameTxt.runs = item ? prizeName(item) : [];
    this.luckyGrp.visible = !!value;
    this.luckyTxt.text = String(value);
  }
}

export interface SeekAltarStackView extends PartsOf<typeof SeekAltarStackViewSkin> {}

/** Page of an altar. Shows its prizes and the player's luck, and lets the player draw. */
export class SeekAltarStackView extends StackViewBase<number> {
  static override skin = 'SeekAltarStackViewSkin';
  /**
   * Of these events, `altarChanged` rebuilds the page if it concerns this altar. The others
   * refresh single parts, which keeps the scroll position of the prize list.
   */
  override commands = [
    Events.drawsKnown,
    Events.drawAnswered,
    Events.drawEffectsChanged,
    Events.altarChanged,
    Events.drawLogChanged,
    Events.drawButtonsChanged,
  ];
  /**
   * Both slots draw into `effectContainer`. `#animate` updates the two together, so that a change
   * of altar doesn't leave the previous picture beside the new one.
   */
  readonly #effect = new EffectSlot();
  readonly #figure = new FigureSlot();
  /** Time in seconds when the altar's discount or raised draw limit ends. */
  #boostEnd = 0;

  get #altarType(): number {
    return this.viewData ?? 0;
  }
  /**
   * Goes from the altar type to the id of the altar that currently has this type, and from there
   * to its pool. The result is undefined if there is no draw state or no pool, so callers have to
   * handle that case.
   */
  get #pool(): DrawInfo | undefined {
    const draws = SeekTreasure.in;
    return draws?.getInfoById(draws.getAltarId(this.#altarType));
  }
  get #drawId(): number {
    return this.#pool?.drawId ?? 0;
  }
  get #offers() {
    return [this.offer1, this.offer2, this.offer3];
  }

  protected override initUI(): void {
    // The bar's own label stays blank because `#showLuck` writes the numbers into `luckyTxt`.
    this.luckyBar.labelFunction = () => '';
  }

  protected override addUI(): void {
    super.addUI();
    // The handlers read `#drawId` when they are tapped, not when they are added. They therefore
    // stay correct after the altar has been replaced.
    this.addL(this.previewBtn, 'tap', () => UI.in.openUI('SeekTreasurePreview', { id: this.#drawId }));
    this.addL(this.helpBtn, 'tap', () => {
      const { msgId } = this.#pool ?? {};
      if (msgId) UI.in.openUI('IntroductionView', { content: Msg.getPHE(msgId) });
    });
    this.addL(this.skipBox, 'change', () => {
      const draws = SeekTreasure.in;
      // The setting lives in `SeekTreasure`, where the result window reads it too. `#showSkip`
      // copies it back into the box when it changes elsewhere.
      if (draws) draws.isSkipEffect = this.skipBox.selected;
    });
    this.addL(this.logGrp, 'tap', () => UI.in.openUI('SeekTreasureLogView', { id: this.#drawId }));
    this.addL(this.bagBtn, 'tap', () => this.openBag());
    this.addL(this.rankBtn, 'tap', () => UI.in.openUI('RevelationRankView', RECRUIT_RANKING));
  }

  /**
   * The default is evaluated at each call, so a call without an argument opens the storage of the
   * current altar.
   */
  openBag(id = this.#drawId): void {
    UI.in.openUI('SeekAltarBagWindow', { id, altarType: this.#altarType });
  }
  buyItem(drawId: number, kind: number): void {
    SeekTreasure.in?.drawCard(drawId, kind);
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('seek_altar_bg'));
    const pool = this.#pool;
    // Visibility is set before the early return, so that a page without a pool hides these parts
    // instead of keeping those of an earlier altar. The offers also receive the undefined pool.
    for (const part of [this.poolGrp, this.itemScroller, this.luckyGrp, this.limitTxt, ...this.#offers])
      part.visible = !!pool;
    for (const [index, offer] of this.#offers.entries()) offer.setOffer(pool, index + 1, this.#altarType);
    if (!pool) return;
    const { drawId } = pool;
    this.bindItem(this.bagBtn, BAG_RED, [this.#altarType]);
    this.bindItem(this.rankBtn, RANK_RED);
    // These keys contain the draw id, so they have to be registered again whenever the altar
    // changes.
    this.regUI(this, `ZHSTCK${drawId}`);
    this.regUI(this.offer1.buyBtn, `ZHST-GM1GAN${drawId}`);
    this.regUI(this.offer2.buyBtn, `ZHST-GM10GAN${drawId}`);
    this.regUI(this.bagBtn, `ZHST-CKAN${drawId}`);
    this.regGuide('SeekAltarStackView.buyItem', this.buyItem);
    this.regGuide('SeekAltarStackView.openBag', this.openBag);

    this.titleImg.source = pool.title;
    this.itemList.collection = pool.totalShowItems;
    this.itemList.scrollH = 0;
    // The loop above has made `luckyGrp` visible for every pool. This hides it again for pools
    // without blessings.
    show(this.luckyGrp, pool.showBlessings);
    if (pool.showBlessings) {
      const { luckyList, maxLucky } = pool;
      const { width } = this.luckyBar;
      // Places a mark at the share of the bar that its luck value has, then moves it left by half
      // of `LUCKY_MARK` to center it. With `maxLucky` 60, the mark for 40 is centered at two
      // thirds of the width, and the mark for 60 at the right end.
      this.luckyList.layout = new AbsoluteLayout(
        luckyList.map(({ value }) => ({
          x: Math.ceil((width * value) / maxLucky) - LUCKY_MARK / 2,
          y: 0,
        })),
      );
      this.luckyList.collection = luckyList;
    }
    this.#animate(pool);
    this.#startBoost();
    this.#showLuck();
    this.#showSpecial();
    this.#showLog();
    this.#showSkip();
    this.#showLimit();
  }

  /** Shows the altar's picture, which is a figure or an effect. */
  #animate({ res }: DrawInfo): void {
    const { effectContainer: holder } = this;
    // Pets and soldiers with a `res` are figures. Without `res`, any type falls back to the gate.
    // For a peri, `res` names both the folder and the action; the remaining types play `idle`.
    const type = this.#altarType;
    const isFigure = !!res && (type === AltarType.PET || type === AltarType.SOLDIER);
    this.#figure.show(holder, isFigure ? res : undefined);
    let folder = '';
    let action: string | undefined;
    if (!res) {
      folder = ConstD.getUIEffect('seektreasure_zhaohuan/');
      action = 'xunhuan';
    } else if (type === AltarType.PERI) {
      folder = ConstD.getSkillEffectUrl(res);
      action = res;
    } else if (!isFigure) {
      folder = ConstD.getUIEffect(`${res}/`);
      action = 'idle';
    }
    // For the gate, `y` becomes -200 / 2 = -100. This lifts its middle by 100 pixels, so that its
    // lower edge lies where other effects have their origin.
    const effect = this.#effect.show(holder, folder, action);
    // Altars without `res` show a gate. The gate's effect has its origin in the middle, all other effects have it at
    // the bottom.
    if (effect) effect.y = res ? 0 : -GATE_HEIGHT / 2;
  }

  #showLuck(): void {
    const pool = this.#pool;
    if (!pool?.showBlessings) return;
    // A maximum of 0 is replaced by 1, so that the bar gets a usable range. Luck above the maximum
    // is capped: 75 of 60 is shown as 60 of 60.
    const max = pool.maxLucky || 1;
    const luck = Math.min(pool.lucky, max);
    showBar(this.luckyBar, max, luck);
    this.luckyTxt.text = Msg.getPHE('common_progress_4', luck, max);
  }

  /** Shows the guaranteed prize, and the number of draws that guarantee it. */
  #showSpecial(): void {
    const pool = this.#pool;
    const item = pool?.specialLeft ? pool.specialItem : undefined;
    this.specialGrp.visible = !!item;
    this.specialItem.data = item;
    // The tip belongs to a particular item. It is detached if no guaranteed prize is left, because
    // the page would otherwise keep the tip of the earlier prize.
    if (item) this.attachTip(this.specialItem, ITEM_TIP, item);
    else this.detachTip(this.specialItem);
    this.specialTxt.markup = item ? Msg.getPHE('treasure_hunting_special_msg', pool?.special.num) : '';
  }

  #showLog(): void {
    this.logTxt.runs = this.#pool?.getLogMsg(LOG_LINES) ?? [];
  }
  #showSkip(): void {
    this.skipBox.selected = !!SeekTreasure.in?.isSkipEffect;
  }

  #showLimit(): void {
    const pool = this.#pool;
    // Undefined means that no raised limit applies now, whereas 0 means that draws are unlimited.
    // The check must therefore compare with undefined and not test for a falsy value.
    const now = SeekTreasure.in?.timesNow(this.#drawId);
    if (now !== undefined) {
      this.limitTxt.text = Msg.getPHE('treasure_hunting_up_times', now || Msg.getPHE('shop_no_limit'));
    } else {
      // Shows the draws left today. A limit of 5 after 3 draws gives 2, and more draws than the
      // limit, as after a raised limit has ended, give 0. A `limitNum` of 0 leaves the text empty.
      const { limitNum = 0, dayDrawNum = 0 } = pool ?? {};
      this.limitTxt.text = limitNum
        ? Msg.getPHE('treasure_day_limit', Math.max(0, limitNum - dayDrawNum))
        : '';
    }
  }

  /** Starts the countdown to the end of the altar's discount or raised draw limit. */
  #startBoost(): void {
    this.#boostEnd = SeekTreasure.in?.boostEnd(this.#drawId) ?? 0;
    // The cycle is added before the direct call, because `#showBoost` removes it again if no time
    // is left. In the reverse order, a cycle would be left running without a boost.
    this.addCycle(1000, this.#showBoost);
    this.#showBoost();
  }

  #showBoost(): void {
    // `serverNow` is in milliseconds and `#boostEnd` in seconds. An end of 0 or in the past gives
    // 0, which hides the group and stops the cycle.
    const left = Math.max(0, this.#boostEnd - DateUtils.serverNow / 1000);
    this.boostGrp.visible = left > 0;
    if (left) this.boostTxt.text = Msg.getPHE('common_remaining_time_1', formatCycleTimeStr(left));
    else this.removeTask(this.hashCode);
  }

  override command(...[code, event]: Heard<this>): void {
    if (code === Events.altarChanged) {
      if (event.type === this.#altarType && event.now) this.update();
    } else if (code === Events.drawLogChanged) this.#showLog();
    else if (code === Events.drawEffectsChanged) this.#showSkip();
    else if (code === Events.drawButtonsChanged) {
      // A change of the buttons may start or end a boost, so the countdown and the limit are both
      // read again.
      this.#startBoost();
      this.#showLimit();
    } else {
      this.#showLuck();
      this.#showLimit();
      if (code !== Events.drawAnswered) return;
      // The buttons are enabled after any answer, including a refusal, so that the player can try
      // again. The guaranteed prize is refreshed only if the draw succeeded, which is result 0,
      // and came from this pool.
      for (const { buyBtn } of this.#offers) buyBtn.enabled = true;
      if (!event.result && event.drawId === this.#drawId) this.#showSpecial();
    }
  }

  protected override removeUI(): void {
    this.#effect.dispose();
    this.#figure.dispose();
  }
}

classes.register('SeekAltarPreviewItem', SeekAltarPreviewItem);
classes.register('SeekAltarStackView', SeekAltarStackView);
