/*
 * Shows the figure, name, quality, power and attributes of a soldier in a dialog. `isLookActive`
 * chooses between two modes: the common level with the current power, or the skills with the power
 * on activation. `update` fills all parts from the parameters, and `removeUI` releases the figure.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { PropGrpInfo } from '#ui/widgets/attributes/PropGrpInfo';
import { styled } from '#ui/widgets/attributes/styled';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import type { SoldierInfo } from './SoldierInfo';
import type { SoldierMainPropInfoWindowSkin } from './skins';

/** Style ID of the attribute lines. */
const LINE = 45;

interface Params {
  readonly soldierInfo: SoldierInfo;
  /** Whether to show the skills and the activation power. Used for soldiers that the player can try for free. */
  readonly isLookActive?: boolean;
}

type Parts = PartsOf<typeof SoldierMainPropInfoWindowSkin>;
/**
 * Merges with the class of the same name, so that the skin's parts are typed as its members. It
 * adds nothing at run time.
 */
export interface SoldierMainPropInfoWindow extends Parts {}

/** Window with all attributes of a soldier. */
export class SoldierMainPropInfoWindow extends DialogView<Params> {
  static override skin = 'SoldierMainPropInfoWindowSkin';
  readonly #figure = new FigureSlot();

  override update(): void {
    const { soldierInfo: soldier, isLookActive = false } = this.params ?? {};
    // Without parameters the window leaves its parts untouched.
    if (!soldier) return;
    const { curAtts, skillModuleInfo } = soldier;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    show(this.lvTxt, !isLookActive);
    show(this.skillGrp, isLookActive);
    this.nameTxt.text = soldier.name;
    this.lvTxt.text = Msg.getPHE('common_level_desc', soldier.sysInfo.levelInfo.level);
    this.powerNumView.text = Math.round(isLookActive ? soldier.activateAbility : soldier.ability);
    this.qualityView.quality = soldier.quality;
    // Uses the soldier's own figure, even if an exterior is worn.
    this.#figure.show(this.soldierEffectContainer, soldier.effectRes, soldier.effectActionName);
    // An empty `curAtts` also falls back to the activation attributes, which come from a temporary
    // star info at level 1. So the list isn't left blank for a soldier without current attributes.
    const atts = !isLookActive && curAtts.length ? curAtts : soldier.aictivateProp;
    const title = Msg.getPHE('common_prop_group_title_1');
    this.propList.collection = [new PropGrpInfo(title, styled(atts, LINE))];
    // The empty list clears skills from an earlier update in the other mode.
    this.skillList.collection = isLookActive ? [...skillModuleInfo.skillInfoArr] : [];
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

classes.register('SoldierMainPropInfoWindow', SoldierMainPropInfoWindow);
