/*
 * Provides the windows that open from the plan page, for tasks, for buying levels and for
 * previewing special rewards, and the label of the promoted tier that the page shares. The windows
 * read the plan from `params` and listen to `activityPlanChanged`, because answers from the server
 * update that plan in place. In the purchase window, the stepper's number and the plan's level
 * together determine a price and an amount of experience. The buy button sends the amount
 * calculated last, so each change of either value has to go through `#showLevels`.
 */
import { INGOT } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { show } from '#ui/widgets/show';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import type {
  DynamicVornBuyViewSkin,
  DynamicVornExpItemSkin,
  DynamicVornExpViewSkin,
  DynamicVornPreviewViewSkin,
} from './skins';
import type { VornPlanData, VornPlanTaskInfo } from './VornPlanData';

/**
 * A price of 0 is left out, so the button doesn't offer the tier for nothing. A price of 68 gives
 * `68元解锁进阶`.
 */
export const promoteLabel = ({ promotePrice }: VornPlanData): string =>
  promotePrice ? `${promotePrice}元解锁进阶` : '解锁进阶';

export interface DynamicPlanTaskView extends PartsOf<typeof DynamicVornExpViewSkin> {}

/** Window with the tasks that give experience for the plan. */
export class DynamicPlanTaskView extends DialogView<VornPlanData> {
  static override skin = 'DynamicVornExpViewSkin';
  override commands = [Events.activityPlanChanged];

  protected override addUI(): void {
    super.addUI();
    this.taskList.scrollV = 0;
  }

  override update(): void {
    const { params: plan } = this;
    if (!plan) return;
    this.levelTxt.text = FontMerge.getKey('level_3', plan.level);
    // `dayExp` is undefined until the first progress answer arrives, and shows as 0 until then.
    this.dayExpTxt.text = `${plan.dayExp ?? 0}/${plan.dayMaxExp}`;
    this.taskList.collection = plan.getTaskList();
  }
}

export interface DynamicPlanTaskItemView extends PartsOf<typeof DynamicVornExpItemSkin> {}

export class DynamicPlanTaskItemView extends ItemView<VornPlanTaskInfo> {
  static override skin = 'DynamicVornExpItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, () => {
      // Read at the time of the tap, because a list can reuse the cell for another task.
      const { linkType, linkProcess } = this.data;
      LinkUtils.openTypeLink(linkType, linkProcess, ['DynamicPlanTaskView', 'DynamicActivityView']);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { exp, name, groupNum, kill, times, max } = data;
    this.expTxt.text = exp;
    // The task's text is a template. The order matters: first the task's `condValue`, then the
    // progress towards the next completion.
    this.descTxt.markup = PHE.format(name, [groupNum, kill]);
    this.timesTxt.text = `${Msg.getContent('time_limit_task_times')}${times}/${max}`;
  }
}

export interface DynamicPlanBuyView extends PartsOf<typeof DynamicVornBuyViewSkin> {}

/** Window in which the player buys levels of the plan. */
export class DynamicPlanBuyView extends DialogView<TimeLimitSubData<VornPlanData>> {
  static override skin = 'DynamicVornBuyViewSkin';
  override commands = [Events.activityPlanChanged];
  /** Experience that the selected levels require. */
  #exp = 0;

  protected override addUI(): void {
    super.addUI();
    // The method is passed unbound, so `this` goes along as a separate argument.
    this.stepNumView.set_changeCallBack(this.#showLevels, this);
    this.onTap(this.buyBtn, () => {
      // The request takes points of experience, not a number of levels. `#exp` belongs to the
      // price on display.
      if (this.params) DynamicActivityCon.in?.buyExpPlanKillOper(this.params.mainActivityId, this.#exp);
    });
  }

  override update(): void {
    const plan = this.params?.data;
    if (!plan) return;
    // The limits come first, because the suggested number is clamped to them.
    this.#limitLevels();
    const { minimum, maximum } = this.stepNumView;
    // Suggests as many levels as the next special one needs: 3 at level 7 if that is level 10.
    // Once all special levels are passed, the difference is 0 or less and the minimum applies.
    this.stepNumView.num = NumberUtils.limit(plan.getNextSpecialBuyLevel() - plan.level, minimum, maximum);
    this.#showLevels();
  }

  /** Keeps the number that the player has chosen. */
  override command(): void {
    this.#limitLevels();
    this.#showLevels();
  }

  #limitLevels(): void {
    const { level = 0, maxLevel = 0 } = this.params?.data ?? {};
    // With 4 levels left the range is 1 to 4. At the last level both limits are 0, and
    // `getBuyInfo(0)` returns the text for the maximum level with a price of 0.
    const left = Math.max(0, maxLevel - level);
    this.stepNumView.maximum = left;
    this.stepNumView.minimum = Math.min(1, left);
  }

  #showLevels(): void {
    // At level 3 with 20 of 100 points, buying 2 levels takes 80 points for level 3 plus the full
    // `maxExp` of level 4, and gives the rewards of levels 4 and 5. A negative number returns an
    // empty object, which the defaults below cover.
    const bought = this.params?.data?.getBuyInfo(this.stepNumView.num);
    if (!bought) return;
    const { rewardMsg = '', levelMsg = '', money = 0, exp = 0, price = 0, resultItems = [] } = bought;
    this.#exp = exp;
    this.rewardTxt.markup = rewardMsg;
    this.levelTxt.markup = levelMsg;
    this.costView.costForm_1 = '{$1}';
    this.costView.currencyId_1 = INGOT;
    this.costView.costNum_1 = money;
    // The value of the rewards in ingots, not the amount to pay, which is `costNum_1`.
    this.priceTxt.text = FontMerge.getKey('vorn_plan_1', price);
    this.itemList.collection = resultItems;
    this.itemList.scrollV = 0;
  }
}

export interface DynamicPlanPreView extends PartsOf<typeof DynamicVornPreviewViewSkin> {}

/** Window with the rewards of the plan's special levels. The player can buy the promoted tier in this window. */
export class DynamicPlanPreView extends DialogView<TimeLimitSubData<VornPlanData>> {
  static override skin = 'DynamicVornPreviewViewSkin';
  override commands = [Events.activityPlanChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.promoteBtn, () => {
      if (this.params) DynamicActivityCon.in?.buyPlanKillOper(this.params.mainActivityId);
    });
  }

  override update(): void {
    const plan = this.params?.data;
    if (!plan) return;
    // Includes levels that are already claimed. Equal items are combined: 5 from one level and 10
    // from another become one cell with 15.
    this.itemList.collection = plan.getAllSpecial();
    this.promoteBtn.label = promoteLabel(plan);
    show(this.promoteBtn, !plan.hasBuyPromote);
    show(this.boughtTxt, plan.hasBuyPromote);
  }
}

// The plan page opens these windows by the same strings.
classes.register('DynamicPlanTaskView', DynamicPlanTaskView);
classes.register('DynamicPlanTaskItemView', DynamicPlanTaskItemView);
classes.register('DynamicPlanBuyView', DynamicPlanBuyView);
classes.register('DynamicPlanPreView', DynamicPlanPreView);
