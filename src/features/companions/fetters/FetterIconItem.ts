/*
 * Shows the picture, name and quality of a bond, and opens its upgrade window on a tap. The icon
 * is visible only while the bond feature is open: `update` sets this when data arrives, and
 * `command` sets it again when the feature opens or closes.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { FETTERS, Red } from './FetterCon';
import type { FetterInfo } from './FetterInfo';
import type { FetterIconItemSkin } from './skins';

export interface FetterIconItem extends PartsOf<typeof FetterIconItemSkin> {}

/** Icon of a bond, on the page of a companion that belongs to the bond. */
export class FetterIconItem extends ItemView<FetterInfo> {
  override commands = [Events.functionOpened, Events.functionClosed];

  protected override defaultSkin() {
    return findSkin('FetterIconItemSkin');
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', () => {
      if (NewFunction.isOpen(FETTERS, true)) UI.in.openUI('FetterUpgradeWindow', this.data);
    });
  }

  override update(): void {
    if (!this.data) return;
    this.qualityBg.source = `fetter_quality_${this.data.color}`;
    this.iconImg.source = this.data.icon;
    this.labelDisplay.text = this.data.name;
    // The keys are quality and ID, such as 5 and 1, so the icon follows the red point of this bond
    // alone.
    this.bindItem(this, Red.CHAIN, this.data.redKeys);
    this.#follow();
  }

  #follow(): void {
    show(this, NewFunction.isOpen(FETTERS));
  }

  override command(...[, func]: Heard<this>): void {
    // The events are raised for other features too; those are ignored.
    if (func.id === FETTERS) this.#follow();
  }
}

classes.register('FetterIconItem', FetterIconItem);
