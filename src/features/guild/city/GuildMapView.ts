/*
 * Lists the player's tasks of type GUILD_TASK in a foldable panel and lets the player act on them
 * row by row. The panel fetches the tasks from TaskCon and hands them, sorted, to its list, where
 * a row draws one TaskInfo. A row passes the task's ID on to Player or Party when a button is
 * tapped. The automatic mode lives in the current PartyCity: the row starts and stops it there,
 * and reads its state back when it is drawn.
 */
import * as Events from '#framework/events';
import { classes, isA } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { LinkText } from '#player/tasks/LinkText';
import { TaskCon } from '#player/tasks/TaskCon';
import type { TaskInfo } from '#player/tasks/TaskInfo';
import type { PartyCity } from '#scene/cities/PartyCity';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { show } from '#ui/widgets/show';
import { isKillTask, isPickTask } from '../growth/PartyActivity';
import { Party } from '../hall/Party';
import type { GuildMapItemSkin, GuildMapViewSkin } from './skins';

/** Type of the tasks in the guild's city. */
const GUILD_TASK = 4;
const EXCHANGE_RED = 20_517;

// Codes of the red points for the two tasks: on the row, and on the button that claims the reward.
const KILL_REDS = [20_518, 20_519] as const;
const PICK_REDS = [20_520, 20_521] as const;

/**
 * Gives undefined while the player is in another kind of city or in none, so callers have to
 * handle both. The check goes by class name, which lets PartyCity be imported as a type only.
 */
const guildCity = (): PartyCity | undefined => {
  const city = SceneManager.in.city;
  return isA(city, 'PartyCity') ? city : undefined;
};

/**
 * Merges with the class of the same name, so that the parts named in the skin are typed as its
 * members.
 */
export interface GuildMapView extends PartsOf<typeof GuildMapViewSkin> {}

/**
 * Panel in the guild's city. Shows the player's tasks, and has buttons for the exchange shop and for calling other
 * members.
 */
export class GuildMapView extends View {
  static override skin = 'GuildMapViewSkin';
  override commands = [Events.tasksChanged];

  constructor() {
    super();
    // Taps beside the buttons go to the city below the panel.
    this.touchEnabled = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.foldBtn);
    this.addL(this.foldBtn, 'change', () => this.#fold());
    this.onTap(this.exchangeBtn, () => UI.in.openUI('GuildExcahngeView'));
    this.onTap(this.conveneBtn, () => UI.in.openUI('GuildMapConveneView'));
    this.bindItem(this.exchangeBtn, EXCHANGE_RED);
  }

  override update(): void {
    // The toggle reports only changes, so its present state is applied here as well.
    this.#fold();
    const tasks = TaskCon.in?.getTaskListByTaskType(GUILD_TASK) ?? [];
    // Sorts a copy, because sort works in place and would reorder the array that TaskCon returned.
    // Tasks 12 and 7 are shown as 7, 12.
    this.taskList.collection = [...tasks].sort((a, b) => a.taskId - b.taskId);
  }

  #fold(): void {
    // A selected toggle means folded, hence the negation.
    show(this.taskGroup, !this.foldBtn.selected);
  }
}

export interface GuildMapItem extends PartsOf<typeof GuildMapItemSkin> {}

/**
 * Row for one task. The tap handlers are bound once but read the data when tapped, so they act on
 * the task that the row holds at that moment.
 */
export class GuildMapItem extends ItemView<TaskInfo> {
  static override skin = 'GuildMapItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.autoBox, 'change', () => this.#setAuto(this.autoBox.selected));
    this.onTap(this.getBtn, () => {
      if (this.data) Player.in?.reportTask(this.data.taskId, this.data.reportNpcId);
    });
    this.onTap(this.oneKeyBtn, () => {
      if (this.data) Party.in?.finishPartyTask(this.data.taskId);
    });
    this.onTap(this.resetBtn, () => UI.in.openUI('GuildMapResetView', this.data));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.nameTxt.text = data.taskCfg?.name ?? '';
    if (data.valueList) {
      // Only the first condition of the task and the first value are shown as progress.
      const [condition] = data.taskCfg?.data ?? [];
      const text = LinkText.parseTaskProgress(condition, data.valueList[0] ?? 0, data.taskCfg);
      this.progressTxt.markup = text;
    }
    this.itemList.collection = Party.in?.getMapRewards(data.taskId) ?? [];
    // A task without a one-click cost shows a price of 0; finishPartyTask in PartyActivity ignores
    // a tap for such a task.
    const { moneyType = 0, num = 0 } = data.oneClickCost ?? {};
    this.costView.costForm_1 = '{$1}';
    this.costView.currencyId_1 = moneyType;
    this.costView.costNum_1 = num;
    this.#showButtons(data);
    this.#bindReds(data.taskId);
  }

  /**
   * Sets the buttons from the task's flags. A task that can be submitted shows the claim button;
   * one that is received but can't be submitted yet shows the price, the one-click button and the
   * automatic box; a reported one shows the reset button. With received and canSumbit both true,
   * isOpen is false, so only the claim button remains unless reported is also set. If no flag is
   * set, the visibility stays as it was.
   */
  #showButtons({ taskId, canSumbit, received, reported }: TaskInfo): void {
    const city = guildCity();
    if (canSumbit || received || reported) {
      const isOpen = received && !canSumbit;
      show(this.getBtn, canSumbit);
      show(this.oneKeyBtn, isOpen);
      show(this.costView, isOpen);
      show(this.resetBtn, reported);
      show(this.autoBox, isOpen);
      if (!isOpen) {
        this.autoBox.selected = false;
        // Clearing the box is not enough: the city itself has to be told to stop, or the figure
        // would go on after the task is no longer open.
        this.#setAuto(false);
      } else if (city) {
        // The city knows whether the mode is running, so a redrawn row takes the state from there
        // instead of keeping its own.
        if (isKillTask(taskId)) this.autoBox.selected = city.autoKill;
        else if (isPickTask(taskId)) this.autoBox.selected = city.autoPick;
      }
    }
    if (!city) this.autoBox.selected = false;
  }

  /** Starts or stops the automatic mode, in which the player's figure walks to one target of the task after another. */
  #setAuto(isOn: boolean): void {
    const city = guildCity();
    const { taskId = 0 } = this.data ?? {};
    if (!city) return;
    if (isPickTask(taskId)) {
      if (isOn) city.setAutoCollection();
      else city.stopAutoPick();
    } else if (isKillTask(taskId)) {
      if (isOn) city.setAutoBattleNpc();
      else city.stopAutoBattleNpc();
    }
  }

  /**
   * Binds one code to the whole row and one to the claim button, with the task's ID as argument. A
   * kill task gets 20518 on the row and 20519 on the button. Other tasks than the two get no red
   * points.
   */
  #bindReds(taskId: number): void {
    if (!isKillTask(taskId) && !isPickTask(taskId)) return;
    const [rowRed, claimRed] = isKillTask(taskId) ? KILL_REDS : PICK_REDS;
    this.bindItem(this, rowRed, [taskId]);
    this.bindItem(this.getBtn, claimRed, [taskId]);
  }
}

// The names are used as strings elsewhere: the list in GuildMapViewSkin asks for its rows as
// 'GuildMapItem'. Renaming a class means changing those strings too.
classes.register('GuildMapView', GuildMapView);
classes.register('GuildMapItem', GuildMapItem);
