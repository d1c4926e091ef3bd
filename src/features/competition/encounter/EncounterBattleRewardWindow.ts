/*
 * Lists the reward for each range of ranks, marks the range of the player's last determined rank
 * and lets the player claim. `update` first draws what `Player` already knows and then asks the
 * server. The answer arrives as `ladderAwardKnown`, which draws everything again and sets the
 * claim button. The window and its cells both read `encounterLastRank`, so they have to be
 * refreshed together.
 */
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { RankAwardData } from '#features/bosses/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { hasRoom } from '#player/bag/hasRoom';
import { Player } from '#player/Player';
import { setBtnEnabled } from '#ui/common/locks';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showMedal } from '#ui/widgets/places';
import type { EncounterBattleRewardListItemSkin, EncounterBattleRewardWindowSkin } from './skins';
import { AWARDS } from './tables';

const CLAIM_RED = 20_106;

type Band = RankAwardData['datas'][number];

export interface EncounterBattleRewardWindow extends PartsOf<typeof EncounterBattleRewardWindowSkin> {}

/**
 * Window with the rewards for each rank of the encounter ladder. At fixed times, the server determines which
 * reward the player can claim.
 */
export class EncounterBattleRewardWindow extends DialogView {
  static override skin = 'EncounterBattleRewardWindowSkin';
  override autoClose = true;
  override commands = [Events.opponentsKnown, Events.ladderAwardKnown];

  protected override addUI(): void {
    super.addUI();
    this.bindItem(this.getBtn, CLAIM_RED);
    this.onTap(this.getBtn, () => {
      if (hasRoom()) Player.in?.hall.getEncounterAward();
    });
  }

  /**
   * Doesn't touch `getBtn`: whether the reward can be claimed is known only from the answer to
   * this request.
   */
  override update(): void {
    this.#showBands();
    this.#showRank();
    Player.in?.hall.reqEncounterAward();
  }

  override command(...[code, data]: Heard<this>): void {
    this.#showRank();
    // Both events refresh the rank, but only this one carries `canGet`. The early return also
    // narrows the type of `data` for the lines below.
    if (code !== Events.ladderAwardKnown) return;
    // The cells compare their range with `encounterLastRank`, which may have changed with the
    // answer.
    this.#showBands();
    setBtnEnabled(this.getBtn, !!data.canGet);
  }

  #showBands(): void {
    this.rewardList.collection = Data.getItem('RankAwardData', AWARDS)?.datas ?? [];
  }

  /**
   * A rank of 0 counts as no rank, as does a missing player.
   */
  #showRank(): void {
    const rank = Player.in?.encounterLastRank;
    this.rankTxt.text = rank
      ? Msg.getPHE('encounter_battle_rank_txt', rank)
      : Msg.getContent('encounter_not_rank');
  }
}

export interface EncounterBattleRewardListItem extends PartsOf<typeof EncounterBattleRewardListItemSkin> {}

export class EncounterBattleRewardListItem extends ItemView<Band> {
  static override skin = 'EncounterBattleRewardListItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { minNum, maxNum, rank = '', award = 0 } = data;
    // Where a medal stands for the rank, the text stays empty.
    this.rankTxt.text = showMedal(this.rankImg, minNum) ? '' : rank;
    const last = Player.in?.encounterLastRank ?? 0;
    // Both ends belong to the range: for 4 to 10, ranks 4 and 10 are marked and 11 is not. Without
    // a rank, 0 lies below a range that starts at 1.
    this.currentGrp.visible = minNum <= last && last <= maxNum;
    this.itemList.collection = DropGroupUtils.getAllDropItems(award);
    // The cell may have shown another range before, with its items scrolled; this starts again at
    // the first item.
    this.itemList.scrollH = 0;
  }
}

classes.register('EncounterBattleRewardWindow', EncounterBattleRewardWindow);
classes.register('EncounterBattleRewardListItem', EncounterBattleRewardListItem);
