import { use } from '#platform/core/classes';

/** Incomes that a reward box collects. */
export const KINDS = ['money', 'exp', 'ingots'] as const;

/** Rounds a rate down to two decimals, ignoring floating-point errors. */
export const wholePercent = (share: number): number => Math.floor(Number((100 * share).toFixed(6))) / 100;

/**
 * Returns the rates by which the incomes `money`, `exp` and `ingots` increase, such as 0.1 for 10%. `profit`
 * is the rate of the reward box.
 */
export function bonusRates(profit: number) {
  const card = use('Welfarehall')?.monthCardInfo;
  const talents = use('TalentCon');
  return {
    money: profit + (card?.realAddCoin ?? 0) + (talents?.totalGoldRate ?? 0),
    exp:
      profit +
      (card?.realAddExp ?? 0) +
      (talents?.totalExpRate ?? 0) +
      (use('SpiritCon')?.sysInfo?.getAddExp() ?? 0),
    ingots: profit,
  };
}

/** Returns the income per minute including the bonus. The result can be a fraction. */
export const perMinute = (base: number, bonus: number): number => base * (wholePercent(bonus) + 1);

/** Returns the idle income per minute without any bonus, and the currency types of `money` and `ingots`. */
export function incomeBase() {
  const round = use('Player')?.stageHelp?.getNextRoundCfg();
  return {
    money: round?.moneyPreHour ?? 0,
    exp: round?.ExpPreHour ?? 0,
    ingots: round?.moneyPreHour1 ?? 0,
    moneyType: round?.moneyType ?? 0,
    ingotsType: round?.moneyType1 ?? 0,
  };
}
