import { ask } from './dialog';

interface Order {
  readonly txid: string;
  readonly subject?: string;
  /** JSON text from the game server. It contains the number of ingots that the player buys. */
  readonly userdata: string;
  /** Price of the order in tenths of a yuan. */
  readonly price?: number;
}

/**
 * Shows a payment dialog. The player pays nothing: a tap on the yes button only tells the sandbox's server that the
 * order is paid.
 */
export async function askToPay({ txid, subject = '', userdata, price = 0 }: Order): Promise<void> {
  const { ingots } = JSON.parse(userdata);
  const sum = `¥${(price / 10).toFixed(2)}`;
  const isPaid = await ask({
    text: ingots ? `${ingots}元宝` : subject,
    sum,
    yes: '确认支付（沙盒，不收费）',
    no: '取消',
  });
  if (isPaid) fetch(`/sandbox/pay?order=${encodeURIComponent(txid)}`, { method: 'POST' });
}
