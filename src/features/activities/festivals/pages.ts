/*
 * Contains the pages for wishes, sign-ins and pictures, and the window that previews the rewards
 * of a day. The three pages share a base class that passes taps on the main button to `act` and
 * greys the button while the action isn't possible. `update` fills a page from its record, and
 * requests go out through `TimeLimitCon`. The answers change the record and raise the events that
 * a page lists in `commands`.
 */
import { Claim } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Button } from '#platform/kit/Button';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { ActivityPage } from '../ActivityPage';
import { Activity, type ActivityRecord, activityType } from '../activityTypes';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import { RED_TYPES } from '../timeLimit/TimeLimitTabView';
import {
  type FestivalAttendanceData,
  type FestivalAttendanceSubData,
  type FestivalDispalyData,
  type FestivalPromiseData,
  NO_DAY,
} from './records';
import type {
  FestivalAttendanceItemViewSkin,
  FestivalAttendancePreviewSkin,
  FestivalAttendanceStackViewSkin,
  FestivalDisplayStackViewSkin,
  FestivalPromiseStackViewSkin,
} from './skins';

/** Page with a button for one action. The button is grey while the action isn't possible. */
abstract class FestivalPage<R extends ActivityRecord> extends ActivityPage<R> {
  /**
   * `declare` creates no field at run time. A real field would start as undefined and could hide
   * the button that comes from the skin.
   */
  declare readonly getBtn: Button;

  /**
   * Runs on a tap only if the page has a record. The button also reacts while it is grey, so an
   * implementation must check for itself whether the action is possible.
   */
  protected abstract act(record: R): void;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => {
      if (this.data) this.act(this.data);
    });
  }

  /**
   * Only the look of the button changes here; it isn't disabled. The red point asks the entry of
   * the activity, not `isOpen`, so the two are decided separately.
   */
  protected showButton(isOpen: boolean): void {
    const entry = this.viewData;
    this.getBtn.filters = isOpen ? null : FiltersUtils.GRAY_FILTER;
    if (entry) this.regRed(this.getBtn, RED_TYPES[entry.type], entry.checkRedTip, entry, [], ...TAB_CORNER);
  }
}

export interface FestivalPromiseStackView extends PartsOf<typeof FestivalPromiseStackViewSkin> {}

/** Page on which the player exchanges items for gifts. */
export class FestivalPromiseStackView extends FestivalPage<FestivalPromiseData> {
  static override skin = 'FestivalPromiseStackViewSkin';
  /**
   * Both events can change how many of the required items the player holds, and with it the count
   * and the button.
   */
  override commands = [Events.itemsChanged, Events.wishMade];

  protected override addUI(): void {
    super.addUI();
    this.giftList.scrollH = 0;
  }

  /**
   * `canPromise` is a getter that counts the items in the bag, so it is evaluated at the time of
   * the tap. If there are too few, the player gets a message and no request is sent.
   */
  protected act({ canPromise }: FestivalPromiseData): void {
    const { mainActivityId = 0, index = 0 } = this.viewData ?? {};
    if (!canPromise) Prompt.msgId('common_material_num_not_enough');
    else {
      // A wish costs items, so taps are paused before the request goes out.
      pauseTaps();
      TimeLimitCon.in?.makeWish(mainActivityId, index);
    }
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    const { bannerRes, treeRes, detailText, dropItems } = this.data;
    this.updateImage(this.bannerBg, bannerRes);
    this.updateImage(this.treeBg, treeRes);
    this.detailTxt.text = detailText;
    this.giftList.collection = dropItems;
    this.#showCount();
  }

  /**
   * Pictures, text and gifts come from the configuration and stay the same, so only the count and
   * the button are refreshed.
   */
  override command(): void {
    if (this.data) this.#showCount();
  }

  #showCount(): void {
    // Both callers have checked `data` before, which is why the assertion holds.
    const { itemNumDesc, canPromise } = this.data!;
    this.itemNum.markup = itemNumDesc;
    this.showButton(canPromise);
  }
}

export interface FestivalAttendanceStackView extends PartsOf<typeof FestivalAttendanceStackViewSkin> {}

/** Page on which the player signs in every day. The days are shown along a path. */
export class FestivalAttendanceStackView extends FestivalPage<FestivalAttendanceData> {
  static override skin = 'FestivalAttendanceStackViewSkin';
  override commands = [Events.daySigned, Events.signedDaysKnown];

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.itemList);
    // A tap on a day only previews its rewards, whatever its status. Signing in is done with the
    // page's button.
    this.addL(this.itemList, 'itemTap', () => {
      const day: FestivalAttendanceSubData | undefined = this.itemList.selectedItem;
      if (day) UI.in.openUI('FestivalAttendancePreviewView', day.dropId);
    });
  }

  protected override onShow(): void {
    const { mainActivityId, index = 0 } = this.viewData ?? {};
    if (mainActivityId) TimeLimitCon.in?.getSignInList(mainActivityId, index);
  }

  /**
   * `canSign` is both the condition and the argument. If day 3 can be signed, it is 3 and the
   * request carries 3 as `day`; if it is `NO_DAY`, the tap does nothing.
   */
  protected act({ canSign }: FestivalAttendanceData): void {
    const { mainActivityId = 0, index = 0 } = this.viewData ?? {};
    if (canSign !== NO_DAY) TimeLimitCon.in?.timeLimitSign(mainActivityId, index, canSign);
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    const { bannerRes, bgRes, detailText, items, canSign, layoutPosition } = this.data;
    this.updateImage(this.bannerBg, bannerRes);
    this.updateImage(this.bg, bgRes);
    this.detailTxt.text = detailText;
    // The positions belong to the cells by order: the first position is for the day with the
    // lowest `index`, because the record keeps its days sorted. The layout has one position per
    // day, up to eight.
    this.itemList.layout = new AbsoluteLayout(layoutPosition);
    this.itemList.collection = items;
    this.showButton(canSign !== NO_DAY);
  }
}

/** `status` of a day on which the player hasn't signed in. */
const MISSED = 3;
/** Skin states for each status of a day: `state` for the cell of the day, `flag` for the flag on this cell. */
const DAYS: Readonly<Record<number, { readonly state: string; readonly flag?: string }>> = {
  [Claim.OPEN]: { state: 'disable' },
  [Claim.READY]: { state: 'enable', flag: '1' },
  [Claim.TAKEN]: { state: 'enable', flag: '2' },
  [MISSED]: { state: 'enable', flag: '0' },
};

export interface FestivalAttendanceItemStackView extends PartsOf<typeof FestivalAttendanceItemViewSkin> {}

export class FestivalAttendanceItemStackView extends ItemView<FestivalAttendanceSubData> {
  static override skin = 'FestivalAttendanceItemViewSkin';

  override update(): void {
    if (!this.data) return;
    this.labelDisplay.text = this.data.name;
    // A status without an entry in `DAYS` gives an empty object, and the cell keeps its current
    // states.
    const { state, flag } = DAYS[this.data.status] ?? {};
    if (state) this.currentState = state;
    // The flag for a missed day is the string '0', which counts as true, unlike the number 0. For
    // status 3 the cell therefore becomes 'enable' and its flag '0'. A day that hasn't come yet
    // has no `flag`, and its skin state leaves the flag out.
    if (flag) this.rewardFlag.currentState = flag;
  }
}

export interface FestivalAttendancePreviewView extends PartsOf<typeof FestivalAttendancePreviewSkin> {}

/** Window with the rewards of a day. The parameter is the ID of the drop group with these rewards. */
export class FestivalAttendancePreviewView extends DialogView<number> {
  static override skin = 'FestivalAttendancePreviewSkin';

  protected override initUI(): void {
    listNamedRewards(this.itemList, 4);
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
    this.onTap(this.sureBtn, this.close);
  }

  override update(): void {
    // Without a parameter, the drop group 0 is looked up.
    this.itemList.collection = DropGroupUtils.getAllDropItems(this.params ?? 0);
  }
}

export interface FestivalDisplayStackView extends PartsOf<typeof FestivalDisplayStackViewSkin> {}

/** Page of an activity that only shows a picture, a text and a link. */
export class FestivalDisplayStackView extends FestivalPage<FestivalDispalyData> {
  static override skin = 'FestivalDisplayStackViewSkin';

  protected act({ link }: FestivalDispalyData): void {
    LinkUtils.openLink(link);
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    const { bannerRes, bgRes, detailText, buttonText } = this.data;
    this.updateImage(this.bannerBg, bannerRes);
    this.updateImage(this.bg, bgRes);
    this.detailTxt.text = detailText;
    // The skin gives this button no word, since the word is part of the activity's configuration.
    this.getBtn.label = buttonText;
    // Opening the link has no condition, so the button is never grey on this page.
    this.showButton(true);
  }
}

/**
 * Uses the same page in both places where an activity can be shown. The records for these types
 * are registered in records.ts.
 */
const bothPages = (page: string) => ({ operationPage: page, timeLimitPage: page });
activityType(Activity.WISHES, bothPages('FestivalPromiseStackView'));
activityType(Activity.ATTENDANCE, bothPages('FestivalAttendanceStackView'));
activityType(Activity.DISPLAY, bothPages('FestivalDisplayStackView'));

classes.register('FestivalPromiseStackView', FestivalPromiseStackView);
classes.register('FestivalAttendanceStackView', FestivalAttendanceStackView);
classes.register('FestivalDisplayStackView', FestivalDisplayStackView);
classes.register('FestivalAttendanceItemStackView', FestivalAttendanceItemStackView);
classes.register('FestivalAttendancePreviewView', FestivalAttendancePreviewView);
