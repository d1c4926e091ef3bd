import type { TouchEvent } from '#platform/engine/events';
import type { Component } from '#platform/kit/Component';
import type { PartsOf } from '#platform/kit/skin';
import { getCostItem } from '#ui/common/costs';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import type { ShowEquipItemSkin } from './skins';

interface Wearable {
  readonly isActive: boolean;
  readonly isSelect: boolean;
}

// biome-ignore lint/correctness/noUnusedVariables: both declarations must have the same parameters
export interface ExteriorItemView<E extends Wearable> extends PartsOf<typeof ShowEquipItemSkin> {}

/** Row for an exterior, with one button to put it on and one to take it off. */
export abstract class ExteriorItemView<E extends Wearable> extends ItemView<E | undefined> {
  static override skin = 'ShowEquipItemSkin';

  /**
   * Returns the ID of the item that activates the exterior, and the power that the player gains by the activation.
   */
  protected abstract activationOf(exterior: E): { readonly itemId: number; readonly power: number };
  protected abstract redOf(exterior: E): readonly [code: number, ...keys: number[]];
  protected abstract wear(exterior: E, isOn: boolean): void;

  protected override addUI(): void {
    super.addUI();
    this.#onTap(this.showBtn, true);
    this.#onTap(this.unShowBtn, false);
  }

  /** Handles a tap on a button, and stops the event so that the row isn't selected. */
  #onTap(button: Component, isOn: boolean): void {
    this.onTap(button, (event: TouchEvent) => {
      event.stop();
      if (this.data) this.wear(this.data, isOn);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { isActive, isSelect } = data;
    const { itemId, power } = this.activationOf(data);
    this.showBtn.visible = isActive && !isSelect;
    this.unShowBtn.visible = isActive && isSelect;
    this.notActive.visible = this.powerLab.visible = !isActive;
    this.powerLab.text = isActive ? '' : FontMerge.getKey('ability_1', Math.round(power));
    const [code, ...keys] = this.redOf(data);
    this.bindItem(this, code, keys);
    const item = getCostItem(itemId);
    this.item.data = item;
    this.item.visible = !!item;
    this.itemNameTxt.markup = item?.itemColorName ?? '';
  }
}
