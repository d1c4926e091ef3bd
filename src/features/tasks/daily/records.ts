import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { EXPERIENCE, Item, type ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import type { CycleData, OpenFunctionData } from '#data/tables';
import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { moneyOf } from '../prices';

/** Kinds of missions. `LIMITED` missions can only be done at certain times. */
export const MissionKind = { DAILY: 1, LIMITED: 2 } as const;
/** Main reward of a mission, which the row shows as a label. */
export const MissionTag = { EXPERIENCE: 1, MONEY: 2 } as const;
/** `state` of finished missions and prestige tasks. */
export const DONE = 1;
/** Value of `mentorDungeonStatus` and `teamDungeonRewardStatus` if today's reward was claimed. */
export const TAKEN = 1;

/** A daily mission. It gives activity points. */
export class DailyTaskInfo {
  readonly taskId: number;
  readonly name: string;
  /** One of the values in `MissionKind`. */
  readonly type: number;
  /** One of the values in `MissionTag`; 0 for no label. */
  readonly tag: number;
  readonly cycleId: number;
  readonly linkType: number | string;
  readonly linkProcess: string;
  readonly activeValue: number;
  readonly condValue: number;
  readonly taskIcon: string;
  readonly newFuncCfg: OpenFunctionData | undefined;
  readonly cycleCfg: CycleData | undefined;
  num = 0;
  /** 0 if the mission is open, 1 if it is finished. */
  state = 0;

  constructor(row: Loaded<'DailyTaskData'>) {
    this.taskId = row.id;
    this.name = row.name;
    this.type = row.type;
    this.tag = row.tag ?? 0;
    this.cycleId = row.cycleId ?? 0;
    this.linkType = row.linkType ?? 0;
    this.linkProcess = row.linkProcess ?? '';
    this.activeValue = row.activeValue ?? 0;
    this.condValue = row.condValue ?? 0;
    this.taskIcon = row.taskIcon ?? '';
    this.newFuncCfg = Data.getItem('OpenFunctionData', row.funcId ?? 0);
    this.cycleCfg = Data.getItem('CycleData', this.cycleId);
  }

  setData({ num, state }: Struct<'TaskProgress'>): void {
    this.num = num;
    this.state = state;
  }

  get isOpen(): boolean {
    return !!this.newFuncCfg && NewFunction.isOpen(this.newFuncCfg.id);
  }
  get isSatisfyDialy(): boolean {
    return this.type === MissionKind.DAILY && this.isOpen;
  }
  get isSatisfyLimit(): boolean {
    return this.type === MissionKind.LIMITED && this.isOpen;
  }

  /** Whether the mission can be done at this time. */
  get inCycle(): boolean {
    return !this.cycleId || CronUtils.instance.getDefaultStartTime(this.cycleId) > 0;
  }
  cycleDesc(): string {
    return this.cycleCfg?.desc ?? '';
  }

  getIcon(): string {
    return ConstD.getOpenFunctionIcon(String(this.taskIcon || this.newFuncCfg?.icon || ''));
  }
}

/** A reward for activity points of the day or of the month. */
export class ActiveAwardInfo {
  readonly id: number;
  /** Unused in this project, but kept for extensions. */
  readonly name: string;
  readonly type: number;
  /** Number of activity points that the reward requires. */
  readonly total: number;
  readonly rewardList: Loaded<'ActiveAwardData'>['data'];
  /** Sent by the server, but not used by the client. */
  value = 0;
  state: number = Claim.OPEN;

  constructor(row: Loaded<'ActiveAwardData'>) {
    this.id = row.id;
    this.name = row.name;
    this.type = row.type;
    this.total = row.value;
    this.rewardList = row.data ?? [];
  }

  /** Items that the player gets at the player's current level. */
  get rewards(): ItemLike[] {
    const level = Player.in?.level ?? 0;
    const band = this.rewardList.find(({ startLv, stopLv }) => startLv <= level && level <= stopLv);
    return band ? DropGroupUtils.getAllDropItems(band.dropId) : [];
  }

  get sortId(): number {
    return this.state === Claim.READY ? 1 : 0;
  }
  get sortId2(): number {
    return this.state === Claim.TAKEN ? 0 : 1;
  }
}

const inKeyOrder = (numbers: object | undefined): number[] => Object.values(numbers ?? {}).map(Number);

/** Settings of the mentor dungeon. */
export class DailyMentorInfo {
  readonly mentorDungeonTaskNum = Data.getSystemParam('MENTOR_DUNGEON_TASK_NUM') ?? 0;
  readonly mentorDungeonTaskCost = moneyOf(Data.getSystemParam('MENTOR_DUNGEON_TASK_COST'));
  readonly mentorDungeonNpcMax = Data.getSystemParam('MENTOR_DUNGEON_NPC_MAX') ?? 0;
  readonly mentorDungeonStar = Data.getSystemParam('MENTOR_DUNGEON_STAR') ?? 0;
  readonly mentorDungeonStarCost = moneyOf(Data.getSystemParam('MENTOR_DUNGEON_STAR_COST'));
  readonly mentorDungeonDropIds = Data.getSystemParam('MENTOR_DUNGEON_DROP_IDS');
  readonly mentorDungeonRewardPercent = Data.getSystemParam('MENTOR_DUNGEON_REWARD_PERCENT');
  readonly mentorDungeonPics = Data.getSystemParam('MENTOR_DUNGEON_PICS');
  readonly mentorDungeonCycleId = Data.getSystemParam('MENTOR_DUNGEON_CYCLE_ID') ?? 0;
  readonly mentorDungeonBattleIds = inKeyOrder(Data.getSystemParam('MENTOR_DUNGEON_BATTLE_IDS'));
  #rewards: ItemLike[] | undefined;

  get mentorDungeonRewards(): ItemLike[] {
    return (this.#rewards ??= DropGroupUtils.getAllDropItems(
      Data.getSystemParam('MENTOR_DUNGEON_TASK_DROP_ID') ?? 0,
    ));
  }

  remainDungeonTaskNum(): number {
    return Math.max(0, this.mentorDungeonTaskNum - (Player.in?.mentorDungeonNum ?? 0));
  }

  getChallengeExpReward(factor = 1): ItemLike | undefined {
    const exp = Data.getItem('LeaderLevelData', Player.in?.level ?? 0)?.mdbe ?? 0;
    return Item.getItemObject(0, EXPERIENCE, Math.trunc(exp * factor));
  }

  /** Returns the server time in milliseconds when the next monster appears; 0 if none follows. */
  nextRefreshTime(): number {
    return CronUtils.instance.getDefaultNextStartTime(this.mentorDungeonCycleId);
  }

  randomBattleId(): number {
    const { mentorDungeonBattleIds: ids } = this;
    return ids[Math.floor(Math.random() * ids.length)] ?? 0;
  }
}

/** Settings of the daily task in the team dungeon. */
export class DailyTeamDungeonInfo {
  readonly teamDungeonTaskNum = Data.getSystemParam('TEAM_DUNGEON_TASK_NUM') ?? 0;
  readonly teamDungeonTaskCost = moneyOf(Data.getSystemParam('TEAM_DUNGEON_TASK_COST'));
  #items: ItemLike[] | undefined;

  get rewards(): ItemLike[] {
    return (this.#items ??= DropGroupUtils.getAllDropItems(
      Data.getSystemParam('TEAM_DUNGEON_TASK_DROP_ID') ?? 0,
    ));
  }

  /** Returns how many more runs the daily task requires. Each run that the player has started today counts. */
  remainDungeonTaskNum(): number {
    return Math.max(0, this.teamDungeonTaskNum - (Player.in?.teamDungeonNum ?? 0));
  }
}

classes.register('com.DailyTaskInfo', DailyTaskInfo);
classes.register('com.ActiveAwardInfo', ActiveAwardInfo);
classes.register('com.DailyMentorInfo', DailyMentorInfo);
classes.register('com.DailyTeamDungeonInfo', DailyTeamDungeonInfo);
