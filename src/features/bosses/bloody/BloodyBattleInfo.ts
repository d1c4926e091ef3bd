import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import type { BloodyBattleData, BloodyBattleStage } from './tables';

/** Stage of a chapter, with the player's progress. */
export class BloodyBattleItem {
  static readonly STATE_UNOPEN = 0;
  /** State of a stage that the player can fight but hasn't passed yet. */
  static readonly STATE_WAIT = 1;
  static readonly STATE_PASS = 2;
  static readonly STATE_CAN_MOP = 3;

  chapterId = 0;
  /** Same as `stageId`. */
  id = 0;
  stageId = 0;
  stageName = '';
  firstDropId = 0;
  passDropId = 0;
  boxDropId = 0;
  /** Unused in this project, but kept for extensions. */
  allDropId = 0;
  /** Unused in this project, but kept for extensions. */
  helpDropId = 0;
  bossPic = '';
  showRewardItemIds: readonly number[] = [];
  /** Power recommended for this stage. */
  power = 0;

  status = BloodyBattleItem.STATE_UNOPEN;
  /** 1 if the player has opened today's box, otherwise 0. */
  boxOpenned = 0;
  /** 1 if the player has passed the stage at least once, otherwise 0. */
  firstPass = 0;
  #items: ItemLike[] | undefined;

  setTemplateCfg(row: BloodyBattleStage, chapterId: number): void {
    this.chapterId = chapterId;
    this.id = this.stageId = row.id;
    this.stageName = row.stageName ?? '';
    this.firstDropId = row.firstDropId ?? 0;
    this.passDropId = row.passDropId ?? 0;
    this.boxDropId = row.boxDropId ?? 0;
    this.allDropId = row.allDropId ?? 0;
    this.helpDropId = row.helpDropId ?? 0;
    this.bossPic = row.bossPic ?? '';
    this.showRewardItemIds = row.showRewardItem ?? [];
    this.power = row.power ?? 0;
  }

  setStruct({ stageId, status, boxOpenned, firstPass }: Struct<'BloodyBattleItem'>): void {
    this.stageId = stageId;
    this.status = status;
    this.boxOpenned = boxOpenned;
    this.firstPass = firstPass;
  }

  get isDone(): boolean {
    return this.status === BloodyBattleItem.STATE_PASS || this.canMop;
  }
  get canMop(): boolean {
    return this.status === BloodyBattleItem.STATE_CAN_MOP;
  }
  /** True if the player can still pass the stage today, or has never passed it. */
  get isLeft(): boolean {
    return !this.firstPass || this.status === BloodyBattleItem.STATE_WAIT;
  }

  get showRewardItem(): ItemLike[] {
    return (this.#items ??= DropGroupUtils.getShowItems(this.showRewardItemIds));
  }
  get firstDropIdItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.firstDropId);
  }
  get passDropIdItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.passDropId);
  }
  get boxDropIdItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.boxDropId);
  }
}

/** Chapter of the bloody battle. */
export class BloodyBattleInfo {
  id = 0;
  chapterName = '';
  /** Unused in this project, but kept for extensions. */
  preId = 0;
  bossPic = '';
  title = '';
  awakeLevel = 0;
  dropId = 0;
  items: readonly BloodyBattleItem[] = [];

  setTemplateCfg(row: BloodyBattleData): void {
    this.id = row.id;
    this.chapterName = row.chapterName ?? '';
    this.preId = row.preId ?? 0;
    this.bossPic = row.bossPic ?? '';
    this.title = row.title ?? '';
    this.awakeLevel = row.planLv ?? 0;
    this.dropId = row.showRewardItem ?? 0;
    this.items = (row.items ?? []).map(stage => {
      const item = new BloodyBattleItem();
      item.setTemplateCfg(stage, row.id);
      return item;
    });
  }

  get firstItem(): BloodyBattleItem | undefined {
    return this.items[0];
  }
  get lastOne(): BloodyBattleItem | undefined {
    return this.items.at(-1);
  }
  get passedNumber(): number {
    return this.items.filter(({ isDone }) => isDone).length;
  }
  get isPass(): boolean {
    return this.passedNumber === this.items.length;
  }
  /** True if at least one stage of this chapter is unlocked. */
  get preChapterPass(): boolean {
    return this.items.some(({ status }) => status > BloodyBattleItem.STATE_UNOPEN);
  }
  get isSatisfyAwake(): boolean {
    const plan = NewFunction.isOpen(Feature.PLANS) ? (Player.in?.planId ?? 0) : 0;
    return plan >= this.awakeLevel;
  }

  /** Stage that the player should fight or sweep next, or the last stage if nothing is left to do. */
  get defaultItem(): BloodyBattleItem | undefined {
    return this.items.find(stage => stage.isLeft || stage.canMop) ?? this.lastOne;
  }
  getUnopen(): BloodyBattleItem | undefined {
    return this.items.find(({ isLeft }) => isLeft);
  }

  getItemIndex(stageId: number): number {
    return this.items.findIndex(stage => stage.stageId === stageId);
  }
  getBloodyBattleItem(stageId: number): BloodyBattleItem | undefined {
    return this.items.find(stage => stage.stageId === stageId);
  }
  /** Unused in this project, but kept for extensions. */
  getItemByIndex(stageId: number): BloodyBattleItem | undefined {
    return this.getBloodyBattleItem(stageId);
  }
}

classes.register('com.BloodyBattleInfo', BloodyBattleInfo);
classes.register('com.BloodyBattleItem', BloodyBattleItem);
