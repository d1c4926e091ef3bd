/*
 * Shows one chapter's dungeons next to the player's team, and turns taps into requests to
 * Undertown. The window keeps only a chapter ID and a list position; the rest is read from
 * Undertown whenever update or an event redraws it. A team takes precedence over the player's
 * choice: its chapter and dungeon are selected, and taps on other dungeons are undone. The list
 * must be filled before a dungeon is selected, because the selected dungeon is looked up in the
 * list's collection.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { ItemTap } from '#platform/kit/List';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { showTeamRoom } from '#player/teams/showTeamRoom';
import { PagedStrip } from '#ui/common/PagedStrip';
import { PanelView } from '#ui/PanelView';
import { RedManager } from '#ui/red/RedManager';
import { show } from '#ui/widgets/show';
import type { UnderTownRoomViewSkin } from './skins';
import { ALL_MOP_RED, MOP_RED, Undertown } from './Undertown';
import type { UndertownDungeon } from './UndertownChapter';

const PAGE = 3;
/** Milliseconds until the list has its full width, and can scroll to the selected dungeon. */
const FILLING = 200;
/**
 * Means that no dungeon is chosen yet, so that #defaultSelect picks one.
 */
const NONE = -1;

const undertown = () => Undertown.instance!;

export interface UnderTownRoomView extends PartsOf<typeof UnderTownRoomViewSkin> {}

/**
 * Window with the dungeons of a chapter, and the player's team. The parameter is the ID of the chapter. It can be a
 * string, because links pass it as text.
 */
export class UnderTownRoomView extends PanelView<number | string> {
  static override skin = 'UnderTownRoomViewSkin';
  override autoClose = true;
  /**
   * Only undertownPassed redraws the whole window. The three team events redraw just the team and
   * its buttons.
   */
  override commands = [
    Events.undertownPassed,
    Events.undertownTeamCame,
    Events.undertownTeamGone,
    Events.undertownTeamChanged,
  ];
  #strip!: PagedStrip;
  #chaId = 0;
  /**
   * Position in the list, counted from 0. Dungeon IDs count from 1, so dungeon 3 is at position 2.
   */
  #index = NONE;

  protected override initUI(): void {
    this.itemList.layout = this.memberList.layout = new RowLayout({ gap: 10 });
    this.itemScroller.canScrollH = this.itemScroller.canScrollV = false;
    this.#strip = new PagedStrip(this.itemScroller, this.itemList, [this.leftBtn, this.rightBtn], true);
  }

  protected override addUI(): void {
    super.addUI();
    // A function, so that each tap reads the chapter and dungeon selected at that moment, not
    // those from when the window was built.
    const place = () => [this.#chaId, this.#dungeon?.id ?? 0] as const;
    this.onTap(this.createTeamBtn, () => {
      if (this.#dungeon) undertown().reqCreateUndertownTeam(...place());
    });
    this.onTap(this.sweepBtn, () => {
      if (this.#dungeon) undertown().reqMopUndertown(...place());
    });
    this.onTap(this.oneKeyMopUpBtn, () => undertown().reqMopAllUndertown());
    this.onTap(this.quitTeamBtn, () => undertown().reqLeaveUndertownTeam());
    this.onTap(this.challengeBtn, () => undertown().reqStartUndertown());
    this.onTap(this.leftBtn, () => this.#strip.turn(-1));
    this.onTap(this.rightBtn, () => this.#strip.turn(1));
    this.addL(this.itemList, 'itemTap', ({ data }) => this.#onDungeonChange((data as ItemTap).index));
    this.addL(this.itemList, 'propertyChange', () => this.later(() => this.#strip.updatePageBtn()));
  }

  override update(): void {
    if (!Undertown.instance) return;
    // A missing or non-numeric parameter gives NaN, which leaves the current chapter unchanged.
    if (Number(this.params)) this.#chaId = Number(this.params);
    this.#showAll();
  }

  #showAll(): void {
    const chapter = undertown().getChaInfoById(this.#chaId);
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_3'));
    this.itemList.collection = chapter?.duns ?? [];
    this.chapterNameTxt.text = chapter?.chapterName ?? '';
    const max = Data.getSystemParam('UNDERTOWN_GIVE_HAND_TIMES') ?? 0;
    this.remainingTimesTxt.text = `(${Player.in?.giveHandUndertownTimes ?? 0}/${max})`;
    const { itemScroller, itemList, leftBtn, rightBtn } = this;
    const codes = [MOP_RED, ALL_MOP_RED];
    RedManager.bindArrowRed(this.hashCode, itemScroller, itemList, leftBtn, rightBtn, {}, codes);
    this.#updateTeamMember();
    this.#defaultSelect();
  }

  override command(...[code]: Heard<this>): void {
    if (!Undertown.instance) return;
    if (code === Events.undertownPassed) this.#showAll();
    else this.#updateTeamMember();
  }

  protected override removeUI(): void {
    RedManager.unbindArrowRed(this.hashCode);
    this.#strip.stop();
    // Forgets the selection, so that the next opening starts with the default dungeon.
    this.#index = NONE;
    this.itemList.selectedIndex = NONE;
  }

  /**
   * A team without members counts as no team.
   */
  get #team() {
    const team = undertown().undertownTeamInfo;
    return team?.memberNum ? team : undefined;
  }
  get #dungeon(): UndertownDungeon | undefined {
    return this.itemList.collection?.itemAt(this.#index);
  }

  /** Shows the player's team, and selects its dungeon. */
  #updateTeamMember(): void {
    const team = this.#team;
    // The team is in another chapter, so the window switches to it. #showAll calls this method
    // again, but by then the chapters are equal, so the recursion ends after one round.
    if (team && team.chaId !== this.#chaId) {
      this.#chaId = team.chaId;
      this.#index = NONE;
      this.#showAll();
      return;
    }
    // With a team for dungeon 2 and position 0 selected, 2 differs from 1, so the position is
    // reset and #defaultSelect moves to position 1. Without a team this is false too, but the
    // position stays as the player left it.
    const isSelected = team?.dunId === this.#index + 1;
    if (team && !isSelected) this.#index = NONE;
    if (!isSelected) this.#defaultSelect();
    show(this.memberList, !!team);
    this.memberList.collection = team?.players ?? [];
    // Comes last, because the buttons depend on the dungeon that was just selected.
    this.#updateTeamState();
  }

  #defaultSelect(): void {
    // getDefautDunId returns 0 if every dungeon is done today. Math.max then selects the first
    // dungeon instead of position -1.
    if (this.#index === NONE) this.#index = Math.max(0, undertown().getDefautDunId(this.#chaId) - 1);
    this.itemList.selectedIndex = this.#index;
    this.#selectDungeonItem();
    this.after(FILLING, () => this.#strip.showEntry(this.#index, PAGE));
  }

  #onDungeonChange(index: number): void {
    if (this.#team) {
      // Puts the list's selection back on the team's dungeon, since #index hasn't changed.
      this.itemList.selectedIndex = this.#index;
      Prompt.msgId('team_dungeon_have_team_no_switch_dungeon');
      return;
    }
    this.#index = index;
    this.#selectDungeonItem();
    this.#updateTeamState();
  }

  #selectDungeonItem(): void {
    const dungeon = this.#dungeon;
    this.rewardList.collection = dungeon?.showRewardItem ?? [];
    this.dungeonNameTxt.text = dungeon?.stageName ?? '';
    if (!dungeon) return;
    // The order matches the parameters of Undertown's red point checks: chapter first, then
    // dungeon.
    const place = [this.#chaId, dungeon.id];
    this.bindItem(this.sweepBtn, MOP_RED, place);
    this.bindItem(this.oneKeyMopUpBtn, ALL_MOP_RED, place);
  }

  #updateTeamState(): void {
    showTeamRoom(this, {
      hasTeam: !!this.#team,
      leads: undertown().isLeader,
      mayMop: undertown().canMop(this.#chaId, this.#dungeon?.id ?? 0),
    });
  }
}

classes.register('UnderTownRoomView', UnderTownRoomView);
