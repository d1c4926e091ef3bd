import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import { tell } from './events';
import type { FairylandChapterInfo } from './FairylandChapterInfo';
import type { FairylandData } from './tables';

const itemsOf = (dropId: number): ItemLike[] => (dropId ? DropGroupUtils.getAllDropItems(dropId) : []);

/** Stage of a dream chapter. The stages of all chapters are linked in one sequence. */
export class FairylandDungeonInfo {
  preFairylandDungeonInfo: FairylandDungeonInfo | undefined;
  nextFairylandDungeonInfo: FairylandDungeonInfo | undefined;
  isChapterHeadNode = false;
  isFinishedFirstPass = false;
  isFinishedTodayPass = false;
  /** Highest number of stars that the player has earned in this stage, from 0 to 3. */
  starNum = 0;

  constructor(
    readonly fairylandChapterInfo: FairylandChapterInfo,
    private readonly row: Partial<FairylandData>,
  ) {}

  get id(): number {
    return this.row.id ?? 0;
  }

  get section(): number {
    return Number(this.row.section ?? 0);
  }

  get customs(): number {
    return Number(this.row.customs ?? 0);
  }

  get name(): string {
    return Msg.getPHE('common_stage_desc', this.customs);
  }

  /** Name of the chapter, followed by the name of the stage. */
  get fullName(): string {
    return `${this.fairylandChapterInfo.name}·${this.name}`;
  }

  get preId(): number {
    return this.row.preId ?? 0;
  }

  get lv(): number {
    return this.row.lv ?? 0;
  }

  get grade(): number {
    return this.row.grade ?? 0;
  }

  /** Power required to pass the stage without a fight. 0 if the stage always requires a fight. */
  get x(): number {
    return this.row.x ?? 0;
  }

  get levelLimitStr(): string {
    const grade = this.grade ? Msg.getPHE('common_grade_desc', this.grade) : '';
    return grade + (this.lv ? Msg.getPHE('common_level_desc', this.lv) : '');
  }

  // Seconds within which a victory gives one star, two stars and three stars. The table has different names for
  // these values.

  get starTime1(): number {
    return this.row.starTime ?? 60;
  }

  get starTime2(): number {
    return this.row.starTime1 ?? 40;
  }

  get timeLimit3(): number {
    return this.row.timeLimit2 ?? 20;
  }

  get firstDropId(): number {
    return this.row.firstDropId ?? 0;
  }

  get firstDropItemArr(): ItemLike[] {
    return itemsOf(this.firstDropId);
  }

  get dropId(): number {
    return this.row.dropId ?? 0;
  }

  get dropItemArr(): ItemLike[] {
    return itemsOf(this.dropId);
  }

  // Progress

  set_isFinishedFirstPass(isDone: boolean): void {
    if (isDone === this.isFinishedFirstPass) return;
    this.isFinishedFirstPass = isDone;
    tell(Events.dreamStagePassed, { dungeonId: this.id });
  }

  set_isFinishedTodayPass(isDone: boolean): void {
    if (isDone === this.isFinishedTodayPass) return;
    this.isFinishedTodayPass = isDone;
    tell(Events.dreamStageDone, { dungeonId: this.id });
  }

  /** Stores a higher number of stars. Ignores lower numbers. */
  set_starNum(stars: number): void {
    if (!(stars > this.starNum)) return;
    this.starNum = stars;
    this.fairylandChapterInfo.updateStarNum();
    this.set_isFinishedFirstPass(true);
    tell(Events.dreamStageStarred, { dungeonId: this.id });
  }

  get isLevelEnough(): boolean {
    return !!Player.in?.checkGradeLevelLimit(this.lv, this.grade);
  }

  get isPreEnough(): boolean {
    return this.preFairylandDungeonInfo?.isFinishedFirstPass ?? true;
  }

  get isCanChallenge(): boolean {
    return this.isPreEnough && this.isLevelEnough;
  }
}

classes.register('com.FairylandDungeonInfo', FairylandDungeonInfo);
