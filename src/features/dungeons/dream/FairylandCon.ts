import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { EXPERIENCE, Item } from '#data/items';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { VipManager } from '#player/vip/VipManager';
import { SceneManager } from '#scene/SceneManager';
import { AutoStart } from '#ui/common/AutoStart';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import { isInReach, mayPassAtOnce } from '../passing';
import type { dreamCalls } from './calls';
import { tell } from './events';
import { BoxStatus } from './FairylandChapterBoxInfo';
import { FairylandChapterInfo } from './FairylandChapterInfo';
import { FairylandDungeonInfo } from './FairylandDungeonInfo';

type ItemInfos = readonly Struct<'ItemInfo'>[];
type Chapter = FairylandChapterInfo;
type Stage = FairylandDungeonInfo;

export const RED_POINT = 20_401;
/** Code of the red points on the arrows that lead to other chapters. */
export const ARROW_RED = 24_401;
export const BOX_RED = 24_402;
export const CHALLENGE_RED = 24_403;
export const SWEEP_RED = 24_404;
const FIRST_STAGE = 1;
const STAGES = 6;
const FULL = 3;

const canPassToday = ({ fairylandDungeonInfoArr: stages }: Chapter): boolean =>
  stages.some(stage => stage.isFinishedFirstPass && !stage.isFinishedTodayPass);
const hasReadyBox = ({ fairylandChapterBoxInfoArr: boxes }: Chapter): boolean =>
  boxes.some(({ status }) => status === BoxStatus.READY);

const isDone = ({ isFinishedTodayPass, starNum }: Stage): boolean => isFinishedTodayPass && starNum === FULL;

type Side = 'preFairylandChapterInfo' | 'nextFairylandChapterInfo';
const BEFORE: Side = 'preFairylandChapterInfo';
const BEHIND: Side = 'nextFairylandChapterInfo';

/**
 * Component for dreams, which are chapters of six stages. Each stage gives rewards once a day. The stars that
 * the player earns in the stages open the boxes of the chapter.
 */
export class FairylandCon extends PlayerCom implements Handles<typeof dreamCalls> {
  static in: FairylandCon | undefined;

  readonly #stages = new Map<number, Stage>();
  readonly #chapters = new Map<number, Chapter>();
  fairylandChapterHeadNode: Chapter | undefined;
  readonly fairylandChapterInfoArr: Chapter[] = [];
  /** Stage that is selected on the dream page. */
  curFairylandDungeonInfo: Stage | undefined;
  /** Countdown of five seconds that starts the next fight automatically. */
  readonly autoChallenge = new AutoStart(5, () => {
    this.set_defaultCurFairylandDungeonInfo();
    if (!this.challengeFairylandDungeon(0, false)) this.set_isAutoChallenge(false);
  });
  /** Data that the server has already sent: `dungeon` for the stages, `chapter` for the reward boxes. */
  readonly #arrived = new Set<'dungeon' | 'chapter'>();
  protected override readonly redChecks: readonly RedCheck[] = [[RED_POINT, this.checkModuleRedPoint]];

  override onCreate(): void {
    super.onCreate();
    this.#buildChapters();
    this.#buildStages();
  }

  override onDestroy(): void {
    this.autoChallenge.stop();
    super.onDestroy();
  }

  // Each chapter and each stage contains the ID of the previous one, so the rows of the tables can be in any
  // order. If two rows contain the same previous ID, only the first of these rows is used as the next chapter
  // or stage.

  #buildChapters(): void {
    for (const row of Data.getData('ChapterData')) this.#chapters.set(row.id, new FairylandChapterInfo(row));
    for (const chapter of this.#chapters.values()) {
      const before = this.#chapters.get(chapter.preChapterId);
      chapter.preFairylandChapterInfo = before;
      if (before) before.nextFairylandChapterInfo ??= chapter;
      else {
        chapter.isChapterHeadNode = true;
        this.fairylandChapterHeadNode ??= chapter;
      }
    }
    for (let each = this.fairylandChapterHeadNode; each; each = each.nextFairylandChapterInfo)
      this.fairylandChapterInfoArr.push(each);
  }

  #buildStages(): void {
    for (const row of Data.getData('FairylandData')) {
      const chapter = this.#chapters.get(Number(row.section));
      if (chapter) this.#stages.set(row.id, new FairylandDungeonInfo(chapter, row));
    }
    for (const stage of this.#stages.values()) {
      const before = this.#stages.get(stage.preId);
      stage.preFairylandDungeonInfo = before;
      if (before) before.nextFairylandDungeonInfo ??= stage;
      if (before?.section === stage.section) continue;
      stage.isChapterHeadNode = true;
      stage.fairylandChapterInfo.fairylandChapterDungeonHeadNode ??= stage;
    }
    for (const { fairylandChapterDungeonHeadNode: head, fairylandDungeonInfoArr } of this.#chapters.values())
      for (let each = head; each && each.section === head?.section; each = each.nextFairylandDungeonInfo)
        fairylandDungeonInfoArr.push(each);
  }

  getFairylandDungeonInfoByDungeonId(id: number): Stage | undefined {
    return this.#stages.get(id);
  }

  /** Unused in this project, but kept for extensions. */
  getFairylandChapterInfoByChapterId(id: number): Chapter | undefined {
    return this.#chapters.get(id);
  }

  /** Returns all stages in order, beginning with the stage `from`. */
  #run(from = this.fairylandChapterHeadNode?.fairylandChapterDungeonHeadNode): Stage[] {
    const stages: Stage[] = [];
    for (let each = from; each; each = each.nextFairylandDungeonInfo) stages.push(each);
    return stages;
  }

  /** Returns the number of a stage, counted from 1 across all chapters. Returns 0 for an unknown ID. */
  getCurrentStage(id = 0): number {
    const stage = this.#stages.get(id);
    return stage ? STAGES * (stage.section - 1) + stage.customs : 0;
  }

  // Current stage

  set_curFairylandDungeonInfo(stage: Stage): void {
    const previous = this.curFairylandDungeonInfo;
    if (stage === previous) return;
    const { fairylandChapterInfo: chapter } = stage;
    this.curFairylandDungeonInfo = stage;
    RedPrompt.instance.set_curFairylandDungeonInfo();
    const isChapterChange = previous?.fairylandChapterInfo !== chapter;
    tell(Events.dreamStageChanged, { isChapterChange, chapterId: chapter.id });
  }

  /**
   * Selects a stage: the first one that still gives rewards today, otherwise the first one without three
   * stars, otherwise the last one.
   */
  set_defaultCurFairylandDungeonInfo(chapter?: Chapter): void {
    if (!chapter) this.curFairylandDungeonInfo = undefined;
    const chosen = this.#defaultOf(chapter?.fairylandDungeonInfoArr);
    if (chosen) this.set_curFairylandDungeonInfo(chosen);
  }

  #defaultOf(stages = this.#run()): Stage | undefined {
    return (
      stages.find(({ isFinishedTodayPass }) => !isFinishedTodayPass) ??
      stages.find(({ starNum }) => starNum !== FULL) ??
      stages.at(-1)
    );
  }

  get isAutoChallenge(): boolean {
    return this.autoChallenge.isOn;
  }
  set_isAutoChallenge(isOn: boolean): void {
    const isChanged = isOn !== this.isAutoChallenge;
    this.autoChallenge.set(isOn);
    if (isChanged) tell(Events.dreamAutoChanged);
  }

  /** Called by `FairylandRoom` after a victory. */
  setFairylandDungeonInfoPass(id: number, stars: number): void {
    const stage = this.#stages.get(id);
    if (!stage) return;
    stage.set_starNum(stars);
    stage.set_isFinishedTodayPass(true);
    if (stage.nextFairylandDungeonInfo) this.set_curFairylandDungeonInfo(stage.nextFairylandDungeonInfo);
    RedPrompt.instance.setFairylandDungeonInfoPass();
    this.triggerRedTip();
  }

  // Requests and their conditions

  #mayLeave(isTold = true): boolean {
    if (!hasRoom(isTold)) return false;
    return SceneManager.in.checkCanEnterScene(SceneType.DREAM, isTold);
  }

  /**
   * Requests the fight for a stage. ID 0 stands for the current stage. Returns true if the request was sent.
   */
  challengeFairylandDungeon(id = 0, isTold = true): boolean {
    const stageId = id || this.curFairylandDungeonInfo?.id;
    if (!stageId || !this.#mayLeave(isTold)) return false;
    const stage = this.#stages.get(stageId);
    if (!stage) return false;
    if (!stage.isCanChallenge) {
      if (isTold && !stage.isPreEnough) Prompt.msgId('fairyland_room_need_challenge_pre_round');
      else if (isTold) Prompt.msgId('fairyland_can_challenge_before_reaching_limit', stage.levelLimitStr);
      return false;
    }
    this.owner.hall.challengeFairylandDungeon(stageId);
    this.set_isAutoChallenge(false);
    return true;
  }

  /** Requests the fight for the stage after the stage `id`. Returns true if the request was sent. */
  challengeNextFairylandDungeon(id: number): boolean {
    const next = this.#stages.get(id)?.nextFairylandDungeonInfo;
    return !!next && !isDone(next) && this.challengeFairylandDungeon(next.id);
  }

  hasNextChallenge(id: number): boolean {
    const next = this.#stages.get(id)?.nextFairylandDungeonInfo;
    return !!next && !isDone(next) && next.isCanChallenge;
  }

  /**
   * Returns true if the player's power and level allow passing the stage without a fight. Returns false for
   * the last stage, and for stages that were already passed today.
   */
  canPassAtOnce(stage: Stage): boolean {
    return (
      !!stage.nextFairylandDungeonInfo &&
      isInReach(stage.x) &&
      stage.isLevelEnough &&
      !stage.isFinishedTodayPass
    );
  }

  /** Next stage if the player can pass it without a fight, otherwise undefined. */
  get stageToPass(): Stage | undefined {
    const next = this.#stages.get(this.owner.fairylandRecordId || FIRST_STAGE)?.nextFairylandDungeonInfo;
    return next && mayPassAtOnce() && this.canPassAtOnce(next) ? next : undefined;
  }

  reqAutoPassFairylandDungeon(): void {
    if (this.#mayLeave() && this.stageToPass) this.owner.hall.reqAutoPassFairylandDungeon();
  }

  reqGetFairylandDungeonChapterAward(chapterId: number, index: number): void {
    const box = this.#chapters.get(chapterId)?.getFairylandChapterBoxInfoByIndex(index);
    if (box?.status === BoxStatus.SHORT) Prompt.msgId('fairyland_chapter_star_num_not_enough');
    else if (box?.status === BoxStatus.CLAIMED) Prompt.msgId('common_have_get');
    else if (box) this.owner.hall.reqGetFairylandDungeonChapterAward(chapterId, index);
  }

  get #mayMopUp(): boolean {
    return !!VipManager.instance?.getVipData(this.owner.vipLevel)?.canFairylandMop;
  }

  /**
   * Returns true if a stage can be swept. Begins with the stage `first`. Adds each stage without three stars
   * to `passedOver`. If `stopsThere` is true, stops at the first stage without three stars.
   */
  checkCanMopDungeon(first?: Stage, stopsThere = true, passedOver?: Stage[]): boolean {
    if (!this.isOpen || !this.#mayMopUp) return false;
    for (const stage of this.#run(first)) {
      if (stage.starNum === FULL) {
        if (!stage.isFinishedTodayPass) return true;
        continue;
      }
      passedOver?.push(stage);
      if (stopsThere) return false;
    }
    return false;
  }

  /**
   * Requests the sweep of all stages that can be swept. If there is none, shows the reason. If `isSilent` is
   * true, only returns whether a stage can be swept.
   */
  reqMopUpFairylandDungeon(isSilent = false): boolean {
    const passedOver: Stage[] = [];
    const canMop = this.checkCanMopDungeon(undefined, true, passedOver);
    if (isSilent) return canMop;
    const [blocking] = passedOver;
    const next = blocking?.nextFairylandDungeonInfo;
    if (!this.#mayMopUp) Prompt.msgId('vip_gift_lock_vipLv');
    else if (canMop) this.owner.hall.reqMopUpFairylandDungeon();
    else if (next && this.checkCanMopDungeon(next, false))
      Prompt.msgId('fairyland_can_mop_after_all_pass', blocking.fullName);
    else Prompt.msgId('fairyland_no_dungeon_can_mop');
    return canMop;
  }

  // Server calls

  onFairylandDungeonInfo(list: readonly Struct<'FairylandState'>[]): void {
    for (const { fairylandId, isGetDrop, starNum } of list) {
      const stage = this.#stages.get(fairylandId);
      stage?.set_isFinishedTodayPass(isGetDrop);
      stage?.set_starNum(starNum);
    }
    this.#markArrived('dungeon');
    this.triggerRedTip();
    RedPrompt.instance.onFairylandDungeonInfo();
  }

  onFairylandDungeonChapterInfo(list: readonly Struct<'FairylandChapterState'>[]): void {
    for (const { chapterId, starDrop } of list) {
      const chapter = this.#chapters.get(chapterId);
      for (const [index, isClaimed] of starDrop.entries())
        if (isClaimed) chapter?.getFairylandChapterBoxInfoByIndex(index + 1)?.set_status(BoxStatus.CLAIMED);
    }
    this.#markArrived('chapter');
    this.triggerRedTip();
    RedPrompt.instance.onFairylandDungeonChapterInfo();
  }

  get isFinishedInit(): boolean {
    return this.#arrived.size === 2;
  }

  #markArrived(list: 'dungeon' | 'chapter'): void {
    if (this.#arrived.has(list)) return;
    this.#arrived.add(list);
    if (!this.isFinishedInit) return;
    this.set_defaultCurFairylandDungeonInfo();
    App.dispatch(Events.dreamsKnown);
  }

  onChallengeFairylandDungeon(ret: number): void {
    tellRefusal(ret);
    UI.in.closeUI('DungeonView');
    this.triggerRedTip();
  }

  onAutoPassFairylandDungeon(
    ret: number,
    mopUpIds: readonly number[],
    exp: number,
    items: ItemInfos,
    firstItems: ItemInfos,
  ): void {
    if (isRefused(ret)) return;
    for (const id of mopUpIds) {
      const stage = this.#stages.get(id);
      stage?.set_starNum(FULL);
      stage?.set_isFinishedTodayPass(true);
    }
    const itemsOf = (infos: ItemInfos) =>
      infos.flatMap(({ id, num, extra }) => Item.getItemObject(0, id, num, extra) ?? []);
    const experience = exp ? Item.getItemObject(0, EXPERIENCE, exp) : undefined;
    UI.in.openUI('DungeonOneStageView', {
      firstItems: itemsOf(firstItems),
      passItems: [...(experience ? [experience] : []), ...itemsOf(items)],
    });
    this.set_defaultCurFairylandDungeonInfo();
  }

  onGetFairylandDungeonChapterAward(ret: number, chapterId: number, index: number, items: ItemInfos): void {
    if (isRefused(ret)) return;
    const box = this.#chapters.get(chapterId)?.getFairylandChapterBoxInfoByIndex(index);
    box?.set_status(BoxStatus.CLAIMED);
    App.dispatch(Events.itemsFly, { itemIds: items.map(({ id }) => id) });
    this.triggerRedTip();
    RedPrompt.instance.onGetFairylandDungeonChapterAward();
  }

  onMopUpFairylandDungeon(ret: number, ids: readonly number[], items: ItemInfos): void {
    if (isRefused(ret)) return;
    for (const id of ids) this.#stages.get(id)?.set_isFinishedTodayPass(true);
    if (items.length)
      UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items), isStartAnimation: false });
    this.triggerRedTip();
    RedPrompt.instance.onMopUpFairylandDungeon();
    this.set_defaultCurFairylandDungeonInfo();
  }

  // Red points

  get isOpen(): boolean {
    return NewFunction.isOpen(Feature.DREAMS);
  }

  override triggerRedTip(): void {
    if (this.isOpen) super.triggerRedTip();
  }

  /** Always returns true. The red point's table row contains the conditions for showing the red point. */
  checkModuleRedPoint(): boolean {
    return true;
  }

  /**
   * Checks the chapter `from`, and then all chapters before or after this chapter, depending on `side`.
   * Returns true if `check` returns true for at least one chapter.
   */
  #some(check: (chapter: Chapter) => boolean, from: Chapter | undefined, side: Side): boolean {
    if (!this.isOpen) return false;
    for (let each = from; each; each = each[side]) if (check(each)) return true;
    return false;
  }

  checkTodayPass(): boolean {
    const stage = this.curFairylandDungeonInfo;
    return this.isOpen && !!stage?.isFinishedFirstPass && !stage.isFinishedTodayPass;
  }

  /** Unused in this project, but kept for extensions. */
  checkCanTodayPass(): boolean {
    return this.checkNextHaveCanTodayPass(this.fairylandChapterHeadNode);
  }

  checkPreHaveCanTodayPass(chapter?: Chapter): boolean {
    return this.#some(canPassToday, chapter, BEFORE);
  }

  checkNextHaveCanTodayPass(chapter?: Chapter): boolean {
    return this.#some(canPassToday, chapter, BEHIND);
  }

  /** Unused in this project, but kept for extensions. */
  checkHaveBoxRewardCanGet(): boolean {
    return this.checkNextHaveBoxRewardCanGet(this.fairylandChapterHeadNode);
  }

  checkPreHaveBoxRewardCanGet(chapter?: Chapter): boolean {
    return this.#some(hasReadyBox, chapter, BEFORE);
  }

  checkNextHaveBoxRewardCanGet(chapter?: Chapter): boolean {
    return this.#some(hasReadyBox, chapter, BEHIND);
  }

  checkLeftArrowRedPoint(chapter?: Chapter): boolean {
    return this.checkPreHaveBoxRewardCanGet(chapter) || this.checkPreHaveCanTodayPass(chapter);
  }

  checkRightArrowRedPoint(chapter?: Chapter): boolean {
    return this.checkNextHaveBoxRewardCanGet(chapter) || this.checkNextHaveCanTodayPass(chapter);
  }
}

classes.register('com.FairylandCon', FairylandCon);
