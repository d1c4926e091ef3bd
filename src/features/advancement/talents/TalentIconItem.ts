/*
 * Shows a talent and opens its details on tap. Which red point is bound depends on redPointOf: the
 * base class asks the talent, while TalentIconItem2 uses the same code for each talent.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import type { TalentIconItemSkin } from './skins';
import { Red } from './TalentCon';
import type { TalentInfo } from './TalentInfo';

export interface TalentIconItem extends PartsOf<typeof TalentIconItemSkin> {}

/** Icon of a talent with its level. A tap opens the details. */
export class TalentIconItem extends ItemView<TalentInfo | undefined> {
  /**
   * Set to false where a tap shouldn't open the details, as in TalentDetailsView itself.
   */
  showTip = true;

  protected override defaultSkin() {
    return findSkin('TalentIconItemSkin');
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', this.#openDetails);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.updateImage(this.iconImg, data.icon);
    this.nameTxt.text = data.name;
    this.levelTxt.text = Msg.getPHE('common_level_desc_1', data.level);
    this.lockGrp.visible = !data.isActive;
    const code = this.redPointOf(data);
    // Icons can be given another talent, so a point that no longer applies has to be unbound. The
    // talent ID is the argument of the check.
    if (code) this.bindItem(this, code, [data.id]);
    else this.unbindItem(this);
  }

  protected redPointOf(talent: TalentInfo): number | undefined {
    return talent.redPointType;
  }

  #openDetails(): void {
    if (this.showTip && this.data) UI.in.openUI('TalentDetailsView', this.data);
  }
}

/** Icon with a red point while the talent can be upgraded. */
export class TalentIconItem2 extends TalentIconItem {
  /**
   * Leads to the TALENT check in TalentCon, which reads canUpLevel of the talent.
   */
  protected override redPointOf(): number {
    return Red.TALENT;
  }
}

classes.register('TalentIconItem', TalentIconItem);
classes.register('TalentIconItem2', TalentIconItem2);
