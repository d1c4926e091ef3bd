/*
 * Shows the activities of one group as tabs, and for one game feature adds a tab with level gifts.
 * Opening the window requests the current list, and the answer updates the same groups in
 * `TimeLimitCon` from which `tabsOf` and `update` read. The base class gets the tabs, their keys
 * and their pages from the methods overridden here.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityWindow } from '../ActivityWindow';
import { Activity, activityType, typeOf } from '../activityTypes';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import type { TimeLimitViewSkin } from './skins';
import { TimeLimitCon } from './TimeLimitCon';
import type { LevelGiftTab } from './tables';

/** Tab with the gifts for reaching certain levels. It follows the tabs of the activities. */
interface LevelGifts extends LevelGiftTab {
  checkRedTip(): boolean;
}

// Runs when the module is loaded, so that `pageOf` can find the page of the level gifts in the
// same way as those of activities.
activityType(Activity.LEVEL_GIFTS, {
  operationPage: 'WelfarehallLevelGiftView',
  timeLimitPage: 'WelfarehallLevelGiftView',
});

export interface TimeLimitView extends PartsOf<typeof TimeLimitViewSkin> {}

/**
 * Window with the activities of one group. The parameter is the group's ID. A parameter such as "1000:2" also selects
 * the tab of the activity with the `index` 2.
 */
export class TimeLimitView extends ActivityWindow<TimeLimitSubData | LevelGifts> {
  static override skin = 'TimeLimitViewSkin';
  /**
   * Must match the separator that `TimeLimitCon.getInfoByType` puts between group and index.
   */
  protected readonly separator = ':';

  protected get tabList() {
    return this.tweenListView.itemList;
  }

  protected override onOpen(): void {
    super.onOpen();
    TimeLimitCon.in?.getTimeLimitList();
  }

  protected override initUI(): void {
    super.initUI();
    this.tabList.itemRenderer = 'TimeLimitTabView';
  }

  protected override addUI(): void {
    super.addUI();
    // The method is given by name, so both kinds of tabs need a `checkRedTip`, and renaming it
    // means changing this text.
    this.tweenListView.checkFuncTionName = 'checkRedTip';
  }

  /**
   * Returns undefined for an unknown group and for one without shown activities, so the level
   * gifts never appear as the only tab. They are also left out once `viewLevelGiftClaimFinished`
   * returns true.
   */
  protected tabsOf(openId: number): readonly (TimeLimitSubData | LevelGifts)[] | undefined {
    const group = TimeLimitCon.in?.getTimeLimitActivity(openId);
    if (!group) return undefined;
    const running = group.getSubDatas();
    if (!running.length) return undefined;
    const welfare = use('Welfarehall');
    if (group.funcId !== Feature.TIME_LIMITS || !welfare || welfare.viewLevelGiftClaimFinished())
      return running;
    const gifts = Data.getSystemParam('LEVEL_GIFT_TAB_DATA');
    const checkRedTip = () => !!use('Welfarehall')?.checkAllLevelGiftClaim();
    // The order of the spread matters: the system parameter replaces the default type, label and
    // icon, but can't replace `checkRedTip`.
    return [...running, { type: Activity.LEVEL_GIFTS, label: '', pageIcon: '', ...gifts, checkRedTip }];
  }

  override update(): void {
    const group = TimeLimitCon.in?.getTimeLimitActivity(this.defaultSelectMainType);
    if (group) this.panelBottomView.title = group.panelTitle || Msg.getContent('time_limit_default_title');
    super.update();
  }

  /**
   * The level gifts have no `index`, so they have no key that a parameter such as "1000:2" could
   * select.
   */
  protected keyOf(tab: TimeLimitSubData | LevelGifts): number | undefined {
    return 'index' in tab ? tab.index : undefined;
  }

  protected pageOf(type: number): string | undefined {
    return typeOf(type)?.timeLimitPage;
  }
}

classes.register('TimeLimitView', TimeLimitView);
