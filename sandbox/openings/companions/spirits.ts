/*
 * Opens the window with two numbers in one comma-separated text.
 */
import type { Openings } from '../index';

export const openings: Openings = {
  WantedOrderMainView: () => '1,2',
};
