/*
 * Feeds the generic compose page with the spirit's data. `row` hands the page its grades, the
 * lowest worn piece, the lines for a target piece and the compose request, while `command` sorts
 * incoming events to the page's handlers. The data is looked up through `SpiritCon.in` at the time
 * of each call, so nothing here holds on to an old spirit. Without a `SpiritCon`, the lookups give
 * undefined or an empty list.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Equip, SpiritEquip } from '#player/items/index';
import { ComposePage, type ComposeRow } from '../compose/ComposePage';
import { ComposePieceItem } from '../compose/ComposePieceItem';
import { Red, SpiritCon } from './SpiritCon';
import type { SpiritCpsSlotInfo } from './SpiritCpsSysInfo';

const spirit = () => SpiritCon.in?.sysInfo.defaultInfo;

export class SpiritCpsSlotItem extends ComposePieceItem {
  protected override wornIn(slotId: number): Equip | undefined {
    return spirit()?.getSlotInfoById(slotId)?.spiritEquip;
  }
}

/** Page on which the player composes the spirit's equipment. */
export class SpiritComposeStackView extends ComposePage<SpiritCpsSlotInfo> {
  static override skin = 'SpiritComposeStackViewSkin';
  override commands = [Events.spiritEquipWorn, Events.spiritEquipComposed, Events.itemsChanged];
  protected override readonly row: ComposeRow<SpiritCpsSlotInfo> = {
    grades: () => SpiritCon.in?.cpsSysInfo,
    lowestWorn: () => spirit()?.minEquiped,
    red: Red.COMPOSE,
    // A slot that isn't found counts as `awardLv` 0, the value for no reward received.
    linesOf: ({ slotId }, target) =>
      SpiritCon.in?.cpsSysInfo.getTempSlotInfoArr(
        target as SpiritEquip,
        spirit()?.getSlotInfoById(slotId)?.awardLv ?? 0,
      ) ?? [],
    compose: (slotId, grade) => SpiritCon.in?.reqSynthEquip(slotId, grade),
  };

  protected override initUI(): void {
    this.itemList.itemRenderer = 'SpiritCpsSlotItem';
    this.propList.itemRenderer = 'SpiritSpecialPropItem';
  }

  /**
   * After the first two codes, only `spiritEquipWorn` is left. It names the spirits concerned in
   * `idArr`, so the page ignores changes to other spirits.
   */
  override command(...[code, event]: Heard<this>): void {
    if (code === Events.itemsChanged) this.onItems(event.itemIds);
    else if (code === Events.spiritEquipComposed) this.onComposed(event.slotId);
    else if (event.idArr.includes(spirit()?.id ?? 0)) this.onSlot(event.slotId);
  }
}

classes.register('SpiritCpsSlotItem', SpiritCpsSlotItem);
classes.register('SpiritComposeStackView', SpiritComposeStackView);
