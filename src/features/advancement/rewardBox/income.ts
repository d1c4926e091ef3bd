import { use } from '#platform/core/classes';

/** Cut to whole hundredths; a sum of shares may lie a trace below what it is. */
export const wholePercent = (share: number): number => Math.floor(Number((100 * share).toFixed(6))) / 100;

/** By how much more comes by itself, as shares, with a box that adds `profit`. */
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

/** Of a kind, with what comes in addition. Less than a whole one shows only in the sum of many minutes. */
export const perMinute = (base: number, bonus: number): number => base * (wholePercent(bonus) + 1);

/** What a minute brings without any of it. */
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
