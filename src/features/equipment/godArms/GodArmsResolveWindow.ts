/*
 * Adapts the general resolve window and its rows to god equipment by choosing the item kind, the
 * parameter for the sources and the request to send.
 */
import { EquipKind } from '#data/itemKinds';
import { classes } from '#platform/core/classes';
import type { Label } from '#platform/kit/Label';
import type { Item } from '#player/items/Item';
import { ResolveRow } from '#player/resolving/ResolveRow';
import { ResolveWindow } from '#player/resolving/ResolveWindow';
import { GodEquipCon } from './GodEquipCon';

export class GodArmsResolveWindow extends ResolveWindow {
  static override skin = 'GodArmsResolveWindowSkin';
  override centerOffsetV = 0;
  protected override readonly subType = EquipKind.GOD;
  protected override readonly sourcesParam = 'GOD_EQUIP_GET_WAY_LIST';
}

export class GodArmsResolveWindowItem extends ResolveRow {
  static override skin = 'GodArmsResolveWindowItemSkin';
  /**
   * `declare` makes this a type only, so no field is created that could overwrite the part
   * supplied by the skin.
   */
  declare readonly lvTxt: Label;

  override update(): void {
    super.update();
    if (this.data) this.lvTxt.text = this.data.equipConditionLevel;
  }

  /**
   * The request takes a list, so the single item of the row is wrapped in one.
   */
  protected override resolve(item: Item): void {
    GodEquipCon.in?.godEquipResolve([item]);
  }
}

classes.register('GodArmsResolveWindow', GodArmsResolveWindow);
classes.register('GodArmsResolveWindowItem', GodArmsResolveWindowItem);
