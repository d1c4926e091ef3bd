import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';
import type { PriceParam } from '../prices';

/** Link of a button. The type can be a text. */
interface Linked {
  linkType?: number | string;
  linkProcess?: string;
}

/** List, or map with keys from 1. */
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
    /** Number of required challenges per day. */
    MENTOR_DUNGEON_TASK_NUM: number;
    /** Maximum number of monsters. */
    MENTOR_DUNGEON_NPC_MAX: number;
    /** Price for finishing one missing challenge immediately. */
    MENTOR_DUNGEON_TASK_COST: PriceParam;
    MENTOR_DUNGEON_TASK_DROP_ID: number;
    /** Maximum number of stars. */
    MENTOR_DUNGEON_STAR: number;
    /** Price of a star. */
    MENTOR_DUNGEON_STAR_COST: PriceParam;
    /** Drop groups by number of stars. */
    MENTOR_DUNGEON_DROP_IDS: Numbers;
    MENTOR_DUNGEON_REWARD_PERCENT: Numbers;
    /** Figure IDs by battle ID. */
    MENTOR_DUNGEON_PICS: Readonly<Record<number, number>>;
    MENTOR_DUNGEON_CYCLE_ID: number;
    MENTOR_DUNGEON_BATTLE_IDS: Numbers;

    TEAM_DUNGEON_TASK_NUM: number;
    TEAM_DUNGEON_TASK_COST: PriceParam;
    TEAM_DUNGEON_TASK_DROP_ID: number;

    HANGUP_EXP_MULTIPLE_LIST: Numbers;
    HANGUP_EXP_MULTIPLE_MAX: number;
    HANGUP_EXP_ONECLICK_COST: PriceParam;

    /** Price of one prestige point. */
    PRESTIGE_RECOVER_COST: PriceParam;
  }
}

declare module '#player/tables' {
  interface LeaderLevelData {
    /** Experience for one victory over a mentor's monster. */
    mdbe?: number;
  }
}

export interface DailyTaskData extends Linked {
  id: number;
  name: string;
  /** 1 for daily missions, 2 for those limited to time windows. */
  type: number;
  /** Mark of the reward: 1 experience, 2 money. */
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
  /** 1 for awards of the day, 2 for those of the month. */
  type: number;
  value: number;
  /** Drop groups by player level. */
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
