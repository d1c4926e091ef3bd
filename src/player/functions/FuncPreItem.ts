/*
 * Shows one game feature as a row of the announcement list. `update` copies the feature's data
 * into the controls of the skin and picks the look for a closed or an open feature, while a tap on
 * the button follows the feature's link and closes the list.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';
import type { FuncInfo } from './FuncInfo';
import { NewFunction } from './NewFunction';
import type { FuncPreItemSkin } from './skins';

export interface FuncPreItem extends PartsOf<typeof FuncPreItemSkin> {}

/** Game feature in the list of `FuncPreView`. */
export class FuncPreItem extends ItemView<FuncInfo> {
  static override skin = 'FuncPreItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, this.onGoBtnTap);
  }

  override update(): void {
    const info = this.data;
    if (!info) return;
    this.updateImage(this.icon, ConstD.getOpenFunctionIcon(String(info.icon)));
    this.updateImage(this.title, ConstD.getOpenFunctionIcon(info.titleRes));
    this.descTxt.runs = info.story;
    this.conditionTxt.text = info.unOpenShowDes;
    // Both names are keys of `states` in `FuncPreItemSkin`, so they must be changed together.
    this.currentState = NewFunction.isOpen(info.id) ? 'unlock' : 'lock';
  }

  onGoBtnTap(): void {
    const { linkType, linkProcess } = this.data;
    // A `linkProcess` of 0 or an empty text counts as missing too. The list then stays open.
    if (!linkType || !linkProcess) return;
    LinkUtils.openTypeLink(linkType, linkProcess);
    UI.in.closeUI('FUNC_PRE_VIEW');
  }
}

classes.register('com.FuncPreItem', FuncPreItem);
