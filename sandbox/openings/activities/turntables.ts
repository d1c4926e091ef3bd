/*
 * Opens the windows with fixed numbers, a reward looked up at opening, or a sample result.
 */
import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

/**
 * Returns JSON text, which becomes the fourth argument of `getItemObject`.
 */
const share = () => JSON.stringify({ pReward: 0.1, pRewardTotal: 20_000, pRewardGet: 2000 });

export const openings: Openings = {
  DynamicRouletteLogWindow: () => 114,
  DynamicTurntableRecordTips: () => 115,
  TurntableRecordTips: () => 1,
  TurntableView: () => 1,
  TurntableRewardWindow: () => use('Turntable')?.getTurntableByType(20)?.finish[0],
  DynamicRouletteResultTips: () => ({ items: [Item.getItemObject(0, 37, 1, share())], moneyType: 1 }),
};
