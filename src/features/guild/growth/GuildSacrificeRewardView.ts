import { DropGroupUtils } from '#data/DropGroupUtils';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { Party } from '../hall/Party';
import type { GuildSacrificeRewardViewSkin } from './skins';

interface Params {
  readonly data: { readonly value: number; readonly reward: number };
  /** Whether the player has claimed the box today. */
  readonly hasReceive: boolean;
}

export interface GuildSacrificeRewardView extends PartsOf<typeof GuildSacrificeRewardViewSkin> {}

/**
 * Window with the contents of a reward box for the guild's daily offerings. The window closes when the server has
 * accepted the claim.
 */
export class GuildSacrificeRewardView extends DialogView<Params> {
  static override skin = 'GuildSacrificeRewardViewSkin';

  protected override initUI(): void {
    listNamedRewards(this.itemList, 4);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.claimBtn, () => Party.in?.getPartyDaySacrificeAward());
    this.onTap(this.closedBtn, () => this.close());
  }

  override update(): void {
    if (!this.params) return;
    const { data, hasReceive } = this.params;
    this.needTxt.text = data.value;
    this.itemList.collection = DropGroupUtils.getAllDropItems(data.reward);
    const { partyCfg, sacrifice = 0 } = Party.in?.partyInfo ?? {};
    // A claim always gives the contents of the next box, so later boxes have to wait.
    const next = partyCfg?.reward?.[Player.in?.partyDaySacrificeGrade ?? 0];
    const mayClaim = next?.value === data.value && sacrifice >= data.value;
    show(this.takenTxt, hasReceive);
    show(this.claimBtn, mayClaim);
    show(this.closedBtn, !hasReceive && !mayClaim);
  }
}

classes.register('GuildSacrificeRewardView', GuildSacrificeRewardView);
