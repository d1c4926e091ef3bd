/*
 * Shows a title and one or two titled attribute lists that the caller passes as `params`. It reads
 * no game state, so the lists show what the caller supplied when opening the window. Without
 * `params`, nothing is filled in.
 */
import { type Prop, PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import type { HeroInfoTipsViewSkin } from './skins';

interface Params {
  readonly title: string;
  readonly firstTitle: string;
  readonly firstAtt: readonly Prop[];
  readonly secondTitle?: string;
  readonly secondAtt?: readonly Prop[];
}

/** Style ID of the attribute lines. */
const STYLE = 49;

export interface HeroInfoTipsView extends PartsOf<typeof HeroInfoTipsViewSkin> {}

/** Window with one or two lists of attributes. */
export class HeroInfoTipsView extends UIView<Params> {
  static override skin = 'HeroInfoTipsViewSkin';
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  override autoClose = true;

  override update(): void {
    if (!this.params) return;
    const { title, firstTitle, firstAtt, secondTitle = '', secondAtt } = this.params;
    // The skin state depends on whether a second list was passed, not on its length: an empty
    // array still selects state 1, and only a missing list selects state 2.
    this.currentState = secondAtt ? '1' : '2';
    this.panelBottomView.title = title;
    this.heroTxt.text = firstTitle;
    this.itemList1.collection = PropUtils.addListDataStyle(firstAtt, STYLE);
    this.allHeroTxt.text = secondTitle;
    this.itemList2.collection = PropUtils.addListDataStyle(secondAtt, STYLE);
  }
}

classes.register('HeroInfoTipsView', HeroInfoTipsView);
