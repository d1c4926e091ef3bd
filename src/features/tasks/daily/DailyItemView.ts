/*
 * Draws one reward for activity points in one of three states: not reached, ready or taken. The
 * state decides about the flags, the light effect and the tip. The view doesn't listen for the
 * claiming tap itself: MissionPage handles it as the 'itemTap' of its reward list.
 */
import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { ITEM_TIP } from '#ui/Tips';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { DailyTask } from './DailyTask';
import type { ActiveAwardInfo } from './records';
import { Red } from './redPoints';
import type { DailyItemViewSkin } from './skins';

const EFFECT = 'guangxiao_zhuangbei001';

export interface DailyItemView extends PartsOf<typeof DailyItemViewSkin> {}

/** Reward for the activity points of the day. A tap claims it. If it can't be claimed, the tap opens its tip. */
export class DailyItemView extends ItemView<ActiveAwardInfo> {
  static override skin = 'DailyItemViewSkin';
  readonly #light = new EffectSlot();

  override update(): void {
    const { data } = this;
    if (!data) return;
    // Only the first reward is shown. If there is none, `item` is undefined and the icon is
    // hidden.
    const [item] = data.rewards;
    const isReady = data.state === Claim.READY;
    this.item.visible = !!item;
    this.item.data = item;
    this.expTxt.text = String(data.total);
    this.receivedFlag.visible = data.state === Claim.TAKEN;
    this.canReceiveFlag.visible = isReady;
    this.#light.show(this.canReceiveFlag, ConstD.getUIEffect(`${EFFECT}/`), isReady ? EFFECT : undefined);
    // A ready reward has no tip, so that the tap which claims it doesn't open one too.
    if (isReady) this.detachTip(this);
    else this.attachTip(this, ITEM_TIP, item);
    const daily = DailyTask.instance;
    this.regRed(this, Red.AWARD, daily?.checkDailyReward, daily, [data], ...TAB_CORNER);
  }

  /**
   * The effect slot belongs to this view, so the view must dispose of it.
   */
  protected override removeUI(): void {
    this.#light.dispose();
  }
}

classes.register('DailyItemView', DailyItemView);
