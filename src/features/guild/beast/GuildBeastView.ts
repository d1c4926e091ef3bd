/*
 * Shows the guild's current beast with the damage ranking, the reward tiers, the remaining tries
 * and the time left. The beast is looked up through `PartyBossManager` at each use instead of
 * being stored, because the active one can change while the window is open. `update` draws all
 * sections, and `command` redraws the affected one. If the ranking is unknown, drawing it also
 * requests it, and the answer comes back as an event that draws it again.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { formatCycleTimeStr } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { PartyBossInfo } from './PartyBossInfo';
import { PartyBossManager } from './PartyBossManager';
import { showDamage } from './rows';
import type { GuildBeastViewSkin } from './skins';

const RED = 20_610;

export interface GuildBeastView extends PartsOf<typeof GuildBeastViewSkin> {}

/** Window of the guild's beast. Shows the damage that the members have done. */
export class GuildBeastView extends DialogView {
  static override skin = 'GuildBeastViewSkin';
  override commands = [Events.beastsChanged, Events.beastRankingKnown, Events.partyBossCountChanged];
  readonly #beast = new EffectSlot();

  get #boss(): PartyBossInfo | undefined {
    return PartyBossManager.in?.getBossByCycle();
  }

  protected override initUI(): void {
    this.demandBar.slideDuration = 0;
    // The next tier isn't reached yet, so its reward stays grey. The filter belongs to the slot
    // and needn't be set again when the data changes.
    this.nextItem.filters = FiltersUtils.GRAY_FILTER;
  }

  protected override addUI(): void {
    super.addUI();
    PartyBossManager.in?.getPartyBossList();
    this.bindItem(this.challengeBtn, RED);
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(this.challengeBtn, () => this.#challenge());
    this.onTap(this.addBtn, () => {
      if (this.#boss) UI.in.openUI('GuildBeastBuyCountView');
    });
    this.onTap(this.rewardBtn, () => {
      if (this.#boss) UI.in.openUI('GuildBeastRewardView');
    });
  }

  /**
   * Checks just that a beast is active. Without one there is no id to send, so the player gets a
   * message instead.
   */
  #challenge(): void {
    if (this.#boss) PartyBossManager.in?.challengePartyBoss(this.#boss.id);
    else Prompt.msgId('party_boss_not_open');
  }

  override update(): void {
    // Comes before the check for a beast, so that the window has its background even when no beast
    // is active.
    this.updateImage(this.scenery, ConstD.getCommonImg('co_bg_1'));
    if (!this.#boss) return;
    this.#beast.show(this.beastGrp, this.#boss.heroResUrl, 'C_idle');
    this.#showRanks();
    this.#showCount();
    this.#showTime();
  }

  override command(...[code]: Heard<this>): void {
    if (!this.#boss) return;
    // Updates the whole window, because another beast may be active now.
    if (code === Events.beastsChanged) this.update();
    else if (code === Events.beastRankingKnown) this.#showRanks();
    else this.#showCount();
  }

  protected override removeUI(): void {
    this.#beast.dispose();
  }

  #showRanks(): void {
    const boss = this.#boss;
    if (!boss) return;
    const summary = boss.selfRankInfo;
    // The ranking is unknown if the beast has just appeared.
    if (!summary.rankList) PartyBossManager.in?.getPartyBossRankList(boss.id);
    // Rank 0 means that the player isn't in the ranking, so `||` replaces it with a text. `??`
    // would show the 0.
    this.ownRankTxt.text = summary.rank || Msg.getContent('common_rank_form_1');
    this.ownHurtTxt.text = summary.hurtTxt ?? '';
    this.progressTxt.markup = summary.totalDamageText ?? '';
    // With tiers at 100, 300 and 600 and a total of 250, the bar gets 250 and 300, and the current
    // reward is that of the 100 tier. With a total of 700 the goal stays at 600 and the next
    // reward is the empty tier.
    showDamage(this.demandBar, summary.totalDamage, summary.nextDamage);
    this.curItem.data = summary.curDropInfo;
    this.nextItem.data = summary.nextDropInfo;
    // Three empty places keep the list at its usual length until the ranking arrives.
    this.rankList.collection = summary.rankList ?? [{}, {}, {}];
  }

  #showCount(): void {
    this.countTxt.markup = PartyBossManager.in?.progress() ?? '';
  }

  #showTime(): void {
    // `endTime` goes below 0 after the fights close: a duration of 1800 with 1810 seconds gone
    // gives -10. The clamp turns this into 0, which also ends the repeated call.
    const left = Math.max(0, this.#boss?.endTime ?? 0);
    this.timeTxt.text = formatCycleTimeStr(left);
    if (left) this.addCycle(SECOND, this.#showTime);
    else this.removeTask(this.hashCode);
  }
}

classes.register('GuildBeastView', GuildBeastView);
