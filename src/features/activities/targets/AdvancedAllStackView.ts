/*
 * Lists the goals of an activity with their counters and rewards. Opening the page requests the
 * states from the controller for operators' activities or from the one for the tables' activities.
 * The answer writes into the record, whose goals raise events of their own, and `command` then
 * redraws the whole list or one row. Rows claim through the same pair of controllers.
 */
import { enoughColor } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { colored } from '#ui/common/texts';
import { ActivityPage } from '../ActivityPage';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import type { AdvancedAllData, AdvancedAllDataSubData } from './AdvancedAllData';
import type { AdvancedAllItemViewSkin, AdvancedAllStackViewSkin } from './skins';
import { TargetRow } from './TargetRow';

export interface AdvancedAllStackView extends PartsOf<typeof AdvancedAllStackViewSkin> {}

/** Page with several goals. Used for activities from the game's tables and for operators' activities. */
export class AdvancedAllStackView extends ActivityPage<AdvancedAllData> {
  static override skin = 'AdvancedAllStackViewSkin';
  override commands = [Events.goalStatusChanged, Events.goalCountChanged];

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  protected override onShow(): void {
    if (!this.viewData) return;
    const { mainActivityId, index = 0, data } = this.viewData;
    // Operators' goals use the same request as the page for a feature's level; goals from the
    // tables have their own.
    if (data?.isDynamic) DynamicActivityCon.in?.getGradeOperInfo(mainActivityId);
    else TimeLimitCon.in?.getGradeAllList(mainActivityId, index);
  }

  override update(): void {
    super.update();
    const { data: record } = this;
    if (!record) return;
    this.itemList.collection = record.subDatasArr;
    this.updateImage(this.bannerBg, ConstD.getTimeLimitBanner(record.resName));
  }

  override command(...[code, { index }]: Heard<this>): void {
    // A new status can change the order, so the list is read again in full. A new counter can't,
    // so refreshing one row is enough.
    if (code === Events.goalStatusChanged) this.update();
    else {
      const goal = this.data?.getSubDataByIndex(index);
      // An event for another activity's goal may carry an `index` that this record doesn't have.
      if (goal) this.itemList.collection?.refreshItem(goal);
    }
  }
}

export interface AdvancedAllItemView extends PartsOf<typeof AdvancedAllItemViewSkin> {}

export class AdvancedAllItemView extends TargetRow<AdvancedAllDataSubData> {
  static override skin = 'AdvancedAllItemViewSkin';

  protected get linkBtn() {
    return this.goBtn;
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollH = 0;
  }

  override update(): void {
    if (!this.data) return;
    const { desc, curNum, num, dropItems } = this.data;
    const progress = Msg.getPHE('common_progress_3', curNum, num);
    // With `curNum` 3 and `num` 5, `enoughColor` gets false; from 5 on, it gets true. `desc` is
    // read as markup too.
    this.titleTxt.markup = desc + colored(enoughColor(curNum >= num), progress);
    this.itemList.collection = dropItems;
    this.showStatus();
  }

  protected claim({ parent, mainActivityId, parentIndex, index }: AdvancedAllDataSubData): void {
    if (parent.isDynamic) DynamicActivityCon.in?.claimGradeOperReward(mainActivityId, index);
    else TimeLimitCon.in?.claimGradeAllReward(mainActivityId, parentIndex, index);
  }
}

classes.register('AdvancedAllStackView', AdvancedAllStackView);
classes.register('AdvancedAllItemView', AdvancedAllItemView);
