/*
 * Lists what a bond gives, in one block for each source: activation, normal levels, special
 * levels, breakthroughs and stars. `FetterInfoTips` collects the blocks and drops those without
 * power, and `FetterInfoItem` draws one block with its title, power and attributes.
 */
import type { Prop } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { styled } from '#ui/widgets/attributes/styled';
import { show } from '#ui/widgets/show';
import type { FetterInfo } from './FetterInfo';
import type { FetterInfoItemSkin, FetterInfoTipsSkin } from './skins';

/** Style ID of the attribute lines. */
const LINE = 49;

interface Gift {
  /** ID of the message with the title above the attributes. */
  readonly title: string;
  /**
   * Not rounded; the item rounds it for display.
   */
  readonly power: number;
  readonly atts: Prop[];
  /**
   * Hides the line below the block.
   */
  readonly isLast: boolean;
}

export interface FetterInfoTips extends PartsOf<typeof FetterInfoTipsSkin> {}

/** Window with the attributes of a bond. The attributes are grouped by their source, such as the stars. */
export class FetterInfoTips extends DialogView<FetterInfo> {
  static override skin = 'FetterInfoTipsSkin';
  override autoClose = true;

  override update(): void {
    const { params: chain } = this;
    if (!chain) return;
    // The order here is the order in the window, after the activation.
    const tracks = [
      ['fetter_normal', chain.get_nLvInfo()],
      ['fetter_special', chain.get_sLvInfo()],
      ['fetter_break_atts', chain.get_breakInfo()],
      ['fetter_star_atts', chain.get_starInfo()],
    ] as const;
    // The filter at the end removes blocks with a power of 0, such as the breakthroughs of a bond
    // that has none.
    const gifts = [
      {
        title: 'fetter_active_atts',
        power: chain.get_cfgActivateAbility(),
        atts: chain.get_cfgActivateAtts(),
      },
      ...tracks.map(([title, track]) => ({
        title,
        power: track?.get_ability() ?? 0,
        atts: track?.get_curAtts() ?? [],
      })),
    ].filter(({ power }) => power);
    // The last place is known only after the filter; otherwise the line could remain below the
    // last visible block.
    this.propList.collection = gifts.map(
      (gift, place): Gift => ({
        ...gift,
        isLast: place === gifts.length - 1,
      }),
    );
  }
}

export interface FetterInfoItem extends PartsOf<typeof FetterInfoItemSkin> {}

export class FetterInfoItem extends ItemView<Gift> {
  protected override defaultSkin() {
    return findSkin('FetterInfoItemSkin');
  }

  override update(): void {
    if (!this.data) return;
    const { title, power, atts, isLast } = this.data;
    this.titleTxt.text = Msg.getPHE(title);
    // A power of 0.4 passes the filter and is shown as 0.
    this.powerTxt.text = Msg.getPHE('common_ability_desc', Math.round(power));
    this.propList.collection = styled(atts, LINE);
    show(this.line, !isLast);
  }
}

classes.register('FetterInfoTips', FetterInfoTips);
classes.register('FetterInfoItem', FetterInfoItem);
