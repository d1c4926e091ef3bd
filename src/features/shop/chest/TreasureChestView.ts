/*
 * Frames the pages about sharing rewards and shows how many boxes were opened. Opening the window
 * requests the full state, and the answer arrives later as `shareChestKnown`. This event and an
 * opened box refresh the text, while the pages listen to events on their own.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { TabWindow } from '#ui/TabWindow';
import { UI } from '#ui/UI';
import { GameShareManager } from './GameShareManager';
import { PAGES } from './pages';
import { MAX_BOXES } from './records';
import type { TreasureChestViewSkin } from './skins';

export interface TreasureChestView extends PartsOf<typeof TreasureChestViewSkin> {}

/** Window with the rewards for sharing the game. Only WeChat shows the pages about friends. */
export class TreasureChestView extends TabWindow {
  static override skin = 'TreasureChestViewSkin';
  override commands = [Events.shareBoxOpened, Events.shareChestKnown];

  /**
   * Outside WeChat, only the first page remains, the one for opened boxes. With `undefined` as its
   * end, `slice` keeps all pages.
   */
  protected get pages() {
    return Object.values(PAGES).slice(0, App.isWxGame ? undefined : 1);
  }

  protected override onOpen(): void {
    GameShareManager.in?.getShareInfo();
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.previewBtn, this.#preview);
  }

  override update(): void {
    super.update();
    this.#showDay();
  }

  override command(): void {
    this.#showDay();
  }

  /**
   * Missing values count as 0, so the text also works before the player is known.
   */
  #showDay(): void {
    const opened = Player.in?.sopenBox ?? 0;
    const limit = Data.getSystemParam('SHARE_OPEN_LIMIT') ?? 0;
    this.dayTxt.markup = Msg.getPHE('share_open_day_desc', opened, limit);
  }

  /** Opens a window with the contents of the next box. */
  #preview(): void {
    // The rewards are looked up by the number of the box: with 2 opened boxes, entry 3 is shown.
    // After the last box there is no next one, so the tap does nothing.
    const next = (Player.in?.sopenBox ?? 0) + 1;
    if (next > MAX_BOXES) return;
    UI.in.openUI('CommonRewardPreView', { dropId: Data.getSystemParam('SHARE_SEND_AWARD')?.[next] });
  }
}

classes.register('TreasureChestView', TreasureChestView);
