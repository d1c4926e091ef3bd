/*
 * Opens the window with undefined if the controller or item is missing.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  OutSideReliveView: () => use('OutSideCon')?.getItem()?.getReliveInfo(0),
};
