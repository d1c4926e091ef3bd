const STYLE = `
  .sandbox { width: 300px; padding: 24px; border: 0; border-radius: 16px; font: 16px/1.6 sans-serif; text-align: center; }
  .sandbox::backdrop { background: #0009; }
  .sandbox b { display: block; margin: 4px 0 16px; font-size: 32px; }
  .sandbox button { width: 100%; margin-top: 8px; padding: 10px; border: 0; border-radius: 8px; font: inherit; }
  .sandbox button[value=yes] { color: #fff; background: #07a35a; }
`;

/** Milliseconds for which a new question ignores taps. */
const GLANCE_MS = 1000;

const element = (name: string, text: string) =>
  Object.assign(document.createElement(name), { textContent: text });

interface Question {
  readonly text: string;
  /** Text in large letters below the question, for example a price. */
  readonly sum?: string;
  readonly yes: string;
  readonly no?: string;
}

/**
 * Shows a question in front of the game. It replaces the dialogs that a phone would show. Returns whether the answer
 * was yes.
 */
export function ask({ text, sum = '', yes, no }: Question): Promise<boolean> {
  const dialog = Object.assign(document.createElement('dialog'), { className: 'sandbox' });
  const form = Object.assign(element('form', ''), { method: 'dialog' });
  form.append(
    element('div', text),
    element('b', sum),
    Object.assign(element('button', yes), { value: 'yes' }),
  );
  if (no) form.append(Object.assign(element('button', no), { value: '' }));
  dialog.append(element('style', STYLE), form);
  document.body.append(dialog);
  dialog.showModal();
  // Ignores taps for a moment. Otherwise a player who goes on tapping could pay without having seen the price.
  form.inert = true;
  setTimeout(() => {
    form.inert = false;
  }, GLANCE_MS);
  return new Promise(resolve => {
    dialog.onclose = () => {
      dialog.remove();
      // A phone's own dialog covers the page. The game notices that it has closed when the page is visible again.
      document.dispatchEvent(new Event('visibilitychange'));
      resolve(dialog.returnValue === 'yes');
    };
  });
}
