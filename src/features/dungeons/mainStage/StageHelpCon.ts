import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { CopyData } from '#data/tables';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { classes, isA, use } from '#platform/core/classes';
import type { PointLike } from '#platform/core/Random';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { colored } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { ChapterInfo } from './ChapterInfo';
import type { stageCalls } from './calls';
import { CHAPTER_PLACES, SIGN_MIDDLE } from './chapterPlaces';

/** Round data from the server, with additional columns from the table. */
type Round = Partial<Struct<'RoundInfo'> & Pick<CopyData, 'serialNumber' | 'posId' | 'firstDropId'>>;

export const FIRST_ROUND = 10_010;
const RED_POINT = 10_020;
const MAX_REWARDS = 5;
const DEFAULT_VIP_ITEM = 25;

/** Number of rounds between two chapter rewards. */
export const REWARDED_ROUNDS = 10;
/** Number of requests and offers of help per day, if the tables don't contain it. */
const DEFAULT_TIMES = 10;
/** Returns whether an item of a reward stands for VIP points. */
export const isVipItem = ({ id }: ItemLike): boolean =>
  id === (Data.getSystemParam('VIP_POINT_ITEM_ID') || DEFAULT_VIP_ITEM);

const LEFT_COLOR = '#0c690e';
const SPENT_COLOR = '#c00c0c';

/**
 * Component for the main stage. Stores the chapters, the current and the next round, and the next chapter
 * reward. Sends and answers requests for help.
 */
export class StageHelpCon extends PlayerCom implements Handles<typeof stageCalls> {
  /** Coordinates of the chapters on the stage map. */
  static readonly LAYOUT_POSITION = CHAPTER_PLACES;
  /** Distance from a chapter's position to the portrait of the player, in pixels. */
  static readonly HEAD_ICON_OFFSET: PointLike = { x: 11, y: -43 };
  static readonly EFFECT_OFFSET = SIGN_MIDDLE;

  readonly items = new Map<number, ChapterInfo>();
  readonly list: ChapterInfo[] = [];
  /** Highest round that the player has cleared. */
  curCopyData: Round = {};
  /** Round that the player fights next. */
  nextCopyData: Round = {};
  _rewardList: ItemLike[] = [];
  /** Number of rounds to clear until the player gets the next chapter reward. */
  nextReward = 0;
  isInit = false;
  protected override readonly redChecks: readonly RedCheck[] = [[RED_POINT, () => this.canEnter()]];

  override onCreate(): void {
    super.onCreate();
    const rows = Data.getData('MainChapterData');
    if (!rows.length) return;
    for (const row of rows) {
      const chapter = new ChapterInfo(row);
      this.items.set(chapter.id, chapter);
      this.list.push(chapter);
    }
    for (const { id, preChapterId } of this.list) {
      const before = this.items.get(preChapterId);
      if (before) before.nextChapterId = id;
    }
    this.list.sort((a, b) => a.id - b.id);
    this.onMainRoundId();
  }

  override onDestroy(): void {
    this.items.clear();
    this.list.length = 0;
    super.onDestroy();
  }

  // Server calls

  /** Stores rounds that the server sends. Usually these are the highest cleared round and the next one. */
  onCopyData(rounds: readonly Struct<'RoundInfo'>[]): void {
    const isSame = rounds.length > 1 && rounds[0].id === rounds[1].id;
    for (const record of rounds) {
      const { serialNumber = 0, posId = 0, firstDropId = 0 } = Data.getItem('CopyData', record.id) ?? {};
      const round: Round = Object.assign(record, { serialNumber, posId, firstDropId });
      const isWon = record.id === this.owner.maxRoundId;
      if (isWon) this.curCopyData = round;
      // Without a next round, the cleared round is also the next one. The server can then send it twice.
      if (!isWon || !posId || isSame) this.nextCopyData = round;
    }
    if (!this.isInit) this.#markChapters();
  }

  #markChapters(): void {
    const current = this.items.get(this.owner.mainChapterId || (this.curCopyData.sectionId ?? 0));
    if (!current) return;
    this.isInit = true;
    current.isCurrent = true;
    let before = this.items.get(current.preChapterId);
    while (before && !before.isPassed) {
      before.isPassed = true;
      before = this.items.get(before.preChapterId);
    }
  }

  onMainChapterId(old: number): void {
    const previous = this.items.get(old);
    if (previous) previous.isPassed = true;
    const chapter = this.items.get(this.owner.mainChapterId);
    if (chapter) chapter.isCurrent = true;
    UI.in.closeUI('StageMapView');
    this.triggerRedTip();
  }

  /** Finds the next chapter reward and counts the rounds until the player gets it. */
  onMainRoundId(): void {
    this.nextReward = 0;
    this._rewardList = [];
    let before = Data.getItem('CopyData', this.owner.maxRoundId);
    for (;;) {
      const round = Data.getItem('CopyData', before ? (before.posId ?? 0) : FIRST_ROUND);
      if (!round) return;
      this.nextReward++;
      if (round.firstDropId && round.serialNumber % REWARDED_ROUNDS === 0) {
        this._rewardList = DropGroupUtils.getAllDropItems(round.firstDropId);
        break;
      }
      before = round;
    }
    this.triggerRedTip();
  }

  onSeekHelp(errcode: number): void {
    UI.in.closeUI('StageHelpWindowView');
    Prompt.msgId(errcode || 'seek_help_send_msg_ok');
  }

  onSeekHelpGiveHand(errcode: number): void {
    tellRefusal(errcode);
  }

  // Requests

  /** Asks the guild for help if `toGuild` is true, otherwise all players. */
  reqSeekHelp(toGuild: boolean): void {
    if (toGuild && !use('Party')?.isInParty) Prompt.msgId('msg_party_no');
    else this.owner.hall.reqSeekHelp(toGuild);
  }

  /** Offers help to the player `rid`. Links in the chat pass this ID as a string. */
  reqSeekHelpGiveHand(rid: number | string): boolean {
    if (Number(rid) === this.owner.rid) {
      Prompt.msgId('seek_help_can_not_self');
      return false;
    }
    this.owner.hall.reqSeekHelpGiveHand(Number(rid));
    return true;
  }

  enterNewChapter(): void {
    this.owner.hall.enterNewChapter();
  }

  /** Returns true if the player can enter the chapter now. By default, checks the next chapter. */
  canEnter(chapterId = this.items.get(this.owner.mainChapterId)?.nextChapterId ?? 0): boolean {
    const chapter = this.items.get(chapterId);
    const room = SceneManager.in.room;
    return !!chapter && isA(room, 'MainRoom') && room.lastRound && this.owner.level >= chapter.levelLimit;
  }

  canSeekHelp(): boolean {
    return this.owner.seekHelpTimes > 0;
  }

  // Values for the views

  /** Unused in this project, but kept for extensions. */
  getRoundCfg(): Round {
    return this.curCopyData;
  }

  get nextRoundCfg(): Round {
    return this.nextCopyData.id ? this.nextCopyData : this.curCopyData;
  }

  getNextRoundCfg(): Round {
    return this.nextRoundCfg;
  }

  getCurrentStage(roundId: number): number {
    return (roundId > 0 && Data.getItem('CopyData', roundId)?.serialNumber) || 0;
  }

  getInfoById(chapterId: number): ChapterInfo | undefined {
    return this.items.get(chapterId);
  }

  getNextChapterInfo(): ChapterInfo | undefined {
    const current = this.items.get(this.owner.mainChapterId);
    return current ? this.items.get(current.nextChapterId) : new ChapterInfo();
  }

  viewGetList(): readonly ChapterInfo[] {
    return this.list;
  }

  viewGetChapterReward(): ItemLike | undefined {
    return this._rewardList.find(item => !isVipItem(item)) ?? this._rewardList[0];
  }

  viewGetRoundReward(): ItemLike[] {
    const { dropId } = this.nextCopyData;
    return dropId ? DropGroupUtils.getAllDropItems(dropId, MAX_REWARDS) : [];
  }

  #nameOf({ sectionId = 0 }: Round): string | undefined {
    return this.items.get(sectionId)?.sectionName;
  }

  viewGetRoundCNName(): string {
    return this.#nameOf(this.curCopyData) ?? '';
  }

  viewGetCurCNName(): string {
    const name = this.#nameOf(this.curCopyData);
    return name === undefined ? '' : name + (this.curCopyData.subSection ?? '');
  }

  viewGetNextRoundCNName(): string {
    return this.#nameOf(this.nextCopyData) ?? '';
  }

  viewGetRoundStageName(): string {
    return Msg.getPHE('common_stage_desc', this.curCopyData.serialNumber ?? 0);
  }

  viewGetNextRoundStageName(): string {
    return Msg.getPHE('common_stage_desc', this.nextCopyData.serialNumber ?? 0);
  }

  viewGetTimesDesc(): { seekHelp: string; giveHand: string } {
    const { seekHelpTimes, giveHandTimes } = this.owner;
    const text = (left: number, param: 'SEEK_HELP_TIMES' | 'GIVE_HAND_TIMES') => {
      const max = Data.getSystemParam(param) || DEFAULT_TIMES;
      const used = max - left;
      const progress = Msg.getPHE('common_progress_4', used, max);
      return colored(used < max ? LEFT_COLOR : SPENT_COLOR, progress);
    };
    return {
      seekHelp: text(seekHelpTimes, 'SEEK_HELP_TIMES'),
      giveHand: text(giveHandTimes, 'GIVE_HAND_TIMES'),
    };
  }

  /**
   * Returns the coordinates of the player's portrait above the current chapter on the stage map. If `next` is
   * true, returns the coordinates above the next chapter.
   */
  viewGetPosition(next = false): PointLike {
    return this.#placeOf(next, StageHelpCon.HEAD_ICON_OFFSET);
  }

  viewGetCenterPosition(next = false): PointLike {
    return this.#placeOf(next, StageHelpCon.EFFECT_OFFSET);
  }

  #placeOf(next: boolean, offset: PointLike): PointLike {
    const index = this.list.findIndex(({ id }) => id === this.owner.mainChapterId);
    const place = index < 0 ? undefined : StageHelpCon.LAYOUT_POSITION[next ? index + 1 : index];
    return place ? { x: place.x + offset.x, y: place.y + offset.y } : { x: 0, y: 0 };
  }
}

classes.register('com.StageHelpCon', StageHelpCon);
