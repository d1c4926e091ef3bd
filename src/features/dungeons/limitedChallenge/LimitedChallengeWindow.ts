import { CurrencyConstD } from '#data/CurrencyConstD';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showPlace } from '#ui/widgets/places';
import { show } from '#ui/widgets/show';
import { colourPlace } from '../colourPlace';
import type { LimitedChallengeListItemSkin, LimitedChallengeWindowSkin } from './skins';
import type { TimeChallengeRankInfo } from './TimeChallengeRankInfo';
import type { TimeChallengeRoundInfo } from './TimeChallengeRoundInfo';

export interface LimitedChallengeWindow extends PartsOf<typeof LimitedChallengeWindowSkin> {}

/** Who has passed a round first. */
export class LimitedChallengeWindow extends DialogView<TimeChallengeRoundInfo> {
  static override skin = 'LimitedChallengeWindowSkin';
  override commands = ['c487'];

  override onOpenUI(round?: TimeChallengeRoundInfo): void {
    super.onOpenUI(round);
    if (round) use('TimeChallengeCon')?.reqLimitedTimeBossRank(round.timeChallengeInfo.id, round.id);
  }

  override update(): void {
    if (!this.isReady) return;
    super.update();
    const rows = this.params?.rankInfoArr ?? [];
    show(this.noDataImg, !rows.length);
    show(this.rankList, rows.length > 0);
    if (!rows.length) return;
    this.rankList.collection = rows;
    this.rankList.scrollV = 0;
  }

  override command(_code: string, { id, roundId }: { id?: number; roundId?: number }): void {
    const round = this.params;
    if (!round || (id && id !== round.timeChallengeInfo.id) || (roundId && roundId !== round.id)) return;
    this.update();
  }
}

export interface LimitedChallengeListItem extends PartsOf<typeof LimitedChallengeListItemSkin> {}

export class LimitedChallengeListItem extends ItemView<TimeChallengeRankInfo> {
  static override skin = 'LimitedChallengeListItemSkin';

  override update(): void {
    const { data, rankTxt, nameTxt, powerTxt } = this;
    if (!this.isReady || !data) return;
    super.update();
    this.currentState = this.itemIndex % 2 ? '2' : '1';
    showPlace(data.rank, this.rankImg, rankTxt);
    colourPlace(data.rank, this.firstBg, rankTxt, nameTxt, powerTxt);
    nameTxt.text = data.name;
    powerTxt.text = CurrencyConstD.formatMoney(Math.floor(data.ability));
  }
}

classes.register('LimitedChallengeWindow', LimitedChallengeWindow);
classes.register('LimitedChallengeListItem', LimitedChallengeListItem);
declare module '#platform/core/classes' {
  interface Classes {
    LimitedChallengeWindow: typeof LimitedChallengeWindow;
    LimitedChallengeListItem: typeof LimitedChallengeListItem;
  }
}
