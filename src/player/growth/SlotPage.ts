import type { Button } from '#platform/kit/Button';
import type { List } from '#platform/kit/List';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';

interface Slot {
  readonly slotId: number;
  /** Code of the red point. Set by the page that shows the slot. */
  redPointType: number;
}

/** Slots for one kind of equipment. The selected slot stays the same when the player changes the page. */
export abstract class SlotSystem<S extends Slot> {
  abstract readonly slotInfoArr: readonly S[];
  private _curSelectedId = 0;

  getSlotInfoBySlotId(slotId: number): S | undefined {
    return this.slotInfoArr.find(slot => slot.slotId === slotId);
  }

  /** ID of the slot that was selected last. */
  get curSelectedId(): number {
    return this._curSelectedId;
  }
  set_curSelectedId(value: number): void {
    if (typeof value === 'number' && !Number.isNaN(value)) this._curSelectedId = value;
  }
}

/** Page with a list of all slots and the details of the selected one. */
export abstract class SlotPage<S extends Slot> extends StackViewBase {
  declare equipItemList: List;
  declare helpBtn: Button;
  /** Code of the red point for slots in the list. */
  protected abstract readonly redPoint: number;
  /**
   * Event of the list that updates the page. A tap on the slot that is already selected raises "itemTap", but
   * not "change".
   */
  protected readonly choosing: 'itemTap' | 'change' = 'itemTap';
  protected abstract readonly sysInfo: SlotSystem<S> | undefined;
  protected abstract showSlot(slot: S): void;

  protected get chosen(): S | undefined {
    return this.equipItemList.selectedItem;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.addL(this.equipItemList, this.choosing, this.showChosen);
  }

  override update(): void {
    const { sysInfo } = this;
    if (!sysInfo) return;
    const { slotInfoArr, curSelectedId } = sysInfo;
    for (const slot of slotInfoArr) slot.redPointType = this.redPoint;
    this.equipItemList.collection = slotInfoArr;
    this.equipItemList.selectedItem = sysInfo.getSlotInfoBySlotId(curSelectedId) ?? slotInfoArr[0];
    this.showChosen();
  }

  protected showChosen(): void {
    if (this.chosen) this.showSlot(this.chosen);
  }

  protected keepChoice(): void {
    this.sysInfo?.set_curSelectedId(this.chosen?.slotId ?? 0);
  }
  protected override onHide(): void {
    this.keepChoice();
  }
}
