/*
 * Fills the window once per `update` from `TitleCon`: total power, merged attributes of the active
 * titles and the effect of the worn one. It registers no commands of its own, so a later change
 * appears with the next `update`.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { styled } from '#ui/widgets/attributes/styled';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { TitleInfoWindowSkin } from './skins';
import { TitleCon } from './TitleCon';

/** Style ID of the attributes. */
const STYLE = 41;

export interface TitleInfoWindow extends PartsOf<typeof TitleInfoWindowSkin> {}

/** Window with the worn title and the attributes of all active titles. */
export class TitleInfoWindow extends DialogView {
  static override skin = 'TitleInfoWindowSkin';
  readonly #effect = new EffectSlot();

  override update(): void {
    const titles = TitleCon.in;
    if (!titles) return;
    this.powerTxt.text = String(Math.floor(titles.titleTotalAblity));
    this.propList.collection = styled(titles.titleTotalProp, STYLE);
    const worn = titles.getTitleInfoById(Player.in?.titleId ?? 0);
    // Without a worn title, or with one that has no effect, the folder is empty. The action name
    // is then empty too, so that `show` gets no action without a folder.
    const folder = worn?.effectRes ? ConstD.getSkillEffectUrl(worn.effectRes) : '';
    this.#effect.show(this.titleEffectContainer, folder, folder && worn?.effectActionName);
  }

  protected override removeUI(): void {
    this.#effect.dispose();
  }
}

classes.register('TitleInfoWindow', TitleInfoWindow);
