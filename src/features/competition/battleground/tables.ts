import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ChaosBattlefieldData: ChaosBattlefieldData[];
  }

  interface SystemParamData {
    /** Rewards for collecting points on the battleground. The key is the number of the reward. */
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
  integralNum: number;
  rewardDropId: number;
}

export const rules: TableRules = {
  refs: {
    ChaosBattlefieldData: { rewardDropId: 'DropGroupData' },
    SystemParamData: { TRO_BAT_GRO_AWARD_ID: 'RankAwardData', TRO_BAT_GRO_MON_AWARD_ID: 'RankAwardData' },
  },
};
