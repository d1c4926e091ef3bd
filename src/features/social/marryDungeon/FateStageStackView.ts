/*
 * Shows the state of the marriage dungeon that `FateCon` holds, and passes the player's taps on to
 * it. Changes come back as events, for which `command()` redraws just the affected parts. One list
 * serves two purposes: it shows the members while `myTeamInfo` is set, and the open teams
 * otherwise. Without a team, the page keeps requesting the open teams, and the answer arrives as
 * `coupleTeamsKnown`. The page itself keeps the selected index and the switches, which are reset
 * or ended when it is removed.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { TeamSwitches } from '#player/teams/TeamSwitches';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { FateCon } from '../marriage/FateCon';
import { nameOf, OPTIONS } from './options';
import type { FateStageStackViewSkin } from './skins';

/** Milliseconds between two requests for the list of teams. */
const POLL_MS = 1000;

export interface FateStageStackView extends PartsOf<typeof FateStageStackViewSkin> {}

/** Page of the marriage dungeon. Shows the six masks to select from, and the open teams or the player's own team. */
export class FateStageStackView extends StackViewBase {
  static override skin = 'FateStageStackViewSkin';
  override commands = [
    Events.marryDungeonNumChanged,
    Events.coupleOptionChosen,
    Events.coupleJoinChanged,
    Events.fateKnown,
    Events.coupleLaterChanged,
    Events.coupleTeamReplaced,

    Events.coupleTeamsKnown,
    Events.coupleTeamMade,
    Events.coupleTeamLeft,
    Events.coupleMembersChanged,
    Events.coupleStarted,
    Events.coupleTeamEnded,
  ];
  /**
   * Gets functions instead of values, so that `FateCon.in` is read at the time of use.
   */
  readonly #switches = new TeamSwitches(
    this,
    () => FateCon.in,
    () => FateCon.in?.quickJoin(),
  );
  /** Index that was selected in `btnList` at the last tap on a mask. It stays selected when the page is updated. */
  #index = 0;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.createTeamBtn, () => FateCon.in?.reqMarryDungeonCreateTeam());
    this.onTap(this.quickJoinBtn, () => FateCon.in?.quickJoin());
    this.onTap(this.quitTeamBtn, () => FateCon.in?.reqMarryDungeonLeaveTeam());
    this.onTap(this.challengeBtn, () => FateCon.in?.reqMarryDungeonStartDungeon());
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    // Both lists hold the same masks, and a tap in either has the same effect.
    for (const options of [this.stageList, this.btnList])
      this.addL(options, 'itemTap', ({ data: { item } }) => {
        this.#index = this.btnList.selectedIndex;
        // For the leader, this starts the dungeon at once with the tapped mask. For the other
        // member, it sends the mask as a hint. Without a team, the player gets a message instead.
        FateCon.in?.sendDungeonPrompt(item as number);
      });
    this.#switches.listen();
    // Asks at once, apart from the repeated request that `update()` sets up.
    this.#askForTeams();
  }

  override update(): void {
    if (!FateCon.in) return;
    this.updateImage(this.bg_2, ConstD.getFateImg('fate_stage_banner_2'));
    this.#showCount();
    this.rewardList.collection = FateCon.in.marryDungeonDropRewards;
    this.#switches.showLaterStart();
    // The cycle may go on after the player has joined a team, because `#askForTeams()` checks this
    // at each call.
    this.addCycle(POLL_MS, this.#askForTeams);
    this.#showTeams();
    this.stageList.collection = OPTIONS;
    this.btnList.collection = OPTIONS;
    this.#showPrompt();
    // Comes after the assignment of the collection, so that the index applies to the new rows.
    this.btnList.selectedIndex = this.#index;
    this.#switches.showAutoJoin();
  }

  override command(...[code]: Heard<this>): void {
    // The keys come from `commands`. An event that is added there needs an action here too,
    // because the call below doesn't check for a missing one.
    const actions: Record<FateStageStackView['commands'][number], () => void> = {
      [Events.marryDungeonNumChanged]: () => this.#showCount(),
      [Events.coupleOptionChosen]: () => this.#showPrompt(),
      [Events.coupleJoinChanged]: () => this.#switches.showAutoJoin(),
      [Events.fateKnown]: () => this.update(),
      [Events.coupleLaterChanged]: () => this.#switches.showLaterStart(),
      [Events.coupleTeamReplaced]: () => this.#switches.showLaterStart(),
      [Events.coupleTeamsKnown]: () => this.#showTeams(),
      [Events.coupleTeamMade]: () => this.#showChange(),
      [Events.coupleTeamLeft]: () => this.#showEnd(),
      [Events.coupleMembersChanged]: () => this.#showChange(),
      [Events.coupleStarted]: () => this.#showButtons(),
      [Events.coupleTeamEnded]: () => this.#showEnd(),
    };
    actions[code]();
  }

  #askForTeams(): void {
    if (!FateCon.in?.myTeamInfo) FateCon.in?.reqMarryDungeonTeamList();
  }

  /**
   * Also runs after the player was removed from a team, since that sends `coupleMembersChanged`
   * too. `myTeamInfo` is then already `undefined`, so the list is hidden until the open teams
   * arrive.
   */
  #showChange(): void {
    this.#showMembers();
    this.#showPrompt();
    this.#switches.showAutoJoin();
  }

  /**
   * Called when the player is no longer in a team. Doesn't start automatic joining, because the player would join the
   * same team again.
   */
  #showEnd(): void {
    // The team is already cleared here, so this hides the list and brings back the buttons for
    // players without a team. The request below then fills the list with open teams.
    this.#showMembers();
    this.#askForTeams();
  }

  #showCount(): void {
    // Shows the fights left and the limit: with a limit of 3 and one fight used, the text is
    // "2/3".
    this.timeNumTxt.text = `${FateCon.in?.remainIncomeCount() ?? 0}/${FateCon.in?.marryDungeonNum}`;
  }

  #showPrompt(): void {
    const { flag = 0 } = FateCon.in ?? {};
    // A `flag` of 0 means that no mask was selected or suggested, so there is no name to show.
    show(this.promptGrp, flag > 0);
    if (flag > 0) this.promptFlag.text = Msg.getPHE('fate_monkey_prompt', nameOf(flag));
  }

  #showTeams(): void {
    if (FateCon.in?.myTeamInfo) this.#showMembers();
    else this.#list('FateStageRoomItem', FateCon.in?.teamList ?? []);
  }

  #showMembers(): void {
    this.#list('FateStagePlayerItem', FateCon.in?.myTeamInfo?.places ?? []);
  }

  /**
   * Shows `rows` with the given kind of row, and hides the list if there are none. The renderer is
   * set before the collection, so that new rows aren't drawn by the renderer for the other kind.
   * The buttons follow here, because they depend on the same team.
   */
  #list(itemRenderer: 'FateStageRoomItem' | 'FateStagePlayerItem', rows: readonly unknown[]): void {
    this.teamOrPlayerInfoList.visible = rows.length > 0;
    this.teamOrPlayerInfoList.itemRenderer = itemRenderer;
    this.teamOrPlayerInfoList.collection = rows;
    this.#showButtons();
  }

  #showButtons(): void {
    // Without a `FateCon`, the buttons are shown as for a player without a team.
    const { myTeamInfo, isLeader = false } = FateCon.in ?? {};
    for (const part of [this.createTeamBtn, this.quickJoinBtn, this.bg_1]) show(part, !myTeamInfo);
    show(this.quitTeamBtn, !!myTeamInfo);
    // The leader sees these two in addition to `quitTeamBtn`, while the other member sees just
    // `quitTeamBtn`.
    show(this.challengeBtn, isLeader);
    show(this.timeCheckBox, isLeader);
  }

  protected override removeUI(): void {
    // The page starts with the first mask again when it is next shown.
    this.#index = 0;
    this.#switches.end();
  }
}

classes.register('FateStageStackView', FateStageStackView);
