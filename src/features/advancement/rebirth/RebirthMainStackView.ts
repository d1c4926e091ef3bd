/*
 * Shows the player's rebirth grade beside the attributes, items and requirements of the next one.
 * The values come from `RebirthCon.in.sysInfo` and from the player, and `update` reads them again
 * each time, so the page keeps no copy. The two requirements, level and cultivation, have their
 * own methods, because they change between grades and then only their line needs a refresh. Taps
 * either ask `RebirthCon` for the next grade or open the window for exchanges.
 */
import { enoughColor } from '#data/ColorUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { styled } from '#ui/widgets/attributes/styled';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { RebirthCon, Red } from './RebirthCon';
import type { RebirthMainStackViewSkin } from './skins';

// Style IDs of the current and the next attributes.
const NOW = 40;
const NEXT = 41;

export interface RebirthMainStackView extends PartsOf<typeof RebirthMainStackViewSkin> {}

/** Page for the rebirth grade, with the attributes and requirements of the next grade. */
export class RebirthMainStackView extends StackViewBase {
  static override skin = 'RebirthMainStackViewSkin';
  /**
   * Each event listed here reaches `command`. The last two have a branch of their own there, and
   * the others refresh the whole page.
   */
  override commands = [
    Events.rebirthLoaded,
    Events.gradeChanged,
    Events.levelChanged,
    Events.cultivationValChanged,
  ];

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_3;
  }

  protected override addUI(): void {
    super.addUI();
    const { upGradeBtn, getLinkBtn } = this;
    // The button isn't disabled if a requirement is missing. `upGradeLv` checks again and tells
    // the player the reason.
    this.onTap(upGradeBtn, () => RebirthCon.in?.upGradeLv());
    this.onTap(getLinkBtn, () => UI.in.openUI('RebirthExchangeWindow'));
  }

  override update(): void {
    const info = RebirthCon.in?.sysInfo;
    // Without the controller there is nothing to show, and the page stays as it is.
    if (!info) return;
    // The names must match the states of the skin. At the highest grade there is no next grade to
    // show requirements for.
    this.currentState = info.isFullGrade ? 'fullLevel_state' : 'notFullLevel_state';
    this.curGradeTxt.text = Msg.getPHE('common_grade_desc', Player.in?.grade ?? 0);
    this.levelLimitedTxt.text = Msg.getPHE('rebirth_max_level', info.curGradeMaxLevel);
    // The ability can have a fraction, which is cut off for display: 1234.9 is shown as 1234.
    this.powerNumView.text = Math.floor(info.curGradeAbility);
    this.curPropList.collection = styled(info.curGradeAtts, NOW);
    this.nextPropList.collection = styled(info.nextGradeAtts, NEXT);
    this.itemList.collection = info.nextGradeDropItemArr;
    this.#showLevel();
    this.#showCultivation();
    this.bindItem(this.upGradeBtn, Red.GRADE);
    // The red point for exchanges is repeated on the button that leads to the exchange window.
    this.bindItem(this.getLinkBtn, Red.EXCHANGE);
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.levelChanged) this.#showLevel();
    else if (code === Events.cultivationValChanged) this.#showCultivation();
    else this.update();
  }

  /**
   * The defaults of 0 cover a missing player or controller. The colour follows the same comparison
   * as `upGradeLv`, so a level equal to the requirement counts as enough.
   */
  #showLevel(): void {
    const { curGradeNeedLevel: need = 0 } = RebirthCon.in?.sysInfo ?? {};
    const { level = 0 } = Player.in ?? {};
    this.curLevelTxt.markup = Msg.getPHE('rebirth_level_msg', enoughColor(level >= need), level, need);
  }
  #showCultivation(): void {
    // Despite its name, `curGradeNeedExp` is compared with the cultivation and not with the
    // experience. With 1200 cultivation and a need of 1500, the line gets the colour for "not
    // enough".
    const { curGradeNeedExp: need = 0 } = RebirthCon.in?.sysInfo ?? {};
    const { cultivationVal = 0 } = Player.in ?? {};
    this.needCulTxt.markup = Msg.getPHE(
      'rebirth_cul_msg',
      enoughColor(cultivationVal >= need),
      cultivationVal,
      need,
    );
  }
}

classes.register('RebirthMainStackView', RebirthMainStackView);
