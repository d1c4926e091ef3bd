/*
 * Checks how components and rows pass size changes on to each other. Most cases build a small
 * tree, settle it with `validateNow`, change one value and compare the resulting sizes and
 * positions. The last case uses a skin with states instead.
 */
import { expect, test, vi } from 'vitest';
import { Component } from '.';
import { RowLayout } from './layout/BoxLayout';
import { part, row, skin } from './skin';

/** Creates a row with two components. The first one contains a box, which contains the component that changes. */
function nest() {
  const [row, holder, box, content, neighbour] = Array.from({ length: 5 }, () => new Component());
  row.layout = new RowLayout({ gap: 0 });
  content.width = 10;
  // Binds to the right edge of the box, so x follows from the box's width.
  content.right = 0;
  row.addChild(holder, neighbour);
  holder.addChild(box);
  box.addChild(content);
  row.validateNow();
  return { row, box, content, neighbour };
}

test('a change of size updates all parents whose size depends on it', () => {
  const { row, content, neighbour } = nest();
  content.width = 30;
  // `row.width` is read first because this getter runs the queued layout that moves `neighbour`.
  expect([row.width, neighbour.x]).toEqual([30, 30]);
});

test('a change inside a box with a fixed size only updates that box', () => {
  const { row, box, content, neighbour } = nest();
  box.width = 100;
  box.height = 20;
  // Settles the new box size before the spy exists, otherwise this layout would count as a call of
  // `arrange`.
  row.validateNow();
  const arrange = vi.spyOn(row.layout, 'arrange');
  content.width = 30;
  // In the box, x = 100 - 30 - 0 = 70.
  expect([row.width, neighbour.x, content.x]).toEqual([100, 100, 70]);
  expect(arrange).not.toHaveBeenCalled();
});

// Centring uses the full width: (100 - 80) / 2 = 10, although the padding leaves only 60. For 200
// this gives -50, but 0 is expected.
test.each([
  { pad: [0, 20], justify: 'center', label: 80, x: 10 },
  { pad: [0, 20], justify: 'center', label: 200, x: 0 },
  { pad: [0, 20], justify: 'start', label: 80, x: 20 },
  { pad: [0, 20, 0, -22], justify: 'start', label: 30, x: -22 },
] as const)(
  'a row of 100 pixels places a label of $label pixels at x = $x (justify: $justify)',
  ({ label, x, ...options }) => {
    const row = new Component();
    const text = new Component();
    row.layout = new RowLayout({ ...options, pad: [...options.pad] as [number, number] });
    row.width = 100;
    text.width = label;
    row.addChild(text);
    row.validateNow();
    expect(text.x).toBe(x);
  },
);

test('the frame of a box is hidden while the current state removes all parts of the box', () => {
  class Price extends Component {
    protected override defaultSkin() {
      return skin({
        parts: { amount: part('Group', { width: 40, height: 20 }) },
        layout: row({}, row({ frame: 'pill' }, 'amount')),
        states: { normal: {}, free: { without: ['amount'] } },
      });
    }
  }
  const price = new Price();
  const isFramed = (state: string) => {
    price.currentState = state;
    price.validateNow();
    return price.children.find(({ name }) => name === 'frame')?.renderable;
  };
  // Returning to `normal` checks that the frame reappears.
  expect(['normal', 'free', 'normal'].map(isFramed)).toEqual([true, false, true]);
});
