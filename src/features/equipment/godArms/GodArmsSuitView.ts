/*
 * Fills one block of the window for each type in `GOD_SUITS`. `update` goes through all of them,
 * while `suitRaised` redraws just the block of the suit that rose. The position of a type in
 * `GOD_SUITS` decides which numbered parts it uses, so the order of that list has to match the
 * skin.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { SuitCon } from '#player/suits/SuitCon';
import { DialogView } from '#ui/DialogView';
import { styled } from '#ui/widgets/attributes/styled';
import { GOD_SUITS } from './GodEquipSlotInfo';
import type { GodArmsSuitViewSkin } from './skins';

/** Style ID of the attribute lines. */
const STYLE = 47;

export interface GodArmsSuitView extends PartsOf<typeof GodArmsSuitViewSkin> {}

/** Window with the three suits of god equipment. For the third suit, it also shows the next level. */
export class GodArmsSuitView extends DialogView {
  static override skin = 'GodArmsSuitViewSkin';
  override centerOffsetV = 0;
  override autoClose = true;
  override commands = [Events.suitRaised];

  override update(): void {
    for (const type of GOD_SUITS) this.#showSuit(type);
  }

  override command(...[, { type }]: Heard<this>): void {
    this.#showSuit(type);
  }

  #showSuit(type: number): void {
    // `indexOf` gives -1 for a type that isn't listed, which becomes 0 and ends the method below.
    // The third type has index 2 and becomes block 3.
    const block = (GOD_SUITS.indexOf(type) + 1) as 0 | 1 | 2 | 3;
    const suit = block ? SuitCon.in?.sysInfo.getSuitInfoByType(type) : undefined;
    if (!block || !suit) return;
    const { curSuitLevelInfo: current, nextSuitLevelInfo: next } = suit;
    // The third block has separate parts for the current and the next level, hence the `_cur`
    // suffix in its names.
    const [descTxt, propList] =
      block === 3
        ? [this.descTxt_3_cur, this.propList_3_cur]
        : [this[`descTxt_${block}`], this[`propList_${block}`]];
    this[`nameTxt_${block}`].text = suit.name;
    descTxt.markup = current.curConditionDesc;
    propList.collection = styled(current.curAtts, STYLE);
    // The parts below exist for the third block alone.
    if (block !== 3) return;
    this.activeImg.visible = current.isActive;
    // `inLayout` changes together with `visible`, so that the hidden group doesn't keep its space
    // at full level.
    this.grp_3_next.visible = this.grp_3_next.inLayout = !suit.isFullLevel;
    this.descTxt_3_next.markup = next.curConditionDesc;
    this.propList_3_next.collection = styled(next.curAtts, STYLE);
  }
}

classes.register('GodArmsSuitView', GodArmsSuitView);
