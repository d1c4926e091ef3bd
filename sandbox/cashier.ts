import { ask } from './dialog';

interface Order {
  readonly txid: string;
  readonly subject?: string;
  /** JSON from the game server, with the number of ingots for sale. */
  readonly userdata: string;
  /** Price in tenths of the currency unit. */
  readonly price?: number;
}

/** Shows a payment dialog. Nothing is charged; the sandbox's server is told that the order is paid. */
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
