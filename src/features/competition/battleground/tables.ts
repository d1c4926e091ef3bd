import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ChaosBattlefieldData: ChaosBattlefieldData[];
  }

  interface SystemParamData {
    /** What so many points bring, one after the other. */
    TROUBLE_B_G_POINT_LIST: Record<string, PointReward | null>;
  }
}

export interface PointReward {
  point: number;
  /** A drop group. */
  drop: number;
}

/** A floor of the battleground: what a victory there brings. */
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
