import type { TableRules } from '#data/tables';

export interface MoneyCost {
  readonly moneyType: number;
  readonly num: number;
}

declare module '#data/tables' {
  interface PartyData {
    /** Experience required for the next level. */
    exp?: number;
    memberNum?: number;
    viceleaderNum?: number;
    giftItemId?: number;
  }

  interface SystemParamData {
    /** Options for founding a guild, by its first level. */
    PARTY_COST: Record<number, { vip?: number; cost: { money: Record<number, MoneyCost> } }>;
    PARTY_CHANGE_NAME_COST: { money: Record<number, MoneyCost> };
    /** Highest power threshold for applicants. */
    PARTY_APPLY_ABILITY_CONDITION: { condition: { maxAbility: number } };
  }
}

export const rules: TableRules = { refs: { PartyData: { giftItemId: 'ItemData' } } };
