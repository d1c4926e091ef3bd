interface Order {
  readonly txid: string;
  readonly subject?: string;
  /** In tenths of the money's unit. */
  readonly price?: number;
}

const STYLE = `
  .cashier { width: 300px; padding: 24px; border: 0; border-radius: 16px; font: 16px/1.6 sans-serif; text-align: center; }
  .cashier::backdrop { background: #0009; }
  .cashier b { display: block; margin: 4px 0 16px; font-size: 32px; }
  .cashier button { width: 100%; margin-top: 8px; padding: 10px; border: 0; border-radius: 8px; font: inherit; }
  .cashier button[value=pay] { color: #fff; background: #07a35a; }
`;

const element = (name: string, text: string) =>
  Object.assign(document.createElement(name), { textContent: text });

/** The window in which a phone takes the money. Nothing is charged: the sandbox's server hears that it was paid. */
export function askToPay({ txid, subject = '', price = 0 }: Order): void {
  const dialog = document.createElement('dialog');
  dialog.className = 'cashier';
  const form = Object.assign(document.createElement('form'), { method: 'dialog' });
  const pay = Object.assign(element('button', '确认支付（沙盒，不收费）'), { value: 'pay' });
  const cancel = Object.assign(element('button', '取消'), { value: '' });
  form.append(element('div', subject), element('b', `¥${(price / 10).toFixed(2)}`), pay, cancel);
  dialog.append(element('style', STYLE), form);
  dialog.onclose = () => {
    dialog.remove();
    if (dialog.returnValue === 'pay')
      fetch(`/sandbox/pay?order=${encodeURIComponent(txid)}`, { method: 'POST' });
  };
  document.body.append(dialog);
  dialog.showModal();
}
