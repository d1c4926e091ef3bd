/*
 * Draws a buff with its icon, name and description, either as a slot or as an offer. The two kinds
 * of data share `buffId`, and the lock and the red point apply to slots alone. The skin decides
 * which parts exist and whether the cell can be selected, which in turn controls when the icon
 * opens its tip.
 */
import { ColorUtils } from '#data/ColorUtils';
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { Red } from './StoicCon';
import { type StoicOffer, StoicSkillInfo } from './StoicSkillInfo';
import type { StoicOfferSkin, StoicSkillItemSkin } from './skins';

type Slot = PartsOf<typeof StoicSkillItemSkin>;
type Offer = PartsOf<typeof StoicOfferSkin>;
/**
 * Only the icon is sure to exist, since the class serves both skins. The other parts are optional
 * and must be checked before use.
 */
export interface StoicSkillItem
  extends Pick<Slot, 'buffIconItem'>,
    Partial<Omit<Slot & Offer, 'buffIconItem'>> {}

/** Cell of an enchantment slot, or of an offered enchantment. */
export class StoicSkillItem extends ItemView<StoicSkillInfo | StoicOffer> {
  protected override defaultSkin() {
    return findSkin('StoicSkillItemSkin');
  }

  protected override initUI(): void {
    // These parts lie over the cell and must not catch the taps meant for it.
    for (const part of [this.lockGrp, this.selectedImg]) {
      if (part) part.touchEnabled = part.touchChildren = false;
    }
  }

  /** Whether the cell can be selected. The first tap on such a cell selects it, the next one opens the tip. */
  get #isSelectable(): boolean {
    return this.hasState('upAndSelected') || this.hasState('downAndSelected');
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { buffId } = data;
    const row = Data.getItem('BuffDataNew', buffId);
    const { descTxt, buffNameTxt, lockGrp, unlockConditionTxt } = this;
    if (descTxt) descTxt.markup = row ? Data.getBuffDesc(buffId, 1) : '';
    show(buffNameTxt, !!row);
    if (buffNameTxt && row) {
      const { color = 0, name } = row;
      // The quality is also shown as the level: a buff of colour 3 gets the level text for 3
      // before its name, in the colour of that quality.
      const text = Msg.getPHE('common_level_desc', color) + name;
      buffNameTxt.markup = ColorUtils.getTextByQuality(text, color);
    }
    this.buffIconItem.data = { buffId };
    this.#explain();

    // Offers are plain objects, so `instanceof` tells them from slots. An offer is never locked.
    const slot = data instanceof StoicSkillInfo ? data : undefined;
    const isLocked = !!slot && !slot.isUnlock;
    if (lockGrp) lockGrp.visible = isLocked;
    if (this.add) this.add.visible = !isLocked;
    if (unlockConditionTxt) {
      // `needLevel` is infinite if no level unlocks the slot.
      const { needLevel = Infinity } = slot ?? {};
      unlockConditionTxt.text = Number.isFinite(needLevel)
        ? Msg.getPHE('stoic_enchant_slot_unlock_condition', needLevel)
        : '';
    }
    // A cell can get other data later, so it is unbound when the red point doesn't apply;
    // otherwise the earlier binding would stay.
    if (slot && this.#isSelectable) this.bindItem(this, Red.ENCHANT_SLOT, [slot.slotId]);
    else this.unbindItem(this);
  }

  protected override onSelected(selected: boolean): void {
    super.onSelected(selected);
    this.#explain();
  }

  #explain(): void {
    // A cell that can't be selected shows its tip at once. The icon is part of the skin, so
    // nothing can be set before the skin is there.
    if (this.hasSkin) this.buffIconItem.showTip = !this.#isSelectable || this.selected;
  }
}

classes.register('StoicSkillItem', StoicSkillItem);
