/*
 * Draws one boundary as an icon and picks the skin state that goes with it. New data sets the
 * image and asks for a new state, and `getCurrentState` then combines the data's `isUnlock` with
 * the `isShowLock` switch.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { PeriBoundarySlotInfo } from './PeriBoundarySlotInfo';
import type { PeriBoundarySlotItemSkin } from './skins';

export interface PeriBoundarySlotItem extends PartsOf<typeof PeriBoundarySlotItemSkin> {}

/** Icon of a peri's boundary (rank). */
export class PeriBoundarySlotItem extends ItemView<PeriBoundarySlotInfo> {
  #showsLock = true;

  protected override defaultSkin() {
    return findSkin('PeriBoundarySlotItemSkin');
  }

  /** Whether a boundary that the peri hasn't reached is shown with a lock. */
  get isShowLock(): boolean {
    return this.#showsLock;
  }
  set isShowLock(value: boolean) {
    if (value === this.#showsLock) return;
    this.#showsLock = value;
    this.invalidateState();
  }

  override update(): void {
    if (!this.data) return;
    this.invalidateState();
    this.iconImg.source = ConstD.getPeriBoundarySlotIconImg(this.data.curRes);
  }

  protected override getCurrentState(): string {
    // An item without data counts as locked while the lock is switched on. With the switch off,
    // the state is `unlock_state` even for a boundary that isn't reached.
    return this.#showsLock && !this.data?.isUnlock ? 'lock_state' : 'unlock_state';
  }
}

classes.register('PeriBoundarySlotItem', PeriBoundarySlotItem);
