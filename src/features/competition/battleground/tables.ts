import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ChaosBattlefieldData: ChaosBattlefieldData[];
  }

  interface SystemParamData {
    /** ID of the activity in ActivityMgrData. */
    TROUBLE_BATTLE_GROUND_ACTIVITY: number;
    /** Rewards for the ranking of a battle. The server sends them by mail when the activity ends. */
    TRO_BAT_GRO_AWARD_ID: number;
    /** Rewards for the ranking of the month. The server sends them by mail at the end of the month. */
    TRO_BAT_GRO_MON_AWARD_ID: number;
    /** Rewards for collecting points on the battleground, in the order in which players claim them. */
    TROUBLE_B_G_POINT_LIST: Record<string, PointReward | null>;
  }
}

export interface PointReward {
  point: number;
  /** ID of the drop group with the items of the reward. */
  drop: number;
}

/** Floor of the battleground, with the rewards that a victory gives there. */
export interface ChaosBattlefieldData {
  id: number;
  /** Points for a victory over a monster. */
  integralNum: number;
  /** Drop group for a victory over a monster. */
  rewardDropId: number;
}

export const rules: TableRules = {
  refs: {
    ChaosBattlefieldData: { rewardDropId: 'DropGroupData' },
    SystemParamData: { TRO_BAT_GRO_AWARD_ID: 'RankAwardData', TRO_BAT_GRO_MON_AWARD_ID: 'RankAwardData' },
  },
};
