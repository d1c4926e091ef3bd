/*
 * Operates the character creation through its controls, passing seconds and server answers, and
 * checks the resulting texts, pictures and requests. Each test gets a new `road` from
 * `setUpLogin`, whose `asked` list holds the requests in order. Opening the screen without a
 * usable nickname already asks for a name, so `['name', 1]` comes first in that list.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { App } from '#platform/core/App';
import { Account } from '../Account';
import { Login } from '../Login';
import { CreateRole } from './CreateRole';
import { setUpLogin } from './testing';

let road: ReturnType<typeof setUpLogin>;
beforeEach(() => {
  road = setUpLogin();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

function open(): CreateRole {
  const view = new CreateRole();
  view.open();
  return view;
}

test('the first character is created with the proposed name if the player does nothing for 15 seconds', () => {
  const view = open();
  App.dispatch('get_name_result', { name: '沈听澜' });
  expect(view.autoTimeTxt.text).toBe('15秒后自动进入游戏');
  road.passSeconds(14);
  expect([view.autoTimeTxt.text, road.asked]).toEqual(['1秒后自动进入游戏', [['name', 1]]]);
  // Thirty seconds would hold two countdowns, yet one request is expected: `onCreateRole` removes
  // the timer before it sends, and a sent request doesn't start it again.
  road.passSeconds(30);
  expect(road.asked.slice(1)).toEqual([['create', '沈听澜', 1, 1]]);
  // The countdown starts again if the server refuses the name.
  App.dispatch('create_role_result', { result: 606 });
  road.passSeconds(15);
  expect(road.asked.length).toBe(3);
  view.close();
  road.passSeconds(30);
  expect(road.asked.length).toBe(3);
});

test.each<[what: string, meddle: (view: CreateRole) => void]>([
  ['typing a name', view => view.nameTxt.dispatch('change')],
  ['a tap on the name field', view => view.nameTxt.dispatch('focusIn')],
  ['a tap on the dice', view => road.press(view.randomNameBtn)],
  ['choosing a character', view => road.press(view.chooseList.rendererAt(1)!)],
  ['an invalid name', view => road.press(view.createBtn)],
])('%s restarts the countdown to the automatic creation of the character', (_, meddle) => {
  const view = open();
  // Together, 9 and 14 seconds exceed the limit of 15. Without a restart, the text would show 6
  // after the action, and the countdown would end before the last check.
  road.passSeconds(9);
  meddle(view);
  expect(view.autoTimeTxt.text).toBe('15秒后自动进入游戏');
  road.passSeconds(14);
  expect(view.autoTimeTxt.text).toBe('1秒后自动进入游戏');
});

test('the second character has its own proposed name and its own picture', () => {
  const view = open();
  road.press(view.chooseList.rendererAt(1)!);
  expect([road.asked.at(-1), view.nameImg.source]).toEqual([['name', 2], 'create_role_name_2']);
  view.nameTxt.text = '白露';
  road.press(view.createBtn);
  expect(road.asked.at(-1)).toEqual(['create', '白露', 2, 2]);
});

test('the second character does not get the name that was proposed for the first one', () => {
  const view = open();
  view.nameTxt.text = '沈听澜';
  road.press(view.chooseList.rendererAt(1)!);
  // The account refuses to create a character without a name.
  expect([road.asked.at(-1), view.nameTxt.text]).toEqual([['name', 2], '']);
});

test('a tap on the loading screen creates no character on the next screen', () => {
  const view = open();
  view.nameTxt.text = '白露';
  const { createBtn, stage } = view;
  const { x, y } = createBtn.toGlobal({ x: createBtn.width / 2, y: createBtn.height / 2 });
  // The tap goes through the stage's touch handling at the middle of the button, because `open`
  // tells that handling to ignore touches.
  stage!.touch.begin(x, y);
  stage!.touch.end(x, y);
  expect(road.asked).toEqual([['name', 1]]);
});

test('the first proposed name does not replace what the player has typed in the meantime', () => {
  // This gateway never answers, so the test can deliver the proposed name by hand after the field
  // has been filled and marked as typed.
  const account = Object.assign(new Account(), { gateway: { getName() {} } });
  const { nameTxt } = open();
  Object.assign(nameTxt, { text: '白露', isTyped: true });
  account.onGetName('沈听澜', 1);
  expect(nameTxt.text).toBe('白露');
});

test('after a lost connection, the player goes on with the same character and name', () => {
  Login.switchUI('login.CreateRole');
  const former = Login._lastUI as CreateRole;
  // The tap must come before the name is set, because choosing a character empties the field.
  road.press(former.chooseList.rendererAt(1)!);
  former.nameTxt.text = '白露';
  Login.switchUI('login.CreateRole');
  const { nameTxt, nameImg } = Login._lastUI as CreateRole;
  expect([nameTxt.text, nameImg.source]).toEqual(['白露', 'create_role_name_2']);
  Login.closeLastUI();
});

test('on a high stage, the controls are centred and the background covers the whole stage', () => {
  const view = open();
  const stage = view.stage!;
  stage.scaleMode = 'fixedWidth';
  // At a content width of 750, the scale is 750 / 375 = 2, so the stage is 803 * 2 = 1606 high.
  // The view keeps its height of 1206 and starts at (1606 - 1206) / 2 = 200.
  stage.fit(375, 803);
  view.validateNow();
  const { y, height, bgImg } = view;
  expect([stage.stageHeight, y, height, bgImg.toGlobal({ x: 0, y: 0 }).y]).toEqual([1606, 200, 1206, 0]);
});

// The second and third names both have 8 characters, which is too long. Only the second contains
// the word for visitors, so it alone is dropped and a name is requested instead.
test.each<[nickname: string, shown: string]>([
  ['游客12', '游客12'],
  ['游客123456', ''],
  ['八个字的平台名字', '八个字的平台名字'],
])('with the platform nickname %s, the name field contains "%s"', (nickname, shown) => {
  vi.stubGlobal('$serverData', { nickname });
  expect([open().nameTxt.text, road.asked.length]).toEqual([shown, shown ? 0 : 1]);
});
