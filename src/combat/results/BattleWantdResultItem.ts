/*
 * Displays one team member's outcome, damage and rewards. The bar receives the raw damage figures,
 * while its label comes from `shareOf`, which turns the same figures into a percentage.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { headOf } from '#ui/widgets/icons/showHead';
import type { BattleWantdResultItemSkin } from '../skins';
import { showItems } from './parts';

export interface WantedMember {
  passed: boolean;
  isLeader: boolean;
  icon: string | number;
  name: string;
  hurt: number;
  totalHurt: number;
  items: ItemLike[];
}

/** Row for a team member, with the member's percentage of the total damage. */
export interface BattleWantdResultItem extends PartsOf<typeof BattleWantdResultItemSkin> {}
export class BattleWantdResultItem extends ItemView<WantedMember | undefined> {
  static override skin = 'BattleWantdResultItemSkin';

  protected override initUI(): void {
    // Set once, because the function reads `data` whenever the bar asks for its label, so a row
    // that gets another member needs no new function.
    this.damageBar.labelFunction = () => shareOf(this.data);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.failIcon.visible = !data.passed;
    this.leaderIcon.visible = data.isLeader;
    this.updateImage(this.playerHeadIcon, headOf({ icon: Number(data.icon) }));
    this.nameTxt.text = playerText(data.name);
    this.damageBar.maximum = data.totalHurt;
    this.damageBar.value = data.hurt;
    this.damageNumTxt.text = Msg.getPHE('wanted_hurt_txt', CurrencyConstD.formatMoney(data.hurt));
    showItems(this.itemList, data.items);
  }
}

/**
 * The defaults cover a row without data, and a team total of 0 gives "0%" instead of a division by
 * zero.
 */
export function shareOf({ hurt = 0, totalHurt = 0 }: Partial<WantedMember> = {}): string {
  const share = totalHurt ? (100 * hurt) / totalHurt : 0;
  // Fractions are cut off, not rounded: 2 of 3 gives "66%". Small shares stay distinct from none:
  // 5 of 1000 is 0.5 and gives "<1%", but 0 gives "0%".
  return share > 0 && share < 1 ? '<1%' : `${Math.trunc(share)}%`;
}

classes.register('com.BattleWantdResultItem', BattleWantdResultItem);
