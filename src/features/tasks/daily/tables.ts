import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';
import type { PriceParam } from '../prices';

/** Texts or numbers, as links are written. */
interface Linked {
  linkType?: number | string;
  linkProcess?: string;
}

/** A list, or a map with keys from 1. */
type Numbers = readonly number[] | Readonly<Record<number, number>>;

declare module '#data/tables' {
  interface Tables {
    DailyTaskData: DailyTaskData[];
    ActiveAwardData: ActiveAwardData[];
    PrestigeLevelData: PrestigeLevelData[];
    PrestigeMedalData: PrestigeMedalData[];
    PrestigeTaskData: PrestigeTaskData[];
  }

  interface HeroResData {
    name?: string;
  }

  interface SystemParamData {
    /** So many fights make the day's duty; so many monsters wait at once. */
    MENTOR_DUNGEON_TASK_NUM: number;
    MENTOR_DUNGEON_NPC_MAX: number;
    MENTOR_DUNGEON_TASK_COST: PriceParam;
    MENTOR_DUNGEON_TASK_DROP_ID: number;
    /** The most stars, the price of one, and what a fight brings with so many. */
    MENTOR_DUNGEON_STAR: number;
    MENTOR_DUNGEON_STAR_COST: PriceParam;
    MENTOR_DUNGEON_DROP_IDS: Numbers;
    MENTOR_DUNGEON_REWARD_PERCENT: Numbers;
    /** The figure of each fight. */
    MENTOR_DUNGEON_PICS: Readonly<Record<number, number>>;
    MENTOR_DUNGEON_CYCLE_ID: number;
    MENTOR_DUNGEON_BATTLE_IDS: Numbers;

    TEAM_DUNGEON_TASK_NUM: number;
    TEAM_DUNGEON_TASK_COST: PriceParam;
    TEAM_DUNGEON_TASK_DROP_ID: number;

    HANGUP_EXP_MULTIPLE_LIST: Numbers;
    HANGUP_EXP_MULTIPLE_MAX: number;
    HANGUP_EXP_ONECLICK_COST: PriceParam;

    /** Of one point. */
    PRESTIGE_RECOVER_COST: PriceParam;
  }
}

declare module '#player/tables' {
  interface LeaderLevelData {
    /** The experience of one fight with a mentor's monster. */
    mdbe?: number;
  }
}

export interface DailyTaskData extends Linked {
  id: number;
  name: string;
  /** 1 for every day, 2 in the windows of its cycle. */
  type: number;
  /** 1 brings experience, 2 money. */
  tag?: number;
  cycleId?: number;
  activeValue?: number;
  condValue?: number;
  taskIcon?: string;
  funcId?: number;
}

export interface ActiveAwardData {
  id: number;
  name: string;
  /** 1 for the activity of a day, 2 for that of a month. */
  type: number;
  value: number;
  /** What it brings at the player's level. */
  data: { startLv: number; stopLv: number; dropId: number }[];
}

export interface PrestigeLevelData {
  id: number;
  desc?: string;
  exp?: number;
  dropId?: number;
  prop?: PropCfg[];
}

export interface PrestigeMedalData {
  id: number;
  name: string;
  icon: string;
  titleIcon: string;
  levelLimit?: number;
}

export interface PrestigeTaskData extends Linked {
  id: number;
  name: string;
  condValue: number;
  value: number;
}

export const rules: TableRules = {
  refs: {
    DailyTaskData: { cycleId: 'CycleData', funcId: 'OpenFunctionData' },
    ActiveAwardData: { 'data.dropId': 'DropGroupData' },
    PrestigeLevelData: { dropId: 'DropGroupData', 'prop.property': 'AttData.name' },
    SystemParamData: {
      MENTOR_DUNGEON_TASK_DROP_ID: 'DropGroupData',
      MENTOR_DUNGEON_CYCLE_ID: 'CycleData',
      TEAM_DUNGEON_TASK_DROP_ID: 'DropGroupData',
    },
  },
};
