/*
 * Draws one cell of the scramble map from a `ScrambleBossInfo` and opens the window about that
 * boss on a tap. The info object supplies name and power for both cases, held or not, so the cell
 * itself only chooses between two pictures. The events repeat the drawing with the same object,
 * whose contents have changed.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { headOf } from '#ui/widgets/icons/showHead';
import type { ScrambleBossInfo } from './ScrambleBossInfo';
import { BOSS_RED } from './ScrambleCon';
import type { BossScrambleItemViewSkin } from './skins';

export interface ScrambleBossItemView extends PartsOf<typeof BossScrambleItemViewSkin> {}

/** Cell on the map. It shows a boss, or the player who holds it. */
export class ScrambleBossItemView extends ItemView<ScrambleBossInfo> {
  static override skin = 'BossScrambleItemViewSkin';
  override commands = [
    Events.scrambleChanged,
    Events.scrambleFightStarted,
    Events.scrambleHolderChanged,
    Events.levelChanged,
  ];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.enterBtn, () => UI.in.openUI('ScrambleBossWindowView', this.data));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { isHeld, configData, serverData } = data;
    // `serverData` is empty until a holder is known, so the icon can be missing.
    const icon = serverData.ownerIcon ?? 0;
    this.headImg.visible = this.rim.visible = !isHeld;
    this.ownerIcon.visible = isHeld;
    if (isHeld) this.ownerIcon.setHeadIcon(headOf({ icon, avatarId: icon }));
    else this.updateImage(this.headImg, ConstD.getBossIconUrl(configData.headPicId));
    // Only one of the two pictures is visible, so both can get the filter without another check.
    // They are grey while the activity is closed.
    this.headImg.filters = this.ownerIcon.filters = data.isInCycle ? null : FiltersUtils.GRAY_FILTER;
    this.nameTxt.text = data.name;
    this.powerTxt.text = data.powerText;
    this.bindItem(this.enterBtn, BOSS_RED, [data.id]);
  }
}

classes.register('ScrambleBossItemView', ScrambleBossItemView);
