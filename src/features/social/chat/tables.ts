import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** ID of the bloody battle activity. Messages can invite players to its teams. */
    BLOODY_BATTLE_ACTIVITY_ID: number;
    /** ID of the activity with wanted orders. Messages can invite players to its teams. */
    OFFER_REWARD_ACTIVITY_ID: number;
    /** ID of the undertown activity. Messages can invite players to its teams. */
    UNDERTOWN_ACTIVITY_ID: number;
    /** Image of a boss. Shown in invitations to a bloody battle. */
    BLOODYBATTLE_CHAT_BOSS_HEAD: string;
    /** Image of a boss. Shown in invitations to the undertown. */
    UNDERTOWN_CHAT_BOSS_HEAD: string;
    /** Maximum length of a message, in bytes. */
    MSG_MAX_NUM: number;
    /** Maximum number of messages in the chat window. */
    max_chat_num: number;
    /** Maximum number of messages in the chat strips inside other windows. */
    max_chat_battle_view_num: number;
    /**
     * Player level below which the chat window shows a grey send button in the world channel. The client only sends
     * messages to this channel from level 50 on, regardless of this value.
     */
    WORLD_MSG_LEVEL: number;
    /** Seconds that a player must wait between two messages in a channel or a fight. */
    WORLD_MSG_SECONDS: number;
  }
  interface Tables {
    RewardTokenData: RewardTokenData[];
  }
  interface RewardTokenData {
    id: number;
    itemId: number;
    /** Maximum number of members in a team. */
    personMax: number;
  }
}

export const rules: TableRules = { refs: { RewardTokenData: { itemId: 'ItemData' } } };
