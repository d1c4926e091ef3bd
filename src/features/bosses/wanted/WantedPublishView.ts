/*
 * Shows the current team of a wanted order with its boss, and sends the requests to get ready,
 * start or leave. The view keeps no copy of the team: its getters read it from `Wanted.instance`
 * on each use. Events redraw just the parts they affect, while a new team redraws the whole
 * window. A task that runs every second updates the ready button and the leader's automatic start,
 * whose remaining time is stored in `Wanted` and counted down here.
 */
import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import { playsOf } from './items';
import { READY } from './RewardTokenTeam';
import type { WantedPublishViewSkin } from './skins';
import { Wanted } from './Wanted';

/**
 * Requires that the instance exists. `update` and `command` check this before they read the team.
 */
const wanted = () => Wanted.instance!;

export interface WantedPublishView extends PartsOf<typeof WantedPublishViewSkin> {}

/**
 * Window of the team for a wanted order. The leader invites players and starts the fight. The other members
 * set themselves ready.
 */
export class WantedPublishView extends DialogView {
  static override skin = 'WantedPublishViewSkin';
  override commands = [
    Events.orderTeamChanged,
    Events.orderTeamGone,
    Events.orderMemberReady,
    Events.orderTeamMade,
  ];
  readonly #figure = new FigureSlot();
  /**
   * Label without the countdown. `#showReadyTime` builds each new label from it, so that the
   * suffixes don't pile up.
   */
  #readyLabel = '';

  protected override initUI(): void {
    this.#readyLabel = this.readyBtn.label;
    this.memberList.layout = new RowLayout({ gap: 12 });
  }

  protected override addUI(): void {
    super.addUI();
    this.regUI(this, 'XS-XSZD');
    // Closing and going back both mean leaving the team, so both ask for confirmation first.
    this.panelBottomView.closeHandler = this.panelBottomView.backHandler = () => this.#leave();
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: WantedPublishView.skin }));
    // These buttons play no sound.
    this.addL(this.challengeBtn, 'tap', () => wanted().reqRewardTokenStartDungeon());
    this.addL(this.readyBtn, 'tap', () => wanted().setRewardTokenReadyStatus(READY));
    this.addL(this.cancelBtn, 'tap', () => wanted().setRewardTokenReadyStatus(0));
  }

  override update(): void {
    if (!Wanted.instance) return;
    this.#showMembers();
    this.#showBoss();
    // Started here and not in `addUI`, so that a new team gets the task again after `command` has
    // removed it.
    this.addCycle(1000, this.#tick);
    this.#tick();
  }

  override command(...[code]: Heard<this>): void {
    // Comes before the check of the instance, so that the window also closes if the instance is
    // gone.
    if (code === Events.orderTeamGone) this.close();
    if (!Wanted.instance) return;
    if (code === Events.orderTeamMade) this.update();
    else if (code === Events.orderTeamChanged) this.#showMembers();
    else if (code === Events.orderMemberReady) {
      this.#showReady();
      // A ready member needs no countdown, so the task ends. A leader keeps it for the automatic
      // start.
      if (!this.#team?.isLeader && this.#team?.getMe()?.status === READY) this.removeTask(this.hashCode);
      // Needed after the removal, because no further tick would take the countdown off the label.
      this.#showReadyTime();
    }
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }

  #leave(): void {
    // The request is sent only after the player confirms. The window then closes without waiting
    // for the answer.
    Prompt.confirm(Msg.getContent('wanted_quit_team'), null, null, () => {
      wanted().reqRewardTokenLeaveTeam();
      this.close();
    });
  }

  get #team() {
    return wanted().currentTeam;
  }
  get #token() {
    // Finds the kind of order by `tokenId`. Undefined without a team, which the callers treat as
    // nothing to show.
    return this.#team && wanted().getWantedToken(this.#team.tokenId);
  }

  #showMembers(): void {
    this.memberList.collection = this.#team?.getMembers() ?? [];
    const token = this.#token;
    this.teamNumTxt.text = token
      ? Msg.getPHE('wanted_team_num', `${token.personMin}-${token.personMax}`)
      : '';
    this.#showReady();
  }

  /**
   * Exactly one of the three buttons is meant to show: challenge for the leader or without a team,
   * cancel for a ready member, ready for one who isn't.
   */
  #showReady(): void {
    const team = this.#team;
    const isMember = !!team && !team.isLeader;
    const isReady = team?.getMe()?.status === READY;
    show(this.challengeBtn, !isMember);
    show(this.cancelBtn, isMember && isReady);
    show(this.readyBtn, isMember && !isReady);
  }

  #showBoss(): void {
    const token = this.#token;
    const boss = token?.getSubDataByBossId(this.#team!.bossId);
    // `boss` can only be set if there is a team, so the assertion holds here and above.
    this.remainTxt.visible = !!boss && !this.#team!.isLeader;
    if (!token || !boss) {
      // Removes the animation of the previous team's boss.
      this.#figure.dispose();
      this.updateImage(this.gradeIcon, '');
      this.levelTxt.text = this.bossNameTxt.text = this.abilityTxt.text = '';
      this.rewardList.collection = [];
      return;
    }
    this.updateImage(this.gradeIcon, token.getWantedItem()?.wantedGradeIcon);
    this.levelTxt.text = Msg.getPHE('equip_level_txt', boss.bosslv);
    this.bossNameTxt.text = boss.bossName;
    this.abilityTxt.text = Msg.getPHE('wanted_recommend_ability', token.power);
    this.rewardList.collection = token.showItemRewards();
    const look = Data.getItem('HeroData', boss.bossId)?.heroResCfg;
    this.#figure.show(this.bossHolder, look?.res, 'C_idle');
    this.remainTxt.text = Msg.getPHE('wanted_week_remain', ...playsOf(token));
  }

  #showReadyTime(): void {
    // 0 leaves the plain label, as for a player who is already ready.
    const seconds = this.#team?.getMe()?.status === READY ? 0 : wanted().getAutoSetStatusTime();
    this.readyBtn.label =
      this.#readyLabel + (seconds ? Msg.getPHE('scramble_boss_remaining_time', seconds) : '');
  }

  /** Called every second. Counts down the time that a leader without members must wait. */
  #tick(): void {
    this.#showReadyTime();
    const con = wanted();
    const team = this.#team;
    // A missing order counts as `personMin` 0. The leader of an order for 1 to 3 players is alone
    // until a second member joins.
    const isAlone = !!team?.isLeader && (this.#token?.personMin ?? 0) <= 1 && team.members.length <= 1;
    // With `currentChallengeTime` at 3, successive ticks show 3, 2 and 1. The next one finds 0,
    // shows the normal label and calls `stopCheck`.
    const waits = isAlone && con.autoCheck && con.currentChallengeTime > 0;
    this.challengeBtn.filters = waits ? FiltersUtils.GRAY_FILTER : null;
    this.challengeBtn.label = waits
      ? Msg.getPHE('common_auto_challenge_timer', con.currentChallengeTime)
      : Msg.getContent('bubble_point_challenge');
    // The label is set before this line, so it shows the value before the decrement. The direct
    // call in `update` also uses up one second.
    if (waits) con.currentChallengeTime--;
    else if (team) {
      if (isAlone) con.stopCheck();
      // Drops the rest of the countdown as soon as the leader is no longer alone, for example when
      // someone joins.
      con.currentChallengeTime = 0;
    }
  }
}

classes.register('WantedPublishView', WantedPublishView);
