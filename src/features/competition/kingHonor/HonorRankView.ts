/*
 * Asks the server for the ranking when the window opens and draws whatever `KingHonor` has stored
 * at that moment. The answer arrives later in `KingHonor.onKingHonorRank`, which replaces the
 * stored data and dispatches `honorRankingKnown`, the event listed in `commands`. The window fills
 * the player's own line itself, while a renderer draws one entry of the list.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { KingHonor, type KingHonorRank } from './KingHonor';
import type { HonorRankListItemSkin, HonorRankViewSkin } from './skins';

/**
 * The server sends seconds, and the date functions take milliseconds. A missing time or 0 gives an
 * empty text instead of a date in 1970.
 */
const dateOf = (seconds = 0) =>
  seconds > 0 ? DateUtils.formatDigitDate(DateUtils.getRelativeDate(seconds * 1000)) : '';

export interface HonorRankView extends PartsOf<typeof HonorRankViewSkin> {}

/** Window with the ranking of king honor. */
export class HonorRankView extends DialogView {
  static override skin = 'HonorRankViewSkin';
  override modal = false;
  override commands = [Events.honorRankingKnown];

  protected override addUI(): void {
    super.addUI();
    KingHonor.in?.reqKingHonorRank();
  }

  override update(): void {
    const honor = KingHonor.in;
    if (!honor) return;
    // `myRank` is undefined until the first answer, so the line starts with zeros. `time` needs no
    // default here, because `dateOf` has one.
    const { rank = 0, winTimes = 0, time } = honor.myRank ?? {};
    // The widget gets its own array, not the one that `KingHonor` keeps.
    this.rankList.collection = [...honor.rankList];
    this.myRankTxt.text = rank;
    this.myWinTxt.text = Msg.getPHE('qualifying_num', winTimes);
    this.myTimeTxt.text = dateOf(time);
  }
}

type ItemParts = PartsOf<typeof HonorRankListItemSkin>;
export interface HonorRankListItem extends Pick<ItemParts, 'winTxt' | 'timeTxt'> {}

export class HonorRankListItem extends RankListBaseView<KingHonorRank> {
  static override skin = 'HonorRankListItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    super.update();
    this.winTxt.text = Msg.getPHE('qualifying_num', data.winTimes ?? 0);
    this.timeTxt.text = dateOf(data.time);
    // Read after `super.update()`, so that both texts follow the colour that the base class has at
    // that point.
    this.winTxt.textColor = this.timeTxt.textColor = this.textColor;
  }
}

classes.register('HonorRankView', HonorRankView);
classes.register('HonorRankListItem', HonorRankListItem);
