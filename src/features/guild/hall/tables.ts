import type { TableRules } from '#data/tables';

export interface MoneyCost {
  readonly moneyType: number;
  readonly num: number;
}

declare module '#data/tables' {
  interface PartyData {
    /** What leads from this level to the next. */
    exp?: number;
    memberNum?: number;
    viceleaderNum?: number;
    giftItemId?: number;
  }

  interface SystemParamData {
    /** Founding a guild, by its first level. */
    PARTY_COST: Record<number, { vip?: number; cost: { money: Record<number, MoneyCost> } }>;
    PARTY_CHANGE_NAME_COST: { money: Record<number, MoneyCost> };
    /** The highest ability that a guild may ask for. */
    PARTY_APPLY_ABILITY_CONDITION: { condition: { maxAbility: number } };
  }
}

export const rules: TableRules = { refs: { PartyData: { giftItemId: 'ItemData' } } };
