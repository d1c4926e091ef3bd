/*
 * Shows the banner, the player's progress and the targets of a cumulative activity. The base page
 * holds the whole sequence: a request on opening, a full drawing in `update`, and only the targets
 * and progress when `cumulativeTargetsChanged` arrives. The page for operators' activities
 * replaces just the request and the place of the banner.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { show } from '#ui/widgets/show';
import { ActivityPage } from '../ActivityPage';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import { type AccumulateData, Counts } from './AccumulateData';
import type { CumulativeActivityStackViewSkin } from './skins';

export interface CumulativeActivityStackView extends PartsOf<typeof CumulativeActivityStackViewSkin> {}

/** Page with cumulative targets, for example for the sum of all recharges. */
export class CumulativeActivityStackView extends ActivityPage<AccumulateData> {
  static override skin = 'CumulativeActivityStackViewSkin';
  override commands = [Events.cumulativeTargetsChanged];

  /**
   * Separate from `onShow`, so that a subclass can ask another controller without repeating the
   * check of `viewData`.
   */
  protected request(id: number, index: number): void {
    TimeLimitCon.in?.getAccumulateInfo(id, index);
  }

  protected bannerOf(name: string): string {
    return ConstD.getTimeLimitBanner(name);
  }

  protected override onShow(): void {
    if (this.viewData) this.request(this.viewData.mainActivityId, this.viewData.index ?? 0);
  }

  override update(): void {
    super.update();
    const { data: record } = this;
    if (!record) return;
    this.updateImage(this.bannerBg, this.bannerOf(record.bannerRes));
    this.#showTargets(record);
    // The list is sent back to the top only here, not in `command`.
    this.itemList.scrollV = 0;
  }

  override command(): void {
    if (this.data) this.#showTargets(this.data);
  }

  #showTargets(record: AccumulateData): void {
    this.itemList.collection = record.subDatas;
    const { type, value, contiIngot, rechargeDesc } = record;
    // The group for days in a row is hidden for all other types, including 0 for a missing `type`.
    show(this.cumulativeGrp, type === Counts.CONTINUOUS);
    this.rechargeNum.text = PlatformUtils.transformToRMB(contiIngot);
    // For `INGOTS`, `value` is an amount and is converted; for other types it goes in unchanged,
    // so 4 days in a row turn "{0}" into "4".
    const shown = type === Counts.INGOTS ? PlatformUtils.transformToRMB(value) : value;
    this.involvementTime.markup = rechargeDesc.replace('{0}', String(shown));
  }
}

/** Page with cumulative targets of an operator's activity. */
export class DynamicCumulativeStackView extends CumulativeActivityStackView {
  static override skin = 'DynamicCumulativeStackViewSkin';

  protected override request(id: number): void {
    DynamicActivityCon.in?.getAccumulateOperInfo(id);
  }

  protected override bannerOf(name: string): string {
    return ConstD.getDynamicActivitiesRes(`banner/${name}`);
  }
}

classes.register('CumulativeActivityStackView', CumulativeActivityStackView);
classes.register('DynamicCumulativeStackView', DynamicCumulativeStackView);
