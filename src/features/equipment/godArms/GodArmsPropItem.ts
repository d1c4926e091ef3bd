import { Data } from '#data/Data';
import { PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { GodEquipPropSlotInfo } from './GodEquipPropSlotInfo';
import type { GodArmsPropItemSkin } from './skins';

/** Length of the full bar, in percent. */
const FULL = 100;
// Durations in milliseconds for a gain of 100 percent. `RISE_MS`: the bar grows. `FADE_MS`: the gained value fades in
// or out.
const RISE_MS = 1000;
const FADE_MS = 5000;

export interface GodArmsPropItem extends PartsOf<typeof GodArmsPropItemSkin> {}

/** Row with an attribute of a slot. A bar shows how far the attribute has been refined. */
export class GodArmsPropItem extends ItemView<GodEquipPropSlotInfo | undefined> {
  static override skin = 'GodArmsPropItemSkin';
  override commands = [Events.godAttributeGrew];

  protected override initUI(): void {
    this.bar.slideDuration = 0;
    this.bar.maximum = FULL;
    if (this.bar.labelDisplay) this.bar.labelDisplay.visible = false;
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.#stop();
    const { cname = '' } = Data.getOppProp(data.curIndexCfg?.attName ?? '') ?? {};
    this.curPropNameTxt.text = `${cname}：`;
    this.#showValue();
    this.bar.value = data.percent * FULL;
  }

  #showValue(): void {
    const [{ name, value } = { name: '', value: 0 }] = this.data?.curAtts ?? [];
    this.curValueTxt.text = PropUtils.getCeilValueString(value, name);
  }

  override command(...[, { slotId, propSlotId, DValue = 0 }]: Heard<this>): void {
    const { data } = this;
    const isOther = (slotId && slotId !== data?.parent.slotId) || (propSlotId && propSlotId !== data?.slotId);
    if (!data || isOther) return;
    this.#rise(DValue, data.percent * FULL);
    this.#showValue();
  }

  #rise(gain: number, target: number): void {
    this.#stop();
    const { bar, numAddGrp } = this;
    const share = (target - bar.shownValue) / FULL;
    this.numAddTxt.text = gain;
    numAddGrp.visible = true;
    numAddGrp.alpha = 0;
    // Animates `shownValue`, because setting `value` would stop the animation.
    Tween.on(bar).to({ shownValue: target }, share * RISE_MS);
    Tween.on(numAddGrp)
      .to({ alpha: 1 }, share * FADE_MS)
      .to({ alpha: 0 }, share * FADE_MS)
      .call(() => this.#stop());
  }

  #stop(): void {
    Tween.stop(this.bar);
    Tween.stop(this.numAddGrp);
    this.numAddGrp.visible = false;
  }

  protected override removeUI(): void {
    this.#stop();
  }
}

classes.register('GodArmsPropItem', GodArmsPropItem);
