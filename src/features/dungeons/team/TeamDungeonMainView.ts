/*
 * Draws the dungeon page and passes the player's taps on to `TeamDungeonCon`. Buttons only send
 * requests; the page changes when the component's events arrive in `command`, which redraws just
 * the parts concerned. `#index` holds the selected dungeon, and `#shown` is the collection behind
 * the lower list, with either open teams or team members. `updateDungeonList` has to run before
 * `updateSelectedInfo`, because the latter reads the dungeon that `#index` points to. Without a
 * team, the page keeps asking for the team list every second.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { ItemTap } from '#platform/kit/List';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import type { TeamMember } from '#player/teams/TeamRecord';
import { TeamSwitches } from '#player/teams/TeamSwitches';
import { StackViewBase } from '#ui/StackViewBase';
import { show } from '#ui/widgets/show';
import type { TeamDungeonMainViewSkin } from './skins';
import { RED, TeamDungeonCon } from './TeamDungeonCon';
import type { TeamDungeonInfo } from './TeamDungeonInfo';
import type { TeamDungeonTeamInfo } from './TeamDungeonTeamInfo';

/**
 * The `!` only satisfies the type checker. Without a component this still gives undefined, which
 * is why `update` tests `TeamDungeonCon.in` before it calls anything else.
 */
const con = () => TeamDungeonCon.in!;

export interface TeamDungeonMainView extends PartsOf<typeof TeamDungeonMainViewSkin> {}

/**
 * Page with the team dungeons. It lists the open teams for the selected dungeon, or the members of the
 * player's team.
 */
export class TeamDungeonMainView extends StackViewBase {
  static override skin = 'TeamDungeonMainViewSkin';
  override commands = [
    Events.teamDungeonsKnown,
    Events.teamChanged,
    Events.teamsKnown,
    Events.teamEntriesChanged,
    Events.teamLaterChanged,
    Events.teamFullChanged,
    Events.teamJoinChanged,
    Events.teamDungeonPassed,
    Events.teammateCame,
    Events.teammateGone,
    Events.levelChanged,
  ];
  /**
   * Both callbacks look things up when they are called, so automatic joining uses the dungeon
   * selected at that moment and not the one selected when the page was created.
   */
  readonly #switches = new TeamSwitches(
    this,
    () => TeamDungeonCon.in,
    () => con().autoJoinTeam(this.#dungeonId),
  );
  /**
   * Must be the same object as `infoList.collection`, since `teammateCame` and `teammateGone` edit
   * it in place instead of rebuilding the list.
   */
  #shown = new ListCollection<TeamMember | TeamDungeonTeamInfo>();
  #index = 0;

  protected override initUI(): void {
    for (const box of [this.joinCheckBox, this.switchCheckBox, this.timeCheckBox])
      box.labelDisplay!.fontSize = 20;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.quitTeamBtn, () => con().reqLeaveTeam());
    this.onTap(this.createTeamBtn, () => con().reqCreateTeam(this.#dungeonId));
    this.onTap(this.quickJoinBtn, () => con().autoJoinTeam(this.#dungeonId));
    this.onTap(this.challengeBtn, () => con().reqStartDungeon());
    this.#switches.listen();
    this.addL(this.tweenListView.itemList, 'itemTap', ({ data }) => this.onTapDungeonList(data as ItemTap));
  }

  override update(): void {
    if (!TeamDungeonCon.in) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_3'));
    this.updateDungeonList();
    this.updateSelectedInfo();
    this.updateRoomOrPlayerList();
    this.updateRemainingTimes();
    this.#showButtons();
    this.#switches.show();
    for (const button of [this.createTeamBtn, this.quickJoinBtn]) this.bindItem(button, RED);
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.teamDungeonsKnown) this.update();
    else if (code === Events.teamChanged) this.#showTeam();
    else if (code === Events.teamsKnown) this.updateRoomOrPlayerList();
    else if (code === Events.teamEntriesChanged) {
      this.updateRemainingTimes();
      this.#showRewards();
      // Cells show the experience reward only while entries remain, so a new count affects them
      // too.
      this.tweenListView.itemList.collection?.refresh();
    } else if (code === Events.levelChanged) this.tweenListView.itemList.collection?.refresh();
    else if (code === Events.teamLaterChanged) this.#switches.showLaterStart();
    else if (code === Events.teamFullChanged) this.#switches.showFullStart();
    else if (code === Events.teamJoinChanged) this.#switches.showAutoJoin();
    else if (code === Events.teamDungeonPassed) {
      const info = con().getTeamDungeonInfoById(data.dungeonId);
      if (info) this.tweenListView.itemList.collection?.refreshItem(info);
    } else if (code === Events.teammateCame) this.#shown.add(data.teamDungeonPlayerInfo);
    else {
      // Reached by `teammateGone`, the one code in `commands` without a test of its own. A code
      // added to `commands` needs a branch above this one, or it would be treated as a member who
      // left. An index below 0 means that the list doesn't contain the member, and nothing is
      // removed.
      const index = this.#shown.indexOf(data.teamDungeonPlayerInfo);
      if (index >= 0) this.#shown.remove(index);
    }
  }

  #showTeam(): void {
    const team = con().curTeamDungeonTeamInfo;
    // If the player has joined through a link, the team's dungeon may not be the selected one.
    if (team && team.dungeonId !== this.#dungeonId) {
      // Moves the selection to the team's dungeon before the rewards are drawn for it. When the
      // player leaves a team, this block is skipped and the selection stays where it was.
      this.updateDungeonList();
      this.updateSelectedInfo();
    }
    this.#showButtons();
    this.#switches.show();
    this.updateRoomOrPlayerList();
  }

  protected override removeUI(): void {
    this.#switches.end();
  }

  get #dungeon(): TeamDungeonInfo | undefined {
    return con().teamDungeonInfoArr[this.#index];
  }
  get #dungeonId(): number {
    // 0 stands for no selected dungeon, for example when the dungeon table is empty.
    return this.#dungeon?.id ?? 0;
  }

  /**
   * Selects the dungeon of the player's team. Without a team, selects the first dungeon that wasn't passed,
   * or the last one that the player can enter.
   */
  private updateDungeonList(): void {
    const { teamDungeonInfoArr: all, curTeamDungeonTeamInfo: team } = con();
    // Finds the first dungeon that is locked or not yet passed. If 0 and 1 are passed and 2 is
    // open, the result is 2; if 2 is locked, it steps back to 1. If all are passed, `findIndex`
    // gives -1 and the last dungeon is taken.
    let reached = all.findIndex(({ isCanChallenge, isFirstPass }) => !isCanChallenge || !isFirstPass);
    if (reached < 0) reached = all.length - 1;
    else if (!all[reached].isCanChallenge) reached--;
    // The lower limit of 0 covers a locked first dungeon, where `reached` drops to -1, and a team
    // whose dungeon isn't in the table.
    this.#index = Math.max(0, team ? all.findIndex(({ id }) => id === team.dungeonId) : reached);
    const { itemList } = this.tweenListView;
    itemList.collection = all;
    itemList.selectedIndex = this.#index;
    const activity = Data.getItem('ActivityMgrData', Data.getSystemParam('TEAM_DUNGEON_ACT_ID') ?? 0);
    this.descTxt.text = (activity?.cycleDesc ?? '') + (activity?.doubleDesc ?? '');
  }

  private updateSelectedInfo(): void {
    const dungeon = this.#dungeon;
    this.#showRewards();
    // With a team, the list shows members, so no open teams are requested, and
    // `updateRoomOrPlayerList` sets the name instead.
    if (con().curTeamDungeonTeamInfo || !dungeon) return;
    this.dungeonNameTxt.text = dungeon.name;
    con().reqTeamList(dungeon.id);
  }

  /** Shows no rewards if the player can't get more rewards today. */
  #showRewards(): void {
    this.rewardList.collection = con().remainingTimes ? (this.#dungeon?.dropItemArr ?? []) : [];
  }

  private onTapDungeonList({ index }: ItemTap): void {
    const team = con().curTeamDungeonTeamInfo;
    if (team) {
      // `#index` hasn't changed yet, so this puts the highlight back on the dungeon that was
      // selected before the tap.
      this.tweenListView.itemList.selectedIndex = this.#index;
      Prompt.msgId('team_dungeon_have_team_no_switch_dungeon');
      return;
    }
    this.#switches.restart();
    this.#index = index;
    this.updateSelectedInfo();
  }

  private updateRoomOrPlayerList(): void {
    const team = con().curTeamDungeonTeamInfo;
    const teams = con().teamDungeonTeamInfoArr;
    this.#shown = new ListCollection<TeamMember | TeamDungeonTeamInfo>(
      team ? team.teamDungeonPlayerInfoArr : teams,
    );
    // Members and open teams are different types, so the cell class has to change together with
    // the collection.
    this.infoList.itemRenderer = team ? 'TeamDungeonPlayerItem' : 'TeamDungeonRoomItem';
    this.infoList.collection = this.#shown;
    this.noTeamInfo.visible = !team && !teams.length;
    // This method runs again after each `teamsKnown`, which the requests below bring about
    // themselves. The previous cycle therefore ends before another one starts. With a team, none
    // is started, and the requests stop.
    this.removeTask(this.hashCode);
    if (!team) this.addCycle(1000, () => con().reqTeamList(this.#dungeonId));
    else this.dungeonNameTxt.text = con().getTeamDungeonInfoById(team.dungeonId)?.name ?? '';
  }

  private updateRemainingTimes(): void {
    // Same parameter from which the component calculates the remaining entries, so both numbers of
    // the progress text share one limit.
    const max = Data.getSystemParam('TEAM_DUNGEON_NUM') ?? 0;
    const progress = Msg.getPHE('common_progress_4', con().remainingTimes, max);
    this.remainingTimesTxt.markup = Msg.getPHE('team_dungeon_remain_times', progress);
  }

  #showButtons(): void {
    const hasTeam = !!con().curTeamDungeonTeamInfo;
    show(this.quitTeamBtn, hasTeam);
    show(this.createTeamBtn, !hasTeam);
    show(this.quickJoinBtn, !hasTeam);
    show(this.challengeBtn, con().isLeader);
  }
}

classes.register('TeamDungeonMainView', TeamDungeonMainView);
