import { reach } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  OutSideReliveView: () => reach('OutSideCon')?.getItem()?.getReliveInfo(0),
};
