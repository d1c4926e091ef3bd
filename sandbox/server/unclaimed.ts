import { type Goods, merged } from './bag';
import { type Addressee, sendMail } from './social/mail';

/** What was earned in something that is over now, and never taken, comes by letter. */
export function sendUnclaimed(
  to: Addressee,
  title: string,
  goods: readonly Goods[],
  text = `${title}已经结束，少侠尚未领取的奖励随信奉上，请及时领取。`,
): void {
  if (goods.length) sendMail(to, { title, text, goods: merged(goods) });
}
