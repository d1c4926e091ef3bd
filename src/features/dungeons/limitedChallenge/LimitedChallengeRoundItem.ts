/*
 * Draws one round of a limited challenge: its item, a mark if it is passed and a red point. It has
 * no taps or events of its own; the list in LimitedChallengeView handles the taps.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { LimitedChallengeRoundItemSkin } from './skins';
import { RED_POINTS } from './TimeChallengeCon';
import type { TimeChallengeRoundInfo } from './TimeChallengeRoundInfo';

export interface LimitedChallengeRoundItem extends PartsOf<typeof LimitedChallengeRoundItemSkin> {}

/** Cell of a round, with its reward. */
export class LimitedChallengeRoundItem extends ItemView<TimeChallengeRoundInfo> {
  static override skin = 'LimitedChallengeRoundItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { showItem } = data;
    // A round without an item hides the icon.
    this.item.visible = !!showItem;
    this.item.data = showItem;
    this.passedImg.visible = data.isPass;
    const code = RED_POINTS[data.timeChallengeInfo.id];
    // The round's id ties the red point to this round alone.
    if (code) this.bindItem(this, code, [data.id]);
  }
}

classes.register('LimitedChallengeRoundItem', LimitedChallengeRoundItem);
