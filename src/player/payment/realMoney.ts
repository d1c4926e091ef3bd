import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { use } from '#platform/core/classes';
import { UI } from '#ui/UI';
import { Player } from '../Player';

/**
 * Opens the window for buying ingots. While the offer for the first payment is available, opens the window of this
 * offer instead.
 */
export function openPay(): void {
  if (!canPay(true)) return;
  const offer = use('FirstChargeCon')?.curInfo;
  const isOffered = offer?.isCanBuy || offer?.isCanClaim;
  UI.in.openUI(isOffered ? 'FirstRechargeMainView' : 'RechargeView');
}

/** Returns whether the player can pay with real money. On iOS this can be restricted. */
export function canPay(isShowReason = false): boolean {
  if (isRestricted() && Player.in?.inPreSvr === 1) return false;
  return isIosPayOpen(isShowReason);
}

export function isIosPayOpen(isShowReason: boolean): boolean {
  if (!isRestricted()) return true;
  const { level = 0, iosPayLv = 0 } = Player.in ?? {};
  const isOff = !pageSetting('$serverData')?.iospay;
  if (!isOff && level >= iosPayLv) return true;
  const reason = isOff
    ? Msg.getContent('recharge_ios_prompt2')
    : Msg.getContent('recharge_ios_prompt').replace(/\d+/, String(iosPayLv));
  if (isShowReason) Prompt.confirm(reason);
  return false;
}

const isRestricted = () => App.isHortor && Number(pageSetting('$serverData')?.isIOS) === 1;
