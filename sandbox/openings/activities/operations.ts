/*
 * Opens the windows with a bare number, a number in an object, or activity 217.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

const plan = () => use('DynamicActivityCon')?.getInfoById(217);

export const openings: Openings = {
  DynamicCycleRechargeView: () => 71_091,
  DynamicFeedbackView: () => ({ funcId: 71_090 }),
  DynamicLoginView: () => 71_085,
  DynamicSurpriseView: () => 71_082,
  DynamicOneYuanView: () => 71_087,
  DynamicOneYuanView2: () => 71_088,
  DynamicOneYuanView3: () => 71_080,
  // Passes on the `data` of the record, while the next two entries pass the whole record.
  DynamicPlanTaskView: () => plan()?.data,
  DynamicPlanBuyView: plan,
  DynamicPlanPreView: plan,
};
