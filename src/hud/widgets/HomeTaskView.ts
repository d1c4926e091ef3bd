/*
 * Keeps the first main-line task from `TaskCon` on the screen and decides what a tap does with it.
 * `update` picks the task, stores it together with its link, and redraws the text, the finish
 * effect and the reward icon. The tap handlers work from these stored fields and don't search the
 * list again. The link therefore dates from the last update, while the flags of the task are read
 * from the task object at the moment of the tap.
 */
import { ConstD } from '#data/ConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, type Of } from '#platform/core/classes';
import type { TouchEvent } from '#platform/engine/events';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { LinkText } from '#player/tasks/LinkText';
import { TaskCon } from '#player/tasks/TaskCon';
import { Condition } from '#player/tasks/tables';
import { LinkUtils } from '#ui/links/LinkUtils';
import { ITEM_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { HomeTaskViewSkin } from './skins';

type Task = Of<'TaskCon'>['taskList'][number];

const GOLD_PICTURE = 'm_g';

export interface HomeTaskView extends PartsOf<typeof HomeTaskViewSkin> {}

/**
 * Shows the current main task. If the task is finished, a tap submits it. Otherwise, a tap opens the window
 * or scene that the task requires.
 */
export class HomeTaskView extends View {
  static override skin = 'HomeTaskViewSkin';
  #task: Task | undefined;
  /** Link to the window or scene that the task requires. */
  #link: string | undefined;
  readonly #glow = new EffectSlot();
  readonly #done = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.onTap(this, this.onTaskClick);
    this.addL(this.rect, 'tap', this.#showReward);
    this.regUI(this, 'ZJM-ZXRW');
    this.regGuide('HomeTaskView.onTaskClick', this.onTaskClick);
  }

  override update(): void {
    const task = TaskCon.in?.taskList.find(({ isMainLine }) => isMainLine);
    // Without a main-line task, the earlier text, icon, link and stored task stay in place.
    if (!task) return;
    // The first task isn't a change. Only a different ID that replaces an earlier one calls
    // `noteChange`.
    if (this.#task && this.#task.taskId !== task.taskId) this.noteChange();
    this.#task = task;
    this.#link = task.canReceive ? undefined : linkOf(task);
    this.labelDisplay.markup = textOf(task);
    this.#done.show(
      this.taskEffect,
      ConstD.getUIEffect('task/renwuwancheng/'),
      task.canSumbit ? 'renwuwancheng' : undefined,
    );
    this.#showIcon(task);
  }

  #showIcon({ taskCfg }: Task): void {
    const id = taskCfg?.rewardItem;
    // There are three cases. A reward ID with an item shows the item's icon at scale 0.8, with a
    // tip and a glow. No ID shows the gold picture at full size, without tip or glow. An ID
    // without an item returns early and keeps the earlier icon.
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
    // This comes before the check of `accepted`, because a task that can be submitted may have
    // `accepted` set to false.
    if (task?.canSumbit) Player.in?.reportTask(task.taskId);
    if (!task?.accepted) return;
    const link = this.#link;
    // The level prompt doesn't replace the link. A task with a level condition and a link shows
    // the prompt and then opens the link too. The message `task_under_way` appears only if there
    // is neither.
    if (task.taskCfg?.data?.some(({ condType }) => condType === Condition.LEVEL))
      Prompt.msgId('prompt_promote_level');
    else if (!link) Prompt.msgId('task_under_way');
    if (link) LinkUtils.openLink(link);
  }

  #showReward(event: TouchEvent): void {
    // `rect` lies inside this view, which has its own tap handler. Without the stop, the same tap
    // could also submit the task or open its link.
    event.stop();
    const row = this.#task?.taskCfg;
    if (row) UI.in.openUI('HomeTaskRewardView', { gold: row.rewardGold, exp: row.rewardExp });
  }

  protected override removeUI(): void {
    this.#glow.dispose();
    this.#done.dispose();
  }
}

/**
 * Takes the first condition with a `linkType` other than 0, without looking at its progress.
 */
function linkOf({ taskCfg }: Task): string | undefined {
  const condition = taskCfg?.data?.find(({ linkType }) => linkType);
  return condition?.linkType ? LinkUtils.makeLink(condition.linkType, condition.linkProcess) : undefined;
}

/** Returns the name of the task with its state, and a line with the progress for each condition. */
function textOf({ taskCfg, valueList, canReceive, canSumbit }: Task): string {
  const name = taskCfg?.name ?? '';
  if (canReceive) return name + HtmlUtils.color(0xffda2d, Msg.getPHE('task_can_accpet'));
  const conditions = (valueList && taskCfg?.data) ?? [];
  const progress = conditions.map((condition, index) =>
    LinkText.parseTaskProgress(condition, valueList[index] || 0),
  );
  const state = canSumbit ? HtmlUtils.color(0x3aff1a, Msg.getPHE('task_can_submit')) : '';
  return `${name}<br>${progress.join('<br>')}${state}`;
}

classes.register('HomeTaskView', HomeTaskView);
