/*
 * Shows one way to more equipment as an icon with a title, and takes the player there on a tap. An
 * update looks up the row of the function and hides the whole view if there is none. A tap reads
 * the same data again and chooses between the payment, the one-yuan view and a general link.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { classes, reach } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { show } from '../show';
import { FIRST_RECHARGE, functionOf, ONE_YUAN } from '../sources';
import type { TipFuncIconSkin } from './skins';

const TIP = 'ItemEquipTip';

export interface TipFuncIcon extends PartsOf<typeof TipFuncIconSkin> {}

/** A way to more equipment. */
export class TipFuncIcon extends ItemView<Loaded<'ResSourceData'>> {
  static override skin = 'TipFuncIconSkin';

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this);
    this.addL(this, 'tap', this.#onTap);
  }

  override update(): void {
    if (!this.isReady || !this.data) return;
    super.update();
    // If functionOf gives nothing, the row with id 0 is looked up. Without a row, both pictures
    // get undefined.
    const row = Data.getItem('OpenFunctionData', functionOf(this.data.functionId) ?? 0);
    show(this, !!row);
    this.updateImage(this.icon, row && ConstD.getOpenFunctionIcon(String(row.icon ?? '')));
    this.updateImage(this.title, row && ConstD.getOpenFunctionIcon(row.titleRes));
  }

  #onTap(): void {
    const { functionId = 0, linkType = 0, linkParam } = this.data;
    if (functionId === FIRST_RECHARGE) reach('PlatformUtils')?.openPay();
    else if (ONE_YUAN.includes(functionId)) reach('OneYuanCon')?.openLeastView();
    else {
      // The link gets the name of the tip, and the early return skips the closing below, which
      // serves the other two branches.
      reach('LinkUtils')?.openTypeLink(linkType, linkParam, [TIP]);
      return;
    }
    UI.in.closeUI(TIP);
  }
}

classes.register('TipFuncIcon', TipFuncIcon);
declare module '#platform/core/classes' {
  interface Classes {
    TipFuncIcon: typeof TipFuncIcon;
  }
}
