/*
 * Opens each window with a different peri or a part of one.
 */
import { Player } from '#player/Player';
import { TipVO } from '#ui/Tips';
import type { Openings } from '../index';

const peri = (id = 1) => Player.in!._periController!.periSysInfo.getPeriInfoById(id)!;

export const openings: Openings = {
  PeriMainPropInfoWindow: () => peri(),
  PeriUpStarWindowView: () => peri(2),
  // Peri 4 must exist, because its slots are read here.
  PeriBoundarySlotInfoView: () => peri(4).starInfo.slotInfoArr[2],
  PeriTip: () => new TipVO(40_005, peri(3)),
};
