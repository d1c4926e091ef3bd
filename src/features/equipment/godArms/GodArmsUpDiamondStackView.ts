/*
 * Shows the equipment of the selected slot beside a preview of it with a chosen diamond, and sends
 * the request to mount that diamond. The choice is made in `GodArmsChooseWindow2` and comes back
 * as `diamondChosen`. It is kept in `#diamond`, which `#choose` sets together with everything that
 * displays it except the attribute texts. `#showAtts` reads the field, so it has to run after
 * `#choose`.
 */
import type { ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { EquipInfo } from '#player/equipment/EquipInfo';
import { mergeAtts } from '#player/items/atts';
import type { Equip } from '#player/items/Equip';
import { costText } from '#ui/common/texts';
import { UI } from '#ui/UI';
import type { RepeatImgView } from '#ui/widgets/RepeatImgView';
import { DiamondCon } from '../diamonds/DiamondCon';
import { diamondOf } from './betterDiamonds';
import { GodArmsPage } from './GodArmsPage';
import { Red } from './GodEquipCon';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';
import type { GodArmsUpDiamondStackViewSkin } from './skins';

/**
 * Adds the payload type of `diamondChosen` to the application's events, so that the sender and
 * `refresh` are checked against the same shape.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.diamondChosen]: { slotId: number; material: Equip | undefined };
  }
}

type Parts = PartsOf<typeof GodArmsUpDiamondStackViewSkin>;
export interface GodArmsUpDiamondStackView
  extends Pick<
    Parts,
    | 'curNameTxt'
    | 'curRepeatView'
    | 'curBasePropTxt'
    | 'curSpecialPropTxt'
    | 'curScroller'
    | 'nextItem'
    | 'nextNameTxt'
    | 'nextRepeatView'
    | 'nextBasePropTxt'
    | 'nextSpecialPropTxt'
    | 'nextScroller'
    | 'costTxt'
    | 'chooseBtn'
    | 'composeBtn'
  > {}

/** Page that mounts a diamond on god equipment. */
export class GodArmsUpDiamondStackView extends GodArmsPage {
  static override skin = 'GodArmsUpDiamondStackViewSkin';
  override commands = [
    Events.godEquipLoaded,
    Events.godEquipWorn,
    Events.godAttributesChanged,
    Events.godEquipGraded,
    Events.godEquipFailed,
    Events.godAttributeKindChanged,
    Events.diamondChosen,
    Events.itemsChanged,
  ];
  protected override readonly redPoint = Red.DIAMOND_SLOT;
  protected override readonly choosing = 'change';
  /**
   * Change it through `#choose`, or the preview, the count and the red point no longer match it.
   */
  #diamond: Equip | undefined;

  protected override addUI(): void {
    super.addUI();
    const { chooseBtn, composeBtn, curScroller, nextScroller } = this;
    for (const scroller of [curScroller, nextScroller]) scroller.viewport!.scrollV = 0;
    this.onTap(chooseBtn, () => {
      const targetItem = this.chosen?.godEquip;
      if (!targetItem) Prompt.msgId('equip_no_wear_equip');
      else UI.in.openUI('GodArmsChooseWindow2', { targetItem, select: this.#diamond });
    });
    this.onTap(composeBtn, () => {
      if (refuses([!this.#diamond, 'equip_god_no_material_selected'])) return;
      // The refusal above already covers a missing diamond. The check is repeated because the
      // compiler can't narrow the field's type through that call.
      if (this.chosen && this.#diamond) DiamondCon.in?.mountEquip(this.chosen.slotId, this.#diamond.idx);
    });
  }

  /**
   * Showing a slot discards the earlier choice, so a diamond picked for one slot isn't offered for
   * the next.
   */
  protected override showItem(slot: GodEquipSlotInfo): void {
    super.showItem(slot);
    const { godEquip } = slot;
    this.curNameTxt.markup = godEquip?.itemColorName ?? '';
    showDiamonds(this.curRepeatView, godEquip && diamondOf(godEquip));
    this.#choose(slot, undefined);
  }

  protected override showSlot(slot: GodEquipSlotInfo): void {
    this.#showAtts(slot);
  }

  #choose(slot: GodEquipSlotInfo, diamond: Equip | undefined): void {
    this.#diamond = diamond;
    const { nextItem, chooseBtn, composeBtn } = this;
    // A new object is built for each call, so nothing of an earlier diamond remains in the
    // preview. Without a diamond it keeps just the slot and no item data.
    const shown = new EquipInfo(slot.slotId, true);
    // `extra` is parsed only if it is filled, and an empty value is passed on unparsed.
    if (diamond) shown.updateEquip(diamond.id, diamond.extra && StringUtils.formatJson(diamond.extra));
    nextItem.data = shown;
    // The preview carries the name of the equipment, not of the diamond, because the result is
    // still the same piece. Without a diamond it is blank.
    this.nextNameTxt.markup = (diamond && slot.godEquip?.itemColorName) ?? '';
    showDiamonds(this.nextRepeatView, diamond);
    const count = costText(diamond ? 1 : 0, 1, 1);
    this.costTxt.markup = Msg.getPHE('diamond_god_equip_cost', count);
    // The red point marks the next step: choosing while there is no diamond, mounting once there
    // is one. The other button is unbound first, so that the mark moves instead of appearing on
    // both.
    const [marked, plain] = diamond ? [composeBtn, chooseBtn] : [chooseBtn, composeBtn];
    this.unbindItem(plain);
    this.bindItem(marked, Red.DIAMOND, [slot.slotId]);
  }

  #showAtts(slot: GodEquipSlotInfo): void {
    // Adds the diamond's attributes of one kind to those of the equipment. Without a diamond the
    // result is empty, so the preview side shows no attributes. Kind 1 fills the base text and
    // kind 2 the special text.
    const next = (kind: number): Prop[] =>
      this.#diamond
        ? mergeAtts(slot.godEquip?.getBaseAtts(kind, false) ?? [], this.#diamond.getBaseAtts(kind))
        : [];
    this.curBasePropTxt.text = PropUtils.getPropStrByArr(slot.curBaseAtts);
    this.curSpecialPropTxt.text = PropUtils.getPropStrByArr(slot.curSpAtts);
    this.nextBasePropTxt.text = PropUtils.getPropStrByArr(next(1));
    this.nextSpecialPropTxt.text = PropUtils.getPropStrByArr(next(2));
  }

  /**
   * The order matters: a new choice is stored first, then checked against the bag, and the
   * attributes are written last from what remains. A choice made for another slot doesn't get this
   * far, because the base class filters events by slot ID.
   */
  protected override refresh(slot: GodEquipSlotInfo, ...[code, event]: Heard<this>): void {
    if (code === Events.godEquipWorn || code === Events.godEquipGraded) {
      this.showChosen();
      return;
    }
    // `material` is `undefined` if the window was confirmed without a pick, which clears the
    // choice.
    if (code === Events.diamondChosen) this.#choose(slot, event.material);
    // Clears the selection if the selected diamond is no longer in the bag.
    if (this.#diamond && !BagItems.in?.holds(this.#diamond)) this.#choose(slot, undefined);
    this.#showAtts(slot);
  }

  /** Does nothing, so that the slot selected on this page isn't selected on the other pages. */
  protected override keepChoice(): void {}

  protected override removeUI(): void {
    this.curScroller.stopScroll();
    this.nextScroller.stopScroll();
  }
}

/**
 * Without a piece, or for one without these values, quality and level are both 0.
 */
function showDiamonds(icons: RepeatImgView, piece: ItemLike | undefined): void {
  icons.set_iconSource(DiamondCon.in?.getStrOrIconByDQuality(piece?.color1 ?? 0, false));
  icons.set_curVal(piece?.level ?? 0);
}

classes.register('GodArmsUpDiamondStackView', GodArmsUpDiamondStackView);
