/*
 * Opens the windows with soldier 3 or 4, passed as a bare record, inside an object or a tip, or as
 * an id alone.
 */
import { Player } from '#player/Player';
import { TipVO } from '#ui/Tips';
import type { Openings } from '../index';

const soldier = (id: number) => Player.in!._soldierController!.sysInfo.getInfoById(id)!;

export const openings: Openings = {
  SoldierMainPropInfoWindow: () => ({ soldierInfo: soldier(4), isLookActive: true }),
  SoldierUpStarWindowView: () => soldier(3),
  SoldierSkillWindowView: () => ({ soldierInfo: soldier(4) }),
  SoldierExteriorView: () => ({ id: 3 }),
  SoldierTip: () => new TipVO(40_002, soldier(3)),
};
