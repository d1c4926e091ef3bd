/*
 * Opens two windows with fixed numbers.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  OneYuanView: () => 70_060,
  FundView: () => 70_061,
  // `void` discards the result, so no parameter is passed.
  DailyRechargeView: () => void use('DailyChargeCon')?.set_ingotCount(300),
};
