/*
 * Shows the ranking of the main stage and the player's own place in it. Opening the window
 * requests the list from `Ranking`, and `update` draws whatever `Ranking` holds at that moment.
 * The event `rankingKnown` then draws it again, so the window works before and after the data
 * arrives. Each entry is drawn by a `StageHelpRanItemView`, which the skin names as the item
 * renderer.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import { DialogView } from '#ui/DialogView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { FIRST_ROUND } from './StageHelpCon';
import type { StageHelpRanItemViewSkin, StageHelpRankViewSkin } from './skins';

export const RANKING = 'mainRound';

export interface StageRank {
  readonly rank: number;
  readonly name: string;
  readonly ability?: number;
  readonly maxRoundId?: number;
}

/**
 * Converts a round ID to the number that players see. The result is undefined if the table has no
 * such round, so each caller needs its own fallback.
 */
const stageOf = (roundId = 0) => Data.getItem('CopyData', roundId)?.serialNumber;

export interface StageHelpRankView extends PartsOf<typeof StageHelpRankViewSkin> {}

/** Window that ranks players by their highest cleared round. */
export class StageHelpRankView extends DialogView {
  static override skin = 'StageHelpRankViewSkin';
  override commands = [Events.rankingKnown];

  protected override onOpen(): void {
    Ranking.in?.getRankList(RANKING, Player.in?.union ?? 0);
  }

  override update(): void {
    const ranking = Ranking.in;
    // Copies the entries into a new array, so the list doesn't share the one that `Ranking`
    // returns. Before the data arrives, the list is empty.
    this.rankList.collection = [...(ranking?.getRankInfoByType(RANKING) ?? [])];
    const own = ranking?.getSelfRankInfo(RANKING) as StageRank | undefined;
    this.myRankTxt.text = own ? own.rank : Msg.getPHE('un_rank');
    // An entry in the ranking takes precedence over the player's own `maxRoundId`. `||` also
    // replaces a `maxRoundId` of 0, so such a player without an entry gets the number of
    // `FIRST_ROUND`.
    this.myStageTxt.text = stageOf(own ? own.maxRoundId : Player.in?.maxRoundId || FIRST_ROUND) ?? 0;
  }

  override command(...[, ranking]: Heard<this>): void {
    // The event carries the type of its ranking, so news about other rankings causes no redraw
    // here.
    if (ranking.type === RANKING) this.update();
  }
}

type ItemParts = PartsOf<typeof StageHelpRanItemViewSkin>;
export interface StageHelpRanItemView extends Pick<ItemParts, 'powerTxt' | 'stageTxt'> {}

export class StageHelpRanItemView extends RankListBaseView<StageRank> {
  static override skin = 'StageHelpRanItemViewSkin';

  override update(): void {
    const { data, powerTxt, stageTxt } = this;
    if (!data) return;
    super.update();
    // Players who share a rank have the same background.
    this.currentState = data.rank % 2 ? '1' : '2';
    powerTxt.textColor = stageTxt.textColor = this.textColor;
    powerTxt.text = data.ability ?? 0;
    const stage = stageOf(data.maxRoundId);
    if (stage !== undefined) stageTxt.text = stage;
  }
}

classes.register('StageHelpRankView', StageHelpRankView);
classes.register('StageHelpRanItemView', StageHelpRanItemView);
