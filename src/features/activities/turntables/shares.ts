import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { DateUtils } from '#platform/core/DateUtils';
import { Player } from '#player/Player';

/**
 * Returns a text about the coins for sharing the game: how many the player got today, or how long to wait for the next
 * one.
 */
export function nextShare(): { readonly text: string; readonly isWaiting: boolean } {
  const { wechatShareAwardCount: count = 0, wechatShareAwardTime: last = 0 } = Player.in ?? {};
  const limit = Data.getSystemParam('SHARE_WECHAT_LIMIT') ?? 0;
  const pause = Data.getSystemParam('SHARE_WECHAT_CD') ?? 0;
  const wait = last + pause - DateUtils.serverNow / 1000;
  if (count >= limit || wait <= 0)
    return { text: Msg.getPHE('turntable_share_coin_times', count, limit), isWaiting: false };
  return {
    text: Msg.getPHE('turntable_share_coin_cd', DateUtils.formatFirstChineseTimespan(wait)),
    isWaiting: true,
  };
}
