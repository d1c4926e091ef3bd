import { classes } from '#platform/core/classes';
import type { List } from '#platform/kit/List';
import type { View } from '#ui/View';
import { SpiritCon } from './SpiritCon';
import type { SpiritInfo } from './SpiritInfo';
import type { SpiritSlotInfo } from './SpiritSlotInfo';
import { SpiritSlotItem } from './SpiritSlotItem';
import type { SpiritSlotEvent } from './SpiritStepInfo';

/** Cell of a slot in a list. A tap selects the slot and doesn't open a tip. */
export class SpiritSlotItem2 extends SpiritSlotItem {
  override showTip = false;
}

interface Host extends Pick<View, 'isReady' | 'addL'> {
  readonly slotList: List;
}

/** List of the spirit's slots on a page. Also stores which slot is selected. */
export class SpiritSlotList {
  #wantedId = 0;

  constructor(
    private readonly host: Host,
    /** Code of the red points on the cells. */
    private readonly red: number,
    private readonly onSelected: () => void,
  ) {}

  get spirit(): SpiritInfo | undefined {
    return SpiritCon.in?.sysInfo.defaultInfo;
  }
  get selected(): SpiritSlotInfo | undefined {
    return this.host.slotList.selectedItem as SpiritSlotInfo | undefined;
  }

  /** Selects a slot, or remembers it until the page is ready. 0 stands for no slot. */
  want(slotId: number): void {
    this.#wantedId = slotId;
    const slot = this.spirit?.getSlotInfoById(slotId);
    if (slot && this.host.isReady) this.#select(slot);
  }

  /** Registers the listeners. Must be called from `addUI` of the page. */
  open(): void {
    this.#wantedId = 0;
    this.host.addL(this.host.slotList, 'change', this.onSelected);
  }

  /** Shows all slots. Selects the slot that was passed to `want`, or else the first slot with equipment. */
  show(): void {
    const { spirit, red } = this;
    const slots = spirit?.slotInfoArr ?? [];
    for (const slot of slots) slot.redType = red;
    this.host.slotList.collection = [...slots];
    this.#select(spirit?.getSlotInfoById(this.#wantedId) ?? spirit?.slotInfoEquipedArr[0]);
  }

  #select(slot: SpiritSlotInfo | undefined): void {
    this.host.slotList.selectedIndex = slot ? (this.spirit?.slotInfoArr.indexOf(slot) ?? -1) : -1;
    this.onSelected();
  }

  /** Updates the cell of the slot that has changed. Returns true if this slot is selected. */
  onChange({ idArr, slotId }: SpiritSlotEvent): boolean {
    const { spirit } = this;
    const slot = spirit && idArr.includes(spirit.id) ? spirit.getSlotInfoById(slotId) : undefined;
    if (!slot) return false;
    this.host.slotList.collection?.refreshItem(slot);
    if (!this.selected) this.#select(slot);
    return this.selected === slot;
  }

  flash(): void {
    const { slotList } = this.host;
    (slotList.rendererAt(slotList.selectedIndex) as SpiritSlotItem | undefined)?.flash();
  }
}

classes.register('SpiritSlotItem2', SpiritSlotItem2);
