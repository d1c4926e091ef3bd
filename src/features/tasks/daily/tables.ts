import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';
import type { PriceParam } from '../prices';

/** Link that a button follows. `linkType` can be a number as text. */
interface Linked {
  linkType?: number | string;
  linkProcess?: string;
}

/** Numbers as an array, or as an object whose keys start at 1. */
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
    /** Number of fights that the daily task in the mentor dungeon requires. */
    MENTOR_DUNGEON_TASK_NUM: number;
    /** Maximum number of monsters that wait in the mentor dungeon. */
    MENTOR_DUNGEON_NPC_MAX: number;
    /** Price for each missing fight of the daily task in the mentor dungeon. */
    MENTOR_DUNGEON_TASK_COST: PriceParam;
    /** Drop group of the daily task in the mentor dungeon. */
    MENTOR_DUNGEON_TASK_DROP_ID: number;
    /** Maximum number of stars that the monster in the mentor dungeon can have. */
    MENTOR_DUNGEON_STAR: number;
    /** Price for one more star of the monster in the mentor dungeon. */
    MENTOR_DUNGEON_STAR_COST: PriceParam;
    /** IDs of the drop groups for a victory in the mentor dungeon, by the monster's number of stars. */
    MENTOR_DUNGEON_DROP_IDS: Numbers;
    /** Percentage of the experience `mdbe` for a victory in the mentor dungeon, by the monster's number of stars. */
    MENTOR_DUNGEON_REWARD_PERCENT: Numbers;
    /** IDs of the monsters' figures. The key is the ID of the battle. */
    MENTOR_DUNGEON_PICS: Readonly<Record<number, number>>;
    /** ID of a schedule. Each time it starts, the server raises `mentorDungeonNpcNum` by 1. */
    MENTOR_DUNGEON_CYCLE_ID: number;
    /** Possible values of `mentorBattleId`. The server chooses the next one at random. */
    MENTOR_DUNGEON_BATTLE_IDS: Numbers;

    /** Number of victories in team dungeons that the daily task requires. */
    TEAM_DUNGEON_TASK_NUM: number;
    TEAM_DUNGEON_TASK_COST: PriceParam;
    TEAM_DUNGEON_TASK_DROP_ID: number;

    /** Multipliers for the experience while idle. */
    HANGUP_EXP_MULTIPLE_LIST: Numbers;
    /** Number of times that the player can use each multiplier on a day. */
    HANGUP_EXP_MULTIPLE_MAX: number;
    /** Price for each remaining use of a multiplier. */
    HANGUP_EXP_ONECLICK_COST: PriceParam;

    /** Price for one prestige point of a missed task. */
    PRESTIGE_RECOVER_COST: PriceParam;
  }
}

declare module '#player/tables' {
  interface LeaderLevelData {
    /**
     * Experience that a player of this level gets for a victory in the mentor dungeon, with
     * `MENTOR_DUNGEON_REWARD_PERCENT` 100.
     */
    mdbe?: number;
  }
}

export interface DailyTaskData extends Linked {
  id: number;
  name: string;
  /** 1 for a daily mission, 2 for a mission that can only be done at certain times. */
  type: number;
  /** Main reward of the mission, which the row shows as a label: 1 for experience, 2 for money. */
  tag?: number;
  cycleId?: number;
  /** Activity points for the finished mission. */
  activeValue?: number;
  /** Action that counts. See `TaskCondition`. Only the server uses this column. */
  condType?: number;
  /** Number that the progress must reach. */
  condValue?: number;
  taskIcon?: string;
  funcId?: number;
}

export interface ActiveAwardData {
  id: number;
  name: string;
  /** 1 for rewards of the day, 2 for rewards of the month. */
  type: number;
  /** Required number of activity points. */
  value: number;
  /** IDs of the drop groups, by the player's level. */
  data: { startLv: number; stopLv: number; dropId: number }[];
}

/** A prestige level. `exp` is the total number of points that it requires. */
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
  /** Prestige level from which the player has the medal. */
  levelLimit?: number;
}

/** A daily task for prestige points. Progress starts at 0 each day. */
export interface PrestigeTaskData extends Linked {
  id: number;
  name: string;
  /** Action that counts. See `TaskCondition`. Only the server uses this column. */
  condType?: number;
  /** Number that the progress must reach. */
  condValue: number;
  /** Prestige points for the finished task. */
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
