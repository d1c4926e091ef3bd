/*
 * Runs the board game for the player: throws, changes of the prizes, new games and claims of
 * rewards for laps. Taps are checked here and sent through `DynamicActivityCon`; the answers come
 * back as events in `command`, which redraws the parts concerned from the current record. Results
 * of throws take a longer path: their prizes collect in `#won` while `BoardRun` moves the token,
 * and are shown when it reports the end. Whatever stops the animation early must therefore show
 * `#won` itself.
 */
import { ConstD } from '#data/ConstD';
import { ItemUtils } from '#data/ItemUtils';
import * as Events from '#framework/events';
import { PHE } from '#framework/messages/PHE';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { serverSeconds } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { LocalStore } from '#platform/core/LocalStore';
import { isAwaiting, pauseTaps } from '#platform/core/remote/answers';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { pay } from '#ui/common/pay';
import { formatCycleTimeStr, numToPercent } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { DynamicActivityCon } from '../../dynamic/DynamicActivityCon';
import { showGains } from '../../showGains';
import type { HillPaintStep } from '../calls';
import { itemCostOf, moneyCostOf, showItemCost } from '../costs';
import { GamePage } from '../GamePage';
import { BoardRun } from './BoardRun';
import type { HillPaintData } from './HillPaintData';
import type { HillPaintBoxItem, HillPaintMapItem } from './HillPaintMapItem';
import type { HillPaintViewSkin } from './skins';

const CELLS = 26;
const MANY = 10;
/** Pages of reward boxes. Each number is the number of laps for a box. */
const PAGES = [
  [10, 20, 30, 40],
  [50, 60, 70, 80],
  [90, 100],
] as const;
/**
 * The first page is full, so its length is also the number of box parts in the skin and the page
 * size for `#showProgress`.
 */
const BOXES = PAGES[0].length;
const REWARDS = PAGES.flat().length;

/** Key under which the device stores whether the player skips the animation of the throws. */
const SKIP_KEY = 'HillPaintSkin';
const Red = { ONE: 122_001, TEN: 122_002 } as const;
const SOME_LEFT = '#FFF602';
const NONE_LEFT = '#F95555';

export interface HillPaintView extends PartsOf<typeof HillPaintViewSkin> {}

/** Page of the board game. */
export class HillPaintView extends GamePage<HillPaintData> {
  static override skin = 'HillPaintViewSkin';
  /**
   * `BoardRun` gets this same array, so the order of the cells is the path of the token, and the
   * length decides where a lap wraps.
   */
  private boardCells!: HillPaintMapItem[];
  #boxes!: HillPaintBoxItem[];
  #run!: BoardRun;
  #page = 0;
  /**
   * Width of the bar in the skin, for a full page. Kept because `#showBoxes` shortens the bar on
   * pages with fewer boxes.
   */
  #barWidth = 0;
  /** Prizes of the throws whose animation hasn't ended yet. The prizes are shown when the token has stopped. */
  #won: readonly HillPaintStep[] = [];
  override commands = [
    Events.hillKnown,
    Events.hillThrown,
    Events.hillLapTaken,
    Events.hillPrizesChanged,
    Events.hillRenewed,
  ];

  protected get templateLabels() {
    return [this.timesTxt, this.circleTxt, this.starTxt0];
  }

  protected override initUI(): void {
    // Stores the label templates first, before any text is filled in. `timeTxt` is added by the
    // base class.
    super.initUI();
    const parts = this as Record<string, any>;
    this.boardCells = Array.from({ length: CELLS }, (_, index) => parts[`item${index}`]);
    this.#boxes = Array.from({ length: BOXES }, (_, index) => parts[`boxItem${index}`]);
    this.#barWidth = this.circleBar.width;
    this.circleBar.labelFunction = () => '';
    // The run reports back through these callbacks: `arrived` after each throw, `ended` after the
    // last one. `stop` and `skip` don't call `ended`.
    this.#run = new BoardRun({
      cells: this.boardCells,
      token: this.player,
      spinner: this.dice1,
      showFace: steps => this.#showFace(steps),
      arrived: () => this.#showCircle(),
      ended: () => this.#showWon(),
    });
  }

  protected override addUI(): void {
    super.addUI();
    const { oneBtn, tenBtn, refreshBtn, resetBtn, leftBtn, rightBtn, skipBtn } = this;
    this.addL(oneBtn, 'tap', () => this.#throwDice(1));
    this.addL(tenBtn, 'tap', () => this.#throwDice(MANY));
    this.addL(refreshBtn, 'tap', this.#changeRewards);
    this.addL(resetBtn, 'tap', this.#reset);
    this.addL(leftBtn, 'tap', () => this.#turnTo(this.#page - 1));
    this.addL(rightBtn, 'tap', () => this.#turnTo(this.#page + 1));
    this.addL(skipBtn, 'change', () => LocalStore.set(SKIP_KEY, skipBtn.selected ? '1' : '0'));
    for (const box of this.#boxes) this.addL(box, 'tap', () => this.#openBox(box));
  }

  override update(): void {
    super.update();
    const { data: record } = this;
    if (!record) return;
    // Ends the animation of the throws, because the record already has their result.
    this.#run.stop();
    // Stopping the run doesn't call `ended`, so prizes still waiting in `#won` must be shown here.
    this.#showWon();
    const config = record.getCfg();
    const cost = itemCostOf(config.cost);
    if (cost) {
      showItemCost(this.costView0, cost, 1);
      showItemCost(this.costView1, cost, MANY);
    }
    const resetPrice = itemCostOf(config.resetCost);
    if (resetPrice) showItemCost(this.resetCost, resetPrice, 1);
    const refreshPrice = moneyCostOf(config.refreshCost);
    // Shows only the price, without the amount that the player has, unlike the prices in items.
    this.refreshCost.costForm_1 = '{$1}';
    this.refreshCost.currencyId_1 = refreshPrice?.moneyType ?? 0;
    this.refreshCost.costNum_1 = refreshPrice?.num ?? 0;
    this.updateImage(this.bg, ConstD.getBgUrl('hillPaintBg', true));
    this.skipBtn.selected = LocalStore.get(SKIP_KEY) === '1';
    // Comes after the run has stopped, because `#showBoard` moves the token to the position in the
    // record only when no animation is playing.
    this.#showBoard();
    this.#showProgress();
    // The conditions read `this.data` again instead of using `record`, which a new list of
    // activities can replace.
    this.regRed(this.oneBtn, Red.ONE, () => this.data?.checkThrowEnable(1));
    this.regRed(this.tenBtn, Red.TEN, () => this.data?.checkThrowEnable(MANY));
  }

  override command(...[code, data]: Heard<this>): void {
    if (!this.data) return;
    // Only the throw needs the event's data. The other events redraw from the record, and those
    // not named here redraw the whole page.
    if (code === Events.hillThrown) this.#onThrown(data);
    else if (code === Events.hillLapTaken) this.#showProgress();
    else if (code === Events.hillPrizesChanged) this.#showBoard();
    else this.update();
  }

  protected override showTime(): void {
    super.showTime();
    this.#showWait();
  }

  protected override removeUI(): void {
    // Disposing stops the animation without `ended`. Prizes that the player hasn't seen yet are
    // then passed to `showGains`, so that closing the page early doesn't hide them.
    this.#run.dispose();
    showGains(ItemUtils.decodeDropItems(this.#won.map(({ item }) => item)));
    this.#won = [];
  }

  // Throws

  #throwDice(times: number): void {
    const { data: record } = this;
    // Ignores the tap if the player hasn't seen the new prizes yet.
    if (!record || isAwaiting(this.refreshBtn)) return;
    const { cost, quickUseLimit } = record.getCfg();
    // The limit itself is still allowed: with `quickUseLimit` 5, ten throws work at lap 5 but not
    // at lap 6. Without a limit in the configuration, the comparison with NaN is false, so ten
    // throws stay possible.
    if (times > 1 && record.circle > Number(quickUseLimit)) Prompt.msgId('tip_hillPaint_ten');
    else if (this.#run.isPlaying) Prompt.msgId('tip_hillPaint_throw');
    else {
      const price = itemCostOf(cost);
      if (price && this.canPay(price, times)) DynamicActivityCon.in?.throwHillPaintDice(this.id, times);
    }
  }

  #onThrown(steps: readonly HillPaintStep[]): void {
    // Appends, because an answer can arrive while the prizes of earlier throws are still waiting
    // for their animation.
    this.#won = [...this.#won, ...steps];
    const positions = steps.map(({ curPos }) => curPos);
    if (this.skipBtn.selected) {
      // `skip` calls neither `arrived` nor `ended`, so the prizes and the laps are updated
      // directly afterwards.
      this.#run.skip(positions);
      this.#showWon();
      this.#showCircle();
    } else {
      this.#run.add(positions);
      // Updates only the boxes now. The text and bar for the laps follow when the token arrives.
      this.#showRewards();
    }
  }

  #showWon(): void {
    const items = ItemUtils.decodeDropItems(this.#won.map(({ item }) => item));
    // Emptied before the window opens, so that a further call from `update` or `ended` can't show
    // the same prizes twice. An empty list opens no window.
    this.#won = [];
    if (items.length) UI.in.openUI('FuncGetItemsWindow', items);
  }

  /**
   * Shows the side of the die for a throw, such as the image `hillPaint_json.i4` for 4 steps. 0
   * hides the die, which `BoardRun` uses while the spinning effect plays.
   */
  #showFace(steps: number): void {
    this.dice0.visible = steps > 0;
    if (steps) this.updateImage(this.dice0, `hillPaint_json.i${steps}`);
  }

  // Board and its prizes

  #showBoard(): void {
    const { data: record } = this;
    if (!record) return;
    const rewards = record.getSubDatas();
    // Cells beyond the end of the list get undefined and appear as plain cells without a prize.
    for (const [index, cell] of this.boardCells.entries()) cell.data = rewards[index];
    // During an animation the token belongs to the run. Placing it here would jump ahead of the
    // throws still being shown.
    if (!this.#run.isPlaying) this.#run.stand(record.curPos);
    this.#showWait();
    const { limitNum, rTimes } = record;
    // With `limitNum` 20 and 5 changes made, 15 are left, in the color `SOME_LEFT`. With a limit
    // of 0 this value is unused, and the text says that there is no limit.
    const left = limitNum - rTimes;
    const color = left > 0 ? SOME_LEFT : NONE_LEFT;
    const template = this.templates.of(this.timesTxt);
    this.timesTxt.markup = limitNum
      ? PHE.format(StringUtils.substitute(template, [left, limitNum, color]))
      : '刷新上限：无限';
  }

  /** Seconds until the player can change the prizes for free. */
  private get lastRefreshTime(): number {
    // `freeTime` is a time in seconds on the server's clock. With `freeTime` 1000 at second 940,
    // 60 seconds remain; later than that, the result stays 0.
    return Math.max(0, (this.data?.freeTime ?? 0) - serverSeconds());
  }

  #showWait(): void {
    const isFree = this.lastRefreshTime < 1;
    for (const part of [this.refreshDes, this.refreshTxt, this.refreshCost]) part.visible = !isFree;
    this.refreshBtn.label = isFree ? '免费刷新' : '刷新';
    this.refreshTxt.text = isFree ? '' : formatCycleTimeStr(this.lastRefreshTime);
  }

  #changeRewards(): void {
    const { data: record, id } = this;
    if (!record) return;
    // Also passed to `pay` as its callback, so `id` is read at the tap and not when the callback
    // runs.
    const change = () => {
      pauseTaps();
      DynamicActivityCon.in?.changeHillPaintRewards(id);
    };
    if (this.#run.isPlaying) Prompt.msgId('tip_hillPaint_throw');
    else if (this.lastRefreshTime <= 0) change();
    else if (record.limitNum && record.rTimes >= record.limitNum) Prompt.msgId('tip_hillPaint_refreshMax');
    else {
      const cost = moneyCostOf(record.getCfg().refreshCost);
      // A configuration without a price changes the prizes directly. If the currency is
      // insufficient, the page for payments opens instead.
      if (!cost) change();
      else if (!Player.in?.checkCurrencyEnough(cost.moneyType, cost.num, true)) PlatformUtils.openPay();
      else pay(this, { currencyArr: cost }, {}, change);
    }
  }

  #reset(): void {
    const { data: record } = this;
    if (!record) return;
    // A new game sets the laps to 0 and empties the list of claimed rewards, so rewards already
    // earned must be claimed first.
    if (record.hasUngetRewards()) {
      Prompt.msgId('tip_hillPaint_reset');
      return;
    }
    const cost = itemCostOf(record.getCfg().resetCost);
    if (!cost || this.canPay(cost)) DynamicActivityCon.in?.resetHillPaintCircle(this.id);
  }

  // Laps and their rewards

  /** Selects the page of boxes with the first reward that wasn't claimed yet. */
  #showProgress(): void {
    const { data: record } = this;
    if (!record) return;
    let next = 1;
    // Reward numbers are positions in `finish`, so its rows must have the same order as `PAGES`.
    // After rewards 1 to 4, `next` is 5 and the page (5 − 1) / 4 = 1, the second. With all
    // claimed, `next` stops at 10 and the last page stays selected.
    while (next < REWARDS && record.hasGetReward(next)) next++;
    this.#page = Math.floor((next - 1) / BOXES);
    this.#showCircle();
  }

  #showCircle(): void {
    const { data: record } = this;
    if (!record) return;
    const { circle, cycleNum, star } = record;
    this.circleTxt.text = StringUtils.substitute(this.templates.of(this.circleTxt), [circle, cycleNum]);
    // Uses the same condition under which `checkThrowEnable` refuses further throws.
    this.currentState = circle >= cycleNum ? 'enough' : 'normal';
    // With `finishD` 0.1 and 2 stars, the fraction is 0.2, the same increase that `calCount`
    // applies to the rewards.
    const bonus = Math.trunc(numToPercent(star * (Number(record.getCfg().finishD) || 0)));
    this.starTxt0.text = StringUtils.substitute(this.templates.of(this.starTxt0), [bonus]);
    this.#showBoxes();
  }

  #turnTo(page: number): void {
    // Keeps the page in range, since the buttons pass the current page plus or minus 1 unchecked.
    this.#page = Math.max(0, Math.min(page, PAGES.length - 1));
    this.#showBoxes();
  }

  #showBoxes(): void {
    const { data: record, circleBar } = this;
    const page = this.#page;
    if (!record) return;
    const targets: readonly number[] = PAGES[page];
    const before = PAGES[page - 1]?.at(-1) ?? 0;
    const isLast = page === PAGES.length - 1;
    this.leftBtn.visible = page > 0;
    this.rightBtn.visible = !isLast;
    circleBar.width = (this.#barWidth * targets.length) / BOXES;
    // The bar covers only the laps of this page. On the second page `before` is 40 and the maximum
    // 80 − 40 = 40, so 65 laps give the value 25. The last page ends at `cycleNum` instead of its
    // last box.
    circleBar.maximum = (isLast ? record.cycleNum : targets.at(-1)!) - before;
    circleBar.value = record.circle - before;
    this.#showRewards();
  }

  #showRewards(): void {
    const { data: record } = this;
    if (!record) return;
    const targets: readonly number[] = PAGES[this.#page];
    for (const [index, box] of this.#boxes.entries()) {
      // The last page has fewer boxes. The others are hidden, because there is no reward for 0 laps.
      const target = targets[index] ?? 0;
      // Numbers start at 1, and −1 means that the configuration has no such reward, which hides
      // the box.
      const reward = record.getFinishDataIndex(target);
      box.visible = reward > 0;
      box.data = {
        target,
        items: record.getFinishItems(target),
        isTaken: record.hasGetReward(reward),
        isReached: target <= record.circle,
      };
    }
  }

  #openBox({ data }: HillPaintBoxItem): void {
    const { id, data: record } = this;
    if (!data || !record) return;
    // The server expects the number of the reward and not the laps: the box for 50 laps is reward
    // 5 if `finish` follows `PAGES`.
    const reward = record.getFinishDataIndex(data.target);
    UI.in.openUI('RewardPreviewTips', {
      items: data.items,
      callBack: () => DynamicActivityCon.in?.getHillPaintReward(id, reward),
      hasGet: data.isTaken,
    });
  }
}

// `HillPaintData` refers to the page by this name in `operationPage`, so both must change
// together.
classes.register('HillPaintView', HillPaintView);
