/*
 * Extends the general ranking page with the winner's name and power, decorative effects, and the
 * player's current reward for points. The base class decides when to draw: its `update` and
 * `command` call `showPlaces` and `showOwnValue`, and the overrides here first run the base
 * version and then fill the additional parts. Point rewards are read from `DynamicActivityCon`
 * each time, so the page keeps no copy of them.
 */
import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { SparseItems } from '../itemsOf';
import type { RankActivityData } from './RankActivityData';
import { RankActivityStackView, type RankEntry } from './RankActivityStackView';
import { type RankActivity, type RankPlace, withPool } from './rankPlaces';
import type { DynamicRankStackViewSkin } from './skins';

/** An operator's ranking, as `DynamicActivityView` passes it to the page. */
interface RankOperation extends RankEntry {
  /**
   * Key for the player's point rewards in `DynamicActivityCon`. The requests for the list and for
   * claiming take `mainActivityId` instead, so the two can't be exchanged.
   */
  readonly activityId: number;
  readonly data?: RankActivityData;
}

type OwnPart =
  | `effectContainer${1 | 2 | 3}`
  | 'firstPlayerNameTxt'
  | 'getBtn'
  | 'haveGetImg'
  | 'helpBtn'
  | 'powerNumView'
  | 'rewardBtn'
  | 'roleGrp'
  | 'ruelTxt'
  | 'singleItemView'
  | 'valTxt';

export interface DynamicRankStackView extends Pick<PartsOf<typeof DynamicRankStackViewSkin>, OwnPart> {
  viewData: RankOperation | undefined;
}

/** Page of an operator's ranking. It also has rewards for points. */
export class DynamicRankStackView extends RankActivityStackView {
  static override skin = 'DynamicRankStackViewSkin';
  readonly #effects = [new EffectSlot(), new EffectSlot(), new EffectSlot()];
  /**
   * Replaces the inherited list, so it repeats those events and adds `pointRewardChanged`. The
   * base `command` has no branch of its own for that event, so it ends in `showOwnValue`, which
   * redraws the claim button.
   */
  override commands = [
    Events.activityOwnValue,
    Events.activityRankOver,
    Events.activityRankList,
    Events.pointRewardChanged,
    Events.pointsChanged,
    Events.windowClosed,
  ];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.roleGrp, 'tap', this.lookAtFirst);
    this.addL(this.getBtn, 'tap', () => {
      if (this.viewData) DynamicActivityCon.in?.reqRankPointReward(this.viewData.mainActivityId);
    });
    this.addL(this.helpBtn, 'tap', () =>
      UI.in.openUI('IntroductionView', { content: this.viewData?.data?.info }),
    );
    this.addL(this.rewardBtn, 'tap', () => {
      if (this.viewData) UI.in.openUI('DynamicRankRewardTips', this.viewData.activityId);
    });
  }

  /**
   * Needs no `index`, unlike the base version, which sends nothing without one.
   */
  protected override request({ mainActivityId }: RankEntry): void {
    DynamicActivityCon.in?.getOperRankList(mainActivityId);
  }

  override update(): void {
    super.update();
    const activity = this.viewData?.data;
    if (!activity) return;
    const shine = ConstD.getUIEffect('huiguang/');
    this.#effects[0].show(this.effectContainer1, ConstD.getUIEffect('biankuang/'), 'biankuang');
    this.#effects[1].show(this.effectContainer2, shine, 'guang_xia');
    this.#effects[2].show(this.effectContainer3, shine, 'guang_shang');
    this.ruelTxt.markup = activity.ruleDesc;
  }

  protected override pictureOf(): string {
    return ConstD.getDynamicActivitiesRes(`bg/${this.viewData?.data?.titleRes ?? ''}`, false);
  }

  protected override themeOf({ bannerRes }: RankActivity): string {
    return bannerRes;
  }

  protected override formatValue(value: number): string {
    return CurrencyConstD.formatMoney(value);
  }

  protected override rewardsOf(place: RankPlace): SparseItems {
    return withPool(super.rewardsOf(place), this.viewData?.data?.pointPropName, place.rank);
  }

  protected override showPlaces(activity: RankActivity): void {
    super.showPlaces(activity);
    // Looks for rank 1 with a player ID instead of taking the first row, so an empty list or a
    // vacant first place hides `roleGrp` and gives an empty name and a power of 0.
    const first = activity.showListArr.find(({ rank, rid }) => rank === 1 && rid);
    this.roleGrp.visible = !!first;
    this.firstPlayerNameTxt.text = first?.name ?? '';
    this.powerNumView.text = Number(first?.ability) || 0;
  }

  protected override showOwnValue(activity: RankActivity): void {
    super.showOwnValue(activity);
    const reward = DynamicActivityCon.in?.getCurRewardInfo(this.viewData?.activityId ?? 0);
    if (!reward) return;
    this.valTxt.markup = Msg.getPHE('time_limit_rank_reward_progress', activity.typeDesc, reward.progress);
    const [item] = reward.get_rewardItems();
    this.singleItemView.data = item;
    this.singleItemView.visible = !!item;
    const isTaken = reward.get_status() === Claim.TAKEN;
    this.getBtn.visible = !isTaken;
    // READY shows the normal button, TAKEN hides it and shows the mark, and any other status
    // leaves it visible but grey.
    this.getBtn.filters = reward.get_status() === Claim.READY ? null : FiltersUtils.GRAY_FILTER;
    this.haveGetImg.visible = isTaken;
  }

  protected override removeUI(): void {
    // The slots live as long as the page and are reused by each `update`, so they are disposed of
    // only here.
    for (const effect of this.#effects) effect.dispose();
    super.removeUI();
  }
}

classes.register('DynamicRankStackView', DynamicRankStackView);
