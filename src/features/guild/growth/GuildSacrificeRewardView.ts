import { DropGroupUtils } from '#data/DropGroupUtils';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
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
    super.initUI();
    listNamedRewards(this.itemList, 4);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.claimBtn, () => use('Party')?.getPartyDaySacrificeAward());
    this.onTap(this.closedBtn, () => this.close());
  }

  override update(): void {
    if (!this.params) return;
    super.update();
    const { data, hasReceive } = this.params;
    this.needTxt.text = data.value;
    this.itemList.collection = DropGroupUtils.getAllDropItems(data.reward);
    const { partyCfg, sacrifice = 0 } = use('Party')?.partyInfo ?? {};
    // A claim always gives the contents of the next box, so later boxes have to wait.
    const next = partyCfg?.reward?.[use('Player')?.partyDaySacrificeGrade ?? 0];
    const mayClaim = next?.value === data.value && sacrifice >= data.value;
    show(this.takenTxt, hasReceive);
    show(this.claimBtn, mayClaim);
    show(this.closedBtn, !hasReceive && !mayClaim);
  }
}

classes.register('GuildSacrificeRewardView', GuildSacrificeRewardView);
