/*
 * Draws one boss in the list of the main window from its SpecialBossInfo. It keeps no state of its
 * own, so a change of the boss shows once the list refreshes the cell.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { SpecialBossInfo } from './SpecialBossInfo';
import type { SpecialBossItemSkin } from './skins';

const RED = 14_301;

export interface SpecialBossItem extends PartsOf<typeof SpecialBossItemSkin> {}

/** Cell of a special boss. */
export class SpecialBossItem extends ItemView<SpecialBossInfo> {
  static override skin = 'SpecialBossItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.updateImage(this.headImg, ConstD.getBossIconUrl(data.headPicId));
    this.nameTxt.text = data.bossName;
    // These names are states of SpecialBossStateSkin. A lock takes precedence over today's
    // victory.
    const unlockedState = data.isKilled ? 'killed' : 'canChallenge';
    this.stateImg.currentState = data.isUnlock ? unlockedState : 'lock';
    this.cardImg.visible = data.monthCard;
    this.bindItem(this, RED, [data.type, data.id]);
  }
}

classes.register('SpecialBossItem', SpecialBossItem);
