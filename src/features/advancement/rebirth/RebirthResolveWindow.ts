import { Data } from '#data/Data';
import { classes, reach, use } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { REBIRTH_EQUIP } from './RebirthSlotInfo';
import type { RebirthResolveWindowSkin } from './skins';

export interface RebirthResolveWindow extends PartsOf<typeof RebirthResolveWindowSkin> {}

/** Equipment of former lives that nobody wears becomes material; and where there is more of it. */
export class RebirthResolveWindow extends DialogView {
  static override skin = 'RebirthResolveWindowSkin';

  constructor() {
    super();
    this.commands = ['c75'];
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.getWayList, 'itemTap', ({ data }: DisplayEvent<ItemTap<number>>) => {
      const { linkType, linkParam = '' } = Data.getItem('ResSourceData', data.item) ?? {};
      if (linkType && reach('LinkUtils')?.openTypeLink(linkType, linkParam)) UI.in.closeExcludeUI(linkParam);
    });
  }

  override update(): void {
    if (!this.isReady) return;
    super.update();
    this.#showItems();
    this.getWayList.collection = Data.getSystemParam('REBIRTH_EQUIP_GET_WAY_LIST') as never;
  }

  override command(_code: string, { itemIds = [] }: { itemIds?: readonly number[] } = {}): void {
    if (itemIds.some(id => Data.getItem('ItemData', id)?.subType === REBIRTH_EQUIP)) this.#showItems();
  }

  #showItems(): void {
    if (!this.isReady) return;
    const items = use('BagItems')?.getItemsBySubType(REBIRTH_EQUIP) ?? [];
    this.itemList.collection = items as never;
    this.noItemImg.visible = !items.length;
  }
}

classes.register('RebirthResolveWindow', RebirthResolveWindow);
declare module '#platform/core/classes' {
  interface Classes {
    RebirthResolveWindow: typeof RebirthResolveWindow;
  }
}
