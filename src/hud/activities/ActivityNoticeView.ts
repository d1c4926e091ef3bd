import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { PreType } from '#player/activities/ActivityInfo';
import { NewFunction } from '#player/functions/NewFunction';
import { FunctionState } from '#player/functions/tables';
import { GameStatic } from '#ui/GameStatic';
import { ActivityNoticeItemView, type NoticedActivity } from './ActivityNoticeItemView';
import { IconGrid } from './IconGrid';

/**
 * Grid with the icons of announced activities, and of activities whose icon is always visible. Icons without
 * a free slot are hidden.
 */
export class ActivityNoticeView extends IconGrid<ActivityNoticeItemView> {
  static override skin = 'IconGroupSkin';
  readonly MaxRow = 2;
  readonly MaxColumn = 4;
  readonly RowGap = 90;
  readonly ColumnGap = 100;
  readonly TweenDuration = 500;
  protected override duration = this.TweenDuration;
  override commands = [Events.announcementsChanged, Events.functionStateChanged];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override get room(): number {
    return this.MaxRow * this.MaxColumn;
  }

  protected override get queue() {
    return GameStatic.ActivityNoticeQueue;
  }

  protected override get holder(): this {
    return this;
  }

  protected override initUI(): void {
    for (const info of ActivityHallCon.in?.infoArr_ForPreShow ?? []) {
      const icon = new ActivityNoticeItemView();
      icon.data = info;
      this.addIcon(icon);
    }
  }

  getPositionByIndex(index: number): { readonly x: number; readonly y: number } | undefined {
    const { room, MaxColumn, RowGap, ColumnGap } = this;
    if (index < 0 || index >= room) return undefined;
    return { x: (index % MaxColumn) * ColumnGap, y: Math.floor(index / MaxColumn) * RowGap };
  }

  protected override isToShow({ data }: ActivityNoticeItemView): boolean {
    if (!data || !NewFunction.isShow(data.funcId)) return false;
    return data.preType === PreType.ALWAYS_OPEN || this.#isAnnounced(data);
  }

  #isAnnounced(info: NoticedActivity): boolean {
    return !!ActivityHallCon.in?.infoArr_Showing.some(({ id }) => id === info.id);
  }

  override update(): void {
    this.queue.clear(true);
    this.layOut();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.announcementsChanged) {
      const { infoArr, isDel } = data;
      for (const info of infoArr) this.queue.addAsync(this.#toggleIcon.bind(this), info, !isDel, false);
    } else {
      const { funcId, state } = data;
      const isOpen = state === FunctionState.OPEN;
      if (!isOpen && state !== FunctionState.HIDDEN) return;
      for (const info of ActivityHallCon.in?.infoArr_Showing ?? []) {
        if (info.funcId === funcId) this.queue.addAsync(this.#toggleIcon.bind(this), info, isOpen, true);
      }
    }
  }

  /**
   * Called at the end of each icon's animation. If the icon was hidden, its slot is free, and the next icon
   * appears.
   */
  override finishNewFunctionOpen(icon?: ActivityNoticeItemView, isVisible = true): void {
    super.finishNewFunctionOpen(icon, isVisible);
    if (icon && !isVisible) this.layOut();
  }

  /**
   * Shows or hides an activity's icon. The icon of an activity that is always open only changes if the activity's
   * game feature has opened or closed.
   */
  #toggleIcon(info: NoticedActivity, isShown: boolean, byFunction: boolean): void {
    const icon = this.icons.find(({ data }) => data?.id === info.id);
    if (icon && info.preType === PreType.ALWAYS_OPEN && !byFunction) {
      this.arrange(icon);
      this.finishNewFunctionOpen();
    } else this.run(isShown ? 'open' : 'hide', icon);
  }
}

classes.register('ActivityNoticeView', ActivityNoticeView);
