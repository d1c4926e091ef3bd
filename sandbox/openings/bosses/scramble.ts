/*
 * Opens the window with the second entry of the item list.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  ScrambleBossWindowView: () => use('ScrambleCon')?.itemList[1],
};
