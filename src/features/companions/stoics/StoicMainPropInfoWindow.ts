/*
 * Lists the attributes of the stoic that is passed as the window's parameter, together with its
 * name, level, power and figure. `update` fills everything in one pass, and `removeUI` releases
 * the figure. The stoic need not be the player's own, because nothing is read from the controller.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { PropGrpInfo } from '#ui/widgets/attributes/PropGrpInfo';
import { styled } from '#ui/widgets/attributes/styled';
import { StoicFigure } from './StoicFigure';
import type { StoicInfo } from './StoicInfo';
import type { StoicMainPropInfoWindowSkin } from './skins';

/** Style ID of the attribute lines. */
const LINE = 45;

export interface StoicMainPropInfoWindow extends PartsOf<typeof StoicMainPropInfoWindowSkin> {}

/** Window with all attributes of a stoic. It isn't updated while it is open. */
export class StoicMainPropInfoWindow extends DialogView<StoicInfo> {
  static override skin = 'StoicMainPropInfoWindowSkin';
  override modal = false;
  readonly #figure = new StoicFigure();

  override update(): void {
    const { params: stoic } = this;
    if (!stoic) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    this.nameTxt.text = stoic.name;
    this.lvTxt.text = Msg.getPHE('common_grade_desc_2', stoic.level);
    this.powerNumView.text = Math.round(stoic.ability);
    // Takes the row of the chosen look, which may belong to a lower level than the one shown in
    // `lvTxt`.
    this.#figure.show(this, stoic.getLevelInfoByLevel(stoic.showImgId));
    const { curAtts } = stoic;
    const title = Msg.getPHE('common_prop_group_title_1');
    // Without attributes the list stays empty, rather than showing a title with no lines below it.
    const groups = curAtts.length ? [new PropGrpInfo(title, styled(curAtts, LINE))] : [];
    this.propList.collection = groups;
  }

  protected override removeUI(): void {
    this.#figure.dispose(this);
  }
}

classes.register('StoicMainPropInfoWindow', StoicMainPropInfoWindow);
