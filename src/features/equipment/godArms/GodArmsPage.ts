import * as Events from '#framework/events';
import type { PartsOf } from '#platform/kit/skin';
import { SlotPage } from '#player/growth/SlotPage';
import { UI } from '#ui/UI';
import { GodEquipCon } from './GodEquipCon';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';
import type { GodEquipSysInfo } from './GodEquipSysInfo';
import type { GodArmsPageSkin } from './skins';

export interface SlotEvent {
  readonly slotId?: number;
}

type Parts = PartsOf<typeof GodArmsPageSkin>;
export interface GodArmsPage extends Omit<Parts, 'collectionBtn'>, Partial<Pick<Parts, 'collectionBtn'>> {}

/** Base class of the god equipment pages. Each page lists all slots and shows the selected slot in detail. */
export abstract class GodArmsPage extends SlotPage<GodEquipSlotInfo> {
  /**
   * Called after an event that concerns the selected slot. Updates the parts of the page that the event
   * changes.
   */
  protected abstract refresh(code: string, slot: GodEquipSlotInfo, event: SlotEvent): void;

  protected override get sysInfo(): GodEquipSysInfo | undefined {
    return GodEquipCon.in?.sysInfo;
  }

  protected override initUI(): void {
    super.initUI();
    this.curItem.showRedPoint = false;
  }

  protected override addUI(): void {
    super.addUI();
    if (!this.collectionBtn) return;
    this.onTap(this.collectionBtn, () => UI.in.openUI('GodArmsSuitView'));
  }

  protected override showChosen(): void {
    if (this.chosen) this.showItem(this.chosen);
    this.emptyTxt.visible = !this.chosen?.godEquip;
    super.showChosen();
  }

  protected showItem(slot: GodEquipSlotInfo): void {
    this.curItem.data = slot;
  }

  override command(code: string, event: SlotEvent = {}): void {
    if (code === Events.godEquipLoaded) {
      this.update();
      return;
    }
    if (code === Events.godEquipWorn || code === Events.godEquipGraded) {
      const slot = this.sysInfo?.getSlotInfoBySlotId(event.slotId ?? 0);
      if (!slot) return;
      this.equipItemList.collection?.refreshItem(slot);
    }
    const { chosen } = this;
    if (chosen && (!event.slotId || event.slotId === chosen.slotId)) this.refresh(code, chosen, event);
  }
}
