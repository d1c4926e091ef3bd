import { classes, use } from '#platform/core/classes';
import type { Item } from '#player/items/Item';
import { ResolveRow } from '#ui/widgets/resolving/ResolveRow';

export class RebirthResolveWindowItem extends ResolveRow {
  static override skin = 'RebirthResolveWindowItemSkin';

  protected override resolve(item: Item): void {
    use('RebirthCon')?.reincarnationResolve([item]);
  }

  protected override isBest(item: Item): boolean {
    const rebirth = use('RebirthCon');
    return !!rebirth?.sysInfo.slotInfoArr.some(slot => rebirth.checkSlotEquipCanChange(slot) === item);
  }
}

classes.register('RebirthResolveWindowItem', RebirthResolveWindowItem);
