import { type Goods, merged } from './bag';
import { type Addressee, sendMail } from './social/mail';

/** Mails rewards that a player has earned, but not claimed in time. */
export function sendUnclaimed(
  to: Addressee,
  title: string,
  goods: readonly Goods[],
  text = `${title}已经结束，少侠尚未领取的奖励随信奉上，请及时领取。`,
): void {
  if (goods.length) sendMail(to, { title, text, goods: merged(goods) });
}
