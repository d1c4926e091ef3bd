import { expect, test, vi } from 'vitest';
import { Component } from '.';
import { RowLayout } from './layout/BoxLayout';

/** A row of a holder and its neighbour; deep in the holder lies what changes. */
function nest() {
  const [row, holder, box, content, neighbour] = Array.from({ length: 5 }, () => new Component());
  row.layout = new RowLayout({ gap: 0 });
  content.width = 10;
  content.right = 0;
  row.addChild(holder, neighbour);
  holder.addChild(box);
  box.addChild(content);
  row.validateNow();
  return { row, box, content, neighbour };
}

test('a change of size reaches as far up as sizes follow it', () => {
  const { row, content, neighbour } = nest();
  content.width = 30;
  expect([row.width, neighbour.x]).toEqual([30, 30]);
});

test('inside a box of its own size it is laid out, and what lies around the box is left alone', () => {
  const { row, box, content, neighbour } = nest();
  box.width = 100;
  box.height = 20;
  row.validateNow();
  const arrange = vi.spyOn(row.layout, 'arrange');
  content.width = 30;
  expect([row.width, neighbour.x, content.x]).toEqual([100, 100, 70]);
  expect(arrange).not.toHaveBeenCalled();
});
