/*
 * Lets the player pick one of two fighters and bet one of the offered stakes on the pick. The
 * fighters arrive as the window's `params`, but the choice lives outside the views, in `selectRid`
 * of the shared `FighterMathCon`: the window writes it when a card is tapped, and a stake row
 * reads it when its button sends the bet. Window, cards and rows all listen for `betPlaced` and
 * then refresh just the marks that depend on the bet.
 */
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { type Fighter, FighterMathCon, type Stake } from './FighterMathCon';
import type { OnePunchBetItemSkin, OnePunchBetWindowSkin, OnePunchRadioBtnSkin } from './skins';

const UNKNOWN = '--';

export interface OnePunchBetWindow extends PartsOf<typeof OnePunchBetWindowSkin> {}

/** Window in which the player bets on one of two fighters. */
export class OnePunchBetWindow extends DialogView<readonly Fighter[]> {
  static override skin = 'OnePunchBetWindowSkin';
  override commands = [Events.tournamentKnown, Events.betPlaced];
  /** Stage for which the window was opened. The window closes when the next stage begins. */
  #stage = 0;

  /**
   * `selectRid` outlives the window, so a choice left by an earlier opening is cleared here.
   */
  protected override onOpen(): void {
    if (FighterMathCon.in) FighterMathCon.in.selectRid = 0;
  }

  protected override addUI(): void {
    super.addUI();
    for (const [index, card] of [this.leftRadio, this.rightRadio].entries()) {
      this.onTap(card, () => this.#choose(index));
    }
  }

  override update(): void {
    // A missing fighter becomes an empty object, not undefined. The card's `update` returns early
    // without data, so it would otherwise keep the previous fighter instead of showing '--'.
    this.leftRadio.data = this.params?.[0] ?? {};
    this.rightRadio.data = this.params?.[1] ?? {};
    this.betList.collection = FighterMathCon.in?.getBets() ?? [];
    // Keeps the player's choice when the open window is refreshed.
    this.#choose(this.params?.findIndex(({ rid }) => rid === FighterMathCon.in?.selectRid) ?? 0);
    // Reference for `command`, which closes the window as soon as the stage differs from this
    // number.
    this.#stage = FighterMathCon.in?.states ?? 0;
    this.#showBet();
  }

  /**
   * Runs for both events. Without a tournament `states` is undefined, which never equals the
   * stored number, so the window closes then too.
   */
  override command(): void {
    if (FighterMathCon.in?.states === this.#stage) this.#showBet();
    else this.close();
  }

  #showBet(): void {
    show(this.betMark, !!FighterMathCon.in?.isBookmaked);
  }

  /** Selects one of the two fighters. An empty place can't be selected. */
  #choose(index: number): void {
    // Also catches the -1 that `findIndex` returns in `update` when no fighter matches. With a
    // single fighter, a tap on the right card gives index 1, finds no entry and selects card 0.
    const chosen = this.params?.[index] ? index : 0;
    if (FighterMathCon.in) FighterMathCon.in.selectRid = this.params?.[chosen]?.rid ?? 0;
    for (const [place, card] of [this.leftRadio, this.rightRadio].entries())
      card.currentState = place === chosen ? 'upAndSelected' : 'up';
  }
}

export interface OnePunchRadioBtn extends PartsOf<typeof OnePunchRadioBtnSkin> {}

/** Card of one of the two fighters in the betting window. */
export class OnePunchRadioBtn extends ItemView<Fighter> {
  static override skin = 'OnePunchRadioBtnSkin';
  override commands = [Events.betPlaced];

  override update(): void {
    if (!this.data) return;
    const { level, ability, name, avatarId = 0 } = this.data;
    // `||` rather than `??`, so that a level of 0 shows as '--' as well.
    this.levelTxt.text = level || UNKNOWN;
    this.powerTxt.text = ability || UNKNOWN;
    this.nameTxt.text = name || UNKNOWN;
    const heroId = Data.getItem('AvatarData', avatarId)?.heroId;
    this.updateImage(this.bustImg, heroId ? ConstD.getHeroBustById(heroId) : '');
    this.command();
  }

  override command(): void {
    const { bookmakedRid = 0 } = FighterMathCon.in ?? {};
    // The check for a positive ID keeps the flag hidden when there is no bet and `bookmakedRid` is
    // 0.
    this.betFlag.visible = bookmakedRid > 0 && bookmakedRid === this.data?.rid;
  }
}

export interface OnePunchBetItem extends PartsOf<typeof OnePunchBetItemSkin> {}

/** Row with a stake that the player can bet. */
export class OnePunchBetItem extends ItemView<Stake> {
  static override skin = 'OnePunchBetItemSkin';
  override commands = [Events.betPlaced];

  protected override addUI(): void {
    super.addUI();
    // Reads the chosen fighter at the moment of the tap, so a row needs no refresh when the player
    // switches cards.
    this.onTap(this.betBtn, () => {
      const tournament = FighterMathCon.in;
      if (this.data) tournament?.reqBookmakeFighterMath(tournament.selectRid, this.data.betId);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const itemId = CurrencyConstD.getCurrencyItemId(data.type);
    this.updateImage(this.iconImg, ConstD.getItemIconById(itemId));
    this.costView.currencyId_1 = data.type;
    this.costView.costForm_1 = Msg.getContent('common_progress_6');
    this.costView.costNum_1 = data.num;
    this.command();
  }

  override command(): void {
    const { isBookmaked = false, bookmakeId = 0 } = FighterMathCon.in ?? {};
    // After a bet, all rows lose their button and price, and the row with the matching `betId`
    // shows the flag instead.
    show(this.betBtn, !isBookmaked);
    show(this.costView, !isBookmaked);
    show(this.betFlag, isBookmaked && bookmakeId === this.data?.betId);
  }
}

classes.register('OnePunchBetWindow', OnePunchBetWindow);
classes.register('OnePunchRadioBtn', OnePunchRadioBtn);
classes.register('OnePunchBetItem', OnePunchBetItem);
