/*
 * Fills the result page after a lost battle. The skin state, looked up by scene type, decides
 * which parts `update` fills. The countdown then starts, and its ticks in the base class call
 * `showTime` to relabel the close button. A tap on that button or the end of the countdown leaves
 * the room.
 */
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { headOf } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import type { BattleFailViewSkin } from '../skins';
import { showItems, showRank } from './parts';
import { ResultPanel } from './ResultPanel';
import { advice } from './resultPictures';

/** Page of the result window after a defeat. Shows advice in state "1", rewards in "2", the winner in "3". */
export interface BattleFailView extends PartsOf<typeof BattleFailViewSkin> {}
export class BattleFailView extends ResultPanel {
  static override skin = 'BattleFailViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.closeBtn, this.quitBattleScene);
  }

  override update(): void {
    const { dropItems } = this.info!;
    const params = this.info!.params ?? {};
    // Must be set before the branches below and before the countdown, because both they and
    // `showTime` read the state back.
    this.currentState = this.stateOf('failState');
    this.playEffect(false);
    if (this.currentState === '1') {
      this.strongerList.scrollV = 0;
      const shown = advice();
      this.strongerList.collection = shown;
      show(this.strongerGroup, shown.length > 0);
    } else if (this.currentState === '2') {
      showItems(this.itemList, dropItems);
      showRank(this, params);
    } else if (this.currentState === '3') {
      this.playerNameTxt.text = Msg.getPHE('s_boss_battle_owner', playerText(params.name));
      // An icon of 0 still counts as an owner. Only a missing or empty icon clears the picture.
      const hasOwner = params.icon !== undefined && params.icon !== '';
      this.updateImage(this.headIcon, hasOwner ? headOf({ icon: Number(params.icon) }) : '');
    }
    // Calls `showTime` at once, so the button shows the full 5 seconds before the first tick.
    this.startCountdown();
  }

  protected override showTime(): void {
    const isRanked = this.currentState === '2';
    this.countOn(this.closeBtn, isRanked ? 'get_item_and_quit_count_down' : 'fail_and_quit_count_down');
  }
}

classes.register('com.BattleFailView', BattleFailView);
