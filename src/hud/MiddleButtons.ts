import type { Component } from '#platform/kit/Component';
import type { Group } from '#platform/kit/Group';
import { ActivityNoticeItemView2, type NoticedActivity } from './activities/ActivityNoticeItemView';

const COLUMNS = 3;
const CELL = { width: 89, height: 110 };

/**
 * Buttons above the bottom menu, in rows of up to three. Each row is centred, and the first row is at the
 * bottom.
 */
export class MiddleButtons {
  readonly #notices = new Map<number, Component>();

  /** The buttons in `fixed` always come first, in the order of the array. */
  constructor(
    private readonly group: Group,
    private readonly fixed: readonly Component[],
  ) {
    for (const button of fixed) group.removeChild(button);
  }

  /** Adds or removes a button. For an activity, adds or removes the activity's icon. */
  modify(item: Component | { id: number }, operation: 'add' | 'del'): void {
    const isActivity = !('parent' in item);
    if (operation === 'del') {
      const button = isActivity ? this.#notices.get(item.id) : item;
      if (isActivity) this.#notices.delete(item.id);
      if (button?.parent === this.group) this.group.removeChild(button);
    } else if (isActivity) this.#addNotice(item as NoticedActivity);
    else if (item.parent !== this.group) this.group.addChildAt(item, this.#placeOf(item));
    this.#arrange();
  }

  /** Shows icons for these activities, and removes the icons of all other activities. */
  showActivities(activities: readonly NoticedActivity[]): void {
    for (const id of [...this.#notices.keys()]) {
      if (!activities.some(activity => activity.id === id)) this.modify({ id }, 'del');
    }
    for (const activity of activities) this.modify(activity, 'add');
  }

  #addNotice(activity: NoticedActivity): void {
    if (this.#notices.has(activity.id)) return;
    const icon = new ActivityNoticeItemView2();
    icon.data = activity;
    this.#notices.set(activity.id, icon);
    this.group.addChild(icon);
  }

  #placeOf(button: Component): number {
    const rank = this.fixed.indexOf(button);
    if (rank < 0) return this.group.childCount;
    return this.fixed.slice(0, rank).filter(({ parent }) => parent === this.group).length;
  }

  #arrange(): void {
    const buttons = this.group.children as Component[];
    for (const [index, button] of buttons.entries()) {
      const row = Math.floor(index / COLUMNS);
      const inRow = Math.min(COLUMNS, buttons.length - row * COLUMNS);
      button.x = (index % COLUMNS) * CELL.width - (CELL.width / 2) * (inRow - 1);
      button.y = -row * CELL.height;
    }
  }
}
