/*
 * Fills the rows of the task lists in the target windows and passes claims on to `Plan`. In the
 * two kinds of rows with buttons, `TaskRow` connects the taps, and `update` registers the row's
 * names before the subclass draws the task in `show`. The row for skipping a stage only displays
 * progress, so it extends `ItemView` directly. Rows keep no state besides their data: a claim
 * sends a request, and the row changes when it is updated again.
 */
import { enoughColor } from '#data/ColorUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { keepClear, showClaim } from '#ui/widgets/claiming';
import type { SingleItemView } from '#ui/widgets/SingleItemView';
import { leadsAway } from '../leadsAway';
import { type AchievementTaskInfo, FIRST_OF_ALL } from './achievements';
import { Plan, Red } from './Plan';
import type { PlanBTaskInfo } from './PlanBInfo';
import type { TargetGrowItemViewSkin, TargetPlanItemViewSkin, TargetStraightItemViewSkin } from './skins';

/** Type of items that stand for money. */
const CURRENCY = 2;

interface Task {
  readonly linkType: number;
  readonly linkProcess: string;
}

/**
 * Merges with the abstract class below. An interface emits no code, so the subclass's skin must
 * supply both buttons before `addUI` reads them.
 */
export interface TaskRow {
  readonly goBtn: Button;
  readonly getBtn: Button;
}

/** Base class of rows for a task. One button leads to where the task can be done, another one claims the reward. */
export abstract class TaskRow<T extends Task = Task> extends ItemView<T> {
  /**
   * Name of the window that contains the row. `onGoClick` compares against it through `leadsAway`
   * and closes it.
   */
  protected abstract readonly window: string;
  /** Start of the name that guides use for the reward button. The index of the row is added to it. */
  protected abstract readonly takeName: string;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.goBtn, 'tap', this.onGoClick);
    this.addL(this.getBtn, 'tap', this.onGetClick);
  }

  /**
   * Runs again when the row gets other data. The registered names contain `itemIndex`, so they are
   * renewed here and not in `addUI`: with index 2, a plan row's button becomes `JX-LQAN:2`.
   */
  override update(): void {
    if (!this.data) return;
    this.regUI(this.getBtn, `${this.takeName}:${this.itemIndex}`);
    this.regGuide(`${classes.nameOf(this)}.onGetClick:${this.itemIndex}`, this.onGetClick);
    this.show(this.data);
    keepClear(this, this.goBtn);
  }

  protected abstract show(task: T): void;
  abstract onGetClick(): void;

  /**
   * Calls `leadsAway` first, even if `linkProcess` is empty. The window closes only if that call
   * returns true and there is a `linkProcess`. The row must have data, because it is destructured
   * without a check.
   */
  onGoClick(): void {
    const { linkType, linkProcess } = this.data;
    if (leadsAway(this.window, linkType, linkProcess) && linkProcess) UI.in.closeUI(this.window);
  }
}

/** Shows the first reward of a task. Hides the icon of a reused row if the task has no reward. */
function showIcon(icon: SingleItemView, { dropItems: [item] }: PlanBTaskInfo): void {
  icon.visible = !!item;
  icon.data = item;
}

export interface TargetPlanItemView extends PartsOf<typeof TargetPlanItemViewSkin> {}

export class TargetPlanItemView extends TaskRow<PlanBTaskInfo> {
  static override skin = 'TargetPlanItemViewSkin';
  protected override readonly window = 'TargetPlanStackView';
  protected override readonly takeName = 'JX-LQAN';

  protected override show(task: PlanBTaskInfo): void {
    this.nameTxt.markup = task.taskProcess;
    showIcon(this.item, task);
    this.progressTxt.text = task.taskProcessValue;
    this.progressTxt.textColor = enoughColor(!!task.state);
    showClaim(this, task.state);
    // Different stages can use the same task IDs, so the key of the red point needs the stage's ID
    // as well.
    this.bindItem(this.getBtn, Red.TASK, [Player.in?.planId, task.id]);
    this.regUI(this.goBtn, `JX-QWAN:${this.itemIndex}`);
    this.regGuide(`TargetPlanItemView.onGoClick:${this.itemIndex}`, this.onGoClick);
  }

  override onGetClick(): void {
    Plan.instance?.receivePlanBTaskAward(this.data.planId, this.data.id);
  }
}

export interface TargetGrowItemView extends PartsOf<typeof TargetGrowItemViewSkin> {}

export class TargetGrowItemView extends TaskRow<AchievementTaskInfo> {
  static override skin = 'TargetGrowItemViewSkin';
  protected override readonly window = 'TargetGrowStackView';
  protected override readonly takeName = 'VS-LQAN';

  protected override show(task: AchievementTaskInfo): void {
    const isFirst = task.condType === FIRST_OF_ALL;
    this.bgImg1.visible = isFirst;
    this.bgImg2.visible = !isFirst;
    this.nameTxt.text = task.name;
    this.growExpTxt.text = String(task.growExp);
    this.#showReward(task);
    this.expBar.maximum = task.condValue;
    this.expBar.value = task.num;
    showClaim(this, task.state);
    // The server sends one achievement per group, so `groupId` is enough as the key. It stays the
    // same when the next achievement of the group takes this place.
    this.bindItem(this.getBtn, Red.ACHIEVEMENT, [task.groupId]);
  }

  #showReward({ dropItems: [item] }: AchievementTaskInfo): void {
    this.costView.visible = !!item;
    if (!item) return;
    this.costView.costForm_1 = '{$1}';
    // Money is shown by its currency ID, which is looked up from the item ID; 0 stands in if the
    // lookup finds none. Other items are shown by their own ID.
    if (item.type === CURRENCY)
      this.costView.currencyId_1 = CurrencyConstD.getCurrencyTypeByItemId(item.id) ?? 0;
    else this.costView.itemId_1 = item.id;
    this.costView.costNum_1 = item.num;
  }

  override onGetClick(): void {
    Plan.instance?.receiveAchievementTaskAward(this.data.id);
  }
}

export interface TargetStraightItemView extends PartsOf<typeof TargetStraightItemViewSkin> {}

/** Row for a task in the window that skips a stage. */
export class TargetStraightItemView extends ItemView<PlanBTaskInfo> {
  static override skin = 'TargetStraightItemViewSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    // `nameTxt` gets plain text here, unlike the plan row, which sets `markup`. Joining only the
    // `text` of the segments drops their styles: "Reach " and a coloured "5" become "Reach 5".
    this.nameTxt.text = StringUtils.textToRichText(data.taskProcess)
      .map(({ text }) => text)
      .join('');
    showIcon(this.item, data);
    this.progressTxt.text = Msg.getPHE('common_progress_3', data.num, data.condValue);
    this.progressTxt.textColor = enoughColor(!!data.state);
    this.completeImg.visible = !!data.state;
    this.unCompleteImg.visible = !data.state;
  }
}

// The lists in the skins name their renderers as strings, so these names must equal the
// `itemRenderer` values there.
classes.register('TargetPlanItemView', TargetPlanItemView);
classes.register('TargetGrowItemView', TargetGrowItemView);
classes.register('TargetStraightItemView', TargetStraightItemView);
