import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { BubblePointReward } from './BubblePointReward';
import type { passionCalls } from './calls';
import type { BubblePointData } from './tables';

const RED = 20_607;
/** Seconds between the start or end of the double rewards and the check of the red point. */
const TRIGGER_DELAY = 5;

type Calls = Omit<Handles<typeof passionCalls>, 'onEnterPKError' | 'onEnterPKResult'>;

/**
 * Component for passion chat, a scene in which players chat and get rewards. Each line is a separate copy of
 * the scene.
 */
export class BubblePoint extends PlayerCom implements Calls {
  static in: BubblePoint | undefined;
  static BUBBLE_POINT_PERSON_NUM = 0;
  static BUBBLE_POINT_ACTIVITY_ID = 0;

  readonly rewardList: BubblePointReward[] = [];
  readonly linesMap = new Map<number, Struct<'BubbleLine'>>();
  /** Texts about boxes that players have opened, with markup. */
  rankList: readonly string[] = [];
  protected override readonly redChecks: readonly RedCheck[] = [[RED, () => this.checkDoubleReward()]];

  override onCreate(): void {
    super.onCreate();
    BubblePoint.BUBBLE_POINT_PERSON_NUM = Data.getSystemParam('BUBBLE_POINT_PERSON_NUM') ?? 0;
    BubblePoint.BUBBLE_POINT_ACTIVITY_ID = Data.getSystemParam('BUBBLE_POINT_ACTIVITY_ID') ?? 0;
    this.rewardList.push(...Data.getData('BubblePointData').map(row => new BubblePointReward(row)));
    this.rewardList.sort((a, b) => a.id - b.id);
    for (const id of this.#cycles) {
      CronTriggerUtils.registerTriggerCycle(id, this.triggerRedTip, this.triggerRedTip, this, TRIGGER_DELAY);
    }
  }

  override onDestroy(): void {
    for (const id of this.#cycles) {
      CronTriggerUtils.removeTriggerCycle(id, this.triggerRedTip, this.triggerRedTip, this);
    }
    super.onDestroy();
  }

  get #activity() {
    return ActivityHallCon.in?.getInfo_FuncId(Feature.PASSION_CHAT);
  }
  get #cycles(): readonly number[] {
    return this.#activity?.doubleType ?? [];
  }
  get #isOpen(): boolean {
    return NewFunction.isOpen(Feature.PASSION_CHAT);
  }

  override triggerRedTip(): void {
    if (this.#isOpen) super.triggerRedTip();
  }

  checkDoubleReward(): boolean {
    return this.#isOpen && !!this.#activity?.isInCycle;
  }

  // Requests

  /**
   * Requests to enter a copy of the scene. `line` is its number, and 0 stands for any copy. Returns true if
   * the request was sent.
   */
  reqBubblePointCity(line = 0): boolean {
    if (!this.#isOpen || !hasRoom()) return false;
    if (!SceneManager.in.checkCanEnterScene(SceneType.PASSION_CHAT)) return false;
    this.getLines();
    const { entering = 0, personNum = 0 } = (line && this.getLineInfo(line)) || {};
    if (line && entering + personNum + 1 > BubblePoint.BUBBLE_POINT_PERSON_NUM) {
      Prompt.msgId('bubble_point_room_full');
      return false;
    }
    this.owner.hall.reqBubblePointCity(line);
    return true;
  }

  getLines(): void {
    this.owner.hall.getLines();
  }

  getBoxHistory(): void {
    this.owner.hall.getBoxHistory();
  }

  // Values that windows and panels show

  getLineInfo(line: number): Struct<'BubbleLine'> | undefined {
    return this.linesMap.get(line);
  }

  getBubblePointCfg(): BubblePointData | undefined {
    const { level } = this.owner;
    return this.rewardList.find(
      ({ levelLowerLimit, levelUpperLimit }) => level >= levelLowerLimit && level <= levelUpperLimit,
    )?.row;
  }

  /** Returns all rewards. From then on, they contain the items for `type`, which is a `rewardType`. */
  getBubblePointReward(type: number): readonly BubblePointReward[] {
    for (const reward of this.rewardList) reward.rewardType = type;
    return this.rewardList;
  }

  // Calls from the server

  onReqEnterBubblePointCity(ret: number): void {
    tellRefusal(ret);
  }

  /** Does nothing, because other calls from the server add the rewards to the player's bag and money. */
  onAddBubblePointAward(): void {}

  onGetLines(lines: readonly Struct<'BubbleLine'>[]): void {
    for (const line of lines) this.linesMap.set(line.line, line);
    App.dispatch(Events.chatLinesKnown);
  }

  onGetBoxHistory(list: readonly (Struct<'OpenedBox'> | null)[]): void {
    this.rankList = list.flatMap(entry => {
      if (!entry) return [];
      const { playerInfo, itemId, dropItems } = entry;
      const items = ItemUtils.decodeDropItems(dropItems ?? []);
      return Msg.getPHE(
        'bubble_point_rank_msg',
        playerText(playerInfo?.name),
        Data.getItem('ItemData', itemId)?.name ?? '',
        items.map(({ id, num }) => PHE.format(`{item:${id};${num}}`)).join(','),
      );
    });
    App.dispatch(Events.chatBoxesKnown);
  }
}

/** Component for fights that a player starts against another player at any time. */
export class PK extends PlayerCom {
  static in: PK | undefined;

  /** Unused in this project, but kept for extensions. */
  reqEnterPK(value: number): void {
    this.owner.hall.reqEnterPK(value);
  }

  onEnterPKError(ret: number): void {
    tellRefusal(ret);
  }

  /** Does nothing, because the room of the fight reports the result. */
  onEnterPKResult(): void {}
}

classes.register('com.BubblePoint', BubblePoint);
classes.register('com.PK', PK);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.chatLinesKnown]: undefined;
    [Events.chatBoxesKnown]: undefined;
  }
}
