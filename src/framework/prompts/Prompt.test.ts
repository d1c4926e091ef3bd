/*
 * Checks alerts, dialogs and the routing of floating messages on a real stage, with a stub in
 * place of the login screen. Each test gets its own stage and layers. The callbacks write to the
 * shared list `answers`, so one comparison shows which callbacks ran, in which order and with
 * which values.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { classes } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { Stage } from '#platform/engine/Stage';
import { type Component, RootLayer } from '#platform/kit/index';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { tapOn } from '#sandbox/inspect';
import { Alert } from './Alert';
import { Dialog } from './Dialog';
import { Prompt } from './Prompt';

const login = { game: undefined as object | undefined, playPreloadSound() {}, showMsg: vi.fn() };
// `Object.assign` copies the members to the class, so tests must set `game` on `Login`. Setting it
// on `login` would have no effect.
classes.register('login.Login', Object.assign(class {}, login));
const Login = classes.find('login.Login') as unknown as typeof login;

let stage: Stage;
let answers: unknown[][];
const answer =
  (name: string) =>
  (...values: unknown[]) =>
    answers.push([name, ...values]);

beforeEach(() => {
  stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  answers = [];
});

const open = () => LayerManager.getLayer(Layer.FLOAT_PROMPT).children as unknown as (Alert | Dialog)[];

afterEach(() => {
  // Loops over a copy, because a closing window leaves the layer. A window left open could be
  // returned to a later test that shows the same message.
  for (const window of [...open()]) window.close();
});

function tap(x: number, y: number): void {
  stage.touch.begin(x, y);
  stage.touch.end(x, y);
  // Prevents the next tap from counting as the second tap of a double tap.
  stage.touch.lastTap = undefined;
}

function press(button: Component): void {
  tapOn(button);
  stage.touch.lastTap = undefined;
}

test.each<[how: string, close: (alert: Alert) => void]>([
  ['its button', alert => press(alert.sureBtn)],
  ['its cross', alert => press(alert.closeBtn)],
  ['a tap outside', () => tap(5, 5)],
  ['code', alert => alert.close()],
])('an alert that is closed by %s calls its callback once', (_, close) => {
  const alert = Alert.show('服务器正在维护中', answer('sure'));
  expect([alert.titleDisplay.text, alert.txtMsg.text, alert.sureBtn.label]).toEqual([
    '提示',
    '服务器正在维护中',
    '确定',
  ]);
  close(alert);
  alert.close();
  expect([answers, open()]).toEqual([[['sure']], []]);
});

test('an open alert is reused for the same text, but not after it has closed', () => {
  const first = Alert.show('同样');
  expect(Alert.show('同样')).toBe(first);
  Alert.show('<b>标签</b>');
  Alert.show('<b>标签</b>');
  // One window for the plain text and two for the text with markup: `find` compares the displayed
  // text, which lacks the tags.
  expect(open().length).toBe(3);
  first.close();
  expect(Alert.show('同样')).not.toBe(first);
  // An alert that was removed with its layer never closes. It must not be reused.
  LayerManager.getLayer(Layer.FLOAT_PROMPT).removeChildren();
  expect(Alert.show('同样').stage).toBe(stage);
});

test('a dialog with a check box is higher than one without', () => {
  const heights = [false, true].map(check => {
    // The messages "false" and "true" differ, so the second call doesn't return the first dialog,
    // which is still open.
    const dialog = Prompt.confirm(`${check}`, '', '', null, null, null, check);
    dialog.validateNow();
    return dialog.height;
  });
  // The check box adds the height of its group and one more gap: 17 + 22 = 39, and 405 + 39 = 444.
  expect(heights).toEqual([405, 444]);
});

test.each<[button: 'sureBtn' | 'cancelBtn' | 'closeBtn', name: string]>([
  ['sureBtn', 'sure'],
  ['cancelBtn', 'cancel'],
  ['closeBtn', 'cancel'],
])('the button %s of a dialog calls the callback "%s"', (button, name) => {
  const ask = (check: boolean) =>
    Prompt.confirm('购买？', '', '', answer('sure'), answer('cancel'), null, check);
  press(ask(false)[button]);
  press(ask(true)[button]);
  const ticked = ask(true);
  press(ticked.selectedCheckBox);
  press(ticked[button]);
  // Without a check box, the callback gets no value, not even false.
  expect(answers).toEqual([[name], [name, false], [name, true]]);
});

test.each<[labels: string, okInLeft: boolean, left: string, right: string]>([
  ['', false, '取消', '确定'],
  ['重试|刷新', false, '刷新', '重试'],
  ['知道了', false, '取 消', '知道了'],
  ['重试|刷新', true, '使用', '再等等'],
])(
  'a dialog with the labels "%s" and okInLeft %s has the buttons %s and %s',
  (labels, okInLeft, left, right) => {
    const dialog = Dialog.show('?', null, null, null, '', labels, false, 0, okInLeft);
    dialog.validateNow();
    const buttons = [dialog.sureBtn, dialog.cancelBtn].sort((a, b) => a.x - b.x);
    // If the second label is missing, the skin's own label stays, as in the third row. In the last
    // row, state 3 replaces the labels that were passed.
    expect(buttons.map(({ label }) => label)).toEqual([left, right]);
  },
);

test('a callback can ask the same question again, throw, or hide the closing dialog', () => {
  const again = () => {
    answers.push(['again']);
    if (answers.length < 3) Dialog.show('断开连接', again);
  };
  Dialog.show('断开连接', again);
  // The first two answers each open a new dialog and the third doesn't, so three presses leave
  // nothing open.
  for (let left = 3; left > 0; left--) press((open()[0] as Dialog).sureBtn);
  expect([answers.length, open()]).toEqual([3, []]);

  const errors = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  const dialog = Dialog.show('?', null, () => {
    Dialog.hide(dialog);
    answers.push(['hidden']);
    throw new Error('in a callback');
  });
  // The `hide` inside the callback returns early, because the dialog has already left the list.
  // The second call below does the same.
  Dialog.hide(dialog);
  Dialog.hide(dialog);
  expect([answers.length, open(), errors.mock.calls.length]).toEqual([4, [], 1]);
  errors.mockRestore();
});

test('Prompt shows messages on the login screen until the game has started, then in the game', () => {
  const game = { showSystemAlert: vi.fn(), showSystemNotice: vi.fn() };
  // The game's alerts don't exist yet, so this notice is dropped. The login screen doesn't get it
  // either.
  Prompt.notice('无人');
  Prompt.msgId(2);
  expect(Login.showMsg).toHaveBeenLastCalledWith('帐号已在其他地方登录');
  classes.register('com.SystemAlertManager', Object.assign(class {}, { instance: game }));
  // The game's alerts exist now, but `Login.game` is still unset, so the login screen gets the
  // message.
  Prompt.msgId('sys_ui_not_register', 'A');
  expect(Login.showMsg).toHaveBeenLastCalledWith('A 未注册');
  Login.game = {};
  Prompt.msgId(2);
  Prompt.notice('有人');
  expect(game.showSystemAlert).toHaveBeenCalledWith('帐号已在其他地方登录', 0xffffff);
  expect(game.showSystemNotice).toHaveBeenCalledWith('有人');
  expect(Login.showMsg).toHaveBeenCalledTimes(2);
});
