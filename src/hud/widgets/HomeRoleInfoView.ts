import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { Component } from '#platform/kit/Component';
import { Player } from '#player/Player';
import { Red, VipManager } from '#player/vip/VipManager';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import type { LordHeadIcon } from '#ui/widgets/icons/heads';
import type { VipItem } from '#ui/widgets/icons/marks';

/**
 * Shows the player's portrait and VIP level. The skin that contains this view also defines the parts of this
 * view.
 */
export class HomeRoleInfoView extends View {
  declare readonly lordHeadIcon: LordHeadIcon;
  declare readonly vipItem: VipItem | undefined;
  declare readonly fcmBtn: Button | undefined;
  declare readonly homeRecord: Component | undefined;
  override commands = [Events.playTimeChanged, Events.playTimeDue, Events.vipLevelChanged];

  protected override addUI(): void {
    super.addUI();
    if (this.homeRecord) this.homeRecord.visible = App.isBytedance;
    this.addL(this.lordHeadIcon, 'tap', () => UI.in.openUI('PlayerInfoWindowView'));
    if (this.vipItem) this.addL(this.vipItem, 'tap', () => UI.in.openUI('VipWindowView'));
    if (this.fcmBtn) this.addL(this.fcmBtn, 'tap', () => UI.in.openUI('FCM_REWARD_VIEW'));
  }

  override update(): void {
    this.#showVip();
    if (this.fcmBtn) this.fcmBtn.visible = mustProveAge();
    const check = () => VipManager.instance?.checkVipRedPoint(Red.BADGE);
    this.regRed(this.vipItem, Red.BADGE, check, this, [], 'TR', { x: -10, y: 7 });
    if (use('FcmManager')?.waitsToTell) this.#openPlayTimePrompt();
  }

  #openPlayTimePrompt(): void {
    const rules = use('FcmManager');
    if (rules) rules.waitsToTell = false;
    UI.in.openUI('FcmPromptView');
  }

  #showVip(): void {
    if (this.vipItem) this.vipItem.data = Player.in?.vipLevel ?? 0;
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.playTimeDue) this.#openPlayTimePrompt();
    else if (code === Events.vipLevelChanged) this.#showVip();
    // After the identity check, the button stays visible until the player has received the reward.
    else if (this.fcmBtn) this.fcmBtn.visible = (Player.in?.AntiAddicAward ?? 1) <= 0;
  }
}

/** Returns whether the player still has to verify their age. The host sets `is_authentication` to 0 then. */
function mustProveAge(): boolean {
  const login = pageSetting('$serverData') ?? pageSetting('$param');
  return Number.parseFloat(String(login?.is_authentication)) === 0;
}

classes.register('HomeRoleInfoView', HomeRoleInfoView);
