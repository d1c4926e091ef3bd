/*
 * Shows the state of a boss activity and sends the player's requests for it. Opening asks the
 * server for the boss and for the subscription; the answers change the shared record and arrive
 * here as events, which schedule a redraw of the ranking, the boss and the countdown. While a
 * fight runs, the countdown repeats each second and asks for new data when the time is over.
 * `inBoss` connects these steps, because it tells a fight that has just ended from one that wasn't
 * running. The last class draws one row of the ranking.
 */
import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { Component } from '#platform/kit/Component';
import type { Label } from '#platform/kit/Label';
import type { PartsOf } from '#platform/kit/skin';
import { getCostItem } from '#ui/common/costs';
import { formatCycleTimeStr } from '#ui/common/texts';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { DynamicActivityCon } from '../../dynamic/DynamicActivityCon';
import { firstUnder } from '../../firstUnder';
import type { TimeLimitSubData } from '../../TimeLimitSubData';
import { type DamageRank, type MonsterNianData, Subscription } from './MonsterNianData';
import type { MonsterNianViewSkin } from './skins';

const SHOWN_RANKS = 5;
const FELLED = 'monsterNian_text_1';
const ESCAPED = 'monsterNian_text_2';
/** Milliseconds that the server may need to start a fight, or to calculate its result. */
const SETTLING = 3000;

export interface MonsterNianView extends PartsOf<typeof MonsterNianViewSkin> {}

/**
 * Window of an activity with bosses. Shows the next boss with its rewards and the damage ranking, and starts the fight.
 */
export class MonsterNianView extends PanelView {
  static override skin = 'MonsterNianViewSkin';
  override commands = [Events.linkBossSubscribed, Events.linkBossChanged, Events.activitiesChanged];
  /** Whether the remaining time of the current fight is shown. */
  private inBoss = false;
  /** Whether the window has already claimed the reward for subscribers, if there is one. */
  private hasReq = false;
  readonly #guise = new EffectSlot();
  readonly #figure = new FigureSlot();

  get #entry(): TimeLimitSubData<MonsterNianData> | undefined {
    return firstUnder(Feature.MONSTER_NIAN);
  }

  get #record(): MonsterNianData | undefined {
    return this.#entry?.data;
  }

  protected override initUI(): void {
    this.hpBar.minimum = 0;
    // Keeps at most two decimals and drops zeros at the end: 1 of 3 gives 33.33%, 1 of 2 gives
    // 50%. A maximum of 0 is replaced by 1, so the label doesn't become NaN%.
    this.hpBar.labelFunction = (value, maximum) => `${Number(((100 * value) / (maximum || 1)).toFixed(2))}%`;
  }

  protected override addUI(): void {
    super.addUI();
    const { reserveBtn, challengeBtn, lookBtn, rankBtn, helpBtn } = this;
    this.addL(reserveBtn, 'tap', this.#subscribe);
    this.addL(challengeBtn, 'tap', this.#challenge);
    this.addL(lookBtn, 'tap', () => {
      const record = this.#record;
      const boss = record?.getItemById(record.bossInfo.bossId ?? 0) ?? record?.getNextBossInfo()?.info;
      if (boss) UI.in.openUI('BossExtraRewardPreView', boss.getRewardList());
    });
    this.addL(rankBtn, 'tap', () => UI.in.openUI('MonsterNianRankView', this.#entry));
    this.addL(helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: 'MonsterNianViewSkin' }));
  }

  /** Also called if the ranking opens this window again while it is still open. */
  protected override onOpen(): void {
    // Clearing `hasReq` lets this opening claim the reward again. Clearing `inBoss` keeps the
    // first redraw from treating an old countdown as a fight that has just ended.
    this.hasReq = this.inBoss = false;
    this.#request();
  }

  #request(): void {
    const id = this.#entry?.mainActivityId;
    if (id === undefined) return;
    DynamicActivityCon.in?.reqLinkBossInfo(id);
    DynamicActivityCon.in?.getSubscribeLinkBossState(id);
  }

  override update(): void {
    // Closes the window if the activity has ended while the player was fighting.
    if (!this.#record) this.later(this.close);
    this.updateImage(this.bgImg, ConstD.getMonsterNianBg());
    this.#refresh();
  }

  override command(...[code]: Heard<this>): void {
    const record = this.#record;
    if (!record) {
      this.close();
      return;
    }
    // The flag is set at the first `linkBossChanged` after opening, whether or not a claim
    // follows, so later answers in the same opening don't send another.
    if (code === Events.linkBossChanged && !this.hasReq) {
      this.hasReq = true;
      if (record.bossSubscribe === Subscription.MADE && record.bossInfo.inCycle)
        DynamicActivityCon.in?.reqSubscribeLinkBossAward(record.activityId);
    }
    this.later(this.#refresh);
  }

  #refresh(): void {
    if (!this.isReady) return;
    if (this.#record) this.#record.openView = true;
    this.#showDamage();
    this.#showBoss();
    this.updateTime();
    // The server can announce a fight a moment before its schedule starts on this device.
    this.after(SETTLING, this.updateTime);
  }

  /**
   * Fills the list up to five rows. With two entries in `rankList`, rows 3 to 5 get only their
   * place, so the number of rows stays the same.
   */
  #showDamage(): void {
    const { rankList = [], myRank } = this.#record?.bossInfo ?? {};
    this.damageRankList.collection = Array.from(
      { length: SHOWN_RANKS },
      (_, index) => rankList[index] ?? { allRank: index + 1 },
    );
    this.myRank.data = myRank ?? { allRank: 0 };
  }

  #showBoss(): void {
    const record = this.#record;
    const next = record?.getNextBossInfo();
    if (!record || !next) return;
    const { bossId, hp = 0, maxHp = 0, inCycle } = record.bossInfo;
    const itemIds = [record.integralId, ...next.info.showItemId];
    const rewards = itemIds.flatMap(id => getCostItem(id) ?? []);
    this.hpBar.maximum = bossId ? maxHp : 1;
    this.hpBar.value = bossId ? hp : 1;
    this.#showPicture(record);

    const isKnown = !!bossId || !!inCycle;
    const boss = isKnown ? record.getItemById(bossId ?? 0) : next.info;
    if (!boss) return;
    this.lvTxt.text = `X${boss.difficulty || 1}`;
    const isAlive = !!inCycle && hp > 0;
    // The mark needs a known boss that can't be fought any more. Remaining life of 0 gives
    // `FELLED`, also while the cycle still runs; 500 left after the cycle gives `ESCAPED`.
    this.markImg.visible = isKnown && !isAlive;
    const outcome = hp ? ESCAPED : FELLED;
    if (this.markImg.visible) this.updateImage(this.markImg, outcome);
    const isOver = isKnown && !record.canSubscribe;
    if (isAlive || isOver) this.#showFight(rewards, hp);
    else this.#showWaiting(record, rewards, next.nextTime);
  }

  #showFight(rewards: readonly ItemLike[], hp: number): void {
    this.prompt.visible = hp > 0;
    this.refreshtimeTxt.visible = this.reserveBtn.visible = false;
    this.challengeBtn.visible = true;
    this.rewardList.collection = rewards;
    this.#showTitle(0);
  }

  #showWaiting(record: MonsterNianData, rewards: readonly ItemLike[], nextTime: number): void {
    const { bossInfo, bossSubscribe, subscribeRewardId } = record;
    const isSubscribed = !!bossSubscribe;
    this.refreshtimeTxt.visible = nextTime > 0;
    this.refreshtimeTxt.text = Msg.getPHE(
      'time_limit_monster_nian_update_time',
      DateUtils.formatTime(nextTime, 'HH:mm'),
    );
    // The player can only subscribe to the next boss after the time for the current one. Killing the current boss
    // earlier doesn't change this.
    const canReserve = !bossInfo.inCycle && !isSubscribed;
    this.reserveBtn.visible = canReserve;
    this.challengeBtn.visible = !canReserve;
    this.prompt.visible = bossInfo.inCycle ? (bossInfo.hp ?? 0) > 0 : !isSubscribed;
    // The list and the title change together: a player who hasn't subscribed sees what subscribing
    // gives, a subscriber sees what the boss gives.
    this.rewardList.collection = isSubscribed ? rewards : DropGroupUtils.getAllDropItems(subscribeRewardId);
    this.#showTitle(isSubscribed ? 0 : 1);
  }

  /**
   * One message holds both titles, separated by a comma: part 0 for the rewards of the boss, part
   * 1 for those of subscribing. A missing part gives an empty title.
   */
  #showTitle(which: 0 | 1): void {
    this.titleTxt.text = Msg.getContent('time_limit_monster_nian_title').split(',')[which] ?? '';
  }

  /**
   * Both slots draw into `monsterPic`, so each call sets both. With a guise the figure gets
   * undefined, and without one the figure is drawn from `aniRes`.
   */
  #showPicture(record: MonsterNianData): void {
    const guise = record.getBossRes();
    this.#guise.show(this.monsterPic, ConstD.getHeroGuiseUrl(guise), guise ? 'C_idle' : undefined);
    this.#figure.show(this.monsterPic, guise ? undefined : record.aniRes);
  }

  /**
   * Runs at the end of each redraw, once more after `SETTLING`, and each second during a fight. A
   * fight counts as running while the cycle is on, the boss has life and its time isn't over.
   */
  private updateTime(): void {
    const record = this.#record;
    const { inCycle, hp = 0, bossId = 0 } = record?.bossInfo ?? {};
    const boss = record?.getItemById(bossId);
    // Must be read before `#stopTime`, which clears `inBoss`.
    const wasRunning = this.inBoss;
    if (!inCycle) {
      this.#stopTime();
      if (wasRunning) this.after(SETTLING, this.#request);
      return;
    }
    // `getStartTime` is in milliseconds and `time` in seconds. A boss with `time` 600 that started
    // 240 seconds ago has 600,000 − 240,000 = 360,000 ms left. A dead or unknown boss gets
    // negative infinity and so takes the same path as a fight whose time is over.
    const left =
      hp > 0 && boss
        ? boss.getStartTime() + boss.time * 1000 - DateUtils.serverNow
        : Number.NEGATIVE_INFINITY;
    if (left <= 0) {
      this.#stopTime();
      // Sent once per countdown: `inBoss` is false by now, so when the answer redraws the window
      // while the cycle is still on, nothing more is requested. A dead boss needs no request,
      // because its life of 0 is already known.
      if (wasRunning && hp > 0 && boss) this.#request();
      return;
    }
    this.inBoss = this.remainTime.visible = true;
    this.remainTime.text = Msg.getPHE('common_remaining_time_1', formatCycleTimeStr(left / 1000));
    this.addCycle(1000, this.updateTime);
  }

  #stopTime(): void {
    this.removeTask(this.hashCode);
    this.inBoss = this.remainTime.visible = false;
  }

  #subscribe(): void {
    const record = this.#record;
    if (!record?.getNextBossInfo()) return;
    if (record.canSubscribe && !record.bossInfo.inCycle && !record.bossSubscribe)
      DynamicActivityCon.in?.reqSubscribeLinkBoss(record.activityId);
    else Prompt.msgId('link_boss_has_subscribed');
  }

  #challenge(): void {
    const record = this.#record;
    if (record?.bossInfo.inCycle) DynamicActivityCon.in?.reqChallengeLinkBoss(record.activityId);
    else Prompt.msgId('link_boss_has_not_reflash');
  }

  protected override removeUI(): void {
    // Without this, changes of the boss would keep sending requests for a closed window.
    if (this.#record) this.#record.openView = false;
    this.#guise.dispose();
    this.#figure.dispose();
  }
}

const NAME_COLOR = 0xfad34c;
const RANK_COLOR = 0xffffff;

/** A row of the damage ranking. `allRank` is 0 for a player without a place. */
export class MonsterNianDamageRankItem extends RankListBaseView<DamageRank> {
  static override skin = 'MonsterNianStartItemSkin';
  declare readonly rankImg: Component;
  declare readonly rankTxt: Label;
  declare readonly nameTxt: Label;
  declare readonly damageNumTxt: Label;
  override changeState = false;

  override update(): void {
    if (!this.data) return;
    super.update();
    const { allRank, name, percent = '' } = this.data;
    const { rankImg, rankTxt, nameTxt, damageNumTxt } = this;
    if (!allRank) rankImg.visible = rankTxt.visible = false;
    rankTxt.textColor = RANK_COLOR;
    // A row without a place, or with an empty name text, shows the `common_rank_form_1` text
    // instead.
    nameTxt.text = (allRank ? playerText(name) : '') || Msg.getContent('common_rank_form_1');
    damageNumTxt.text = allRank ? percent : '';
    nameTxt.textColor = damageNumTxt.textColor = NAME_COLOR;
  }
}

classes.register('MonsterNianView', MonsterNianView);
// `MonsterNianViewSkin` refers to this class by this name, for `damageRankList` and `myRank`, so
// both must change together.
classes.register('MonsterNianDamageRankItem', MonsterNianDamageRankItem);
