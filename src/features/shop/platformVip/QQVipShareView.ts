/*
 * Shows the daily gifts for the player's current and next VIP level, claims today's gift and leads
 * to the window with the packs. Setting up the window also asks the platform for new VIP data, and
 * later events redraw the parts that depend on them. The level and the daily status are read from
 * `Player` on each redraw, and the gifts from `PlatformVip`, so the window keeps no copy that
 * could become outdated.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { FontMerge } from '#ui/FontMerge';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { PlatformVip, RED } from './PlatformVip';
import type { QQVipShareViewSkin } from './skins';

const PLATFORM = PlatformVip.PLATFORM_WANBA_ID;
/** Value of `platformVipDailyStatus` if today's gift was claimed. */
const TAKEN = 1;

export interface QQVipShareView extends PartsOf<typeof QQVipShareViewSkin> {}

/** Window with the daily gifts for the player's VIP level on the platform, and for the next level. */
export class QQVipShareView extends UIView {
  static override skin = 'QQVipShareViewSkin';
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  override commands = [
    Events.platformVipLevelChanged,
    Events.platformVipDailyStatusChanged,
    Events.platformVipKnown,
    Events.platformDailyTaken,
  ];

  protected override addUI(): void {
    super.addUI();
    const vip = PlatformVip.in;
    this.onTap(this.getBtn, () => vip?.receivePlatformVipDailyGift(PLATFORM));
    this.onTap(this.packsBtn, this.#showPacks);
    vip?.reqTencentGetVip();
  }

  #showPacks(): void {
    PlatformVip.in?.setVipBuyRedPoint(false);
    // `QQVipSpecialView` opens the window in `openUIName` when it closes, which brings the player
    // back here.
    UI.in.openUI('QQVipSpecialView', { openUIName: 'QQVipShareView' }, 'QQVipShareView');
  }

  override update(): void {
    this.#showLevel();
    this.bindItem(this.getBtn, RED.daily);
    this.bindItem(this.packsBtn, RED.packs);
  }

  /**
   * The two events that are not named here concern the daily gift, so they leave the level text
   * alone.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.platformVipKnown) this.update();
    else if (code === Events.platformVipLevelChanged) this.#showLevel();
    else this.#showGifts();
  }

  #showLevel(): void {
    this.levelTxt.text = FontMerge.getKey('vip_6', Player.in?.platformVipLevel ?? 0);
    this.#showGifts();
  }

  #showGifts(): void {
    const platform = PlatformVip.in?.getPlatformDataById(PLATFORM);
    const { platformVipLevel: level = 0, platformVipDailyStatus } = Player.in ?? {};
    if (!platform) return;
    // A missing row for the next level means that the player has the highest one. If the rows end
    // at level 8, level 0 gives state 3, level 5 gives state 1 and level 8 gives state 2.
    const next = platform.getSubData(level + 1);
    if (level <= 0) this.currentState = '3';
    else this.currentState = next ? '1' : '2';
    const today = level > 0 ? platform.getSubData(level) : undefined;
    if (today) {
      this.todayList.collection = today.dailyAwards;
      // The mark and the button share one place in the skin, so exactly one of them may be
      // visible.
      this.receivedImg.visible = platformVipDailyStatus === TAKEN;
      this.getBtn.visible = platformVipDailyStatus !== TAKEN;
    }
    if (next) this.nextList.collection = next.dailyAwards;
  }
}

classes.register('QQVipShareView', QQVipShareView);
