/*
 * Shows the enchantment slots of the current stoic, and lets the player request offers for one
 * slot and take one of them over. The selection in `skillList` decides which slot the offers, the
 * red points and the requests belong to. The enchanting and exchange buttons send requests through
 * `StoicCon` and don't change the display themselves; `command` redraws the affected part when an
 * event reports a result. `#slotIndex` holds the last accepted selection, so that a tap on a
 * locked slot can be undone.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { isAwaiting } from '#platform/core/remote/answers';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { setBtnEnabled } from '#ui/common/locks';
import { DialogView } from '#ui/DialogView';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { Red, StoicCon } from './StoicCon';
import type { StoicEnchantModuleInfo } from './StoicEnchantModuleInfo';
import type { StoicOffer, StoicSkillInfo } from './StoicSkillInfo';
import type { StoicEnchantWindowViewSkin } from './skins';

/** Returns the quality of a buff; −1 for an unknown buff. */
const colorOf = ({ buffId }: StoicOffer) => {
  // A known buff without a colour counts as 0, which still ranks above the −1 of an unknown buff.
  const row = Data.getItem('BuffDataNew', buffId);
  return row ? (row.color ?? 0) : -1;
};

export interface StoicEnchantWindowView extends PartsOf<typeof StoicEnchantWindowViewSkin> {}

/**
 * Window in which the player gets random enchantments for a slot, and can replace the slot's enchantment with one of
 * them.
 */
export class StoicEnchantWindowView extends DialogView {
  static override skin = 'StoicEnchantWindowViewSkin';
  override commands = [
    Events.stoicsLoaded,
    Events.enchantmentsRaised,
    Events.enchantmentChanged,
    Events.enchantmentsOffered,
  ];
  #slotIndex = 0;

  get #module(): StoicEnchantModuleInfo | undefined {
    return StoicCon.in?.stoicSysInfo.curStoicInfo?.enchantModuleInfo;
  }
  get #slot(): StoicSkillInfo | undefined {
    return this.skillList.selectedItem;
  }

  protected override addUI(): void {
    super.addUI();
    const { enchantBtn, enchantFiveBtn } = this;
    const enchant = (request: 'stoicFmLvUp' | 'stoicFmLvUp5') => {
      const slot = this.#slot;
      // Both buttons replace the offered enchantments, so the player must see them first.
      if (!slot || isAwaiting(enchantBtn) || isAwaiting(enchantFiveBtn)) return;
      // The check box counts only while it is on the stage, so a tick that the player can't see
      // doesn't request automatic buying.
      const autoBuys = !!this.autoCheckBox.stage && this.autoCheckBox.selected;
      StoicCon.in?.[request](slot.stoicId, autoBuys, slot.slotId);
    };
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(enchantBtn, () => enchant('stoicFmLvUp'));
    this.onTap(enchantFiveBtn, () => enchant('stoicFmLvUp5'));
    this.onTap(this.exchangeBtn, () => {
      // The list counts from 0 and the request from 1: the third offer has index 2 and is sent as
      // 3. Without a selected offer nothing is sent.
      const place = this.tempSkillList.selectedIndex;
      if (this.#slot && place >= 0)
        StoicCon.in?.stoicSelectFmSlot(this.#slot.stoicId, this.#slot.slotId, place + 1);
    });
    this.addL(this.skillList, 'itemTap', this.#choose);
    for (const code of [Red.ENCHANT_ONCE, Red.ENCHANT_FIVE]) RedManager.onOpen(code);
  }

  #choose({ data: { item, index } }: DisplayEvent<ItemTap<StoicSkillInfo>>): void {
    if (item.isUnlock) {
      this.#slotIndex = index;
      this.#showSlot();
    } else {
      Prompt.msgId('stoic_enchant_slot_not_open');
      // Moves the selection back, because `#slot` reads it from the list and the buttons would
      // otherwise act on the locked slot.
      this.skillList.selectedIndex = this.#slotIndex;
    }
  }

  override update(): void {
    // The list must be filled and its selection set before `#showSlot`, which reads the selected
    // item.
    this.skillList.collection = this.#module?.skillInfoArr ?? [];
    this.skillList.selectedIndex = this.#slotIndex = 0;
    this.#showSlot();
  }

  #showSlot(): void {
    this.#showOffers();
    this.#showCost();
    // The red points depend on the slot ID, so both buttons are bound again for each chosen slot.
    const keys = this.#slot ? [this.#slot.slotId] : [];
    this.bindItem(this.enchantBtn, this.#slot ? Red.ENCHANT_ONCE : 0, keys);
    this.bindItem(this.enchantFiveBtn, this.#slot ? Red.ENCHANT_FIVE : 0, keys);
  }

  /** Shows the offered enchantments, and selects the one with the highest quality. */
  #showOffers(): void {
    const offers = this.#slot?.offers ?? [];
    const colors = offers.map(colorOf);
    // Colours 2, 5, 5 give 5, and `indexOf` then picks the first of the equals, index 1. Without
    // offers, or with unknown buffs only, the result is −1 and nothing is selected.
    const best = Math.max(-1, ...colors);
    this.tempSkillList.collection = offers;
    this.tempSkillList.selectedIndex = best < 0 ? -1 : colors.indexOf(best);
    this.emptyTxt.visible = !offers.length;
    setBtnEnabled(this.exchangeBtn, offers.length > 0);
  }

  #showCost(): void {
    const level = this.#module?.levelInfo;
    if (!level) return;
    const { consumeItem, consumeNumber, addExp } = level;
    this.costView1.itemId_1 = this.costView2.itemId_1 = consumeItem;
    this.costView1.costNum_1 = consumeNumber;
    this.costView2.costNum_1 = 5 * consumeNumber;
    this.descTxt.text = Msg.getPHE('stoic_add_exp_per_num', consumeNumber, addExp);
  }

  override command(...[code, event]: Heard<this>): void {
    const slot = this.#slot;
    // `stoicsLoaded` has no payload and passes both checks. Other events must concern this stoic
    // and, if they name a slot, the selected one.
    if (!slot || (event?.idArr && !event.idArr.includes(slot.stoicId))) return;
    if (event && 'slotId' in event && event.slotId !== slot.slotId) return;
    if (code === Events.stoicsLoaded) this.update();
    else if (code === Events.enchantmentsRaised) this.#showCost();
    else if (code === Events.enchantmentChanged) this.skillList.collection?.refreshItem(slot);
    else this.#showOffers();
  }
}

classes.register('StoicEnchantWindowView', StoicEnchantWindowView);
