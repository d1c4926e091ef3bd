/*
 * Runs a spin from the tap on the lever to the display of the prizes. The tap starts the reels at
 * once, the request follows after a delay, and the answer waits in `#won` while the reels come to
 * rest one after another. When the last reel has reported its stop, the prizes are shown and the
 * controls are released. `#isSpinning` guards this path: it blocks a second spin, and answers that
 * arrive without a running spin only refresh the balance.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { Item, type ItemLike } from '#data/items';
import { MathUtils } from '#data/MathUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { tellRefusal } from '#framework/prompts/refusals';
import type { AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { asPartOfTap, pauseTaps } from '#platform/core/remote/answers';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { hasRoom } from '#player/bag/hasRoom';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { formatCycleTimeStr } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import type { CostView } from '#ui/widgets/CostView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { listRewards } from '#ui/widgets/listRewards';
import { type Config, numbersIn, rowsIn } from '../../activityTypes';
import { firstUnder } from '../../firstUnder';
import { showGains } from '../../showGains';
import type { TimeLimitSubData } from '../../TimeLimitSubData';
import { openSource } from '../costs';
import type { SlotMachineData } from './SlotMachineData';
import type { SlotMachineItem, SlotSymbol } from './SlotMachineItem';
import type { SlotMachineResultTipsSkin, SlotMachineViewSkin } from './skins';

/** Milliseconds from pulling the lever until the request is sent. */
const SPIN = 2000;
/** Milliseconds between the stops of two neighbouring reels. */
const BETWEEN = 500;
/** Milliseconds from the stop of the last reel until the prizes are shown. */
const PAUSE = 500;
/**
 * As `#chosen`, it stands for no multiplier. As a symbol index, it matches no symbol, so `endAt`
 * stops the reel where it is.
 */
const NONE = -1;
const AMOUNT = '{$1}';
const MAX_IN_ROW = 5;

interface Won {
  readonly items: readonly ItemLike[];
  /** Whether all reels show the same symbol. Otherwise, the items are a consolation prize without a window. */
  readonly isMatch: boolean;
  readonly config: Config;
  /**
   * Fixed when the answer arrives, because the prizes are shown only after the reels have stopped.
   */
  readonly bet: number;
}

/**
 * Shows a price or a balance in the unit of the configuration: a currency if `money` is set,
 * otherwise an item.
 */
function showAmount(view: CostView, { money, item }: Config, amount: number): void {
  if (money) view.currencyId_1 = Number(money);
  else view.itemId_1 = Number(item) || 0;
  view.costNum_1 = amount;
}

export interface SlotMachineView extends PartsOf<typeof SlotMachineViewSkin> {}

/** Window of the slot machine. The server determines the result while the reels are turning. */
export class SlotMachineView extends PanelView {
  static override skin = 'SlotMachineViewSkin';
  override commands = [Events.slotLogKnown, Events.slotSpun, Events.moneyChanged, Events.itemsChanged];
  /** Index of the selected multiplier. */
  #chosen = NONE;
  /**
   * Symbols for the selected multiplier. `#onResult` picks the different symbols of a miss from
   * them.
   */
  #symbols: readonly SlotSymbol[] = [];
  #isSpinning = false;
  /**
   * Numbers of the reels that have stopped in this spin. In a set, a reel that reports twice
   * counts once.
   */
  readonly #stopped = new Set<number>();
  /**
   * Answer that waits for the reels to stop. It stays undefined if the reels run out without an
   * answer.
   */
  #won: Won | undefined;
  readonly #lever = new EffectSlot();

  get #entry(): TimeLimitSubData<SlotMachineData> | undefined {
    return firstUnder(Feature.SLOT_MACHINE);
  }

  /**
   * Falls back to an empty object, so that without an activity the fields read as undefined
   * instead of throwing.
   */
  get #config(): Config {
    return this.#entry?.data?.getCfg() ?? {};
  }

  get #reels(): readonly SlotMachineItem[] {
    return [this.turntable1, this.turntable2, this.turntable3];
  }

  /**
   * What the player holds of the currency or item that pays for spins. A missing player or bag
   * counts as 0.
   */
  get #owned(): number {
    const { money, item } = this.#config;
    const held = money
      ? Player.in?.ownCurrencyNum(Number(money))
      : BagItems.in?.getItemNumByItemId(Number(item));
    return Math.max(0, held ?? 0);
  }

  /**
   * Price of a spin. With a `minMoney` of 10 and the odds 1, 5 and 10, selecting the third
   * multiplier gives 100. Without a selection, the lookup at −1 finds nothing and the price is 0.
   */
  get #bet(): number {
    const { item, minItem, minMoney, odds } = this.#config;
    return (Number(item ? minItem : minMoney) || 0) * (numbersIn(odds)[this.#chosen] ?? 0);
  }

  protected override initUI(): void {
    this.btnList.layout = new GridLayout({ rows: 1, gap: 14 });
    // Each reel sends this number with `roundComplete`. Without it, all reels would report as 0,
    // and `#stopped` would never reach their count.
    for (const [index, reel] of this.#reels.entries()) reel.index = index;
  }

  protected override addUI(): void {
    super.addUI();
    const { joystickCon, btnList, helpBtn, recordBtn } = this;
    this.updateImage(this.bgImg, ConstD.getExternalLinkImg('slotMachine/bg/slotMa_text_bg_1.png'));
    this.balanceCost.costForm_1 = AMOUNT;
    this.betCost.costForm_1 = Msg.getContent('common_progress_6');
    // On a slow line, the lever appears later than the window. A tap must not pull it earlier.
    // Slow phones play no effects, so they have no picture to wait for.
    const lever = this.#playLever('idle', true);
    joystickCon.visible = !lever?.url;
    lever?.addOnceListener(RenderEvent.RES_READY, () => {
      joystickCon.visible = true;
    });
    this.#setSpinning(false);
    this.addL(btnList, 'change', this.#choose);
    this.addL(joystickCon, 'tap', this.#pull);
    this.addL(helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { content: this.#config.rule ?? '' }));
    this.addL(recordBtn, 'tap', () => {
      if (this.#entry) Player.in?.hall.getLotteryWheelHistory(this.#entry.mainActivityId);
    });
    for (const reel of this.#reels) this.addL(reel, 'roundComplete', ({ data }) => this.#onStopped(data));
    // The direct call below fills in the time without waiting for the cycle.
    this.addCycle(1000, this.#showTime);
    this.#showTime();
  }

  override update(): void {
    const { odds, items } = this.#config;
    this.btnList.collection = numbersIn(odds);
    // The preview leaves out rows with `isReward`. A row whose item isn't found adds nothing,
    // because `flatMap` drops the empty array.
    this.previewList.collection = rowsIn(items)
      .filter(({ isReward }) => !isReward)
      .flatMap(({ showItemId }) => Item.getItemObject(0, Number(showItemId)) ?? []);
    this.btnList.selectedIndex = 0;
    // Called directly, because the selected index may be the same as before and then triggers no event.
    this.#choose();
  }

  /**
   * The check for `itemsChanged` comes before the one for the currency, so `currencyType` is read
   * only from a change of money.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.slotLogKnown) UI.in.openUI('SlotMachineRecordListView', data);
    else if (code === Events.slotSpun) this.#onResult(data);
    // Ignores changes of the money that pays for spins. The balance is updated together with the result of the spin.
    else if (code === Events.itemsChanged || data.currencyType !== Number(this.#config.money))
      this.#showBalance();
  }

  #showTime(): void {
    const left = formatCycleTimeStr(this.#entry?.remainTime ?? 0);
    this.timeTxt.text = Msg.getPHE('treasure_hunting_time_msg', left);
  }

  /**
   * Derives everything that depends on the multiplier: the symbols, the price and whether the
   * lever is grey.
   */
  #choose(): void {
    const config = this.#config;
    const index = this.btnList.selectedIndex;
    this.#chosen = index;
    this.#symbols = rowsIn(config.items).flatMap(row => {
      // The fields count from 1, the list from 0: the first button reads `itemNum1`.
      const num = Number(row[`itemNum${index + 1}`]) || 0;
      if (row.isReward || !num) return [];
      const shown = Number(row.showItemId);
      // The number of pieces belongs to `itemId`. If another item is displayed for the prize, it
      // appears as a single piece.
      const item = Item.getItemObject(0, shown, Number(row.itemId) === shown ? num : 1);
      return item ? { index: Number(row.index), item } : [];
    });
    // The reels match symbols by `index` after the first call, so another multiplier changes the
    // amounts but not the positions.
    for (const reel of this.#reels) reel.setItems(this.#symbols);
    showAmount(this.betCost, config, this.#bet);
    this.#showBalance();
  }

  /**
   * `amount` changes only the displayed number. The grey lever depends on what the player really
   * holds.
   */
  #showBalance(amount = this.#owned): void {
    showAmount(this.balanceCost, this.#config, amount);
    this.joystickCon.filters = this.#owned < this.#bet ? FiltersUtils.GRAY_FILTER : null;
  }

  /**
   * Spins if the player can pay. Otherwise, it opens the payment for a currency or the sources of
   * the item: with 3 held and a price of 5, it asks for the missing 2.
   */
  #pull(): void {
    const entry = this.#entry;
    const bet = this.#bet;
    const owned = this.#owned;
    const { money, item } = this.#config;
    if (!entry || this.#isSpinning) return;
    if (owned >= bet) {
      if (this.#chosen !== NONE && hasRoom()) this.#spin(entry);
    } else if (money) PlatformUtils.openPay();
    else openSource(Number(item), bet - owned);
  }

  #spin({ mainActivityId }: TimeLimitSubData<SlotMachineData>): void {
    this.#setSpinning(true);
    // Shows the price as deducted before the server has taken it. `command` ignores changes of
    // this money, so the number stays until the answer arrives.
    this.#showBalance(Math.max(0, this.#owned - this.#bet));
    this.#playLever('yaojianglagan', false)?.addOnceListener(RenderEvent.RENDER_PLAY_END, this.#rest, this);
    for (const reel of this.#reels) reel.start();
    // Read at the tap, so the request carries the multiplier with which the spin began.
    const multiple = numbersIn(this.#config.odds)[this.#chosen];
    // Closing the window during this delay cancels the request, so the spin costs nothing.
    this.after(
      SPIN,
      asPartOfTap(() => {
        pauseTaps();
        Player.in?.hall.startLottery(mainActivityId, multiple);
      }),
    );
  }

  #onResult({ idx, dropItems, errcode }: AppEvents[typeof Events.slotSpun]): void {
    // Comes before the check, because an answer can also belong to a spin that ended when the
    // window was closed and reopened.
    this.#showBalance();
    if (!this.#isSpinning) return;
    const row = this.#entry?.data?.getSysItem(idx);
    // Needs an answer without an error, at least one item, and a known row that isn't marked
    // `isReward`. Everything else stops the reels as a miss, even if it brings items.
    const isMatch = !errcode && dropItems.length > 0 && !!row && !row.isReward;
    tellRefusal(errcode);
    const items = ItemUtils.decodeDropItems(dropItems);
    // Set before the reels are told to stop, because `#onStopped` reads it after the last stop.
    this.#won = { items, isMatch, config: this.#config, bet: this.#bet };
    // Without a match, each reel stops on a different symbol.
    const others = this.#symbols.map(({ index }) => index);
    for (const [index, reel] of this.#reels.entries()) {
      // Takes a random symbol out of the remaining ones, so no later reel can get it. If the first
      // reel takes 4 out of 1 to 5, the second chooses among 1, 2, 3 and 5. When no symbols are
      // left, the reel gets `NONE`.
      const [other = NONE] = others.splice(MathUtils.randInt(0, others.length - 1), 1);
      // The reels are told to stop 0, 500 and 1000 ms after the answer. Each then turns on for
      // less than a full round until its symbol is in the middle.
      this.after(index * BETWEEN, () => reel.endAt(isMatch ? idx : other));
    }
  }

  /**
   * Called when a reel has stopped. Shows the prizes when all reels have stopped. If the server doesn't answer, the
   * reels stop after some minutes.
   */
  #onStopped({ index }: { index: number }): void {
    if (!this.#isSpinning) return;
    this.#stopped.add(index);
    // The order of the stops doesn't matter, since on a miss a later reel may have a shorter way
    // to its symbol.
    if (this.#stopped.size < this.#reels.length) return;
    this.after(PAUSE, () => {
      const won = this.#won;
      // Cleared before anything is shown, so that `removeUI` can't show the same prizes again.
      this.#won = undefined;
      this.#setSpinning(false);
      // The player must see the result before the next tap counts.
      this.joystickCon.noteChange();
      if (won?.isMatch) UI.in.openUI('SlotMachineResultTips', won);
      else showGains(won?.items ?? []);
    });
  }

  /**
   * Locks the lever and the multipliers together. If the multiplier could change during a spin,
   * `#bet` in `#onResult` would no longer be the price of that spin.
   */
  #setSpinning(isSpinning: boolean): void {
    this.#isSpinning = isSpinning;
    this.#stopped.clear();
    this.joystickCon.touchEnabled = this.btnList.touchEnabled = this.btnList.touchChildren = !isSpinning;
  }

  #rest(): void {
    this.#playLever('idle', true);
  }

  #playLever(action: string, loops: boolean) {
    return this.#lever.show(this.leverGrp, ConstD.getUIEffect('yaojianglagan/'), action, loops);
  }

  protected override removeUI(): void {
    for (const reel of this.#reels) reel.stop();
    this.#setSpinning(false);
    this.#lever.dispose();
    // If the answer has arrived but the reels haven't finished, the player still sees the gains.
    // Even a match gets no result window here.
    showGains(this.#won?.items ?? []);
    this.#won = undefined;
  }
}

export interface SlotMachineResultTips extends PartsOf<typeof SlotMachineResultTipsSkin> {}

/** Window with the price and the prizes of a spin. */
export class SlotMachineResultTips extends DialogView<Won> {
  static override skin = 'SlotMachineResultTipsSkin';
  override autoClose = true;

  override update(): void {
    if (!this.params) return;
    const { items, config, bet } = this.params;
    // Three prizes pass 3, eight prizes pass 5.
    listRewards(this.itemList, Math.min(MAX_IN_ROW, items.length));
    this.itemList.collection = items;
    this.betCost.costForm_1 = AMOUNT;
    showAmount(this.betCost, config, bet);
  }
}

classes.register('SlotMachineView', SlotMachineView);
// `#onStopped` opens the window by this name.
classes.register('SlotMachineResultTips', SlotMachineResultTips);
