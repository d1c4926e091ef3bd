/*
 * Presents an item together with the animated figure of its companion, and offers a button that
 * leads to the place of activation. The item arrives as the window's parameter, and the companion
 * is looked up from the item's ID whenever it is needed. Adding and removing the window must stay
 * paired, because both change the count of special windows.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { RenderUtils } from '#platform/views/RenderUtils';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import type { Item } from '../items/Item';
import { Player } from '../Player';
import type { FuncNewItemWindowSkin } from './skins';
import { countSpecialWindow } from './specialWindows';

/** Window and tab in which a companion is activated, by the sub-type of the item that activates it. */
const WINDOWS: Readonly<Record<number, readonly [view: string, tab: number]>> = {
  31: ['RoleView', 3],
  32: ['SoldierMainView', 0],
};

export interface FuncNewItemWindow extends PartsOf<typeof FuncNewItemWindowSkin> {}

/** Window that shows a new item for activating a companion. */
export class FuncNewItemWindow extends DialogView<Item> {
  static override skin = 'FuncNewItemWindowSkin';
  override autoClose = true;
  #figure: ReturnType<typeof RenderUtils.playAnimatorUrl> = undefined;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, this.onTapGo);
    this.onTap(this.closeBtn, this.close);
    this.regUI(this, 'QWJHJM');
    this.regUI(this.goBtn, 'QWJHJM-QWAN');
    this.regGuide('FuncNewItemWindow.onTapGo', this.onTapGo);
    countSpecialWindow(1);
  }

  override update(): void {
    const item = this.params;
    if (!item) return;
    // Without a companion, `effectRes` is undefined, and a figure left from an earlier item is
    // unloaded.
    const { effectRes, effectActionName } = this.#companion ?? {};
    if (effectRes) {
      // The previous figure is passed in and the result replaces it, so that later updates and
      // `removeUI` work on the current one.
      this.#figure = RenderUtils.playAnimatorUrl(
        this.container,
        this.#figure,
        effectRes,
        effectRes,
        effectActionName,
        ConstD.getAnimatorUrl(),
        true,
      );
    } else this.#figure?.unload();
    this.goodsItem.data = item;
    this.descTxt.markup = Msg.getPHE('hero_get_item_to_activate', item.itemColorName);
  }

  onTapGo(): void {
    // For `subType` 31 and a companion with the ID 7, this opens `RoleView` with the parameter
    // `3,7`. A sub-type without a row only closes this window.
    const [view, tab] = WINDOWS[this.params?.subType ?? 0] ?? [];
    if (view) UI.in.openUI(view, `${tab},${this.#companion?.id}`);
    this.close();
  }

  protected override removeUI(): void {
    this.#figure?.destroy();
    this.#figure = undefined;
    countSpecialWindow(-1);
  }

  get #companion(): any {
    return Player.in?.assistController?.getInfoByItemId(this.params?.id);
  }
}

classes.register('com.FuncNewItemWindow', FuncNewItemWindow);
