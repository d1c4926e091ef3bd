/*
 * Shows one personal boss and keeps its buttons, colours and texts in step with its
 * `BossPersonalInfo`. `update` fills the whole row, and `#showState` covers the part that changes
 * later, so `command` only repeats that part. Both buttons lead to `#challenge`, because a fight
 * and a sweep are the same call to `BossPerCon`.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import { ItemView } from '#ui/ItemView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { BossPerCon, RED } from './BossPerCon';
import type { BossPersonalInfo } from './BossPersonalInfo';
import type { BossPersonalViewItemSkin } from './skins';

/** Colours of the number of attempts that are left. */
const SOME_LEFT = '#1A4B01';
const NONE_LEFT = '#A90C0C';

export interface BossPersonalViewItem extends PartsOf<typeof BossPersonalViewItemSkin> {}

/** Row of a personal boss, with a button that starts the fight or gives the rewards without a fight. */
export class BossPersonalViewItem extends ItemView<BossPersonalInfo> {
  static override skin = 'BossPersonalViewItemSkin';
  override commands = [
    Events.bossLockChanged,
    Events.bossFell,
    Events.bossSweepChanged,
    Events.bossCountChanged,
    Events.monthCardChanged,
  ];

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_5;
  }

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.challengeBtn, this.clearBtn]) {
      this.onTap(button, this.#challenge);
    }
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { id } = data;
    this.bossInfoGroup.data = data;
    this.itemList.collection = data.showItems;
    for (const button of [this.challengeBtn, this.clearBtn]) this.bindItem(button, RED, [id]);
    this.regUI(this.challengeBtn, `BOSS-GR-TZAN:${id}`);
    this.regGuide(`BossPersonalViewItem.onClickChallengeBtn:${id}`, this.#challenge);
    this.#showState();
  }

  override command(...[code, changed]: Heard<this>): void {
    const { data } = this;
    if (!data) return;
    // The month card event isn't tied to one boss, so it refreshes the row without a look at
    // `changed`. For the other events, a change of ID 3 leaves the row of ID 4 alone. `cfgType` is
    // compared too, because the ID alone could match a boss of another type.
    if (code === Events.monthCardChanged || (changed.cfgType === data.cfgType && changed.id === data.id))
      this.#showState();
  }

  #challenge(): void {
    if (this.data) BossPerCon.in?.chanllengeBoss(this.data.id);
  }

  /**
   * Needs `data`, which both callers check first.
   */
  #showState(): void {
    const data = this.data;
    const { isUnlock, isCanRush, isKilled, challengeTimes, isForCard } = data;
    const open = isCanRush ? 'activeAndCanRush' : 'activeAndCanChallenge';
    // The lock wins over `isCanRush`, so a locked boss is `notActive` in either case. The names
    // must match the states in `BossPersonalViewItemSkin`.
    this.currentState = isUnlock ? open : 'notActive';
    this.cardImg.visible = isForCard;
    this.bossGrp.filters = isKilled ? FiltersUtils.GRAY_FILTER : null;
    this.challengeBtn.enabled = this.clearBtn.enabled = !isKilled;
    const color = challengeTimes > 0 ? SOME_LEFT : NONE_LEFT;
    this.timesTxt.markup = Msg.getPHE('boss_personal_remain_times', color, challengeTimes);
    if (!isUnlock) this.conditionTxt.text = this.#condition();
  }

  /**
   * Returns the first condition that fails, in the order month card, VIP level, grade, level. With
   * a `vipLimit` of 4, VIP level 3 gets the VIP text, but at VIP level 4 the test 4 > 4 is false
   * and the grade is next.
   */
  #condition(): string {
    const { isForCard, vipLimit, minGradeLimit, minLevelLimit } = this.data;
    if (isForCard && !Player.in?.monthCard_m) return Msg.getPHE('boos_active_mon_card_condition_text');
    const vip = VipManager.instance;
    if (vip && vipLimit > (Player.in?.vipLevel ?? 0)) {
      const text = vip.isShowSvip(vipLimit) ? 'svip' : 'vip';
      return Msg.getPHE(`lord_head_icon_player_${text}_level_open`, vip.getShowLevel(vipLimit));
    }
    if (minGradeLimit) return Msg.getPHE('boss_active_grade_condition_txt', minGradeLimit);
    // A missing lower bound would read as level 0, so a limit of 0 is shown as 1.
    return Msg.getPHE('boss_active_level_condition_txt', Math.max(1, minLevelLimit));
  }
}

classes.register('BossPersonalViewItem', BossPersonalViewItem);
