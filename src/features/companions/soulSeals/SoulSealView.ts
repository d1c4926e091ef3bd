/*
 * Shows the seal slots around the emblem of their suit, and lets the player select one to inspect
 * and raise. Taps on the buttons only pass the wish to SoulSeal; the events listed in `commands`
 * reach command(), which plays the effects and reads the slots again. The methods share
 * `#selected`: #select() sets it, and #showInfo(), #ask() and #onCell() read it. #showCells() must
 * fill the cells before one is selected, because #select() accepts a cell only if its data
 * contains a seal.
 */
import { ConstD } from '#data/ConstD';
import { type Prop, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { EQUIP_TIP, Tips, TipVO } from '#ui/Tips';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { show } from '#ui/widgets/show';
import { COST_FORM } from '../CompanionPage';
import { Red, RISE, SoulSeal } from './SoulSeal';
import type { SoulSealItem } from './SoulSealItem';
import type { SoulSlotInfoVo } from './SoulSlotInfoVo';
import { SEAL_SUIT, sealSuitLevel } from './sealSuit';
import type { SoulSealViewSkin } from './skins';

// IDs of messages.
const SEAL_TEXT = 118_011;
const LEVEL = 118_009;
const ASCENSION = 118_010;
const AT_LEVEL = 8110;
const AT_ASCENSION = 28_000;
const NO_SEAL = 118_024;
const NO_SEAL_HERE = 118_017;
const AT_HIGHEST = 1_180_002;
const NOTHING = 66_610;
/** Style ID of the attribute lines. */
const LINE = 61;
/** Format of the material: the owned and the needed amount. The colour shows whether the player has enough. */
const MATERIAL_FORM = '{color:$2}{$0}/{$1}{/color}';

/**
 * Missing attributes count as an empty list, and an empty text is replaced by the message NOTHING.
 */
const linesOf = (atts: readonly Prop[] = []) => PropUtils.getPropStrByArr(atts, LINE) || Msg.getPHE(NOTHING);

export interface SoulSealView extends PartsOf<typeof SoulSealViewSkin> {}

/** Page with the soul seals around the emblem of their suit. The player raises the levels of the selected slot here. */
export class SoulSealView extends StackViewBase<number> {
  static override skin = 'SoulSealViewSkin';
  /**
   * An event that is added here also needs a branch in command(), because the last `else` there
   * treats the payload as a slot number.
   */
  override commands = [
    Events.sealIntensified,
    Events.sealRaised,
    Events.sealsWorn,
    Events.suitRaised,
    Events.itemsChanged,
    Events.levelChanged,
  ];
  #selected: SoulSealItem | undefined;
  readonly #suitFlash = new EffectSlot();

  /**
   * Slot numbers start at 1, so the cell of a slot is at the index `slotId - 1`.
   */
  get #cells(): readonly SoulSealItem[] {
    return [this.item0, this.item1, this.item2, this.item3, this.item4, this.item5];
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.oneKeyBtn, () => SoulSeal.in?.wearBetter());
    this.onTap(this.lvBtn, () => this.#ask('intensify'));
    this.onTap(this.raiseBtn, () => this.#ask('raise'));
    // Form 1 belongs to the material and form 2 to the money, as in #showCost().
    for (const view of [this.lvCostView, this.raiseCostView]) {
      view.costForm_1 = MATERIAL_FORM;
      view.costForm_2 = COST_FORM;
    }
    this.addL(this.suitGrp, 'tap', () => UI.in.openUI('SoulSuitTip'));
    for (const cell of this.#cells) this.addL(cell, 'tap', () => this.#onCell(cell));
    // This red point has the index 1 in the table of red points.
    this.bindItem(this.oneKeyBtn, Red.WEAR, [1]);
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('soul_up_bg'));
    this.#showCells();
    // `viewData` is a slot number: 3 selects the cell at index 2. If it is missing, 0 or not a
    // number, slot 1 is chosen.
    this.#select(this.#cells[(Number(this.viewData) || 1) - 1]);
    this.#showSuit();
  }

  /** Keeps the selected slot when a new day begins. */
  override renew(): void {
    // Read before super.renew(), so that a selection made during that call can't replace the
    // player's choice.
    const chosen = this.#selected;
    super.renew();
    this.#select(chosen);
  }

  #showCells(): void {
    for (const [index, cell] of this.#cells.entries()) {
      cell.slotId = index + 1;
      cell.data = SoulSeal.in?.getSlotInfoById(cell.slotId);
    }
  }
  #showSuit(): void {
    show(this.oneKeyBtn, !!SoulSeal.in?.getBetter().length);
    this.suitImg.source = `battleSoul_${sealSuitLevel()}`;
  }

  /** Selects a slot, unless it is empty. */
  #select(cell: SoulSealItem | undefined): void {
    // An empty or missing cell leaves the previous selection as it is. The details are still drawn
    // again below.
    if (cell?.data?.soulSealEquip) {
      for (const each of this.#cells) each.selected = each === cell;
      this.#selected = cell;
    }
    if (this.#selected) {
      // The red points of both buttons follow the selection, so they are bound again with the
      // number of the selected slot.
      this.bindItem(this.lvBtn, Red.INTENSIFY, [this.#selected.slotId]);
      this.bindItem(this.raiseBtn, Red.RAISE, [this.#selected.slotId]);
    }
    this.#showInfo();
  }

  #onCell(cell: SoulSealItem): void {
    // The first tap on a filled cell selects it, and another tap on the same cell opens the tip of
    // its seal.
    if (!cell.data?.soulSealEquip) Prompt.msgId(NO_SEAL_HERE);
    else if (cell === this.#selected) Tips.ins.showTipsByTipVo(new TipVO(EQUIP_TIP, cell.data));
    else this.#select(cell);
  }

  #ask(kind: 'intensify' | 'raise'): void {
    const slot = this.#selected?.data;
    // A slot without a seal is refused before SoulSeal is asked. Of the results of askFor(), only
    // RISE.FULL leads to a message here.
    if (!slot?.soulSealEquip) Prompt.msgId(NO_SEAL_HERE);
    else if (SoulSeal.in?.askFor(slot.id, kind) === RISE.FULL) Prompt.msgId(AT_HIGHEST);
  }

  #showInfo(): void {
    const slot = this.#selected?.data;
    const seal = slot?.soulSealEquip;
    this.skillItem.visible = !!slot;
    if (slot) this.skillItem.data = slot;
    this.goodsItem.data = seal;
    // The line breaks around the message keep the text at three lines, as many as #heading()
    // returns.
    this.nameTxt.markup = slot && seal ? this.#heading(slot, seal.name) : `\n${Msg.getPHE(NO_SEAL)}\n`;
    this.lvPropTxt.markup = linesOf(seal && slot?.lvProps);
    this.raisePropTxt.markup = linesOf(seal && slot?.raiseProps);
    // The power is the sum over all slots, not just the selected one, but it is shown as 0 while
    // no slot with a seal is selected.
    const power = seal ? (SoulSeal.in?.slotInfoArr ?? []).reduce((sum, { ability }) => sum + ability, 0) : 0;
    this.powerNumView.text = Math.round(power);
    // At level 10 of 10 the mark replaces the button. Without a seal the button stays, and a tap
    // on it leads to the message in #ask(). A slot whose `maxLv` is 0 counts as full from the
    // start.
    this.#showWay(!!seal && slot.lv >= slot.maxLv, this.lvBtn, this.lvFullImg);
    this.#showWay(!!seal && slot.rLv >= slot.rmaxLv, this.raiseBtn, this.raiseFullImg);
    // There is no cost without a seal or at the highest level, and #showCost() then hides the
    // view.
    const levelCost = seal && slot.lv < slot.maxLv ? SoulSeal.in?.getLvCost(slot.id) : undefined;
    const raiseCost = seal && slot.rLv < slot.rmaxLv ? SoulSeal.in?.getRaiseCost(slot.id) : undefined;
    this.#showCost(this.lvCostView, levelCost);
    this.#showCost(this.raiseCostView, raiseCost);
  }

  #heading({ lv, rLv }: SoulSlotInfoVo, name: string): string {
    return [
      `${Msg.getPHE(SEAL_TEXT)}：<font color="#c00c0c">${name}</font>`,
      `${Msg.getPHE(LEVEL)}：${Msg.getPHE(AT_LEVEL, lv)}`,
      `${Msg.getPHE(ASCENSION)}：${Msg.getPHE(AT_ASCENSION, rLv)}`,
    ].join('\n');
  }

  #showWay(isFull: boolean, button: Button, mark: Parameters<typeof show>[0]): void {
    show(button, !isFull);
    show(mark, isFull);
  }
  #showCost(view: SoulSealView['lvCostView'], cost?: ReturnType<SoulSeal['getLvCost']>): void {
    // Only the first item and the first currency of a cost are shown. Either may be missing; its
    // ID and amount then become 0.
    const { item: [item] = [], money: [money] = [] } = cost ?? {};
    show(view, !!(item || money));
    view.itemId_1 = item?.id ?? 0;
    view.costNum_1 = item?.num ?? 0;
    view.currencyId_2 = money?.moneyType ?? 0;
    view.costNum_2 = money?.num ?? 0;
  }

  override command(...[code, event]: Heard<this>): void {
    // These events leave the levels and the seals in the cells alone, so only the equip button and
    // the emblem are refreshed.
    if (code === Events.itemsChanged || code === Events.levelChanged) {
      this.#showSuit();
      return;
    }
    // The event also reports other suits, which have no effect on this page.
    if (code === Events.suitRaised) {
      if (event.type === SEAL_SUIT) this.#flashSuit();
      return;
    }
    // `sealsWorn` carries a list of slots. The two events that remain for the `else` carry a
    // single slot number.
    if (code === Events.sealsWorn) for (const { slotId } of event) this.#cells[slotId - 1]?.flash('seal');
    else this.#cells[event - 1]?.flash(code === Events.sealIntensified ? 'level' : 'ascension');
    // Reads the slots again before the search below, which needs the new seals in the cells.
    this.#showCells();
    // The player has put on the first seals.
    if (!this.#selected) this.#select(this.#cells.find(({ data }) => data?.soulSealEquip));
    this.#showInfo();
    this.#showSuit();
  }

  #flashSuit(): void {
    const folder = ConstD.getUIEffect('hunyintaozhaung/');
    const player = this.#suitFlash.show(this.effectContainer, folder, 'idle', false);
    player?.addOnceListener('renderPlayEnd', () => this.#suitFlash.dispose());
  }

  protected override removeUI(): void {
    // Ends an effect that is still playing when the page is removed.
    this.#suitFlash.dispose();
  }
}

classes.register('SoulSealView', SoulSealView);
