/*
 * Supplies two parameters, the second a number written as text.
 */
import { icons } from '#sandbox/content/activities/running';
import type { Openings } from '../index';

export const openings: Openings = {
  DynamicActivityView: () => icons.operations,
  TimeLimitView: () => '1000',
};
