/*
 * Shows the current and the next breakthrough of a bond with the gain in power and the cost.
 * `step` supplies the button, the red point code and the request, while `updateBaseInfo` fills the
 * view from the bond's breakthrough track.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { FetterCon, Red } from './FetterCon';
import type { FetterInfo } from './FetterInfo';
import { breakImage, extraStars } from './FetterItem';
import { FetterStepWindow } from './FetterWindow';
import type { FetterBreakWindowSkin } from './skins';

export interface FetterBreakWindow extends PartsOf<typeof FetterBreakWindowSkin> {}

/** Window in which the player raises the breakthrough level of a bond, which gives additional stars. */
export class FetterBreakWindow extends FetterStepWindow {
  static override skin = 'FetterBreakWindowSkin';
  override commands = [Events.chainsKnown, Events.chainBroken];
  protected override readonly step = {
    // A function, so the button is looked up when it is called and not while the fields are
    // initialised.
    button: () => this.breakBtn,
    red: Red.BREAK,
    ask: (chainId: number) => FetterCon.in?.reqBreakChain(chainId),
  };

  protected override initUI(): void {
    super.initUI();
    this.costView.costForm_1 = '';
  }

  override updateBaseInfo(chain: FetterInfo): void {
    this.invalidateState();
    const track = chain.get_breakInfo();
    // A bond whose `breakId` is 0 has no breakthrough track.
    if (!track) return;
    // This is the `lv` of the table row, not the level number: in the test's table, level 1 has
    // `lv` 0, so grades 0 and 1 would be shown.
    const grade = track.get_lv();
    this.curQualityImg.source = breakImage(grade);
    this.curBreakLvTxt.text = extraStars(grade);
    this.nextQualityImg.source = breakImage(grade + 1);
    this.nextBreakLvTxt.text = extraStars(grade + 1);
    this.upPowerTxt.text = Msg.getPHE('fetter_break_ability', Math.round(track.get_upAbility()));
    this.costView.itemId_1 = track.get_consumeItem();
    this.costView.costNum_1 = track.get_consumeNumber();
  }

  protected override getCurrentState(): string {
    const track = this.params?.get_breakInfo();
    // Tested before the full level, so a track with a single level gives 'lv1'.
    if (!track || track.get_level() === 1) return 'lv1';
    return track.get_isFullLevel() ? 'full' : 'not_full';
  }
}

classes.register('FetterBreakWindow', FetterBreakWindow);
