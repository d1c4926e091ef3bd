/*
 * Shows the icon and title picture of the game feature behind a source record, and opens that
 * source on a tap. `update` hides the whole icon if the feature has no row.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { functionOf, openSource } from '../purchases/sources';
import type { TipFuncIconSkin } from './skins';

const TIP = 'ItemEquipTip';

export interface TipFuncIcon extends PartsOf<typeof TipFuncIconSkin> {}

/** Icon of a game feature in which the player can obtain the equipment. */
export class TipFuncIcon extends ItemView<Loaded<'ResSourceData'>> {
  static override skin = 'TipFuncIconSkin';

  protected override addUI(): void {
    super.addUI();
    // The arrow function reads `data` at the time of the tap, so a view that has received another
    // record opens the new source.
    this.onTap(this, () => openSource(this.data, TIP));
  }

  override update(): void {
    if (!this.data) return;
    // A source without a function is looked up as 0.
    const row = Data.getItem('OpenFunctionData', functionOf(this.data.functionId) ?? 0);
    show(this, !!row);
    this.updateImage(this.icon, row && ConstD.getOpenFunctionIcon(String(row.icon ?? '')));
    this.updateImage(this.title, row && ConstD.getOpenFunctionIcon(row.titleRes));
  }
}

classes.register('TipFuncIcon', TipFuncIcon);
