/*
 * Lists the rewards that arrive as `params`, under the name of the highest cleared round. The
 * button shows a countdown that `#onSecond` lowers, and the window closes on a tap or when the
 * countdown ends.
 */
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { UIView } from '#ui/UIView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { isVipItem } from './StageHelpCon';
import type { StageMapReceiveWindowViewSkin } from './skins';

const COLUMNS = 4;
/** Number of seconds after which the window closes by itself. */
const STAYS = 5;

export interface StageMapReceiveWindow extends PartsOf<typeof StageMapReceiveWindowViewSkin> {}

/** Window with the rewards for clearing a round for the first time. */
export class StageMapReceiveWindow extends UIView<readonly ItemLike[]> {
  static override skin = 'StageMapReceiveWindowViewSkin';
  #left = 0;

  protected override initUI(): void {
    listNamedRewards(this.itemList, COLUMNS);
  }

  protected override addUI(): void {
    super.addUI();
    // Set whenever the window's UI is added, so a countdown from an earlier opening doesn't
    // continue.
    this.#left = STAYS;
    this.onTap(this.sureBtn, this.close);
    this.addCycle(1000, this.#onSecond);
  }

  override update(): void {
    this.nameTxt.text = Player.in?.stageHelp?.viewGetCurCNName() ?? '';
    // The name is empty if the round's chapter is unknown. The text is then hidden.
    show(this.nameTxt, !!this.nameTxt.text);
    this.itemList.collection = (this.params ?? []).filter(item => !isVipItem(item));
    this.#showTime();
  }

  #showTime(): void {
    this.sureBtn.label = Msg.getPHE('get_item_now', this.#left);
  }

  /**
   * Counts 5, 4, 3, 2, 1 and closes on the fifth call, when `#left` reaches 0.
   */
  #onSecond(): void {
    this.#left--;
    this.#showTime();
    if (this.#left <= 0) this.close();
  }
}

classes.register('StageMapReceiveWindow', StageMapReceiveWindow);
