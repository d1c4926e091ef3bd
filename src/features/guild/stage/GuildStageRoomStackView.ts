/*
 * Shows the guild's team stages as a strip of cards, with a list of teams or team members for the
 * chosen one. Taps send requests through `PartyDungeonCon`. The page doesn't wait for the replies
 * but redraws the affected parts when `command` receives an event. `#index` and `#stage` hold the
 * choice while the page is open, and `removeUI` clears them so that the next opening chooses
 * again. While the player has no team, a repeating timer keeps asking for the teams of the chosen
 * stage.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { TeamSwitches } from '#player/teams/TeamSwitches';
import { PagedStrip } from '#ui/common/PagedStrip';
import { StackViewBase } from '#ui/StackViewBase';
import { show } from '#ui/widgets/show';
import { PartyDungeonCon } from './PartyDungeonCon';
import type { PartyDungeonInfo } from './records';
import type { GuildStageRoomStackViewSkin } from './skins';

const CARDS = 3;
/** Milliseconds between two requests for the list of teams. */
const POLL_MS = 1000;
/** Milliseconds until the list of stages has its full width. */
const FILLING = 200;
/**
 * Marks that no stage has been chosen since the page opened. `#showChosen` makes its first choice
 * only in this state.
 */
const NONE = -1;

/**
 * Fetches the current instance on every call instead of keeping one. The `!` only silences the
 * type check, so `update` and `command` first make sure that the instance exists.
 */
const con = () => PartyDungeonCon.in!;

/**
 * Merges with the class below and gives it the types of the skin's parts, such as
 * `dungeonInfoList`. It produces no code at run time.
 */
export interface GuildStageRoomStackView extends PartsOf<typeof GuildStageRoomStackViewSkin> {}

/**
 * Page with the stages that members play together. Shows the teams for the selected stage, or the player's own team.
 */
export class GuildStageRoomStackView extends StackViewBase {
  static override skin = 'GuildStageRoomStackViewSkin';
  override commands = [
    Events.guildStagesKnown,
    Events.guildTeamMade,
    Events.guildTeamsKnown,
    Events.guildTeamChanged,
    Events.guildTeamLeft,
    Events.partyDungeonNumChanged,
    Events.partyDungeonHelpNumChanged,
    Events.guildTeamDissolved,
    Events.guildStageOver,
    Events.guildFullChanged,
    Events.guildLaterChanged,
    Events.guildTeamReplaced,
    Events.guildJoinChanged,
  ];
  /**
   * Receives functions instead of values, because the stage is chosen later and changes. The
   * second function does nothing until there is a stage.
   */
  readonly #switches = new TeamSwitches(
    this,
    () => PartyDungeonCon.in,
    () => this.#stage && con().quickJoin(this.#stage.id),
  );
  /**
   * Created in `initUI`, so nothing may use it before that.
   */
  #strip!: PagedStrip;
  #index = NONE;
  /**
   * While this is undefined, the polling timer has not been started for this opening of the page.
   */
  #stage: PartyDungeonInfo | undefined;

  protected override initUI(): void {
    this.dungeonInfoList.layout = new RowLayout({ gap: 4 });
    const { dungeonInfoScroller, dungeonInfoList, leftBtn, rightBtn } = this;
    // Scrolling by hand is off in both directions; the two buttons turn the strip instead.
    dungeonInfoScroller.canScrollH = dungeonInfoScroller.canScrollV = false;
    this.#strip = new PagedStrip(dungeonInfoScroller, dungeonInfoList, [leftBtn, rightBtn], true);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.createTeamBtn, () => {
      if (this.#stage) con().reqPartyDungeonCreateTeam(this.#stage.id);
    });
    this.onTap(this.quickJoinBtn, () => {
      if (this.#stage) con().quickJoin(this.#stage.id);
    });
    this.onTap(this.quitTeamBtn, () => con().reqPartyDungeonLeaveTeam());
    this.onTap(this.challengeBtn, () => con().reqPartyDungeonStartDungeon());
    this.onTap(this.leftBtn, () => this.#strip.turn(-1));
    this.onTap(this.rightBtn, () => this.#strip.turn(1));
    this.addL(this.dungeonInfoList, 'itemTap', ({ data }) => this.#choose(data.index));
    // The page buttons are updated after the change to the list has been handled, not in the
    // middle of it.
    this.addL(this.dungeonInfoList, 'propertyChange', () => this.later(() => this.#strip.updatePageBtn()));
    this.#switches.listen();
  }

  /**
   * Also runs again when the stages become known, and then keeps the player's choice. The
   * collection is set before `#showChosen`, because that method selects an entry in it. Without a
   * team, `#showChange` leaves the list empty until the reply to the request for teams arrives.
   */
  override update(): void {
    if (!PartyDungeonCon.in) return;
    this.dungeonInfoList.collection = con().dungeonList;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_3'));
    this.#switches.showFullStart();
    this.#switches.showLaterStart();
    this.#showCounts();
    this.#showChosen();
    this.#showChange();
  }

  /**
   * There is no fallback for an unknown code, so an event added to `commands` needs an entry here
   * as well.
   */
  override command(...[code, change]: Heard<this>): void {
    if (!PartyDungeonCon.in) return;
    const actions: Record<GuildStageRoomStackView['commands'][number], () => void> = {
      [Events.guildStagesKnown]: () => this.update(),
      [Events.guildTeamMade]: () => this.#showChange(),
      [Events.guildTeamsKnown]: () => this.#showTeams(),
      [Events.guildTeamChanged]: () => this.#showChange(),
      [Events.guildTeamLeft]: () => this.#showEnd(),
      [Events.partyDungeonNumChanged]: () => this.#showCounts(),
      [Events.partyDungeonHelpNumChanged]: () => this.#showCounts(),
      [Events.guildTeamDissolved]: () => this.#showEnd(),
      [Events.guildStageOver]: () => {
        this.#showButtons();
        if (!change) this.dungeonInfoList.collection?.refresh();
      },
      [Events.guildFullChanged]: () => this.#switches.showFullStart(),
      [Events.guildLaterChanged]: () => this.#switches.showLaterStart(),
      [Events.guildTeamReplaced]: () => {
        this.#switches.showFullStart();
        this.#switches.showLaterStart();
      },
      [Events.guildJoinChanged]: () => this.#switches.showAutoJoin(),
    };
    actions[code]();
  }

  protected override removeUI(): void {
    this.#switches.end();
    this.#strip.stop();
    // Resetting both values lets `#showChosen` pick a stage at the next opening, and an undefined
    // `#stage` lets `#showStage` start its timer again.
    this.#index = this.dungeonInfoList.selectedIndex = NONE;
    this.#stage = undefined;
  }

  /**
   * With 1 of 2 attempts left, the text is "(1/2)". A parameter without a value counts as 0.
   */
  #showCounts(): void {
    const text = (left: number, key: 'PARTY_DUNGEON_NUM' | 'PARTY_DUNGEON_HELP_NUM') =>
      `(${left}/${Data.getSystemParam(key) ?? 0})`;
    this.remainIncomeCount.text = text(con().remainChallengeCount, 'PARTY_DUNGEON_NUM');
    this.remainingTimesTxt.text = text(con().remainHelpCount, 'PARTY_DUNGEON_HELP_NUM');
  }

  // Stages

  /** Selects a stage when the page opens: the stage of the link that the player has followed, or the default one. */
  #showChosen(): void {
    if (this.#index === NONE) {
      const { reqData, defaultDungeonId = 0 } = con();
      // The link is used once. If it stayed, the next opening would jump to the same stage again.
      con().reqData = undefined;
      // A stage that isn't in the list gives a negative index, which `Math.max` turns into 0, the
      // first card.
      this.#index = Math.max(0, con().getItemIndex(reqData?.dungeonId ?? defaultDungeonId));
      // Scrolling to the card has to wait until the list has been laid out.
      this.after(FILLING, () => this.#strip.showEntry(this.#index, CARDS));
    }
    this.dungeonInfoList.selectedIndex = this.#index;
    this.#showStage(con().dungeonList[this.#index]);
  }

  #choose(index: number): void {
    if (con().team) {
      // The tap has already moved the selection in the list, so it is put back to the stage in
      // use.
      this.dungeonInfoList.selectedIndex = this.#index;
      Prompt.msgId('team_dungeon_have_team_no_switch_dungeon');
      return;
    }
    const stage = con().dungeonList[index];
    this.#index = index;
    if (stage?.isUnlock) this.#switches.show();
    else this.#switches.hideAutoJoin();
    this.#showStage(stage);
  }

  /**
   * Without a stage, the previous one stays on display.
   */
  #showStage(stage: PartyDungeonInfo | undefined): void {
    if (!stage) return;
    // Read before `#stage` is assigned. The timer is therefore added only for the first stage, and
    // later choices reuse it, because `#askForTeams` reads the current `#stage` on each turn.
    const isFirst = !this.#stage;
    this.#stage = stage;
    this.rewardList.collection = stage.passDropIdItems;
    this.dungeonNameTxt.text = stage.name;
    if (isFirst)
      this.addCycle(POLL_MS, () => {
        if (!con().team) this.#askForTeams();
      });
    this.#askForTeams();
  }

  #askForTeams(): void {
    if (this.#stage) con().reqPartyDungeonTeamList(this.#stage.id);
  }

  // Other teams, or the members of the player's own team

  #showChange(): void {
    this.#showMembers();
    this.#switches.showAutoJoin();
  }

  /**
   * Differs from `#showChange` in that it asks for the teams at once, so the player need not wait
   * for the next turn of the timer.
   */
  #showEnd(): void {
    this.#showMembers();
    this.#askForTeams();
    this.#switches.showAutoJoin();
  }

  /**
   * A reply to an earlier request can arrive when the player already has a team. If that team is
   * for the selected stage, its members stay on display instead of the other teams.
   */
  #showTeams(): void {
    const { team, teamList } = con();
    if (team && team.stageId === this.#stage?.id) this.#showMembers();
    else this.#list('GuildStageRoomItem', teamList);
  }

  #showMembers(): void {
    this.#list('GuildStagePlayerItem', con().team?.items ?? []);
  }

  #list(itemRenderer: 'GuildStageRoomItem' | 'GuildStagePlayerItem', rows: readonly unknown[]): void {
    this.teamOrPlayerInfoList.visible = rows.length > 0;
    // The renderer is set before the rows, so that team rows are not drawn with the renderer for
    // members or the other way round.
    this.teamOrPlayerInfoList.itemRenderer = itemRenderer;
    // The copy gives the list a new array each time, even if the controller has changed its own
    // array in place.
    this.teamOrPlayerInfoList.collection = [...rows];
    this.#showButtons();
  }

  /**
   * Without a team, the player can create or join one. A member can only quit, while the leader
   * can also start the stage and use the two check boxes.
   */
  #showButtons(): void {
    const { team, isLeader, teamList } = con();
    this.noTeamInfo.visible = !team && !teamList.length;
    show(this.createTeamBtn, !team);
    show(this.quickJoinBtn, !team);
    show(this.quitTeamBtn, !!team);
    for (const part of [this.challengeBtn, this.timeCheckBox, this.switchCheckBox]) show(part, isLeader);
  }
}

classes.register('GuildStageRoomStackView', GuildStageRoomStackView);
