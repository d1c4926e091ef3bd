import { ItemFromID_D } from '#data/ItemFromID_D';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import type { Button } from '#platform/kit/Button';
import type { CheckBox } from '#platform/kit/CheckBox';
import type { List } from '#platform/kit/List';
import type { Layout } from '#platform/kit/layout/Layout';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import type { CostView } from '#ui/widgets/CostView';
import { LampRun } from '#ui/widgets/LampRun';
import { showGains } from '../showGains';
import type { JackpotInfo } from './JackpotInfo';
import type { Spun } from './requests';
import type { TurntableData } from './TurntableData';
import type { TurntableLogInfo } from './TurntableLogInfo';

/** Page of a turntable. A light moves around a ring of cells, and the prizes are shown when the light has stopped. */
export abstract class LampPage<T extends TurntableData | JackpotInfo, D> extends StackViewBase<D> {
  declare readonly cellList: List;
  declare readonly logList: List;
  declare readonly skipBox: CheckBox;
  declare readonly buyOneBtn: Button;
  declare readonly helpBtn: Button;
  /** Prizes that haven't been shown yet, because the light is still moving. */
  #pending: ItemLike[] = [];
  #lamp!: LampRun;

  protected abstract readonly ring: () => Layout;
  protected abstract readonly logLines: number;

  /** Current record of the turntable. Looked up on each use, because a new list of activities replaces all records. */
  protected abstract get turntable(): T | undefined;
  protected abstract get logs(): readonly TurntableLogInfo[];
  /** Requests the data of the turntable. */
  protected abstract request(): void;
  protected abstract spin(times: number): void;
  protected abstract openLog(): void;

  protected override initUI(): void {
    // Taps between the controls reach what is behind the page.
    this.touchEnabled = false;
    this.cellList.layout = this.ring();
    this.#lamp = new LampRun(
      this.cellList,
      () => this.#showWon(),
      index => this.cellList.collection?.refreshItem(this.cellList.collection.itemAt(index)),
    );
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.buyOneBtn, 'tap', () => this.buy(1));
    this.addL(this.helpBtn, 'tap', () =>
      UI.in.openUI('IntroductionView', { content: this.turntable?.info ?? '' }),
    );
    this.addL(this.skipBox, 'change', () => {
      if (this.skipBox.selected) this.#lamp.finish();
    });
    this.addL(this.logList, 'tap', () => this.openLog());
    this.addL(this.cellList, 'changing', event => event.refuse());
  }

  protected override onShow(): void {
    if (this.turntable) this.request();
    // Turns off the animation for rare prizes, because it would reveal the prize before the light has stopped.
    ItemFromID_D.isShowRareAnimation = false;
  }

  protected buy(times: number): void {
    if (this.#lamp.isPlaying) Prompt.msgId('double_eleven_turn_table_is_playing');
    else if (this.turntable) this.spin(times);
  }

  protected run({ indexArr, items }: Spun): void {
    this.#pending.push(...items);
    if (this.skipBox.selected) this.#lamp.finish();
    else this.#lamp.start(indexArr.map(cell => cell - 1));
  }

  #showWon(): void {
    const pending = this.#pending;
    this.#pending = [];
    this.showCells();
    if (pending.length) this.present(pending);
  }

  protected present(items: readonly ItemLike[]): void {
    UI.in.openUI('FuncGetItemsWindow', items);
  }

  protected showCells(): void {
    const { turntable: data } = this;
    this.cellList.collection = data?.get_showItemArr().map(item => ({ item, data })) ?? [];
  }

  protected showCost(
    view: CostView,
    form: string,
    cost: { item?: number; money?: number; num: number },
  ): void {
    view.costForm_1 = Msg.getContent(form);
    if (cost.money) view.currencyId_1 = cost.money;
    else view.itemId_1 = cost.item ?? 0;
    view.costNum_1 = cost.num;
  }

  /**
   * Shows the price of some spins. `texts` contains the message IDs of the texts for a price in money and for a price
   * in items.
   */
  protected showPrice(
    view: CostView,
    turntable: TurntableData,
    texts = { money: 'common_progress_7', item: 'common_progress_4' },
    times = 1,
  ): void {
    const { moneyType: money, consumeItem } = turntable;
    const paid = turntable.paidOf(times);
    const num = money ? turntable.get_moneyCost(paid) : turntable.get_cost(paid);
    this.showCost(view, money ? texts.money : texts.item, { money, item: consumeItem?.id, num });
  }

  protected showLog(): void {
    this.logList.collection = this.logs.slice(0, this.logLines);
  }

  protected override removeUI(): void {
    this.#lamp.stop();
    showGains(this.#pending);
    this.#pending = [];
    ItemFromID_D.isShowRareAnimation = true;
  }
}
