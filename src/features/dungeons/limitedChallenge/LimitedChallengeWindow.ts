/*
 * Shows the ranking of one round and formats its rows. Opening the window requests the ranking,
 * and `challengeRankingKnown` then calls `update`, which reads the rows from the round given as
 * parameter. The answer must therefore be stored in that same round object.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { show } from '#ui/widgets/show';
import type { LimitedChallengeListItemSkin, LimitedChallengeWindowSkin } from './skins';
import { TimeChallengeCon } from './TimeChallengeCon';
import type { TimeChallengeRankInfo } from './TimeChallengeRankInfo';
import type { TimeChallengeRoundInfo } from './TimeChallengeRoundInfo';

export interface LimitedChallengeWindow extends PartsOf<typeof LimitedChallengeWindowSkin> {}

/** Window with the ranking of a round. */
export class LimitedChallengeWindow extends DialogView<TimeChallengeRoundInfo> {
  static override skin = 'LimitedChallengeWindowSkin';
  override commands = [Events.challengeRankingKnown];

  protected override onOpen(): void {
    const round = this.params;
    if (round) TimeChallengeCon.in?.reqLimitedTimeBossRank(round.timeChallengeInfo.id, round.id);
  }

  override update(): void {
    const rows = this.params?.rankInfoArr ?? [];
    show(this.noDataImg, !rows.length);
    show(this.rankList, rows.length > 0);
    show(this.powerHead, rows.length > 0);
    // With no rows the list is hidden, so its old collection can stay.
    if (!rows.length) return;
    this.rankList.collection = rows;
    this.rankList.scrollV = 0;
  }

  override command(...[, { id, roundId }]: Heard<this>): void {
    const round = this.params;
    // A missing or zero id in the event matches any round. For round 3 of challenge 2, an event
    // with id 2 and no `roundId` redraws the window, but one with `roundId` 4 does not.
    const isOther = !round || (id && id !== round.timeChallengeInfo.id) || (roundId && roundId !== round.id);
    if (!isOther) this.update();
  }
}

type ItemParts = PartsOf<typeof LimitedChallengeListItemSkin>;
/**
 * Takes over only `powerTxt`, the one part that this class sets itself.
 */
export interface LimitedChallengeListItem extends Pick<ItemParts, 'powerTxt'> {}

export class LimitedChallengeListItem extends RankListBaseView<TimeChallengeRankInfo> {
  static override skin = 'LimitedChallengeListItemSkin';

  override update(): void {
    if (!this.data) return;
    // Runs first, so that the base has prepared the row before `textColor` is read.
    super.update();
    // Fractions are cut off before formatting: 1234.9 counts as 1234.
    this.powerTxt.text = CurrencyConstD.formatMoney(Math.floor(this.data.ability));
    this.powerTxt.textColor = this.textColor;
  }
}

classes.register('LimitedChallengeWindow', LimitedChallengeWindow);
classes.register('LimitedChallengeListItem', LimitedChallengeListItem);
