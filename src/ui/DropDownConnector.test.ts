/*
 * Drives a `DropDownConnector` with simulated touches on a stage, once with the list directly in
 * the group and once with the list as the viewport of a scroller. The steps build on each other:
 * each tap starts from the visibility and selection that the previous one left.
 */
import { expect, test, vi } from 'vitest';
import { Stage } from '#platform/engine/Stage';
import { Button, Group, List, Scroller } from '#platform/kit/index';
import { registerSkins } from '#platform/kit/skin';
import { DropDownConnector } from './DropDownConnector';
import * as skins from './skins';

test.each(['list', 'list in a scroller'])('opens and closes a drop-down with a %s', kind => {
  registerSkins(skins);
  const stage = new Stage();
  const button = new Button();
  const group = new Group();
  const list = new List();
  Object.assign(button, { x: 0, y: 0, width: 200, height: 72 });
  Object.assign(group, { x: 0, y: 100, width: 300, height: 400 });
  Object.assign(list, { width: 200, height: 300 });
  if (kind === 'list') group.addChild(list);
  else group.addChild(Object.assign(new Scroller(), { width: 200, height: 300, viewport: list }));
  stage.addChild(button, group);

  const chosen = vi.fn();
  const dropDown = new DropDownConnector(group, button).setSelectChange(chosen);
  dropDown.dataSource = [{ label: '全部' }, { name: '本帮' }, 3];
  dropDown.addEvt();
  // What has just appeared ignores touches for a moment.
  let time = performance.now();
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => time);
  const tap = (x: number, y: number) => {
    // Moves the clock on by a second, so that a group shown by the previous tap already accepts
    // touches.
    time += 1000;
    list.validateNow();
    stage.touch.begin(x, y);
    stage.touch.end(x, y);
    return group.visible;
  };
  // The array is evaluated from left to right, so the first two values are read before any tap.
  // `addEvt` has already hidden the group by then.
  expect([group.visible, dropDown.selectedIndex, tap(10, 10), tap(10, 10)]).toEqual([false, -1, true, false]);
  // Opens the drop-down, taps beside its rows, then taps outside its group.
  expect([tap(10, 10), tap(280, 480), tap(600, 900)]).toEqual([true, true, false]);
  tap(10, 10);
  // y = 110 is 10 below the top of the group, which is in the first row. y = 170 below hits the
  // second.
  expect([tap(50, 110), dropDown.selectedIndex, button.label]).toEqual([false, 0, '全部']);
  tap(10, 10);
  tap(50, 170);
  expect([dropDown.selectedItem, button.label]).toEqual([{ name: '本帮' }, '本帮']);
  expect(chosen.mock.calls).toEqual([[{ label: '全部' }], [{ name: '本帮' }]]);
  dropDown.dispose();
  // `dispose` has removed the stage listener, so a tap on the button no longer shows the group.
  expect(tap(10, 10)).toBe(false);
  clock.mockRestore();
});
