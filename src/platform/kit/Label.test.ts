/*
 * Checks the colours, runs and font values that a Label ends up with after changes to its style,
 * ground, text or skin state.
 */
import { expect, test } from 'vitest';
import { Component, InputField, Label } from '.';
import { contrast } from './legible';
import { label } from './parts';
import { registerSkins, row, skin } from './skin';
import { grounds } from './style';

test.each([0xde8e03, 0x52ceed, 0xffffff])(
  'adjusts the text colour %d to be readable on a light background',
  color => {
    // The style comes first, because setting it rewrites the whole format, including the text
    // colour.
    const label = Object.assign(new Label(), { style: 'text', textColor: color, text: '落霞' });
    // Reads the laid out block, because the adjustment changes only its elements and leaves the
    // `textColor` of the label as it was set.
    const shown = () => label.block.lines[0].elements[0].color;
    expect(contrast(shown(), grounds.paper)).toBeGreaterThan(4.4);
    // On a dark background, the colour is already readable and doesn't change.
    label.ground = 'night';
    expect(shown()).toBe(color);
  },
);

test.each([
  ['{color:#00ff00}挑 战{/color}', '挑 战', ['#00ff00']],
  ['第<font color="#ff0000">3</font>天', '第3天', [undefined, '#ff0000', undefined]],
  ['<font color="#111111">甲{color:#222222}乙{/color}丙</font>', '甲乙丙', ['#111111', '#222222', '#111111']],
  // Other markup is shown unchanged.
  ['<a href="event:x">color</a>{colour}', '<a href="event:x">color</a>{colour}', [undefined]],
])('a label converts the colour tags of %s', (text, plain, colors) => {
  const label = new Label();
  // `text` passes strings that contain "color" on to `runs`, so both setters must give the same
  // result.
  for (const write of [() => (label.text = text), () => (label.runs = [{ text }])]) {
    write();
    expect([label.text, label.runs.map(({ style }) => style?.textColor)]).toEqual([plain, colors]);
  }
  // The display is assigned before the text, since the field shows nothing without one. It writes
  // through `typed`, which keeps the tags that a player enters.
  const field = Object.assign(new InputField(), { textDisplay: new Label(), text });
  field.text = text;
  expect(field.textDisplay.text).toBe(text);
});

test.each([{}, { fontSize: 30 }])(
  'the font size of a label is restored after a state that has changed its style',
  more => {
    const parts = { nameTxt: label('text', '', { fontSize: 18, lineSpacing: 4 }) };
    const states = { locked: { set: { nameTxt: { style: 'quiet', ...more } } } };
    registerSkins({ LockSkin: skin({ parts, layout: row({}, 'nameTxt'), states }) });
    const view = Object.assign(new Component(), { skinName: 'LockSkin' }) as Component & { nameTxt: Label };
    view.buildSkin();
    view.currentState = 'locked';
    // Returning to the style "text" resets the format, so the part's own 18 and 4 must be applied
    // after it, even if the state has changed only the style.
    view.currentState = '';
    expect([view.nameTxt.style, view.nameTxt.fontSize, view.nameTxt.lineSpacing]).toEqual(['text', 18, 4]);
  },
);
