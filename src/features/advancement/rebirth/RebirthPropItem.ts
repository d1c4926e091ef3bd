import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { pauseTaps, runFor } from '#platform/core/remote/answers';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { RebirthCon } from './RebirthCon';
import type { RebirthPropSlotInfo } from './RebirthPropSlotInfo';
import type { RebirthPropItemSkin } from './skins';

export interface RebirthPropItem extends PartsOf<typeof RebirthPropItemSkin> {}

/** Row of an attribute slot, with its level and its lock. */
export class RebirthPropItem extends ItemView<RebirthPropSlotInfo | undefined> {
  override commands = [Events.rebirthLoaded, Events.rebirthAttributeLocked];

  protected override defaultSkin() {
    return findSkin('RebirthPropItemSkin');
  }

  protected override initUI(): void {
    this.bar.slideDuration = 0;
    if (this.bar.labelDisplay) this.bar.labelDisplay.visible = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.checkBox, () => {
      if (!this.data) return;
      const { parent, slotId, isLock } = this.data;
      const { selected } = this.checkBox;
      // Undoes the tap on the check box. The check box changes when the server has answered, and then ignores taps for a
      // moment. Otherwise a player who taps twice because the server is slow would unlock the attribute again.
      this.checkBox.selected = isLock;
      runFor(this, () => {
        pauseTaps();
        RebirthCon.in?.reincarnationLock(parent.slotId, slotId, selected);
      });
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.propNameTxt.text = data.displayPropNameStr;
    this.propValueTxt.text = `+${data.curAttValue}`;
    this.bar.minimum = 0;
    this.bar.maximum = data.maxIndexValue;
    this.bar.value = data.indexValue;
    this.checkBox.selected = data.isLock;
  }

  override command(...[code, event]: Heard<this>): void {
    const { data } = this;
    if (!data) return;
    if (code === Events.rebirthLoaded) this.update();
    else if (event.slotId === data.parent.slotId && event.propSlotId === data.slotId)
      this.checkBox.selected = data.isLock;
  }
}

classes.register('RebirthPropItem', RebirthPropItem);
