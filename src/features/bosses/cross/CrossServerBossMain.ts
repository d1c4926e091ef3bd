/*
 * Keeps a panel in step with the shared `CrossBossCon` while the player moves between the boss
 * city and a boss fight. Data arrives on two paths: events make `command` redraw just the part
 * that changed, and a cycle of one second requests the ranking, picks the countdown to show and
 * lowers the counter for automatic fights. The check boxes work the other way and write into
 * `CrossBossCon` or `SceneManager`. Rows of the ranking are a separate class that the skin names
 * as a string, so the names registered at the end must match the skin.
 */
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import type { Heard } from '#platform/core/heard';
import type { CheckBox } from '#platform/kit/CheckBox';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { fold } from '#ui/common/fold';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { showMedal } from '#ui/widgets/places';
import { show } from '#ui/widgets/show';
import { CrossBossCon, type CrossBossPlayerRankInfo } from './CrossBossCon';
import { Ranking } from './rankings';
import type { CrossServerBossMainSkin, CrossServerHurtRankItemSkin } from './skins';

/** Number of seconds between two requests for the ranking. */
const RANKING_SECONDS = 5;
/** Milliseconds after a fight until automatic revivals and fights go on. */
const AFTER_FIGHT = 200;
const FOLD_MS = 300;

/**
 * Merges with the class of the same name, so that the skin's parts, such as `timeTxt`, are typed
 * members although the class never declares them.
 */
export interface CrossServerBossMain extends PartsOf<typeof CrossServerBossMainSkin> {}

/**
 * Panel for the cross-server boss, shown in the city and during fights. It contains a countdown, the health
 * of the bosses, the damage ranking, and options.
 */
export class CrossServerBossMain extends View {
  static override skin = 'CrossServerBossMainSkin';
  #isFolded = false;
  /**
   * Counts calls of `#tick` since the last request for the ranking. These aren't exactly seconds,
   * because `#tick` also runs when options are shown or changed.
   */
  #ticks = 0;
  override commands = [
    Events.crossRankingsKnown,
    Events.crossBossHealth,
    Events.sceneLeft,
    Events.crossReviveFailed,
  ];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override initUI(): void {
    // The maximum of 100 belongs to the factor 100 in `#showHealth`: a share of 0.35 fills 35 of
    // 100. The empty label keeps numbers off the bars.
    for (const bar of [this.shieldBar, this.bloodBar]) {
      bar.maximum = 100;
      bar.labelFunction = () => '';
    }
  }

  protected override addUI(): void {
    super.addUI();
    this.addCycle(SECOND, this.#tick);
    this.addL(this.autoFightBtn, 'change', () => {
      // On refusal the box is already unchecked again, and `CrossBossCon` never hears of the
      // attempt.
      if (this.#isTooEarly(this.autoFightBtn)) return;
      CrossBossCon.in?.setAutoFight(this.autoFightBtn.selected);
      // Updates the label and counter at once, instead of leaving the old label until the next
      // cycle.
      this.#tick();
    });
    this.addL(this.autoReliveBtn, 'change', () => {
      if (!this.#isTooEarly(this.autoReliveBtn)) CrossBossCon.in?.setAutoRelive(this.autoReliveBtn.selected);
    });
    this.addL(this.hideBossBox, 'change', () => {
      const scenes = SceneManager.in;
      if (this.hideBossBox.selected) scenes.hideBattleNpc();
      else scenes.showBattleNpc();
    });
    this.addL(this.hidePlayerBox, 'change', () => {
      const scenes = SceneManager.in;
      if (this.hidePlayerBox.selected) scenes.hideOtherPlayer();
      else scenes.showOtherPlayer();
    });
    this.addL(this.foldGroup, 'tap', this.#fold);
    this.onTap(this.descBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(this.damageRankBtn, () => UI.in.openUI('CrossServerBossHurtRank', Ranking.CURRENT));
    this.onTap(this.previewBtn, () => UI.in.openUI('CrossServerBossRewardView'));
  }

  override update(): void {
    // State 1 shows the group with the options and buttons, state 2 leaves it out. In other scenes
    // the state stays as it was.
    const sceneType = SceneManager.in.sceneType;
    if (sceneType === SceneType.CROSS_BOSS_CITY) this.currentState = '1';
    else if (sceneType === SceneType.CROSS_BOSS) this.currentState = '2';
    this.#showHealth();
    this.#showRanks();
    this.#showOptions();
  }

  /**
   * The last branch doesn't test the code, because `sceneLeft` is the one entry of `commands` that
   * remains. A new event there needs its own branch above it, or it would be handled like a scene
   * that was left.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.crossRankingsKnown) this.#showRanks();
    else if (code === Events.crossBossHealth) this.#showHealth();
    else if (code === Events.crossReviveFailed) this.#showOptions();
    else if (data.sceneType === SceneType.CROSS_BOSS) Functor.delay(this.#onFought, AFTER_FIGHT);
  }

  /**
   * Runs after a delay, so it looks up `CrossBossCon` anew. The counter gets its full value before
   * the check for automatic fights starts, so that nothing left over from before the fight counts.
   */
  readonly #onFought = () => {
    const bosses = CrossBossCon.in;
    if (!bosses) return;
    bosses.autoFightCD = bosses.AUTO_FIGHT_CD;
    bosses.checkTriggerReliveUI();
    bosses.startCheckAutoFight();
  };

  #showHealth(): void {
    const bosses = CrossBossCon.in;
    if (!bosses) return;
    // `CROSS_BOSS_NPC_ID1` is the guard, whose health is in `shieldBar`, and `CROSS_BOSS_NPC_ID2`
    // is the boss.
    this.shieldBar.value = 100 * bosses.getBossHpByNpcID(bosses.CROSS_BOSS_NPC_ID1);
    this.bloodBar.value = 100 * bosses.getBossHpByNpcID(bosses.CROSS_BOSS_NPC_ID2);
  }

  #showRanks(): void {
    const ranks = CrossBossCon.in?.showPlayerRankList ?? [];
    // The list gets a copy, so it doesn't share the array in `CrossBossCon`. Either the list or
    // the text for an empty ranking is visible, never both.
    this.hurtRankList.collection = [...ranks];
    show(this.hurtRankList, ranks.length > 0);
    show(this.noDataTxt, !ranks.length);
  }

  /** Shows the options, and continues the automatic fights and revivals. */
  #showOptions(): void {
    const bosses = CrossBossCon.in;
    const { city } = SceneManager.in;
    this.autoFightBtn.selected = !!bosses?.autoFight;
    this.autoReliveBtn.selected = !!bosses?.autoRelive;
    // The boxes say "hide" while the city stores "show", hence the negation. Without a city both
    // boxes are selected, as `!undefined` is true.
    this.hidePlayerBox.selected = !city?.isShowOther;
    this.hideBossBox.selected = !city?.isShowBattleNpc;
    bosses?.startCheckAutoFight();
    bosses?.checkTriggerReliveUI();
    this.#tick();
  }

  /**
   * Returns true if fights aren't allowed yet. In this case, also unchecks the check box `option` and shows a
   * message.
   */
  #isTooEarly(option: CheckBox): boolean {
    // `isForecastTime` is a number of seconds in spite of its name. A missing `CrossBossCon`
    // counts as 0, so the change is let through, and the optional calls after it then do nothing.
    if ((CrossBossCon.in?.isForecastTime ?? 0) <= 0) return false;
    option.selected = false;
    Prompt.msgId('cross_boss_activity_no_start');
    return true;
  }

  #tick(): void {
    const bosses = CrossBossCon.in;
    if (!bosses) return;
    this.#ticks++;
    if (this.#ticks >= RANKING_SECONDS) {
      this.#ticks = 0;
      bosses.getCrossBossPlayerRankList();
    }
    // The order matters: before the opening, the time until then has priority. Once open, the wait
    // until fights are allowed comes first, and then the time that remains.
    if (!bosses.isOpen) this.#showTime('common_activity_open_remain_time', bosses.activityOpenRemainTime);
    else if (bosses.isForecastTime > 0) this.#showTime('cross_boss_open_time', bosses.isForecastTime);
    else this.#showTime('scene_activity_remaining_time', bosses.activityRemainTime);
    this.#countDown(bosses);
  }

  #showTime(title: string, seconds: number): void {
    this.timeTitleTxt.text = Msg.getContent(title);
    this.timeTxt.text = DateUtils.formatDigitTimespan(seconds);
  }

  /** Shows the seconds until the next automatic fight, and reduces them by one. */
  #countDown(bosses: CrossBossCon): void {
    // With a counter of 5, the label shows 5 and the field becomes 4 for the next call. If the
    // player is dead or the option is off, the counter returns to `AUTO_FIGHT_CD`, so the next
    // countdown begins in full.
    const isCounting = bosses.autoFight && !bosses.isDead;
    this.autoFightBtn.label = isCounting
      ? Msg.getPHE('common_auto_challenge_timer', bosses.autoFightCD)
      : Msg.getContent('common_auto_fight_label');
    bosses.autoFightCD = isCounting ? bosses.autoFightCD - 1 : bosses.AUTO_FIGHT_CD;
  }

  #fold(): void {
    // The tap is heard on the whole `foldGroup`, so the button's `selected` has to be set from the
    // flag here.
    this.#isFolded = !this.#isFolded;
    this.foldBtn.selected = this.#isFolded;
    fold(this.hurtRankGroup, this.#isFolded, FOLD_MS);
  }
}

export interface CrossServerHurtRankItem extends PartsOf<typeof CrossServerHurtRankItemSkin> {}

/** Row of a player in the damage ranking. A tap opens the player's details. */
export class CrossServerHurtRankItem extends ItemView<CrossBossPlayerRankInfo> {
  static override skin = 'CrossServerHurtRankItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', () => {
      if (!this.data) return;
      const { rid, svrId } = this.data;
      // The player's own row opens a window directly. For others just a request goes out, which
      // needs the server's ID as well as the player's.
      if (rid === Player.in?.rid) UI.in.openUI('PlayerInfoWindowView');
      else CrossBossCon.in?.getCrossBossPlayerDetailInfo(svrId, rid);
    });
  }

  override update(): void {
    const { rank, name } = this.data ?? {};
    // The number is visible only if `showMedal` returns false. Without a rank, the position in the
    // list takes its place: `itemIndex` 3 gives 4.
    this.rankTxt.visible = !showMedal(this.rankImg, rank ?? 0);
    this.rankTxt.text = rank ?? this.itemIndex + 1;
    this.nameTxt.text = name ?? '';
  }
}

classes.register('CrossServerBossMain', CrossServerBossMain);
classes.register('CrossServerHurtRankItem', CrossServerHurtRankItem);
