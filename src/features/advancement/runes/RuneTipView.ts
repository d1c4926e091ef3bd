/*
 * Fills the parts that all rune tips share. Subclasses choose the skin, take the rune out of their
 * own params and call showRune from update.
 */
import type { PartsOf } from '#platform/kit/skin';
import type { RuneItem } from '#player/items/RuneItem';
import { DialogView } from '#ui/DialogView';
import { styled } from '#ui/widgets/attributes/styled';
import type { RuneWearTipsViewSkin } from './skins';

/** Style ID of the attributes. */
const STYLE = 49;

/**
 * The wear button is left out because the skin of RuneUseTipView has the same header parts but no
 * such button.
 */
export interface RuneTipView
  extends Omit<PartsOf<typeof RuneWearTipsViewSkin>, 'panelBottomView' | 'wearBtn'> {}

/** Base class of rune tips, with name and attributes. */
export abstract class RuneTipView<P = any> extends DialogView<P> {
  override autoClose = true;

  protected showRune(rune: RuneItem): void {
    this.goodsItem.data = rune;
    this.panelBottomView.title = rune.itemTipsColorName;
    this.typeTxt.text = rune.typeText;
    this.qualityTxt.text = rune.gradeText;
    this.powerNumView.text = Math.floor(rune.ability);
    this.numDesc.text = rune.numDesc;
    this.propList.collection = styled(rune.getTotalBaseAtts(), STYLE);
  }
}
