/*
 * Opening the window requests the ranking, and nothing is filled in until `rankingKnown` is heard.
 * `command` then reads the entries from `Ranking`, hands them to the list and writes the player's
 * own rank and stage below their own labels. `DungeonAbyssRankItem` displays a single entry; both
 * classes get stage names through `stageName`.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import { DialogView } from '#ui/DialogView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { showPlace } from '#ui/widgets/places';
import { AbyssCon } from './AbyssCon';
import type { DungeonAbyssRankItemSkin, DungeonAbyssRankViewSkin } from './skins';

const RANKING = 'maxAbyssDungeonId';

interface AbyssRank {
  readonly rank: number;
  readonly name: string;
  readonly ability?: number;
  readonly maxAbyssDungeonId?: number;
}

/**
 * Gives undefined if there is no `AbyssCon` or the ID is not in the stage table. Callers then
 * leave their label's text as it is.
 */
const stageName = (id = 0) => AbyssCon.in?.getDungeonItemInfo(id)?.name;

export interface DungeonAbyssRankView extends PartsOf<typeof DungeonAbyssRankViewSkin> {}

/** Window that ranks players by their best stage. */
export class DungeonAbyssRankView extends DialogView {
  static override skin = 'DungeonAbyssRankViewSkin';
  override commands = [Events.rankingKnown];

  protected override onOpen(): void {
    Ranking.in?.getRankList(RANKING, Player.in?.union ?? 0);
  }

  override command(...[, { type }]: Heard<this>): void {
    // The event also names the type of ranking, and one of another type must not refill this
    // window.
    if (type !== RANKING) return;
    const ranking = Ranking.in;
    // The list gets a new array, separate from the one that `Ranking` returns, and an empty one if
    // there is no ranking.
    this.itemList.collection = [...(ranking?.getRankInfoByType(RANKING) ?? [])];
    const own = ranking?.getSelfRankInfo(RANKING) as AbyssRank | undefined;
    this.myRankTxt.text = own ? own.rank : Msg.getPHE('un_rank');
    // A player without an entry gets '0' here and the `un_rank` text as the rank.
    const stage = own ? stageName(own.maxAbyssDungeonId) : '0';
    if (stage !== undefined) this.floorTxt.text = stage;
  }
}

type ItemParts = PartsOf<typeof DungeonAbyssRankItemSkin>;
export interface DungeonAbyssRankItem extends Pick<ItemParts, 'powerTxt' | 'segmentTxt'> {}

export class DungeonAbyssRankItem extends RankListBaseView<AbyssRank> {
  static override skin = 'DungeonAbyssRankItemSkin';

  override update(): void {
    const { data, powerTxt, segmentTxt } = this;
    // A row can be updated before it has an entry, and everything below reads from `data`.
    if (!data) return;
    super.update();
    // The medal is for the position in the list, but the colour is for the rank. Players can share a rank.
    showPlace(this.itemIndex + 1, this.rankImg!, this.rankTxt!);
    powerTxt.textColor = segmentTxt.textColor = this.textColor;
    // `ability` is optional in an entry; a missing one is formatted as 0.
    powerTxt.text = CurrencyConstD.formatMoney(data.ability ?? 0);
    const stage = stageName(data.maxAbyssDungeonId);
    if (stage !== undefined) segmentTxt.text = stage;
  }
}

classes.register('DungeonAbyssRankView', DungeonAbyssRankView);
classes.register('DungeonAbyssRankItem', DungeonAbyssRankItem);
