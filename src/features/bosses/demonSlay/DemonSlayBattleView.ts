/*
 * Shows the progress of a demon slaying run, together with its costs, boss calls and records, and
 * turns taps into requests. Requests go through `DemonSlay`, and the results come back as events
 * that `command` maps to the methods that redraw the affected parts. Most state is read afresh
 * from the player and from `DemonSlay`, with the elapsed time computed from the start of the run.
 * Two repeating tasks keep the run and the wait for the next boss call up to date. After a claim
 * or a speed-up, `inDelay` holds back full updates until the result is confirmed or the panel is
 * removed.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, isA } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import { callAhead } from '#platform/core/frame';
import type { Heard } from '#platform/core/heard';
import { Shape } from '#platform/engine/Shape';
import { Tween } from '#platform/engine/tween/Tween';
import type { Button } from '#platform/kit/Button';
import type { Component } from '#platform/kit/Component';
import type { GlyphLabel } from '#platform/kit/GlyphLabel';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import type { CutSoulRoom } from '#scene/rooms/demonRooms';
import { SceneManager } from '#scene/SceneManager';
import { formatCycleTimeStr } from '#ui/common/texts';
import { FontMerge } from '#ui/FontMerge';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { show } from '#ui/widgets/show';
import { DemonSlay, Red, speedUpCost } from './DemonSlay';
import type { DemonSlayInfo } from './DemonSlayInfo';
import { SHOWN_AWARDS } from './DemonSlayRecordItem';
import type { PainkilleRoomViewSkin } from './skins';

/** Milliseconds for which a red point stays visible after the player has seen it. */
const RED_MS = 500;
/**
 * Both the rising power text and the filling bars use this time, so in `onSpeed` the pop-ups
 * change when the bars are full.
 */
const TWEEN_MS = 2000;
/** Positions of the gained power at the start and the end of its animation, in pixels. */
const RISE = { from: 87, to: 40 } as const;
/**
 * Used if the system parameter for the maximum number of boss calls has no value.
 */
const DEFAULT_MAX_CALLS = 5;
const FONT = 'ability_1';

const FULL = ConstD.getUIEffect('nlym/');
const FILL = ConstD.getUIEffect('jidu/');
const CALL = ConstD.getSkillEffectUrl('jinengkuang');

/**
 * Start times and durations of runs are in seconds, so the server clock is converted to the same
 * unit.
 */
const now = () => DateUtils.serverNow / SECOND;
/** Returns a percentage with at most one decimal. */
const percent = (share: number) => `${Number((share * 100).toFixed(1))}%`;

/** Effects of a progress bar. They depend on whether the bar is filling or full. */
class BarEffects {
  /**
   * The fill and its sparks come from the same source but play at the same time, so each needs its
   * own slot.
   */
  readonly #full = new EffectSlot();
  readonly #fill = new EffectSlot();
  readonly #sparks = new EffectSlot();

  /**
   * At 0 of 600 no effect is named, at 300 the fill and the sparks are, and at 600 the full effect
   * is, together with `getMark`.
   */
  show(bar: DemonBar, value: number, maximum: number): void {
    const isFull = value === maximum;
    const isFilling = !isFull && value > 0;
    bar.getMark.visible = isFull;
    this.#full.show(bar.effect, FULL, isFull ? 'nlym' : undefined);
    const fill = this.#fill.show(bar.effect, FILL, isFilling ? 'jindu' : undefined);
    const sparks = this.#sparks.show(bar.effect, FILL, isFilling ? 'jindu_lizi' : undefined);
    // Positions matter only while the bar is filling. For a bar 200 pixels high at half of its
    // maximum, `fill.y` becomes 113 - 0.5 * 200 = 13, and a higher value moves the surface further
    // up.
    if (!isFilling) return;
    // Places the surface of the liquid at the height of the value.
    if (fill) fill.y = 113 - (value / maximum) * bar.height;
    if (sparks) sparks.y = 46;
  }

  dispose(): void {
    for (const slot of [this.#full, this.#fill, this.#sparks]) slot.dispose();
  }
}

/**
 * The skin's bars are cast to this type without a check at runtime, so each bar that is cast must
 * really have these three parts.
 */
type DemonBar = ProgressBar & Record<'effect' | 'maskRect' | 'getMark', Component>;

/** Masks the effects of the bar to a circle. */
function cutRound({ effect, maskRect }: DemonBar): void {
  // A `maskRect` that is 100 pixels wide gives a circle around (50, 50) with a radius of 44. The
  // height isn't read, so the circle is centred vertically only if the part is square.
  const half = maskRect.width / 2;
  const circle = new Shape();
  circle.circle(half, half, half - 6).fill(0xffffff);
  maskRect.addChild(circle);
  effect.mask = circle;
}

/**
 * Merges with the class of the same name, which gives the parts of the skin, such as `bar` and
 * `callBtn`, their types as members of the view.
 */
export interface DemonSlayBattleView extends PartsOf<typeof PainkilleRoomViewSkin> {}

/**
 * Panel that is shown during demon slaying. Its buttons start a run, speed it up, claim its experience, and
 * call bosses.
 */
export class DemonSlayBattleView extends View {
  static override skin = 'PainkilleRoomViewSkin';
  /**
   * `command` looks up a step for each of these events, so an event that is added here needs a
   * step there too.
   */
  override commands = [
    Events.cutSoulBossNumChanged,
    Events.cutSoulBossNextAddTimeChanged,
    Events.cutSoulTimesChanged,
    Events.vipLevelChanged,
    Events.demonRunChanged,
    Events.demonRewardAdded,
    Events.demonExpTaken,
    Events.demonRunHurried,
    Events.demonsChanged,
  ];
  /**
   * True from the moment when experience is claimed or a run is sped up, until the player confirms the
   * result.
   */
  inDelay = false;

  /**
   * Filled in `initUI` for the two progress bars and `fullBar`. The label functions look up the
   * effects of their bar here.
   */
  readonly #effects = new Map<ProgressBar, BarEffects>();
  readonly #call = new EffectSlot();

  constructor() {
    super();
    this.touchEnabled = false;
  }

  get #info(): DemonSlayInfo | undefined {
    return DemonSlay.in?.presentInfo;
  }

  get #room(): CutSoulRoom | undefined {
    const room = SceneManager.in.room;
    return isA(room, 'CutSoulRoom') ? room : undefined;
  }

  /** Number of seconds since the run has started, up to the duration of the run. Undefined without a run. */
  get #elapsed(): number | undefined {
    // With a start at 1000 and a duration of 600, the result is 250 at time 1250 and stays at 600
    // from time 1600 on. A start of 0 means that there is no run. Because of the upper limit, a
    // finished run can be recognized by comparing with the duration.
    const start = Player.in?.lastCutSoulRoomStartTime;
    return start && this.#info ? Math.min(now() - start, this.#info.duration) : undefined;
  }

  get #bars(): readonly DemonBar[] {
    // Both bars show the same run. `fullBar` is left out because it has a fixed value.
    return [this.bar, this.bar1] as DemonBar[];
  }

  protected override initUI(): void {
    for (const bar of [...this.#bars, this.fullBar as DemonBar]) {
      this.#effects.set(bar, new BarEffects());
      cutRound(bar);
    }
    for (const bar of this.#bars) {
      // Also updates the effects, because this function is called for each value, even during an animation.
      bar.labelFunction = (value, maximum) => {
        this.#effects.get(bar)?.show(bar, value, maximum);
        // A full bar has no text, because `getMark` is visible then. 150 of 600 gives 25%, and 1
        // of 3 gives 33.3%.
        return value === maximum ? '' : percent(value / maximum);
      };
    }
    this.fullBar.labelFunction = value => `${value}%`;
    this.buyCostView.costForm_1 = '{$1}';
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.challengeBtn, 'tap', this.onChallengeTap);
    // The taps for claiming and calling a boss only send a request. The panel changes when
    // `DemonSlay` dispatches the matching event after an accepted answer, for example
    // `demonExpTaken`, which leads to `onClaimExp`.
    this.addL(this.receiveBtn, 'tap', () => DemonSlay.in?.reqGetCutSoulExp());
    this.addL(this.callBtn, 'tap', () => DemonSlay.in?.reqCallCutSoulBoss());
    this.addL(this.speedBtn, 'tap', () => DemonSlay.in?.reqSpeedUpCutSoul());
    this.addL(this.sureBtn, 'tap', this.#confirm);
    for (const area of [this.bar, this.labelDisplay]) this.addL(area, 'tap', this.onBarTap);
    this.addL(this.speedIncomeBg, 'tap', () => this.#dismiss(this.speedIncome));
    this.addL(this.curIncomeBg, 'tap', () => this.#dismiss(this.curIncome));
    this.addL(this.foldBtn, 'change', () => show(this.recordGrp, this.foldBtn.selected));
    this.bindItem(this.callBtn, Red.BOSS);
    this.bindItem(this.receiveBtn, Red.CLAIM);
    this.bindItem(this.speedBtn, Red.SPEED);
    this.bindItem(this.bar, Red.BAR);
    this.bindItem(this.challengeBtn, Red.BUY);
    this.regUI(this, 'ZYCM-FJMB');
    this.regUI(this.bar, 'ZYCM-FJMB-JDQ');
    this.regUI(this.challengeBtn, 'ZYCM-FJMB-TZAN');
    this.regGuide('DemonSlayBattleView.onBarTap', this.onBarTap);
    this.regGuide('DemonSlayBattleView.onChallengeTap', this.onChallengeTap);
    // The button and the group are set together, so that the records start folded and the button
    // agrees with that.
    this.foldBtn.selected = false;
    show(this.recordGrp, false);
  }

  override update(): void {
    // Keeps the result visible until the player confirms it.
    if (this.inDelay) return;
    this.updateStatic();
    this.updateDynamic();
  }

  updateDynamic(): void {
    // Must come before `updateProgress`, because it sets the maximum of the bars to the duration
    // of the run. The elapsed seconds would otherwise be measured against an old maximum.
    this.onStatusChange();
    this.updateTimes();
    this.updateBoss();
    this.updateProgress();
    this.onTick();
    this.updateRecord();
    this.updateButton();
  }

  override command(...[code]: Heard<this>): void {
    // `demonRunChanged` leads to a full update, which is skipped while a result is shown. The
    // steps for counts, times and records redraw their own part even then.
    const steps: Readonly<Record<DemonSlayBattleView['commands'][number], () => void>> = {
      [Events.cutSoulBossNumChanged]: () => {
        this.updateBoss();
        // Updates the time until the player gets another boss call. This time is hidden while the player has
        // the maximum number of boss calls.
        this.onTick();
      },
      [Events.cutSoulBossNextAddTimeChanged]: () => this.onTick(),
      [Events.cutSoulTimesChanged]: () => this.updateTimes(),
      [Events.vipLevelChanged]: () => this.updateTimes(),
      [Events.demonRunChanged]: () => callAhead(this.update, this),
      [Events.demonRewardAdded]: () => this.updateRecord(),
      [Events.demonsChanged]: () => this.onBossChange(),
      [Events.demonExpTaken]: () => this.onClaimExp(),
      [Events.demonRunHurried]: () => this.onSpeed(),
    };
    steps[code]();
  }

  onChallengeTap(): void {
    const slay = DemonSlay.in;
    const here = slay?.getInfoById(this.#room?.cutSoulId ?? 0);
    // Asks first if the player has outgrown the room. If the player's settings start at level 80
    // and those of the room at 60, the question appears. If both are the same, the request is made
    // at once.
    if ((slay?.getCurrentInfo()?.level ?? 0) > (here?.level ?? 0)) {
      Prompt.confirm(Msg.getPHE('cut_soul_has_high_level'), '', '', () => slay?.reqStarCutSoulRoom());
    } else slay?.reqStarCutSoulRoom();
  }

  #dismiss(popUp: Component): void {
    show(popUp, false);
    // Closing a pop-up during the delay counts as confirming the result. Otherwise `inDelay` would
    // stay true and `update` would keep returning early.
    if (this.inDelay) this.#confirm();
  }

  onBarTap(): void {
    // A defined value implies that `#info` exists, which the `!` below relies on. Each branch
    // hides at least one pop-up, so a tap never leaves both open.
    const elapsed = this.#elapsed;
    if (elapsed === undefined) {
      show(this.curIncome, false);
      show(this.speedIncome, false);
      Prompt.msgId('cut_soul_no_starting');
    } else if (elapsed >= this.#info!.duration) {
      show(this.curIncome, !this.curIncome.visible);
      show(this.speedIncome, false);
    } else {
      show(this.speedIncome, !this.speedIncome.visible);
      show(this.curIncome, false);
      if (DemonSlay.in?.isShowSpeedRed) {
        // Cleared at once, so that another tap within the delay doesn't schedule the removal
        // again. The red point itself is updated later by `#hideRed`.
        DemonSlay.in.isShowSpeedRed = false;
        this.#hideRed('isShowSpeedRed');
      }
    }
  }

  /** Removes a red point after the player has seen it. */
  #hideRed(flag: 'isShowSpeedRed' | 'isShowBuyRed'): void {
    // The component can be gone when the delay is over, hence the check. The flag has to be
    // cleared before `triggerRedTip`, because the red checks read it. It is kept in `DemonSlay`,
    // so it outlasts this panel.
    Functor.delay(() => {
      if (!DemonSlay.in) return;
      DemonSlay.in[flag] = false;
      DemonSlay.in.triggerRedTip();
    }, RED_MS);
  }

  updateStatic(): void {
    const info = this.#info;
    const { exp = 0 } = info ?? {};
    // Power is proportional to experience and rounded for display. At 1.25 power per point, 50
    // points give 62.5, which is shown as 63.
    const power = (amount: number) => Math.round(DemonSlay.in?.getAbilityByExp(amount) ?? 0);
    const texts = (expTxt: { text: unknown }, powerTxt: { text: unknown }, amount: number) => {
      expTxt.text = Msg.getPHE('cut_soul_cur_exp', amount);
      powerTxt.text = Msg.getPHE('cut_soul_cur_ability', power(amount));
    };
    this.curStageTxt.text = info?.curDesc() ?? '';
    texts(this.nowExp, this.nowPower, exp);
    texts(this.curExp, this.curPower, exp);
    texts(this.lastExp, this.lastPower, Player.in?.lastCutSoulExp ?? 0);
    this.speedRule.markup = Msg.getPHE('cut_soul_speed_rules', power(exp));
    const { itemId, num } = speedUpCost();
    this.costView.itemId_1 = itemId;
    this.costView.costNum_1 = num;
    this.powerLabInCur.text = this.powerLabInSpeed.text = FontMerge.getKey(FONT, power(exp));
    this.powerInCur.text = this.powerUpinSpeed.text = FontMerge.getKey(FONT, `+${power(exp)}`);
    this.fullBar.maximum = this.fullBar.value = 100;
    const full = this.fullBar as DemonBar;
    // The label function of `fullBar` doesn't draw effects, so they are shown here. The values 1
    // and 1 select the full state, which also makes `getMark` visible. That is why the mark is
    // hidden afterwards, leaving the text of 100%.
    this.#effects.get(full)?.show(full, 1, 1);
    full.getMark.visible = false;
  }

  onStatusChange(): void {
    // Showing the panel counts as seeing this red point. `checkBuy` includes the flag, so once the
    // flag is cleared, later calls schedule nothing.
    if (DemonSlay.in?.checkBuy()) this.#hideRed('isShowBuyRed');
    const info = this.#info;
    const elapsed = this.#elapsed;
    const isFinished = !!info && elapsed === info.duration;
    const hasRun = elapsed !== undefined;
    for (const bar of this.#bars) {
      // The fallback of 1 keeps an empty bar from counting as full: 0 of 1 is empty, whereas 0 of
      // 0 would be equal and would show the full effect.
      bar.maximum = info?.duration || 1;
      // The value of a run that is still going is left to `updateProgress`.
      if (isFinished || !hasRun) bar.value = isFinished ? bar.maximum : 0;
    }
    show(this.curIncome, isFinished);
    show(this.speedIncome, false);
    // A finished run still counts as a run until its start time is cleared, so the group for
    // starting a new one stays hidden until then.
    show(this.nowIncome, hasRun);
    show(this.challengeGrp, !hasRun);
    show(this.lastIncome, !hasRun && !!Player.in?.lastCutSoulExp);
  }

  readonly updateProgress = () => {
    const info = this.#info;
    const elapsed = this.#elapsed;
    // Ends the repeating task. Without a run the bars are emptied. For a finished run they are
    // filled, and `onStatusChange` opens the pop-up with the result, even if the run ends while
    // the panel is open.
    if (!info || elapsed === undefined || elapsed >= info.duration) {
      this.removeTask(this.bar.hashCode);
      for (const bar of this.#bars) bar.value = elapsed === undefined ? 0 : bar.maximum;
      this.expProgress.text = this.remainTime.text = '';
      if (elapsed !== undefined) this.onStatusChange();
      return;
    }
    for (const bar of this.#bars) bar.value = elapsed;
    // The quotient of `elapsed` and `info.seconds` is used as a percentage of the experience. With
    // 300 elapsed, `seconds` of 6 and 500 experience, this gives 50 percent, so 250. Rounding down
    // avoids showing a point before it is complete.
    const gained = Math.floor(((elapsed / info.seconds) * info.exp) / 100);
    this.expProgress.text = Msg.getPHE('cut_soul_expProgress', `${gained}/${info.exp}`);
    const left = formatCycleTimeStr(info.duration - elapsed);
    this.remainTime.text = Msg.getPHE('cut_soul_remain_times', left);
    // The key is the hash code of the bar. `onSpeed` uses the same key to stop this task.
    this.addCycle(SECOND, this.updateProgress, this.bar.hashCode);
  };

  updateTimes(): void {
    const slay = DemonSlay.in;
    if (!slay) return;
    const toBuy = slay.runsToBuy;
    if (toBuy <= 0) {
      show(this.buyCostView, false);
      show(this.buyNum, true);
      this.buyNum.markup = VipManager.instance?.getVipAddCountTipMsg(VipRight.DEMON_SLAYING) ?? '';
      return;
    }
    // While a free run is left, there is no price, and both the number of runs to buy and the cost
    // are hidden. With 1 free run and 2 runs used, `nextPrice` reads the entry with index 2.
    const mustPay = (Player.in?.cutSoulTimes ?? 0) >= slay.freeTimes;
    const price = mustPay ? slay.nextPrice : undefined;
    show(this.buyNumBg, mustPay);
    show(this.buyNum, mustPay);
    this.buyNum.markup = Msg.getPHE('common_buy_times', ColorUtils.getProgressText(toBuy, 0, true, true));
    show(this.buyCostView, !!price);
    if (!price) return;
    this.buyCostView.currencyId_1 = price.moneyType;
    this.buyCostView.costNum_1 = price.num;
  }

  get #mostCalls(): number {
    return Data.getSystemParam('CUTSOUl_BOSS_MAXNUM_TIME')?.countMax ?? DEFAULT_MAX_CALLS;
  }

  updateBoss(): void {
    const calls = Player.in?.cutSoulBossNum ?? 0;
    this.bossNum.markup = ColorUtils.getProgressText(calls, this.#mostCalls, true, true);
    // The effect on the button is named only while the player has at least one boss call.
    const effect = this.#call.show(
      (this.callBtn as Button & Pick<DemonBar, 'effect'>).effect,
      CALL,
      calls > 0 ? 'jinengkuang_xunhuan' : undefined,
    );
    if (effect) effect.scaleX = effect.scaleY = 0.75;
  }

  readonly onTick = () => {
    const { cutSoulBossNextAddTime = 0, cutSoulBossNum = 0, lastCutSoulRoomStartTime = 0 } = Player.in ?? {};
    const end = lastCutSoulRoomStartTime + (this.#info?.duration ?? 0);
    const left = Math.max(0, cutSoulBossNextAddTime - now());
    // The countdown appears only if the next call arrives before the run ends. For a run from 1000
    // to 1600, a call due at 1500 is counted down, but one due at 1700 is not. Without a run, the
    // start is 0, so `end` is just the duration and a server time lies beyond it.
    const isAwaited = cutSoulBossNextAddTime > 0 && cutSoulBossNextAddTime <= end && left > 0;
    if (!isAwaited || cutSoulBossNum >= this.#mostCalls) {
      // Once stopped, the countdown starts again through `command` or a full update, which call
      // this function when the values change.
      this.removeTask(this.restoreTxt.hashCode);
      show(this.restoreTxt, false);
      return;
    }
    show(this.restoreTxt, true);
    this.restoreTxt.text = Msg.getPHE('boss_chanllenge_times_plus_time_cd_txt', formatCycleTimeStr(left));
    this.addCycle(SECOND, this.onTick, this.restoreTxt.hashCode);
  };

  updateRecord(): void {
    // Outside the demon slaying room the list keeps its previous content.
    if (this.#room) this.recordList.collection = this.#room.itemList.slice(0, SHOWN_AWARDS);
  }

  updateButton(): void {
    // The two buttons exclude each other, so this has to run after each change of `inDelay` while
    // the panel stays open.
    show(this.receiveBtn, !this.inDelay);
    show(this.sureBtn, this.inDelay);
  }

  onBossChange(): void {
    const room = this.#room;
    if (!room || !this.#info) return;
    const hasRun = this.#elapsed !== undefined;
    // While `isBoss` is set, all three groups are hidden. Afterwards they return under the same
    // conditions as in `onStatusChange`.
    show(this.nowIncome, !room.isBoss && hasRun);
    show(this.challengeGrp, !room.isBoss && !hasRun);
    show(this.lastIncome, !room.isBoss && !hasRun && !!Player.in?.lastCutSoulExp);
  }

  #celebrate(label: GlyphLabel): Tween<GlyphLabel> {
    // The previous animation left the label transparent and at its end position, so both are
    // reset. The tween is returned so that `onSpeed` can add a step after it.
    label.alpha = 1;
    label.y = RISE.from;
    return Tween.on(label).to({ y: RISE.to, alpha: 0 }, TWEEN_MS);
  }

  onClaimExp(): void {
    this.inDelay = true;
    show(this.speedIncome, false);
    show(this.curIncome, true);
    this.updateButton();
    this.#celebrate(this.powerInCur);
  }

  onSpeed(): void {
    this.inDelay = true;
    show(this.speedIncome, true);
    show(this.curIncome, false);
    this.updateButton();
    // The task has to stop first. Its next call could write to the bars during their animation or,
    // through `onStatusChange`, hide the pop-up that has just been opened.
    this.removeTask(this.bar.hashCode);
    this.expProgress.text = this.remainTime.text = '';
    for (const bar of this.#bars) Tween.on(bar).to({ shownValue: bar.maximum }, TWEEN_MS);
    // When the animation is over, the pop-up for speeding up gives way to the one with the result,
    // where `inDelay` still waits for the player.
    this.#celebrate(this.powerUpinSpeed).call(() => {
      show(this.speedIncome, false);
      show(this.curIncome, true);
    });
  }

  readonly #confirm = () => {
    // The delay has to end first, because `update` does nothing while `inDelay` is true.
    this.#endDelay();
    this.update();
  };

  #endDelay(): void {
    this.inDelay = false;
    // Stopping the tweens also keeps the last step of `onSpeed` from opening the result after the
    // player has confirmed it. A stopped label can be half faded, so its alpha is set to 0.
    for (const part of [...this.#bars, this.powerInCur, this.powerUpinSpeed]) Tween.stop(part);
    this.powerInCur.alpha = this.powerUpinSpeed.alpha = 0;
    // The heroes are refreshed here and not in `onClaimExp` or `onSpeed`, so this view applies the
    // gain after the result has been shown.
    DemonSlay.in?.refreshAllHero();
  }

  protected override removeUI(): void {
    // A panel that is removed before the player confirms must still stop its animations and
    // refresh the heroes.
    if (this.inDelay) this.#endDelay();
    for (const effects of this.#effects.values()) effects.dispose();
    this.#call.dispose();
    show(this.recordGrp, false);
    this.foldBtn.selected = false;
  }
}

classes.register('DemonSlayBattleView', DemonSlayBattleView);
