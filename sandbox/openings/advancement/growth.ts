import { Player } from '#player/Player';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Selects the slot whose rune can be upgraded, because the window upgrades the rune of the selected slot. */
  RuneUseTipView() {
    const runes = Player.in!._rune!;
    const slot = runes.slotList.find(({ list }) => list.some(({ item }) => item?.hasNext));
    runes.slotId = slot?.slotId ?? 0;
    return slot?.list.find(({ item }) => item?.hasNext);
  },
  RuneWearTipView: () => Player.in!._rune!.viewGetBagItems()[0],
  TalentDetailsView: () => Player.in!._talentController!.getInfoById(15),
};
