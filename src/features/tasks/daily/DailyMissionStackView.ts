/*
 * Builds the pages for daily and limited missions from a common page and a common row. The page
 * takes its missions from DailyTask by `kind`, and the points from the player. Events then update
 * only the part concerned: the rewards, the activity bar or the missions. A row fills the parts
 * that both skins share and leaves the rest to `show` in its subclass. Taps go to DailyTask to
 * claim a reward, or to `leadsAway` to take the player to the mission.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { setBtnEnabled } from '#ui/common/locks';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { leadsAway } from '../leadsAway';
import { DailyTask } from './DailyTask';
import { type ActiveAwardInfo, type DailyTaskInfo, DONE, MissionKind, MissionTag } from './records';
import type { DailyMissionItemSkin1, DailyMissionItemSkin2, DailyMissionStackViewSkin1 } from './skins';

const WINDOW = 'DailyActivityMainView';

export interface MissionPage extends PartsOf<typeof DailyMissionStackViewSkin1> {}

/** Base class of the pages that show missions, with the rewards for activity points above them. */
export abstract class MissionPage extends StackViewBase {
  override commands = [
    Events.dailyAwardsKnown,
    Events.dailyAwardTaken,
    Events.missionChanged,
    Events.dailyActiveChanged,
    Events.levelChanged,
  ];
  /**
   * Decides which missions the page gets. Subclasses set it as a field, which happens after the
   * constructor of this class has run, so that constructor must not read it.
   */
  protected abstract readonly kind: number;

  protected override addUI(): void {
    super.addUI();
    this.expBar.labelFunction = () => '';
    this.addL(this.rewardList, 'itemTap', ({ data }: DisplayEvent<ItemTap<ActiveAwardInfo>>) =>
      DailyTask.instance?.receiveDailyActiveAward(data.item.id, false),
    );
  }

  override update(): void {
    this.itemList.collection = this.#missions;
    this.#showAwards();
    this.#showActivity();
  }

  /**
   * The last two branches are for `missionChanged`, where `data` is the mission. A finished
   * mission makes the page get the whole list again. Any other progress redraws only the row. A
   * new event in `commands` needs its own branch before these two, or its data is taken for a
   * mission.
   */
  override command(...[code, data]: Heard<this>): void {
    // The rewards depend on the player's level.
    if (code === Events.dailyAwardsKnown || code === Events.levelChanged) this.#showAwards();
    else if (code === Events.dailyActiveChanged) this.#showActivity();
    else if (code === Events.dailyAwardTaken) this.rewardList.collection?.refreshItem(data);
    else if (data.state === DONE) this.itemList.collection = this.#missions;
    else this.itemList.collection?.refreshItem(data);
  }

  get #missions(): DailyTaskInfo[] {
    return DailyTask.instance?.getTaskList(this.kind) ?? [];
  }

  #showAwards(): void {
    this.rewardList.collection = DailyTask.instance?.dailyActiveAwards ?? [];
  }

  /**
   * The number isn't limited to the total: 120 points with a total of 100 give "120/100". The
   * maximum is set before the value, so that the bar measures the value against the new range.
   */
  #showActivity(): void {
    const total = DailyTask.instance?.dailyActiveTotal ?? 0;
    const { dailyActive = 0 } = Player.in ?? {};
    this.activityNumTxt.text = String(dailyActive);
    this.expBar.maximum = total;
    this.expBar.value = dailyActive;
    this.progressDisplay.text = `${dailyActive}/${total}`;
  }
}

export class DailyMissionStackViewDay extends MissionPage {
  static override skin = 'DailyMissionStackViewSkin1';
  protected override readonly kind = MissionKind.DAILY;
}

export class DailyMissionStackViewLimit extends MissionPage {
  static override skin = 'DailyMissionStackViewSkin2';
  protected override readonly kind = MissionKind.LIMITED;
}

/**
 * Parts that MissionRow uses itself. The types come from the first skin, but the second skin must
 * have these parts as well, because its rows run the same code.
 */
type Shared = Pick<
  PartsOf<typeof DailyMissionItemSkin1>,
  'nameTxt' | 'activityNumTxt' | 'timesTxt' | 'icon' | 'goBtn'
>;
export interface MissionRow extends Shared {}

export abstract class MissionRow extends ItemView<DailyTaskInfo> {
  protected override addUI(): void {
    super.addUI();
    // The window closes only if `leadsAway` returns true. Otherwise the player stays on this page.
    this.addL(this.goBtn, 'tap', () => {
      const { linkType, linkProcess } = this.data;
      if (leadsAway(WINDOW, linkType, linkProcess)) UI.in.closeUI(WINDOW);
    });
  }

  /**
   * Fills the shared parts first and then calls `show`. For example, a mission worth 10 points
   * with 1 of 3 steps done shows "+10" and "1/3". Without data, `show` isn't called, so subclasses
   * can rely on a task.
   */
  override update(): void {
    const { data } = this;
    if (!data) return;
    this.nameTxt.text = data.name;
    this.activityNumTxt.text = `+${data.activeValue}`;
    this.timesTxt.text = `${data.num}/${data.condValue}`;
    this.updateImage(this.icon, data.getIcon());
    this.show(data);
  }

  protected abstract show(task: DailyTaskInfo): void;
}

export interface DailyMissionItemDay extends PartsOf<typeof DailyMissionItemSkin1> {}

export class DailyMissionItemDay extends MissionRow {
  static override skin = 'DailyMissionItemSkin1';

  /**
   * The two marks exclude each other, and a task with another tag shows neither. The button is
   * disabled once the mission is done.
   */
  protected override show({ tag, state }: DailyTaskInfo): void {
    this.expMark.visible = tag === MissionTag.EXPERIENCE;
    this.incomeMark.visible = tag === MissionTag.MONEY;
    setBtnEnabled(this.goBtn, state !== DONE);
  }
}

export interface DailyMissionItemLimit extends PartsOf<typeof DailyMissionItemSkin2> {}

/** Row of a mission that can only be done at certain times. */
export class DailyMissionItemLimit extends MissionRow {
  static override skin = 'DailyMissionItemSkin2';

  /**
   * Being done takes precedence over the time. A finished mission outside its cycle shows
   * `completedTxt` and not `expiredTxt`. An unfinished one shows `expiredTxt` outside its cycle,
   * and neither text inside it. Only in this last case is the button enabled.
   */
  protected override show(task: DailyTaskInfo): void {
    const isDone = task.state === DONE;
    const { inCycle } = task;
    this.timeDesc.text = task.cycleDesc();
    setBtnEnabled(this.goBtn, !isDone && inCycle);
    this.completedTxt.visible = isDone;
    this.expiredTxt.visible = !isDone && !inCycle;
  }
}

classes.register('DailyMissionStackViewDay', DailyMissionStackViewDay);
classes.register('DailyMissionStackViewLimit', DailyMissionStackViewLimit);
classes.register('DailyMissionItemDay', DailyMissionItemDay);
classes.register('DailyMissionItemLimit', DailyMissionItemLimit);
