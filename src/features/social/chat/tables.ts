import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Which activities the invitations to teams speak of. */
    BLOODY_BATTLE_ACTIVITY_ID: number;
    OFFER_REWARD_ACTIVITY_ID: number;
    UNDERTOWN_ACTIVITY_ID: number;
    /** Pictures of their bosses. */
    BLOODYBATTLE_CHAT_BOSS_HEAD: string;
    UNDERTOWN_CHAT_BOSS_HEAD: string;
    /** Bytes of one line. */
    MSG_MAX_NUM: number;
    /** Lines on the screen: in the window, and in the strips below other screens. */
    max_chat_num: number;
    max_chat_battle_view_num: number;
    /** Below this level the world's button is grey. */
    WORLD_MSG_LEVEL: number;
    /** Between two lines of a player. */
    WORLD_MSG_SECONDS: number;
  }
  interface Tables {
    RewardTokenData: RewardTokenData[];
  }
  interface RewardTokenData {
    id: number;
    itemId: number;
    /** Members of a team. */
    personMax: number;
  }
}

export const rules: TableRules = { refs: { RewardTokenData: { itemId: 'ItemData' } } };
