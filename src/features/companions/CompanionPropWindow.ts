/*
 * Fills a window with the name, level, power, quality, figure and attributes of the companion that
 * was passed as `params`. Subclasses supply only the figure: `update` calls `showFigure`, and
 * `removeUI` calls `disposeFigure` when the window's contents are removed.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { PropGrpInfo } from '#ui/widgets/attributes/PropGrpInfo';
import { styled } from '#ui/widgets/attributes/styled';
import type { CompanionInfo } from './CompanionInfo';
import type { PropWindowSkin } from './skins';

/** Style ID of the attribute lines. */
const LINE = 45;

/**
 * The base record has no `level`, so only companions that have one can be shown here.
 */
type Leveled = CompanionInfo & { readonly level: number };

// biome-ignore lint/correctness/noUnusedVariables: both declarations must have the same parameters
export interface CompanionPropWindow<R extends Leveled>
  extends Omit<PartsOf<typeof PropWindowSkin>, 'panelBottomView'> {}

/** Window with all attributes of a companion. */
export abstract class CompanionPropWindow<R extends Leveled> extends DialogView<R> {
  override modal = false;

  /**
   * Runs on each `update`, so an implementation must cope with a figure that is already there.
   */
  protected abstract showFigure(record: R): void;
  protected abstract disposeFigure(): void;

  override update(): void {
    const { params: record } = this;
    if (!record) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_4'));
    this.nameTxt.text = record.name;
    this.lvTxt.text = Msg.getPHE('common_level_desc', record.level);
    this.powerNumView.text = Math.round(record.ability);
    this.qualityView.quality = record.quality;
    this.showFigure(record);
    const { curAtts } = record;
    const title = Msg.getPHE('common_prop_group_title_1');
    // Without attributes the list gets no group at all, so that no title stands above an empty
    // space.
    this.propList.collection = curAtts.length ? [new PropGrpInfo(title, styled(curAtts, LINE))] : [];
  }

  protected override removeUI(): void {
    this.disposeFigure();
  }
}
