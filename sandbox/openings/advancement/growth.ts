import { Player } from '#player/Player';
import type { Openings } from '../index';

export const openings: Openings = {
  RuneUseTipView: () => Player.in!._rune!.getAllRuneInfo().find(({ item }) => item?.hasNext),
  RuneWearTipView: () => Player.in!._rune!.viewGetBagItems()[0],
  TalentDetailsView: () => Player.in!._talentController!.getInfoById(15),
};
