import { ask } from './dialog';

interface Order {
  readonly txid: string;
  readonly subject?: string;
  /** JSON from the game server, with the number of ingots for sale. */
  readonly userdata: string;
  /** In tenths of the money's unit. */
  readonly price?: number;
}

/** The window in which a phone takes the money. Nothing is charged: the sandbox's server hears that it was paid. */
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
