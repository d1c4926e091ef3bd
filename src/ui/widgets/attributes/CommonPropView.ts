/*
 * Shows a list of attributes passed in by the caller, with an optional title and description.
 * `update` fills the parts of the skin from `params` and does nothing while there are none.
 */
import { PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import type { CommonPropViewSkin } from '../skins';
import type { PropRecord } from './PropItemBase';

interface CommonPropParams {
  readonly propArr: readonly PropRecord[];
  readonly title?: string;
  /** Text that the window shows besides the attributes, in markup. */
  readonly desc?: string;
}

/** Style of the attributes in `PropStyleFormAndStroke`. */
const STYLE = 49;

export interface CommonPropView extends PartsOf<typeof CommonPropViewSkin> {}

/** Window with a list of attributes. */
export class CommonPropView extends DialogView<CommonPropParams> {
  static override skin = 'CommonPropViewSkin';
  override autoClose = true;

  override update(): void {
    if (!this.params) return;
    const { propArr, title, desc } = this.params;
    // An empty description counts as none, so it selects the state `2` too.
    this.currentState = desc ? '1' : '2';
    // `||` rather than `??`, so that an empty title also falls back to the default one.
    this.panelBottomView.title = title || Msg.getContent('soldier_prop_window_title');
    this.descTxt.markup = desc ?? '';
    this.propList.collection = PropUtils.addListDataStyle(propArr, STYLE);
    // An empty list is valid: the text for that case then appears.
    show(this.emptyTxt, !propArr.length);
  }
}

classes.register('CommonPropView', CommonPropView);
