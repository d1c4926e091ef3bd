/*
 * Adapts the general exterior cell to the avatar's weapons and fashions: it supplies the
 * activation item, power and red point, and passes taps on to `AvatarTrain`.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { ExteriorData } from '#player/growth/ExteriorData';
import { Player } from '#player/Player';
import { ExteriorItemView } from '#ui/widgets/exteriors/ExteriorItemView';
import { ExteriorType } from './AvatarTrain';

/** Red point codes of the cells, by exterior type. */
const RED: Readonly<Record<number, number>> = {
  [ExteriorType.WEAPON]: 31_402,
  [ExteriorType.FASHION]: 31_403,
};

export class AvatarExteriorItemView extends ExteriorItemView<ExteriorData> {
  override commands = [Events.fashionWorn];

  protected override activationOf({ activationItem: itemId, activeAbility: power }: ExteriorData) {
    return { itemId, power };
  }
  /**
   * Types without an entry in `RED`, such as spirits, get code 0.
   */
  protected override redOf({ type, id }: ExteriorData) {
    return [RED[type] ?? 0, id] as const;
  }
  /**
   * To take an exterior off, the request carries ID 0. The real ID goes last and is only
   * remembered as `curExteriorId`.
   */
  protected override wear({ id, type }: ExteriorData, isOn: boolean): void {
    const training = Player.in?.avatarTrain;
    if (isOn) training?.reqUpBattleFashion(id, type);
    else training?.reqUpBattleFashion(0, type, id);
  }
}

classes.register('AvatarExteriorItemView', AvatarExteriorItemView);
