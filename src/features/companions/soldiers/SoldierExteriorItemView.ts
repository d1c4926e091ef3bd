/*
 * Adapts one soldier exterior to the shared exterior row by supplying its activation item and
 * power, the key of its red point, and the request that changes what the soldier wears.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { ExteriorItemView } from '#ui/widgets/exteriors/ExteriorItemView';
import { SoldierCon } from './SoldierCon';
import type { SoldierExteriorInfo } from './SoldierExteriorInfo';

export class SoldierExteriorItemView extends ExteriorItemView<SoldierExteriorInfo> {
  override commands = [Events.soldierExteriorWorn];

  protected override activationOf({ activationItem: itemId, activateAbility: power }: SoldierExteriorInfo) {
    return { itemId, power };
  }
  /**
   * `type` is 0 until `SoldierExteriorStackView` sets it on the exterior while listing.
   */
  protected override redOf({ type = 0, soldierId, id }: SoldierExteriorInfo) {
    return [type, soldierId, id] as const;
  }
  protected override wear({ soldierId, id }: SoldierExteriorInfo, isOn: boolean): void {
    // Taking off sends 0 as the worn ID and passes the removed exterior separately.
    if (isOn) SoldierCon.in?.reqChangeSoldierFashion(soldierId, id);
    else SoldierCon.in?.reqChangeSoldierFashion(soldierId, 0, id);
  }
}

classes.register('SoldierExteriorItemView', SoldierExteriorItemView);
