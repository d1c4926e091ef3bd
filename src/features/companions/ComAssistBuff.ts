/*
 * Shows one buff of a companion: its icon, its level, the stars it needs and a text about
 * unlocking it. The view only reads the `IComAssistBuff` record in `data`, and `update` writes the
 * whole record to the parts of the skin. Each part is optional, so a skin may leave out what it
 * doesn't show.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { litKind, starsInTier } from '#ui/widgets/starTiers';
import type { ComAssistBuffSkin } from './skins';

/** Data of a buff that `ComAssistBuff` shows. */
export interface IComAssistBuff {
  readonly buffId: number;
  readonly isUnlock: boolean;
  /** Text about how the player unlocks the buff or raises its level. */
  readonly conditionStr: string;
  readonly buffLevel?: number;
  readonly showLevel?: boolean;
  /** Number of stars at which the buff is unlocked; 0 if the buff doesn't depend on stars. */
  readonly unlockStar?: number;
  readonly unlockDesc?: string;
}

/**
 * `Partial` makes the compiler demand a check before each use of a part.
 */
export interface ComAssistBuff extends Partial<PartsOf<typeof ComAssistBuffSkin>> {}

export class ComAssistBuff extends ItemView<IComAssistBuff | undefined> {
  protected override defaultSkin() {
    return findSkin('ComAssistBuffSkin');
  }

  protected override initUI(): void {
    for (const group of [this.lockGrp, this.unlockGrp]) {
      // Neither the groups nor their children react to touches, so they don't take taps meant for
      // the item.
      if (group) group.touchEnabled = group.touchChildren = false;
    }
  }

  override update(): void {
    const { lockGrp, unlockGrp, buffIconItem, starGroup, starTxt, starCom, unlockDescTxt, lvlTxt } = this;
    const {
      buffId = 0,
      isUnlock,
      conditionStr,
      buffLevel,
      showLevel,
      unlockStar,
      unlockDesc,
    } = this.data ?? {};
    if (buffIconItem) {
      buffIconItem.data = { buffId, isUnlock, conditionTxt: conditionStr, buffLevel, showLevel };
    }
    // Both comparisons are strict: without data `isUnlock` is undefined, and neither group is
    // visible.
    if (lockGrp) lockGrp.visible = isUnlock === false;
    if (unlockGrp) unlockGrp.visible = isUnlock === true;
    if (starGroup) starGroup.visible = !!unlockStar;
    // With 0 stars the old text and star kind remain, which doesn't show because `starGroup` is
    // hidden.
    if (unlockStar && starTxt) starTxt.text = String(starsInTier(unlockStar));
    if (unlockStar && starCom) starCom.data = litKind(unlockStar);
    if (unlockDescTxt) {
      unlockDescTxt.visible = !!unlockDesc;
      unlockDescTxt.markup = unlockDesc ?? '';
    }
    if (lvlTxt) lvlTxt.text = buffLevel ? Msg.getPHE('common_level_desc', buffLevel) : '';
  }
}

classes.register('ComAssistBuff', ComAssistBuff);
