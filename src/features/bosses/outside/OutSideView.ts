/*
 * Shows a chapter's map as scrollable tiles with the bosses placed on top, along with the
 * remaining attempts and the waiting time. `OutSideCon` holds the selected chapter and the boss
 * data; the window asks it for fresh data on opening and redraws on its events. Boss changes
 * update the cells but leave the ground alone, which is rebuilt when the chapter differs from the
 * one drawn last. Cells read health and respawn times from their own `OutSideSubInfo` and run
 * their own countdowns.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { Image } from '#platform/kit/Image';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { formatCycleTimeStr } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { USE_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { OutSideCon, TOKEN } from './OutSideCon';
import type { OutSideInfo, OutSideSubInfo } from './OutSideInfo';
import type { OutSideBossItemSkin, OutSideViewSkin } from './skins';
import { TileMapData } from './TileMapData';

const CELL_SCALE = 0.8;
/**
 * An empty list gives 0, so a chapter without sizes gets a map of size 0.
 */
const sum = (sizes: readonly number[]) => sizes.reduce((total, size) => total + size, 0);
/** Returns a text such as "3/5" in colours for a dark background. */
const progress = (left: number, max = 0) => ColorUtils.getProgressText(left, max, true, true);
/** Returns the health as a percentage with one decimal. */
export const healthLabel = (value: number, maximum: number): string =>
  `${((100 * value) / maximum).toFixed(1)}%`;

export interface OutSideView extends PartsOf<typeof OutSideViewSkin> {}

/** Window with the map of a chapter, on which the bosses are shown. */
export class OutSideView extends PanelView {
  static override skin = 'OutSideViewSkin';
  override commands = [
    Events.outsideBossesChanged,
    Events.outsideChapterChanged,
    Events.SBossTowerCountChanged,
  ];

  get #chapter(): OutSideInfo | undefined {
    return OutSideCon.in?.getItem(OutSideCon.in.currentId);
  }

  protected override addUI(): void {
    super.addUI();
    const bosses = OutSideCon.in;
    if (bosses) {
      // An ID of 0 stands for no selection, so a chapter chosen earlier is kept. This must come
      // before the request, which needs the final ID.
      bosses.currentId ||= bosses.getMaxId();
      bosses.getSBossInfo(bosses.currentId, 0);
    }
    // Both ways out run `#leave`, which clears the selection, so that the next opening starts at
    // the chapter from `getMaxId` again.
    this.panelBottomView.backHandler = this.panelBottomView.closeHandler = this.#leave;
    this.onTap(this.switchBtn, () => UI.in.openUI('OutSideSwitchView'));
    this.addL(this.mapGroup, 'propertyChange', () => this.later(this.#showTiles));
    this.regUI(this, 'WYZD-ZJM');
    this.regUI(this.panelBottomView.backBtn, 'WYZD-ZJM-TCAN');
    this.regGuide('OutSideView.onBackTap', () => {
      for (const view of ['ActivityHallView', 'HomeCityView', 'OutSideView']) UI.in.closeUI(view);
    });
    // `Number` also accepts arguments that arrive as text.
    this.regGuide('OutSideView.onChallengeTap', (chapter: number, index: number) =>
      OutSideCon.in?.challengeSBoss(Number(chapter), Number(index)),
    );
  }

  override update(): void {
    this.attachTip(this.addBtn, USE_TIP, Item.getItemObject(0, TOKEN), { inBag: true });
    this.#showState();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.SBossTowerCountChanged) this.#showTimes();
    else if (code === Events.outsideChapterChanged) this.#showMap();
    else this.#showState();
  }

  /**
   * An arrow function, because the bottom view receives it as a plain handler and it still needs
   * `this`.
   */
  readonly #leave = () => {
    if (OutSideCon.in) OutSideCon.in.currentId = 0;
    this.close();
  };

  #showState(): void {
    this.#showTimes();
    const { SBossGiveHandCount = 0 } = Player.in ?? {};
    this.helpTxt.markup = Msg.getPHE(
      'common_help_times',
      progress(SBossGiveHandCount, Data.getSystemParam('OUTSIDE_GIVE_HAND_TIMES')),
    );
    this.#showRest();
    this.#showMap();
  }

  #showTimes(): void {
    const { SBossTowerCount = 0 } = Player.in ?? {};
    this.timesTxt.markup = Msg.getPHE(
      'common_challenge_times',
      progress(SBossTowerCount, Data.getSystemParam('S_BOSS_TIMES')),
    );
  }

  /**
   * Calls itself once a second as long as the controller returns a text. An empty text clears the
   * label and ends the cycle, and the next `#showState` checks for a new waiting time.
   */
  #showRest(): void {
    const rest = OutSideCon.in?.getChallengeCD() ?? '';
    this.cdTxt.text = rest;
    if (rest) this.addCycle(SECOND, this.#showRest);
    else this.removeTask(this.hashCode);
  }

  // Map

  /** Chapter whose map is shown. */
  #ground: OutSideInfo | undefined;

  /**
   * Layout and collection must come from the same selection of bosses, because positions are
   * matched to cells by index. `getAbsolutePosition` builds on `getList`, so when a novice boss
   * replaces a regular one, both arrays change alike.
   */
  #showMap(): void {
    const chapter = this.#chapter;
    if (!chapter) return;
    this.stageTxt.text = Msg.getPHE('s_boss_ui_stage', chapter.id);
    this.bossList.layout = new AbsoluteLayout(chapter.getAbsolutePosition());
    this.bossList.collection = chapter.getList();
    // Rebuilding the ground resets the scroll position, so it is skipped when just the bosses have
    // changed.
    if (chapter !== this.#ground) this.#showGround(chapter);
  }

  #showGround(chapter: OutSideInfo): void {
    this.#ground = chapter;
    const { heights = [], widths = [], id } = chapter;
    const { mapScroller, tileMap } = this;
    // Tiles and bosses get the same size, so that they cover the same area. With widths of 200,
    // 200 and 100, both are 500 wide.
    for (const part of [tileMap, this.bossList]) {
      part.width = sum(widths);
      part.height = sum(heights);
    }
    // Movement is stopped first, since a scroll still in progress could move the map away from the
    // corner again.
    mapScroller.stopScroll();
    this.mapGroup.scrollH = this.mapGroup.scrollV = 0;
    const map = Object.assign(new TileMapData(), {
      heights,
      widths,
      stageWidth: mapScroller.width,
      stageHeight: mapScroller.height,
      // The picture is named by row, then column: row 1 and column 2 give "12". The function keeps
      // the `id` of the chapter for which this map was built.
      onPositionChange: (tile: Image, row: number, column: number) =>
        this.updateImage(tile, ConstD.getOutSideBg(`${id}`, `${row}${column}`)),
    });
    tileMap.initialData(map, Image);
  }

  readonly #showTiles = () => {
    // The call is deferred by `later`, so the window may have left the stage in the meantime.
    if (this.stage) this.tileMap.onPositionChange(this.mapGroup.scrollH, this.mapGroup.scrollV);
  };

  protected override removeUI(): void {
    // Forgetting the chapter makes the next opening build the ground again, even for the same
    // chapter.
    this.#ground = undefined;
  }
}

export interface OutSideItemView extends PartsOf<typeof OutSideBossItemSkin> {}

/** Cell of a boss on the map, with the boss's health or respawn time. */
export class OutSideItemView extends ItemView<OutSideSubInfo> {
  static override skin = 'OutSideBossItemSkin';
  override commands = [Events.outsideBossesChanged];

  constructor() {
    super();
    this.scaleX = this.scaleY = CELL_SCALE;
  }

  protected override initUI(): void {
    this.hpBar.labelFunction = healthLabel;
    // Uses a large font, because the whole cell is scaled down.
    if (this.hpBar.labelDisplay) this.hpBar.labelDisplay.fontSize = 23;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.challengeBtn, () => {
      // Reads the boss at the tap, so a cell that has received other data challenges the boss it
      // shows now.
      if (this.data) OutSideCon.in?.challengeSBoss(this.data.chapterId, this.data.index);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.updateImage(this.headImg, data.headIcon);
    this.nameTxt.text = `${Msg.getPHE('common_level_desc_1', data.monsterLv)} ${data.name}`;
    this.itemList.collection = data.showItems();
    // The key contains chapter and boss, so it is registered again with new data. Boss 2 of
    // chapter 3 gives "WYZD-TZBOSS:3,2".
    this.regUI(this.challengeBtn, `WYZD-TZBOSS:${data.chapterId},${data.index}`);
    this.#showState();
  }

  override command(): void {
    this.#showState();
  }

  #showState(): void {
    // An event can arrive before the cell has its parts or its data. `update` draws the state
    // later in that case.
    if (!this.isReady || !this.data) return;
    const { hp = 0, maxHp } = this.data.bossInfo;
    // Without a record, health is 0 of 1, shown as "0.0%". A novice boss outside a fight reports 1
    // of 1, shown as "100.0%".
    this.hpBar.maximum = maxHp || 1;
    this.hpBar.value = hp;
    this.#tick();
  }

  /**
   * Respawn times are in seconds, hence the division. With a respawn at 1000 and a server time of
   * 990.4, 9.6 seconds are left and the text counts 9. A missing time or 0, as for novice bosses,
   * means that the boss is present. At 0 seconds left, the challenge button returns and the cycle
   * ends.
   */
  #tick(): void {
    const { bossInfo, playerNum, player } = this.data;
    const left = (bossInfo.bossRefreshTime ?? 0) - DateUtils.serverNow / SECOND;
    const isGone = left > 0;
    show(this.challengeBtn, !isGone);
    show(this.killedGrp, isGone);
    this.headImg.filters = isGone ? FiltersUtils.GRAY_FILTER : null;
    this.stateTxt.text = isGone
      ? Msg.getPHE('s_boss_ui_refresh_time', formatCycleTimeStr(Math.trunc(left)))
      : Msg.getPHE('s_boss_ui_num', playerNum, player);
    if (isGone) this.addCycle(SECOND, this.#tick);
    else this.removeTask(this.hashCode);
  }
}

classes.register('OutSideView', OutSideView);
classes.register('OutSideItemView', OutSideItemView);
