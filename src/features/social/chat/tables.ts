import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Activity IDs of the modes in team invitations. */
    BLOODY_BATTLE_ACTIVITY_ID: number;
    OFFER_REWARD_ACTIVITY_ID: number;
    UNDERTOWN_ACTIVITY_ID: number;
    /** Boss pictures of these modes. */
    BLOODYBATTLE_CHAT_BOSS_HEAD: string;
    UNDERTOWN_CHAT_BOSS_HEAD: string;
    /** Maximum length of a message, in bytes. */
    MSG_MAX_NUM: number;
    /** Maximum number of messages in the chat window. */
    max_chat_num: number;
    /** Maximum number of messages in the chat strips of other screens. */
    max_chat_battle_view_num: number;
    /** Minimum level for the send button of the world channel. */
    WORLD_MSG_LEVEL: number;
    /** Minimum time between two messages of a player, in seconds. */
    WORLD_MSG_SECONDS: number;
  }
  interface Tables {
    RewardTokenData: RewardTokenData[];
  }
  interface RewardTokenData {
    id: number;
    itemId: number;
    /** Maximum number of team members. */
    personMax: number;
  }
}

export const rules: TableRules = { refs: { RewardTokenData: { itemId: 'ItemData' } } };
