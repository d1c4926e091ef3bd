/*
 * Draws the three kinds of list cells on the dream page: a chapter with its stages, a stage and a
 * reward box. A cell fills itself from `data` in `update`, and `command` refreshes it when an
 * event carries its own id. Taps do not redraw anything here: they go to FairylandCon or open a
 * window, and the cells change when the matching event arrives.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { StarUtils } from '#data/StarUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { ItemTap } from '#platform/kit/List';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { BoxStatus, type FairylandChapterBoxInfo } from './FairylandChapterBoxInfo';
import type { FairylandChapterInfo } from './FairylandChapterInfo';
import { BOX_RED, FairylandCon } from './FairylandCon';
import type { FairylandDungeonInfo } from './FairylandDungeonInfo';
import type {
  DungeonDreamBoxItemSkin,
  DungeonDreamChapterItemSkin,
  DungeonDreamStageItemSkin,
} from './skins';
import { STAGE_PLACES } from './stagePlaces';

const STARS = 3;

/**
 * The interface merges with the class of the same name, so the parts of the skin, such as
 * `stageList`, are typed members without field declarations.
 */
export interface DungeonDreamChapterItem extends PartsOf<typeof DungeonDreamChapterItemSkin> {}

/** List of the stages of one chapter. */
export class DungeonDreamChapterItem extends ItemView<FairylandChapterInfo> {
  static override skin = 'DungeonDreamChapterItemSkin';
  override commands = [Events.dreamStageChanged];

  protected override initUI(): void {
    this.stageList.layout = new AbsoluteLayout(STAGE_PLACES);
  }

  protected override addUI(): void {
    super.addUI();
    // Only passes the tapped stage on. `command` moves the selection when `dreamStageChanged`
    // arrives for this chapter.
    this.addL(this.stageList, 'itemTap', ({ data }) =>
      FairylandCon.in?.set_curFairylandDungeonInfo((data as ItemTap<FairylandDungeonInfo>).item),
    );
  }

  override update(): void {
    if (!this.data) return;
    this.stageList.collection = this.data.fairylandDungeonInfoArr;
    this.#select();
  }

  /**
   * The event code is skipped because the class listens to a single event.
   */
  override command(...[, { chapterId }]: Heard<this>): void {
    if (chapterId === this.data?.id) this.#select();
  }

  /** Selects the current stage. Changes nothing if the current stage is in another chapter. */
  #select(): void {
    const current = FairylandCon.in?.curFairylandDungeonInfo;
    // `indexOf` compares by identity, so the current stage must be the very object in this array;
    // an equal copy would give -1 too.
    const index = current ? this.data.fairylandDungeonInfoArr.indexOf(current) : -1;
    if (index >= 0) this.stageList.selectedIndex = index;
  }
}

export interface DungeonDreamStageItem extends PartsOf<typeof DungeonDreamStageItemSkin> {}

/**
 * Cell of a stage, with its number, its stars out of three and a mark if it was passed today.
 */
export class DungeonDreamStageItem extends ItemView<FairylandDungeonInfo> {
  static override skin = 'DungeonDreamStageItemSkin';
  override commands = [Events.dreamStageDone, Events.dreamStageStarred];

  protected override initUI(): void {
    this.starList.layout = new GridLayout({ rows: 1 });
  }

  protected override addUI(): void {
    super.addUI();
    // The cell has no tap handler of its own: `stageList` in DungeonDreamChapterItem receives the
    // tap as `itemTap`.
    this.bindSound(this);
  }

  override update(): void {
    if (!this.data) return;
    this.numTxt.text = this.data.customs;
    StarUtils.setStarData(this.starList, this.data.starNum, 1, STARS);
    this.passedImg.visible = this.data.isFinishedTodayPass;
  }

  override command(...[, { dungeonId }]: Heard<this>): void {
    if (dungeonId === this.data?.id) this.update();
  }
}

export interface DungeonDreamBoxItem extends PartsOf<typeof DungeonDreamBoxItemSkin> {}

/** Cell of a reward box, with the number of stars that it requires. */
export class DungeonDreamBoxItem extends ItemView<FairylandChapterBoxInfo> {
  static override skin = 'DungeonDreamBoxItemSkin';
  override commands = [Events.dreamBoxChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this, this.#open);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.numTxt.text = data.num;
    this.#showBox();
    this.regRed(this, BOX_RED, data.checkCanGet, data, undefined, ...TAB_CORNER);
  }

  override command(...[, { chapterId, index }]: Heard<this>): void {
    const { data } = this;
    // Both values must match, because a box is identified by its chapter together with its index.
    if (data && chapterId === data.fairylandChapterInfo.id && index === data.index) this.#showBox();
  }

  #showBox(): void {
    const { status } = this.data;
    const picture = status === BoxStatus.CLAIMED ? 'dungeon_dream_item_2' : 'dungeon_dream_item_1';
    this.updateImage(this.boxImg, ConstD.getCommonImg(picture));
    // The null matters: it removes the grey left from an earlier status. A box thus goes from grey
    // to coloured when it becomes READY, and gets the other picture once CLAIMED.
    this.boxImg.filters = status === BoxStatus.SHORT ? FiltersUtils.GRAY_FILTER : null;
  }

  #open(): void {
    const { status, index, fairylandChapterInfo: chapter } = this.data;
    // Only a READY box is claimed by the tap. SHORT and CLAIMED boxes open the window with their
    // contents instead.
    if (status === BoxStatus.READY) FairylandCon.in?.reqGetFairylandDungeonChapterAward(chapter.id, index);
    else UI.in.openUI('DungeonDreamBoxWindow', this.data);
  }
}

// The skins name these classes as strings in `itemRenderer`, so a class and its string must be
// renamed together.
classes.register('DungeonDreamChapterItem', DungeonDreamChapterItem);
classes.register('DungeonDreamStageItem', DungeonDreamStageItem);
classes.register('DungeonDreamBoxItem', DungeonDreamBoxItem);
