import type { TableRules } from '#data/tables';

export interface MoneyCost {
  readonly moneyType: number;
  readonly num: number;
}

declare module '#data/tables' {
  interface PartyData {
    /** Experience that the guild needs for the next level. */
    exp?: number;
    /** Maximum number of members. */
    memberNum?: number;
    /** Maximum number of vice leaders. */
    viceleaderNum?: number;
    /** Item that `getPartyReward` gives, which the client never requests. */
    giftItemId?: number;
  }

  interface SystemParamData {
    /** Price and VIP level that founding a guild requires. The key is the level at which the guild starts. */
    PARTY_COST: Record<number, { vip?: number; cost: { money: Record<number, MoneyCost> } }>;
    /** Price of a new name for the guild. Only entry 1 of `money` is used. */
    PARTY_CHANGE_NAME_COST: { money: Record<number, MoneyCost> };
    /** `maxAbility` is the highest value that a guild can set as minimum power for applicants. */
    PARTY_APPLY_ABILITY_CONDITION: { condition: { maxAbility: number } };
  }
}

export const rules: TableRules = { refs: { PartyData: { giftItemId: 'ItemData' } } };
