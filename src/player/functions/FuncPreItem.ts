import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import type { FuncInfo } from './FuncInfo';
import { NewFunction } from './NewFunction';
import type { FuncPreItemSkin } from './skins';

export interface FuncPreItem extends PartsOf<typeof FuncPreItemSkin> {}

export class FuncPreItem extends ItemView<FuncInfo> {
  static override skin = 'FuncPreItemSkin';
  override commands = [Events.functionOpened];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, this.onGoBtnTap);
  }

  override update(): void {
    super.update();
    const info = this.data;
    if (!info) return;
    this.updateImage(this.icon, ConstD.getOpenFunctionIcon(String(info.icon)));
    this.updateImage(this.title, ConstD.getOpenFunctionIcon(info.titleRes));
    this.descTxt.runs = info.story;
    this.conditionTxt.text = info.unOpenShowDes;
    this.currentState = NewFunction.isOpen(info.id) ? 'unlock' : 'lock';
    show(this.goBtn, !!info.linkType && !!info.linkProcess);
  }

  override command(): void {
    this.update();
  }

  onGoBtnTap(): void {
    const { linkType, linkProcess } = this.data;
    if (!linkType || !linkProcess) return;
    use('LinkUtils')?.openTypeLink(linkType, linkProcess);
    use('UI')?.closeUI('FUNC_PRE_VIEW');
  }
}

classes.register('com.FuncPreItem', FuncPreItem);
