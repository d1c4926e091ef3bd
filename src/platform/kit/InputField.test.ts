import { afterEach, expect, test, vi } from 'vitest';
import { runFrame } from '../core/frame';
import { Stage } from '../engine/Stage';
import { screen } from '../engine/screen';
import { InputField } from '.';
import { Group } from './Group';

class Element extends EventTarget {
  value = '';
  readonly style: Record<string, string> = {};
  focus(): void {}
  remove(): void {}
  select(): void {}
}

afterEach(() => {
  vi.unstubAllGlobals();
  screen.renderer = undefined;
});

test("the field and the page's input element have the same position and text", () => {
  const element = new Element();
  vi.stubGlobal('document', { createElement: () => element });
  vi.stubGlobal('HTMLInputElement', Element);
  const canvas = {
    parentElement: { append() {} },
    getBoundingClientRect: () => ({ left: 0, top: 0, width: 750 }),
  };
  screen.renderer = { canvas } as any;
  const stage = new Stage();
  const field = Object.assign(new InputField(), { y: 900 });
  const button = Object.assign(new Group(), { width: 100, height: 60 });
  stage.addChild(field, button);
  field.validateNow();

  field.focus();
  expect(element.style.top).toBe('900px');
  field.y = 300;
  runFrame();
  expect(element.style.top).toBe('300px');

  // Simulates a phone keyboard. The word is still being composed, so "input" wasn't raised yet. The page's input
  // element keeps the focus until the end of the tap.
  element.value = 'abc';
  const heard: string[] = [];
  button.addListener('tap', () => heard.push(field.text));
  stage.touch.begin(50, 30);
  stage.touch.end(50, 30);
  expect(heard).toEqual(['abc']);

  // A tap while the letters 'libai' wait for the selection of 李白 must not spend a card for the name 'libai'.
  field.focus();
  element.value = 'libai';
  element.dispatchEvent(Object.assign(new Event('input'), { isComposing: true }));
  stage.touch.begin(50, 30);
  stage.touch.end(50, 30);
  expect([heard, field.text]).toEqual([['abc'], 'libai']);

  // While a word is being composed, only the text of the field is shortened. The page's input element keeps the long
  // text until the word is complete.
  field.focus();
  field.maxChars = 2;
  field.addListener('change', () => heard.push(field.text));
  element.value = 'wxyz';
  element.dispatchEvent(Object.assign(new Event('input'), { isComposing: true }));
  expect([heard.pop(), element.value]).toEqual(['wx', 'wxyz']);
  element.dispatchEvent(new Event('compositionend'));
  expect([heard.pop(), element.value]).toEqual(['wx', 'wx']);
  element.value = '吴先生';
  element.dispatchEvent(new Event('compositionend'));
  expect([heard.pop(), element.value]).toEqual(['吴先', '吴先']);
  expect(field.isTyped).toBe(true);
});

test('a player who types 20 buys 20 pieces, and not 1200020', () => {
  const element = new Element();
  let selected = '';
  vi.spyOn(element, 'select').mockImplementation(() => {
    selected = element.value;
  });
  vi.stubGlobal('document', { createElement: () => element });
  vi.stubGlobal('HTMLInputElement', Element);
  const rect = { left: 0, top: 0, width: 750 };
  screen.renderer = { canvas: { parentElement: { append() {} }, getBoundingClientRect: () => rect } } as any;
  const field = Object.assign(new InputField(), { isNumber: true, text: '1.2万' });
  field.addListener('focusIn', () => {
    field.text = '12000';
  });
  new Stage().addChild(field);
  field.focus();
  expect(selected).toBe('12000');
});
