import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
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

/** A page that has all slots and shows the chosen one. The pages keep the choice together. */
export abstract class GodArmsPage extends StackViewBase {
  /** Of a slot in the list. */
  protected abstract readonly redPoint: number;
  protected abstract showSlot(slot: GodEquipSlotInfo): void;
  /** Shows anew what an event about the chosen slot concerns. */
  protected abstract refresh(code: string, slot: GodEquipSlotInfo, event: SlotEvent): void;

  protected get sysInfo(): GodEquipSysInfo | undefined {
    return GodEquipCon.in?.sysInfo;
  }
  protected get chosen(): GodEquipSlotInfo | undefined {
    return this.equipItemList.selectedItem;
  }

  protected override initUI(): void {
    super.initUI();
    this.curItem.showRedPoint = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.helpBtn);
    this.addL(this.helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.addL(this.equipItemList, 'itemTap', this.showChosen);
    if (!this.collectionBtn) return;
    this.bindSound(this.collectionBtn);
    this.addL(this.collectionBtn, 'tap', () => UI.in.openUI('GodArmsSuitView'));
  }

  override update(): void {
    const { sysInfo } = this;
    if (!this.isReady || !sysInfo) return;
    super.update();
    const { slotInfoArr, curSelectedId } = sysInfo;
    for (const slot of slotInfoArr) slot.redPointType = this.redPoint;
    this.equipItemList.collection = slotInfoArr;
    this.equipItemList.selectedItem = sysInfo.getSlotInfoBySlotId(curSelectedId) ?? slotInfoArr[0];
    this.showChosen();
  }

  protected showChosen(): void {
    if (!this.chosen) return;
    this.showItem(this.chosen);
    this.showSlot(this.chosen);
  }

  protected showItem(slot: GodEquipSlotInfo): void {
    this.curItem.data = slot;
  }

  override command(code: string, event: SlotEvent = {}): void {
    if (!this.isReady) return;
    if (code === 'c242') {
      this.update();
      return;
    }
    if (code === 'c243' || code === 'c245') {
      const slot = this.sysInfo?.getSlotInfoBySlotId(event.slotId ?? 0);
      if (!slot) return;
      this.equipItemList.collection?.refreshItem(slot);
    }
    const { chosen } = this;
    if (chosen && (!event.slotId || event.slotId === chosen.slotId)) this.refresh(code, chosen, event);
  }

  protected keepChoice(): void {
    this.sysInfo?.set_curSelectedId(this.chosen?.slotId ?? 0);
  }
  protected override onHide(): void {
    this.keepChoice();
    super.onHide();
  }
}
