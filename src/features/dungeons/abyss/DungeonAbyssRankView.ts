import { CurrencyConstD } from '#data/CurrencyConstD';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showPlace } from '#ui/widgets/places';
import { colourPlace } from '../colourPlace';
import type { DungeonAbyssRankItemSkin, DungeonAbyssRankViewSkin } from './skins';

const RANKING = 'maxAbyssDungeonId';

interface AbyssRank {
  readonly rank: number;
  readonly name: string;
  readonly ability?: number;
  readonly maxAbyssDungeonId?: number;
}

const stageName = (id = 0) => use('AbyssCon')?.getDungeonItemInfo(id)?.name;

export interface DungeonAbyssRankView extends PartsOf<typeof DungeonAbyssRankViewSkin> {}

/** Who has come how deep. */
export class DungeonAbyssRankView extends DialogView {
  static override skin = 'DungeonAbyssRankViewSkin';
  override commands = ['c330'];

  override onOpenUI(): void {
    super.onOpenUI();
    use('Ranking')?.getRankList(RANKING, Player.in?.union ?? 0);
  }

  override command(_code: string, { type }: { type: string }): void {
    if (!this.isReady || type !== RANKING) return;
    const ranking = use('Ranking');
    this.itemList.collection = [...(ranking?.getRankInfoByType(RANKING) ?? [])];
    const own = ranking?.getSelfRankInfo(RANKING) as AbyssRank | undefined;
    this.myRankTxt.text = own ? own.rank : Msg.getPHE('un_rank');
    if (!own) this.floorTxt.text = '0';
    else this.floorTxt.text = stageName(own.maxAbyssDungeonId) ?? this.floorTxt.text;
  }
}

export interface DungeonAbyssRankItem extends PartsOf<typeof DungeonAbyssRankItemSkin> {}

export class DungeonAbyssRankItem extends ItemView<AbyssRank> {
  static override skin = 'DungeonAbyssRankItemSkin';

  override update(): void {
    const { data, itemIndex: at, rankImg, rankTxt, powerTxt, nameTxt, segmentTxt } = this;
    if (!this.isReady || !data) return;
    super.update();
    this.currentState = at % 2 ? '2' : '1';
    showPlace(at + 1, rankImg, rankTxt);
    colourPlace(data.rank, this.firstBg, rankTxt, powerTxt, nameTxt, segmentTxt);
    powerTxt.text = CurrencyConstD.formatMoney(data.ability ?? 0);
    nameTxt.text = data.name;
    segmentTxt.text = stageName(data.maxAbyssDungeonId) ?? segmentTxt.text;
  }
}

classes.register('DungeonAbyssRankView', DungeonAbyssRankView);
classes.register('DungeonAbyssRankItem', DungeonAbyssRankItem);
declare module '#platform/core/classes' {
  interface Classes {
    DungeonAbyssRankView: typeof DungeonAbyssRankView;
    DungeonAbyssRankItem: typeof DungeonAbyssRankItem;
  }
}
