/*
 * Connects the list of slots, the detail of the selected slot and the events of the god equipment
 * pages. `command` first handles what concerns the whole page or a list row, then passes the event
 * to the subclass's `refresh` if it concerns the selected slot. Subclasses extend `showItem` and
 * supply their own list of events.
 */
import * as Events from '#framework/events';
import type { EventWith, Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { SlotPage } from '#player/growth/SlotPage';
import { UI } from '#ui/UI';
import { GodEquipCon } from './GodEquipCon';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';
import type { GodEquipSysInfo } from './GodEquipSysInfo';
import type { GodArmsPageSkin } from './skins';

type Parts = PartsOf<typeof GodArmsPageSkin>;
/**
 * `collectionBtn` is optional because a page's skin may lack it. `addUI` therefore checks for it
 * before adding the tap handler.
 */
export interface GodArmsPage extends Omit<Parts, 'collectionBtn'>, Partial<Pick<Parts, 'collectionBtn'>> {}

/** Base class of the god equipment pages. Each page lists all slots and shows the selected slot in detail. */
export abstract class GodArmsPage extends SlotPage<GodEquipSlotInfo> {
  declare commands: EventWith<object | undefined>[];

  /**
   * Called after an event that concerns the selected slot. Updates the parts of the page that the event
   * changes.
   */
  protected abstract refresh(slot: GodEquipSlotInfo, ...heard: Heard<this>): void;

  protected override get sysInfo(): GodEquipSysInfo | undefined {
    return GodEquipCon.in?.sysInfo;
  }

  protected override initUI(): void {
    this.curItem.showRedPoint = false;
  }

  protected override addUI(): void {
    super.addUI();
    if (!this.collectionBtn) return;
    this.onTap(this.collectionBtn, () => UI.in.openUI('GodArmsSuitView'));
  }

  /**
   * `showItem` runs before the inherited method, so what a subclass resets there is already reset
   * when the rest is shown. The empty notice appears both for a slot without equipment and when no
   * slot is selected.
   */
  protected override showChosen(): void {
    if (this.chosen) this.showItem(this.chosen);
    this.emptyTxt.visible = !this.chosen?.godEquip;
    super.showChosen();
  }

  protected showItem(slot: GodEquipSlotInfo): void {
    this.curItem.data = slot;
  }

  override command(...heard: Heard<this>): void {
    const [code, event] = heard;
    if (code === Events.godEquipLoaded) {
      this.update();
      return;
    }
    if (code === Events.godEquipWorn || code === Events.godEquipGraded) {
      const slot = this.sysInfo?.getSlotInfoBySlotId(event.slotId);
      if (!slot) return;
      // Redraws the row even if another slot is selected, since the list shows all slots. The
      // check for the selected slot comes afterwards.
      this.equipItemList.collection?.refreshItem(slot);
    }
    const { chosen } = this;
    // An event without a `slotId`, or no event at all, counts as concerning the selected slot.
    // With slot 3 selected, an event for slot 5 stops here, while a change of the bag without a
    // slot goes on to `refresh`.
    const isOther = event && 'slotId' in event && event.slotId !== chosen?.slotId;
    if (chosen && !isOther) this.refresh(chosen, ...heard);
  }
}
