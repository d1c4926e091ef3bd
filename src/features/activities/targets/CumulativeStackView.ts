import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { show } from '#ui/widgets/show';
import { ActivityPage } from '../ActivityPage';
import { Activity } from '../activityTypes';
import { type AccumulateData, Counts } from './AccumulateData';
import type { CumulativeActivityStackViewSkin } from './skins';
import { operations, timeLimits } from './TargetRow';

const inMoney = (ingots: number): number => PlatformUtils.transformToRMB(ingots);

export interface CumulativeActivityStackView extends PartsOf<typeof CumulativeActivityStackViewSkin> {}

/** Page with cumulative targets, for example for the sum of all recharges. */
export class CumulativeActivityStackView extends ActivityPage<AccumulateData> {
  static override skin = 'CumulativeActivityStackViewSkin';
  override commands = [Events.cumulativeTargetsChanged];

  protected get entry() {
    return this.viewData?.type === Activity.TOTAL_TARGETS ? this.viewData : undefined;
  }

  protected ask(id: number, index: number): void {
    timeLimits()?.getAccumulateInfo(id, index);
  }

  protected bannerOf(name: string): string {
    return ConstD.getTimeLimitBanner(name);
  }

  protected override onShow(): void {
    if (this.entry) this.ask(this.entry.mainActivityId, this.entry.index ?? 0);
  }

  override update(): void {
    super.update();
    const record = this.entry?.data;
    if (!record) return;
    this.updateImage(this.bannerBg, this.bannerOf(record.bannerRes));
    this.command();
    this.itemList.scrollV = 0;
  }

  override command(): void {
    const record = this.entry?.data;
    if (!record) return;
    this.itemList.collection = record.subDatas;
    const { type, value, contiIngot, rechargeDesc } = record;
    show(this.cumulativeGrp, type === Counts.CONTINUOUS);
    this.rechargeNum.text = inMoney(contiIngot);
    const shown = type === Counts.INGOTS ? inMoney(value) : value;
    this.involvementTime.runs = StringUtils.textToRichText(rechargeDesc.replace('{0}', String(shown)));
  }
}

/** Page with cumulative targets of an operator's activity. */
export class DynamicCumulativeStackView extends CumulativeActivityStackView {
  static override skin = 'DynamicCumulativeStackViewSkin';

  protected override ask(id: number): void {
    operations()?.getAccumulateOperInfo(id);
  }

  protected override bannerOf(name: string): string {
    return ConstD.getDynamicActivitiesRes(`banner/${name}`);
  }
}

classes.register('CumulativeActivityStackView', CumulativeActivityStackView);
classes.register('DynamicCumulativeStackView', DynamicCumulativeStackView);
