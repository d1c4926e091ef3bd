/*
 * Lists missed prestige tasks and sells their points back, one by one or all together. Both the
 * window and its rows read Prestige: the window shows the price for all recoverable points, and a
 * row the price for its own points. The buttons only send the request to Prestige, and the lists
 * aren't changed here.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showPrice } from '../prices';
import { Prestige, type PrestigeRecycleTaskInfo } from './Prestige';
import type { DailyPrestigeFindBackWindowItemSkin, DailyPrestigeFindBackWindowViewSkin } from './skins';

export interface DailyPrestigeFindBackWindowView
  extends PartsOf<typeof DailyPrestigeFindBackWindowViewSkin> {}

/** Window with the prestige tasks that the player has missed on earlier days. The player can buy their points. */
export class DailyPrestigeFindBackWindowView extends DialogView {
  static override skin = 'DailyPrestigeFindBackWindowViewSkin';
  override commands = [Events.prestigeLostChanged];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.oneKeyBtn, 'tap', () => Prestige.in?.recoverPerstigeAll());
  }

  /**
   * Without the Prestige component, the list is empty and the points are 0. The price is hidden
   * whenever there is nothing to buy back.
   */
  override update(): void {
    const { recycleList: entries = [], recoverPrice, recoverablePoints = 0 } = Prestige.in ?? {};
    this.itemList.collection = entries;
    this.costView.visible = !!entries.length;
    showPrice(this.costView, recoverPrice, recoverablePoints);
  }
}

export interface DailyPrestigeFindBackWindowItem
  extends PartsOf<typeof DailyPrestigeFindBackWindowItemSkin> {}

export class DailyPrestigeFindBackWindowItem extends ItemView<PrestigeRecycleTaskInfo> {
  static override skin = 'DailyPrestigeFindBackWindowItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.findBtn, 'tap', () => Prestige.in?.recoverPerstige(this.data));
  }

  override update(): void {
    if (!this.data) return;
    const { taskInfo, points } = this.data;
    // An entry can lack its task, and its row is then hidden. The visibility is set before the
    // return, so a row that later gets a complete entry appears again.
    this.visible = !!taskInfo;
    if (!taskInfo) return;
    this.descTxt.text = taskInfo.name;
    this.expTxt.text = String(taskInfo.value);
    this.totalTxt.text = String(points);
    // Same unit price as in the window, but for the points of this entry only.
    showPrice(this.costView, Prestige.in?.recoverPrice, points);
  }
}

classes.register('DailyPrestigeFindBackWindowView', DailyPrestigeFindBackWindowView);
classes.register('DailyPrestigeFindBackWindowItem', DailyPrestigeFindBackWindowItem);
