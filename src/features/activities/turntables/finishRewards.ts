/*
 * Shows the rewards for reaching a number of spins as small boxes, and one reward in full in a
 * window that a tap on its box opens. The box hands its own `FinishReward` to the window. Both
 * look up the turntable again at each update and read the claim state from `finishList` at the
 * reward's `idx`, so neither holds a state of its own. The window sends the claim through
 * `Turntable`.
 */
import { Claim } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';
import { listNamedRewards } from '#ui/widgets/listRewards';
import type { DynamicRewardItemSkin, TurntableRewardWindowSkin } from './skins';
import { FINISH_RED, Turntable } from './Turntable';
import type { FinishReward } from './TurntableData';

const BOX_RED = 13_702;

/**
 * Gives undefined while there is no `Turntable` instance or it has no turntable of this ID; both
 * `update` methods then return early and leave the parts as they are.
 */
const turntableOf = ({ id }: FinishReward) => Turntable.instance?.getTurntableByType(id);

export interface DynamicRewardItem extends PartsOf<typeof DynamicRewardItemSkin> {}

/** Box with a reward for reaching a number of spins. */
export class DynamicRewardItem extends ItemView<FinishReward> {
  static override skin = 'DynamicRewardItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', () => UI.in.openUI('TurntableRewardWindow', this.data));
  }

  override update(): void {
    const { data: reward } = this;
    const turntable = reward && turntableOf(reward);
    if (!reward || !turntable) return;
    // A reward without an entry in `finishList` counts as open.
    const state = turntable.finishList[reward.idx] ?? Claim.OPEN;
    this.updateImage(this.iconImg, reward.icon);
    this.labelBg.source = state === Claim.OPEN ? 'dynamic_red_label_bg' : 'dynamic_green_label_bg';
    // The claim state is the index into this array, so the order of the texts must follow the
    // numeric values of `Claim`.
    this.stateTxt.text = [
      Msg.getPHE('turntable_times', reward.num),
      Msg.getPHE('common_can_get'),
      Msg.getPHE('common_have_get'),
    ][state];
    this.bindItem(this, BOX_RED, [turntable.funcId, reward.idx]);
  }
}

export interface TurntableRewardWindow extends PartsOf<typeof TurntableRewardWindowSkin> {}

export class TurntableRewardWindow extends DialogView<FinishReward> {
  static override skin = 'TurntableRewardWindowSkin';
  override autoClose = true;
  /**
   * A spin changes `total` and a claim changes `finishList`, the two values that `update` compares
   * with the reward.
   */
  override commands = [Events.turntableSpun, Events.turntableRewardTaken];

  protected override initUI(): void {
    listNamedRewards(this.itemList, 3);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.getBtn, 'tap', () => {
      if (this.params) Turntable.instance?.receiveFinishReward(this.params.id, this.params.idx);
    });
    this.addL(this.linkBtn, 'tap', () => {
      // A reward without a link passes type 0. The window closes after the call in either case.
      LinkUtils.openTypeLink(this.params?.linkType ?? 0, this.params?.linkProcess);
      this.close();
    });
  }

  override update(): void {
    const { params: reward } = this;
    const turntable = reward && turntableOf(reward);
    if (!reward || !turntable) return;
    this.descTxt.text = Msg.getPHE('turntable_times_long', reward.num);
    // One text goes into the other: with 7 of 10 spins, 7 and 10 fill the progress text, and the
    // result takes the place of the number in `turntable_times`.
    const progress = Msg.getPHE('common_progress_4', turntable.total, reward.num);
    this.progressTxt.text = Msg.getPHE('turntable_times', progress);
    this.itemList.collection = DropGroupUtils.getAllDropItems(reward.dropId);
    const isTaken = turntable.finishList[reward.idx] === Claim.TAKEN;
    this.getBtn.visible = !isTaken;
    // With `num` 10 the button is grey at a total of 9 and has no filter from 10 on.
    this.getBtn.filters = turntable.total < reward.num ? FiltersUtils.GRAY_FILTER : null;
    this.haveGetImg.visible = isTaken;
    this.bindItem(this.getBtn, FINISH_RED, [turntable.funcId, reward.idx]);
  }
}

classes.register('DynamicRewardItem', DynamicRewardItem);
classes.register('TurntableRewardWindow', TurntableRewardWindow);
