/*
 * Runs the window of one chapter: the strip of stages, the rewards of the selected stage, the team
 * and the records. `onOpen` stores the chapter and the wanted stage, `update` fills the lists, and
 * `#defaultSelect` turns the stage ID into an index. Buttons send requests through
 * `BloodyBattleCon`, and `command` refreshes the parts that an event concerns. While the player is
 * in a team, the team decides which chapter and stage are selected.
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
import { BloodyBattleCon, Red } from './BloodyBattleCon';
import type { BloodyBattleInfo, BloodyBattleItem } from './BloodyBattleInfo';
import { SHOP } from './BossBloodyBattleView';
import type { BossBloodyRoomViewSkin } from './skins';

const PAGE = 3;
/** Milliseconds until the list of stages has its full width, and can scroll to the selected stage. */
const FILLING = 200;
/**
 * Marks an index or page that isn't set. 0 can't do this, because it is a real index.
 */
const NONE = -1;
const TEAM = 'team_state';
const RECORDS = 'record_state';

interface Params {
  readonly data?: BloodyBattleInfo;
  readonly stageId?: number;
  /** If true, the window opens with the page that shows the stage's records. */
  readonly record?: boolean;
}

/**
 * Asserts that the controller exists, so it must exist before this is called. `update` and
 * `command` check that first.
 */
const battles = () => BloodyBattleCon.in!;

export interface BossBloodyRoomView extends PartsOf<typeof BossBloodyRoomViewSkin> {}

/** Window with the stages of a chapter, and the player's team. */
export class BossBloodyRoomView extends PanelView<Params> {
  static override skin = 'BossBloodyRoomViewSkin';
  override commands = [
    Events.bloodyMembersChanged,
    Events.bloodyTeamMade,
    Events.bloodyTeamLeft,
    Events.bloodyHelpNumChanged,
    Events.bloodyTeamDissolved,
    Events.bloodyBattlesKnown,
    Events.bloodyStageChanged,
    Events.bloodyRecordsKnown,
  ];
  #strip!: PagedStrip;
  #chapter: BloodyBattleInfo | undefined;
  /** ID of the stage that `#defaultSelect` selects. */
  #stageId: number | undefined;
  /**
   * Selected stage, set from `#index` by `#selectDungeonItem`.
   */
  #stage: BloodyBattleItem | undefined;
  /**
   * Index of the selected stage in `#chapter`. `NONE` lets the next `#defaultSelect` choose again
   * from `#stageId`.
   */
  #index = NONE;
  /**
   * Page for which the red points of the arrows were last registered.
   */
  #page = NONE;

  protected override onOpen(): void {
    const { data, stageId, record } = this.params ?? {};
    if (!data) return;
    BloodyBattleCon.in?.clearLastChapterId();
    this.#chapter = data;
    this.#stageId = stageId;
    // As long as `#index` holds a real index, `#defaultSelect` returns at once. The reset is
    // needed for the new `stageId` to take effect.
    this.#index = this.#page = NONE;
    this.currentState = record ? RECORDS : TEAM;
  }

  protected override initUI(): void {
    this.dungeonInfoList.layout = this.teamOrPlayerInfoList.layout = new RowLayout({ gap: 10 });
    this.itemScroller.canScrollH = this.itemScroller.canScrollV = false;
    const arrows = [this.leftBtn, this.rightBtn] as const;
    this.#strip = new PagedStrip(this.itemScroller, this.dungeonInfoList, arrows, true);
    // Keeps a state that is already set, such as the records page that `onOpen` can choose.
    if (!this.currentState) this.currentState = TEAM;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.createTeamBtn, () =>
      this.#withStage(at => battles().reqBloodyBattleCreateTeam(at.chapterId, at.stageId)),
    );
    this.onTap(this.sweepBtn, () => this.#withStage(stage => battles().moppingBloodyBattle(stage)));
    this.onTap(this.oneKeyMopUpBtn, () => battles().moppingAllBloodyBattle());
    this.onTap(this.quitTeamBtn, () => battles().reqBloodyBattleLeaveTeam());
    this.onTap(this.challengeBtn, () => battles().reqBloodyBattleStartDungeon());
    this.onTap(this.leftBtn, () => this.#strip.turn(-1));
    this.onTap(this.rightBtn, () => this.#strip.turn(1));
    this.onTap(this.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
    this.onTap(this.recordBtn, () => this.#showPage(RECORDS));
    this.bindItem(this.shopBtn, RedManager.SHOP_TAG_6001 ?? 0);
    // On the records page, the back button first returns to the team page. Only from there does it
    // close the window.
    this.panelBottomView.backHandler = () =>
      this.currentState === RECORDS ? this.#showPage(TEAM) : this.close();
    this.addL(this.dungeonInfoList, 'itemTap', ({ data }) => this.#choose((data as ItemTap).index));
    for (const property of ['scrollH', 'contentWidth'] as const)
      this.onProperty(this.dungeonInfoList, property, () => this.later(this.#updatePageBtn));
  }

  /**
   * Runs the action with the selected stage, or ignores the tap if there is none.
   */
  #withStage(action: (stage: BloodyBattleItem) => void): void {
    if (this.#stage) action(this.#stage);
  }

  #showPage(state: string): void {
    this.currentState = state;
    // `#updateTeamState` skips the records page, so this call catches up on team changes when the
    // player returns to the team page.
    this.#updateTeamState();
  }

  override update(): void {
    if (!BloodyBattleCon.in || !this.#chapter) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_3'));
    this.chapterNameTxt.text = this.#chapter.chapterName;
    this.dungeonInfoList.collection = this.#chapter.items;
    this.#showHelp();
    // Selects a stage only if none is selected yet, so a refresh keeps the player's choice.
    this.#defaultSelect();
    this.#updateTeamMember();
    const mopAll = () => battles().checkMopAllBloodyBossRedTip();
    this.regRed(this.oneKeyMopUpBtn, Red.MOP, mopAll, this, [], 'TR');
    // Updates the arrows for the new chapter, even if the width and the scroll position of the list haven't
    // changed.
    this.later(this.#updatePageBtn);
  }

  override command(...[code, data]: Heard<this>): void {
    if (!BloodyBattleCon.in || !this.#chapter) return;
    if (code === Events.bloodyBattlesKnown) this.update();
    else if (code === Events.bloodyHelpNumChanged) this.#showHelp();
    else if (code === Events.bloodyRecordsKnown) this.#showRecords(String(data));
    else if (code === Events.bloodyStageChanged) {
      // An event without a place can concern several stages, so the list is filled again. An event
      // with a place concerns one stage, and `BossBloodyStageItemView` handles it in its own
      // `command`.
      if (!data) this.dungeonInfoList.collection = this.#chapter.items;
      // Marks the selected stage again, in case the new collection has changed the selection.
      this.dungeonInfoList.selectedIndex = this.#index;
      this.#updateTeamState();
    } else this.#updateTeamMember();
  }

  protected override removeUI(): void {
    this.#strip.stop();
    this.#stage = undefined;
    this.#index = this.#page = this.dungeonInfoList.selectedIndex = NONE;
  }

  /**
   * Treats a team without members as no team, so that callers need only one check.
   */
  get #team() {
    const team = battles().myTeamInfo;
    return team?.memberNum ? team : undefined;
  }

  #showHelp(): void {
    const max = Data.getSystemParam('BLOODY_BATTLE_HELP_NUM') ?? 0;
    this.remainingTimesTxt.text = `(${battles().remainHelpCount}/${max})`;
  }

  #showRecords(key: string): void {
    // The order matters, because `BossBloodyRecordView` derives its state from the position. A
    // missing record stays in the list as undefined and keeps its row.
    const { first, fastest } = battles().getDetailStage(key) ?? {};
    this.recordList.collection = [first, fastest];
  }

  /** Shows the player's team, and selects its chapter and stage. */
  #updateTeamMember(): void {
    const team = this.#team;
    // The team is in another chapter, so the window switches to that one. `update` calls this
    // method again, and with the team's chapter in place the second run passes this check. The
    // reset must come before `update`, otherwise the old index would stay selected.
    if (team && team.chapterId !== this.#chapter?.id) {
      this.#chapter = battles().getChapterInfo(team.chapterId);
      this.#stageId = team.stageId;
      this.#index = this.#page = NONE;
      this.update();
      return;
    }
    // The team is in this chapter, but at another stage. If `#index` is 0 and the team's stage has
    // index 2, the reset makes `#defaultSelect` select 2.
    if (team && this.#index !== this.#chapter?.getItemIndex(team.stageId)) {
      this.#stageId = team.stageId;
      this.#index = NONE;
    }
    this.#defaultSelect();
    show(this.teamOrPlayerInfoList, !!team);
    this.teamOrPlayerInfoList.collection = team?.viewGetList() ?? [];
    this.#updateTeamState();
  }

  #defaultSelect(): void {
    if (this.#index !== NONE) return;
    // A stage that isn't in the chapter gives -1, which becomes 0, so the first stage is selected.
    this.#index = Math.max(0, this.#chapter?.getItemIndex(this.#stageId ?? 0) ?? 0);
    this.dungeonInfoList.selectedIndex = this.#index;
    this.#selectDungeonItem();
    // The callback reads `#index` when it runs, so it scrolls to the stage that is selected by
    // then.
    this.after(FILLING, () => this.#strip.showEntry(this.#index, PAGE));
  }

  #choose(index: number): void {
    if (this.#team) {
      // In a team the stage is fixed, so the selection goes back to the team's stage in case the
      // tap has moved it.
      this.dungeonInfoList.selectedIndex = this.#index;
      Prompt.msgId('team_dungeon_have_team_no_switch_dungeon');
      return;
    }
    this.#index = index;
    this.#selectDungeonItem();
  }

  #selectDungeonItem(): void {
    const stage = this.#chapter?.items[this.#index];
    this.#stage = stage;
    this.rewardList.collection = stage?.showRewardItem ?? [];
    this.stageNameTxt.text = stage?.stageName ?? '';
    // Must follow the assignment of `#stage`, from which `#updateTeamState` reads whether the
    // player can sweep.
    this.#updateTeamState();
    if (!stage) return;
    // The check below keeps these IDs, so it stays tied to this stage even when `#stage` changes.
    const { chapterId, stageId } = stage;
    const check = () => battles().checkBloodyBossStageRedTip(chapterId, stageId);
    this.regRed(this.sweepBtn, Red.MOP, check, this, [], 'TR');
    // Asks for the stage's records. `command` shows records when `bloodyRecordsKnown` arrives.
    battles().getBloodyBattleStageDetail(chapterId, stageId);
  }

  /**
   * An arrow function, so that it keeps `this` when it is passed to `later`. It can run after a
   * delay, hence the check that the window is still ready.
   */
  readonly #updatePageBtn = () => {
    if (!this.isReady || !this.#chapter) return;
    this.#strip.updatePageBtn();
    const { items } = this.#chapter;
    // Rounds to the nearest page: a `scrollH` of 590 with a width of 600 gives page 1.
    const page = Math.round(this.dungeonInfoList.scrollH / this.itemScroller.width);
    // The arrows are already up to date here. Only their red points depend on the page, so they
    // are registered again just for a new one.
    if (page === this.#page) return;
    this.#page = page;
    // Stages from which the red points of the arrows are checked. They only roughly match the hidden stages.
    const first = items[Math.max(0, page)];
    const last = items[Math.min(page + 2, Math.trunc(items.length / PAGE))];
    const checks = [
      [this.leftBtn, () => BloodyBattleCon.in?.checkLeftArrowRedPoint(first)],
      [this.rightBtn, () => BloodyBattleCon.in?.checkRightArrowRedPoint(last)],
    ] as const;
    for (const [arrow, check] of checks) this.regRed(arrow, Red.ARROW, check, this, []);
  };

  #updateTeamState(): void {
    if (this.currentState === RECORDS) return;
    const hasTeam = !!this.#team;
    showTeamRoom(this, { hasTeam, leads: battles().isLeader, mayMop: !!this.#stage?.canMop });
  }
}

// `BossBloodyBattleItemView` passes this name to `openUI` as a string, so the two must stay equal.
classes.register('BossBloodyRoomView', BossBloodyRoomView);
