/*
 * Shows today's activity and the rewards that it unlocks, one row for each tier. The page fills
 * the list from `Party`, and each row works out from the player's activity and claimed grade
 * whether it is taken, out of reach, ready to claim or waiting for an earlier tier. Claiming goes
 * through `Party`, and the two events of the page announce changes to those same two values.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { show } from '#ui/widgets/show';
import type { PartyActivityRewardData } from '../growth/records';
import { Party } from '../hall/Party';
import type { GuildActivityRewardItemSkin, GuildActivityRewardStackViewSkin } from './skins';

const REACHED_COLOR = 0x1a4b01;
const SHORT_COLOR = 0xc00c0c;

export interface GuildActivityRewardStackView extends PartsOf<typeof GuildActivityRewardStackViewSkin> {}

/** Page with the rewards for the player's activity today. */
export class GuildActivityRewardStackView extends StackViewBase {
  static override skin = 'GuildActivityRewardStackViewSkin';
  override commands = [Events.partyDayActivityChanged, Events.partyDayActivityGradeChanged];

  override update(): void {
    this.todayTxt.text = Player.in?.partyDayActivity ?? 0;
    this.rewardList.collection = Party.in?.partyActiveRewardDatas ?? [];
  }
}

export interface GuildActivityRewardItem extends PartsOf<typeof GuildActivityRewardItemSkin> {}

export class GuildActivityRewardItem extends ItemView<PartyActivityRewardData> {
  static override skin = 'GuildActivityRewardItemSkin';

  protected override addUI(): void {
    super.addUI();
    // The request names no tier, so the button may appear just on the row whose turn it is.
    this.onTap(this.getBtn, () => Party.in?.getPartyDayActivityAward());
  }

  override update(): void {
    if (!this.data) return;
    const { id, rewards, needActiveNum, activeRewardName } = this.data;
    const { partyDayActivity = 0, partyDayActivityGrade = 0 } = Player.in ?? {};
    const isReached = partyDayActivity >= needActiveNum;
    this.itemList.collection = rewards;
    this.needTxt.text = activeRewardName;
    this.progressTxt.text = `(${partyDayActivity}/${needActiveNum})`;
    this.progressTxt.textColor = isReached ? REACHED_COLOR : SHORT_COLOR;
    // The grade is the id of the highest claimed tier, and 0 means that nothing is claimed yet.
    // With grade 2, the rows with ids 1 and 2 are taken.
    const isTaken = partyDayActivityGrade > 0 && partyDayActivityGrade >= id;
    // Only the next unclaimed reward has a button, because the server gives the rewards in a fixed order.
    const isNext = id === Party.in?.partyActiveRewardDatas.find(({ sortId }) => !sortId)?.id;
    show(this.receivedImg, isTaken);
    show(this.closedBtn, !isTaken && !isReached);
    // Suppose tier 1 is taken, tier 2 is next, the activity is 100, and tiers 2, 3 and 4 need 60,
    // 90 and 120. Then tier 2 shows the claim button, tier 3 the text about claiming the earlier
    // tier first, and tier 4 the closed button.
    show(this.getBtn, isNext && isReached);
    show(this.laterTxt, !isTaken && !isNext && isReached);
  }
}

classes.register('GuildActivityRewardStackView', GuildActivityRewardStackView);
classes.register('GuildActivityRewardItem', GuildActivityRewardItem);
