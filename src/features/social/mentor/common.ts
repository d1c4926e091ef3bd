/*
 * Fills the parts that show another player on the mentorship pages, and names the two modes of the
 * practice window. `showPerson` sets the whole person and ends with `showOnline`, which can also
 * run alone when only the presence has changed.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import { Msg } from '#framework/messages/Msg';
import type { Label } from '#platform/kit/Label';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import type { PlayerHeadIcon } from '#ui/widgets/icons/heads';
import { showHead } from '#ui/widgets/icons/showHead';

/** What the practice window does: send experience to an apprentice, or collect it from the master. */
export const Practice = { TEACH: 1, COLLECT: 2 } as const;

interface PersonParts {
  readonly playerIcon: PlayerHeadIcon;
  readonly masterNameTxt: Label;
  readonly lvTxt: Label;
  readonly onlineTxt: Label;
}

export function showPerson(view: PersonParts, player: PlayerInfo): void {
  showHead(view.playerIcon, player);
  view.masterNameTxt.text = player.name;
  view.lvTxt.text = Msg.getPHE('hero_level_lv_txt', player.level);
  showOnline(view.onlineTxt, player);
}

/**
 * Sets the filter in both cases, because a label that went grey for an offline player would
 * otherwise stay grey.
 */
export function showOnline(label: Label, { isOnline }: PlayerInfo): void {
  label.markup = Msg.getPHE(isOnline ? 'party_on_line' : 'follow_off_line');
  label.filters = isOnline ? null : FiltersUtils.GRAY_FILTER;
}
