/*
 * Shows the player's level in a feature and a list of targets with rewards. When the page opens,
 * it asks one of two controllers for the state, depending on whether an operator configured the
 * activity; the answer changes the record, and `gradedTargetsChanged` makes the page draw its
 * targets again. The rows send claims through the same choice of controller.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityPage } from '../ActivityPage';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import type { AdvancedActivityData, AdvancedActivitySubData } from './AdvancedActivityData';
import type { AdvancedActivityItemViewSkin, AdvancedActivityStackViewSkin } from './skins';
import { TargetRow } from './TargetRow';

export interface AdvancedActivityStackView extends PartsOf<typeof AdvancedActivityStackViewSkin> {}

/**
 * Page with targets for the level of one feature. Used for activities from the game's tables and for operators'
 * activities.
 */
export class AdvancedActivityStackView extends ActivityPage<AdvancedActivityData> {
  static override skin = 'AdvancedActivityStackViewSkin';
  override commands = [Events.gradedTargetsChanged];

  protected override onShow(): void {
    if (!this.viewData) return;
    const { mainActivityId, index = 0, data } = this.viewData;
    // Operators' activities are found by id alone, those from the tables by group and position.
    // Without a record, the second request is sent, with position 0 if none is given.
    if (data?.isDynamic) DynamicActivityCon.in?.getGradeOperInfo(mainActivityId);
    else TimeLimitCon.in?.getGradeEventInfo(mainActivityId, index);
  }

  override update(): void {
    super.update();
    const { data: record } = this;
    if (!record) return;
    this.updateImage(this.bannerBg, ConstD.getTimeLimitBanner(record.resname));
    this.#showTargets(record);
    // `command` skips the banner and this reset, because a changed state affects neither.
    this.itemList.scrollV = 0;
  }

  override command(): void {
    if (this.data) this.#showTargets(this.data);
  }

  #showTargets(record: AdvancedActivityData): void {
    // `subDatas` sorts anew on each read, so a target moves to its new place when its status has
    // changed.
    this.itemList.collection = record.subDatas;
    this.involvementTime.markup = PHE.format(record.curDesc, [record.value]);
  }
}

export interface AdvancedActivityItemView extends PartsOf<typeof AdvancedActivityItemViewSkin> {}

export class AdvancedActivityItemView extends TargetRow<AdvancedActivitySubData> {
  static override skin = 'AdvancedActivityItemViewSkin';

  protected get linkBtn() {
    return this.goBtn;
  }

  override update(): void {
    if (!this.data) return;
    this.titleTxt.text = this.data.desc;
    this.giftList.collection = this.data.rewards;
    this.showStatus();
  }

  protected claim({ parent, mainActivityId, parentIndex, index }: AdvancedActivitySubData): void {
    // `parentIndex` is only needed for activities from the tables.
    if (parent.isDynamic) DynamicActivityCon.in?.claimGradeOperReward(mainActivityId, index);
    else TimeLimitCon.in?.claimGradeEventReward(mainActivityId, parentIndex, index);
  }
}

classes.register('AdvancedActivityStackView', AdvancedActivityStackView);
classes.register('AdvancedActivityItemView', AdvancedActivityItemView);
