/*
 * Lists the sharing tasks with their rewards and progress, and shows how many share coins the
 * player has. All data comes from `ShareCon`, and a tap on a task's button only asks it to hand
 * out the reward. The page changes when one of the events in `commands` arrives, so nothing is
 * updated at the tap itself.
 */
import { Claim } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { colored, ON_DARK } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import type { TurntableShareItemViewSkin, TurntableShareStackViewSkin } from './skins';

const [LACK, ENOUGH] = ON_DARK;

/** A task with a reward for sharing the game. */
interface ShareTask {
  readonly cfg: {
    readonly id: number;
    readonly dropId: number;
    readonly condValue: number;
    readonly taskProcess: string;
  };
  readonly num: number;
  readonly state: number;
}

export interface TurntableShareItemView extends PartsOf<typeof TurntableShareItemViewSkin> {}

export class TurntableShareItemView extends ItemView<ShareTask> {
  static override skin = 'TurntableShareItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    // Reads `data` at the tap, not when the listener is added, so a cell that has received another
    // task claims that one.
    this.addL(this.getBtn, 'tap', () => {
      if (this.data) use('ShareCon')?.receiveWeChatShareTaskAward(this.data.cfg.id);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { cfg, num, state } = this.data;
    this.itemList.collection = DropGroupUtils.getAllDropItems(cfg.dropId);
    const progress = Msg.getPHE('common_progress_3', num, cfg.condValue);
    // Reaching the target counts as enough: 2 of 3 gets the color `LACK`, 3 of 3 gets `ENOUGH`.
    const count = colored(num < cfg.condValue ? LACK : ENOUGH, progress);
    this.progressTxt.markup = cfg.taskProcess + count;
    this.getBtn.visible = state === Claim.READY;
  }
}

export interface TurntableShareStackView extends PartsOf<typeof TurntableShareStackViewSkin> {}

/** Page with tasks for sharing the game. They give coins, which pay for spins on the turntable with the ID 20. */
export class TurntableShareStackView extends StackViewBase {
  static override skin = 'TurntableShareStackViewSkin';
  override commands = [Events.shareTaskCounted, Events.shareTaskStateChanged, Events.shareAwardChanged];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.inviteBtn, 'tap', () => PlatformUtils.showShare());
  }

  override update(): void {
    this.#showCoins();
    // Without `ShareCon` the list is empty, and `#showCoins` shows 0.
    this.taskList.collection = use('ShareCon')?.getShowInfoArr() ?? [];
  }

  /**
   * A changed number of coins leaves the task list alone. The other two events affect progress or
   * buttons, so they rebuild the list too.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.shareAwardChanged) this.#showCoins();
    else this.update();
  }

  #showCoins(): void {
    const coins = use('ShareCon')?.getNumOfShareCoin() ?? 0;
    this.coinTxt.markup = Msg.getPHE('turntable_share_coin_num', coins);
  }
}

classes.register('TurntableShareItemView', TurntableShareItemView);
classes.register('TurntableShareStackView', TurntableShareStackView);
