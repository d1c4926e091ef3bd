/*
 * Shows what the next star of a bond needs and what it gives: a cap for the normal level and more
 * power. `updateBaseInfo` reads this from `FetterStarInfo`, which gets the caps from the normal
 * level track. `step` names the button, the red dot and the request that belong to this window.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { FontMerge } from '#ui/FontMerge';
import { FetterCon, Red } from './FetterCon';
import type { FetterInfo } from './FetterInfo';
import { FetterStepWindow } from './FetterWindow';
import type { FetterUpstarWindowSkin } from './skins';

export interface FetterUpstarWindow extends PartsOf<typeof FetterUpstarWindowSkin> {}

/** Window in which the player raises the stars of a bond. */
export class FetterUpstarWindow extends FetterStepWindow {
  static override skin = 'FetterUpstarWindowSkin';
  override commands = [Events.chainsKnown, Events.chainStarred];
  protected override readonly step = {
    // A function, so the button is read at the time of the call and not when this field is set.
    button: () => this.upStarBtn,
    red: Red.STAR,
    ask: (chainId: number) => FetterCon.in?.reqStarUpChain(chainId),
  };

  override updateBaseInfo(chain: FetterInfo): void {
    this.invalidateState();
    const stars = chain.get_starInfo();
    // Full means that the next step isn't a basic one or doesn't exist. The text then points to
    // breakthroughs.
    this.conditionTxt.text = stars.get_isFullLevel()
      ? Msg.getPHE('fetter_break_to_star')
      : Msg.getPHE('fetter_star_condition', stars.get_level() + 1);
    // If the stars don't limit the normal level, the window shows the highest normal level.
    const last = chain.get_nLvInfo().lastLevel;
    this.curLvTxt.text = FontMerge.getKey('level_3', stars.get_chainLv() ?? last);
    this.nextLvTxt.text = FontMerge.getKey('level_3', stars.get_nextChainLv() ?? last);
    this.upPowerTxt.text = Msg.getPHE('fetter_star_ability', Math.round(stars.get_upAbility()));
  }

  protected override getCurrentState(): string {
    const { params: chain } = this;
    if (!chain?.get_starInfo().get_isFullLevel()) return 'not_full';
    // A bond without a breakthrough track gives undefined here, not false, so its state is 'full'.
    return chain.get_breakInfo()?.get_isFullLevel() === false ? 'break' : 'full';
  }
}

classes.register('FetterUpstarWindow', FetterUpstarWindow);
