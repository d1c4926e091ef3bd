import { ConstD } from '#data/ConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, type Of } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { StringUtils } from '#platform/core/StringUtils';
import type { TouchEvent } from '#platform/engine/events';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { LinkText } from '#player/tasks/LinkText';
import { TaskCon } from '#player/tasks/TaskCon';
import { LinkUtils } from '#ui/links/LinkUtils';
import { ITEM_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { HomeTaskViewSkin } from './skins';

type Task = Of<'TaskCon'>['taskList'][number];

/** Type of the condition that requires a player level. */
const LEVEL = 4;
const GOLD_PICTURE = 'm_g';
/**
 * Milliseconds in which taps are ignored after the task has changed. The player probably wanted to tap the
 * previous task.
 */
const UNREAD = 500;

export interface HomeTaskView extends PartsOf<typeof HomeTaskViewSkin> {}

/**
 * Shows the current main task. If the task is finished, a tap submits it. Otherwise, a tap opens the window
 * or scene that the task requires.
 */
export class HomeTaskView extends View {
  static override skin = 'HomeTaskViewSkin';
  #task: Task | undefined = undefined;
  #changedAt = Number.NEGATIVE_INFINITY;
  #links: readonly string[] = [];
  readonly #glow = new EffectSlot();
  readonly #done = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.onTap(this, () => engineTime() - this.#changedAt > UNREAD && this.onTaskClick());
    this.addL(this.rect, 'tap', this.#showReward);
    this.regUI(this, 'ZJM-ZXRW');
    this.regGuide('HomeTaskView.onTaskClick', this.onTaskClick);
  }

  override update(): void {
    super.update();
    const task = TaskCon.in?.taskList.find(({ isMainLine }) => isMainLine);
    if (!task) return;
    if (this.#task && this.#task.taskId !== task.taskId) this.#changedAt = engineTime();
    this.#task = task;
    const lines = [task.taskCfg?.name ?? ''];
    if (task.canReceive) this.#links = [];
    else lines.push(this.#progressOf(task).join('<br>'));
    const state = task.canReceive
      ? HtmlUtils.color(0xffda2d, Msg.getPHE('task_can_accpet'))
      : task.canSumbit
        ? HtmlUtils.color(0x3aff1a, Msg.getPHE('task_can_submit'))
        : '';
    this.labelDisplay.runs = StringUtils.textToRichText(lines.join('<br>') + state);
    this.#done.show(
      this.taskEffect,
      ConstD.getUIEffect('task/renwuwancheng/'),
      task.canSumbit ? 'renwuwancheng' : undefined,
    );
    this.#showIcon(task);
  }

  /**
   * Returns one line of text for each condition of the task. Stores the links of the conditions in `#links`.
   */
  #progressOf({ taskCfg, valueList }: Task): string[] {
    const conditions = taskCfg?.data ?? [];
    this.#links = conditions.length
      ? conditions.flatMap(({ linkType, linkProcess }) =>
          linkType ? LinkUtils.makeLink(linkType, linkProcess) : [],
        )
      : [''];
    if (!valueList) return [];
    return conditions.map((condition, index) =>
      LinkText.parseTaskProgress(condition, valueList[index] || 0, taskCfg),
    );
  }

  #showIcon({ taskCfg }: Task): void {
    const id = taskCfg?.rewardItem;
    const item = id ? Item.getItemObject(0, id) : undefined;
    if (id && !item) return;
    const { showItemIcon, effect } = this;
    this.updateImage(showItemIcon, item ? ConstD.getItemIcon(item.icon) : GOLD_PICTURE);
    showItemIcon.scaleX = showItemIcon.scaleY = item ? 0.8 : 1;
    if (item) this.attachTip(showItemIcon, ITEM_TIP, item);
    else this.detachTip(showItemIcon);
    effect.scaleX = effect.scaleY = 1.4;
    this.#glow.show(effect, ConstD.getUIEffect('vornjihua_quan/'), item && 'vornjihua_quan');
  }

  onTaskClick(): void {
    const task = this.#task;
    if (task?.canSumbit) Player.in?.reportTask(task.taskId, 0);
    if (!task?.accepted) return;
    const [link] = this.#links;
    if (task.taskCfg?.data?.some(({ condType }) => condType === LEVEL)) Prompt.msgId('prompt_promote_level');
    else if (!link) Prompt.msgId('task_under_way');
    if (link) LinkUtils.openLink(link);
  }

  #showReward(event: TouchEvent): void {
    event.stop();
    const row = this.#task?.taskCfg;
    if (row) UI.in.openUI('HomeTaskRewardView', { gold: row.rewardGold, exp: row.rewardExp });
  }

  protected override removeUI(): void {
    this.#glow.dispose();
    this.#done.dispose();
    super.removeUI();
  }
}

classes.register('HomeTaskView', HomeTaskView);
