import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import type { Struct } from '#platform/core/remote/calls';

type Entry = Partial<Struct<'BattlegroundRank'>>;

/** Row of a ranking. Contains the reward for the rank, and the player who has this rank. */
export class TroubledBattleRankItemInfo {
  info: Entry = {};

  constructor(readonly configData: { readonly award: number }) {}

  get rank(): number {
    return this.info.rank ?? 0;
  }

  /** Text with the rank as a Chinese numeral. */
  get rankText(): string {
    // The first message contains the numerals from 0 to 9, the second one those for 1000, 100 and 10.
    const ten = Msg.getContent('common_big_num3').split(',')[2];
    const words = [...Msg.getContent('common_big_num1').split(','), ten];
    return Msg.getPHE('common_rank_form_0', words[this.rank]);
  }

  get itemList(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.configData.award);
  }

  get playerName(): string {
    return playerText(this.info.name) || Msg.getContent('scramble_boss_no_owner');
  }
  get playerScore(): number {
    return this.info.point ?? 0;
  }
  get playerIcon(): number {
    return this.info.icon ?? 1;
  }
  get rid(): number | undefined {
    return this.info.rid;
  }
  /** Unused in this project, but kept for extensions. */
  get hasInfo(): boolean {
    return !!this.rid;
  }
}
