/*
 * Fills a dialog with the feature that is passed as its parameters, as `FuncView` does on a tap.
 * The button only closes the window.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { FuncInfo } from './FuncInfo';
import type { FuncWindowSkin } from './skins';

export interface FuncWindow extends PartsOf<typeof FuncWindowSkin> {}

/** Window that describes the next game feature and the condition for opening it. */
export class FuncWindow extends DialogView<FuncInfo> {
  static override skin = 'FuncWindowSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, this.close);
  }

  override update(): void {
    const info = this.params;
    // Without parameters, the controls keep their content.
    if (!info) return;
    this.nameTxt.text = Msg.getPHE('sys_open_new_function', info.name);
    // The condition is formatted and set as markup here, whereas `FuncPreItem` and `FuncView` set
    // the same field as plain text.
    this.conditionTxt.markup = PHE.format(info.unOpenShowDes);
    this.descTxt.runs = info.story;
    this.updateImage(this.curIcon, ConstD.getOpenFunctionIcon(String(info.icon)));
    this.updateImage(this.titleIcon, ConstD.getOpenFunctionIcon(info.titleRes));
  }
}

classes.register('com.FuncWindow', FuncWindow);
