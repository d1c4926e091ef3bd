/*
 * Checks both ways to open a tip with a real `UI` and layer manager, but with plain `UIView`
 * windows under the registered names. The first part passes item records of the general kind 10001
 * and compares the name of the opened window. The second part taps a control on the stage before
 * and after its tip is detached.
 */
import { expect, test } from 'vitest';
import { Stage } from '#platform/engine/Stage';
import { Component, RootLayer } from '#platform/kit/index';
import { LayerManager } from '#platform/views/LayerManager';
import { RegisterClass } from './registration/RegisterClass';
import { Tips, TipVO } from './Tips';
import { UI } from './UI';
import { UIView } from './UIView';

test("`showTipsByTipVo` opens the window for an item's type, and `attachTip` opens it when a control is tapped", () => {
  const stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  RegisterClass.registerTips();
  // The names come from the registered tips, so a kind without a window fails here and not in a
  // later case.
  const names = [10001, 10002, 10003, 10004, 10005, 10006, 10007, 10009, 10010, 10011, 10012, 10013].map(
    kind => Tips.getClassVO(kind)!.className,
  );
  for (const name of names) UI.registerUI(name, UIView);
  // Closes the window before returning its name, since a window left open could be found in the
  // next case.
  const opened = (data: object | undefined, params?: object) => {
    Tips.ins.showTipsByTipVo(new TipVO(10001, data, params));
    const name = names.find(each => UI.in.isOpen(each));
    UI.in.closeOpenedUI(false);
    return name;
  };
  // Sub-type 99 has no entry of its own and falls back to `*`, where `decomposeDropId` 4 selects
  // `ItemUseTip` and 0 selects `ItemBaseTip`. Without data the kind is 0, which has no window.
  const cases: [string | undefined, object | undefined, object?][] = [
    ['ItemPromoteEquipTip', { type: 3, subType: 13 }],
    ['TalismanItemTipView', { type: 3, subType: 7 }],
    ['ItemEquipTip', { type: 3, subType: 1 }],
    ['ItemUseTip', { type: 1, subType: 2, useEffect: 7 }],
    ['ItemBoxDropTip', { type: 1, subType: 2, useEffect: 21 }, { inBag: true }],
    ['ItemBoxTip', { type: 1, subType: 2, useEffect: 21 }],
    ['ItemBoxTip2', { type: 1, subType: 15 }],
    ['ItemActivationTip', { type: 1, subType: 54 }],
    ['ItemResolveTip', { type: 1, subType: 60 }],
    ['ItemUseTip', { type: 1, subType: 99, useEffect: 0, decomposeDropId: 4 }],
    ['ItemBaseTip', { type: 1, subType: 99, useEffect: 0, decomposeDropId: 0 }],
    ['ItemBowlTip', { type: 5, subType: 1 }],
    ['ItemJewelleryTip', { type: 6, subType: 1 }],
    ['ItemBaseTip', { type: 9 }],
    [undefined, undefined],
  ];
  for (const [window, data, params] of cases) expect(opened(data, params), JSON.stringify(data)).toBe(window);

  const icon = new Component();
  icon.width = icon.height = 100;
  let heard = 0;
  // Counts the taps that get past the control. It must stay 0 while the tip is attached, because
  // the tip's handler stops the event.
  stage.addListener('tap', () => heard++);
  stage.addChild(icon);
  Tips.ins.attachTip(icon, 10004, {});
  // Replaces the first tip, because tips are stored by the `hashCode` of their control.
  Tips.ins.attachTip(icon, 10004, { name: 'second' });
  const tap = () => {
    // Windows that have just closed by themselves would block the tap.
    stage.touch.ignoredSince = Number.NEGATIVE_INFINITY;
    stage.touch.begin(5, 5);
    stage.touch.end(5, 5);
  };
  tap();
  expect(UI.in.getUI('ItemEquipTip')!.params!.data.name).toBe('second');
  expect(heard).toBe(0);
  UI.in.closeOpenedUI(false);
  Tips.ins.detachTip(icon);
  tap();
  expect(UI.in.isOpen('ItemEquipTip')).toBe(false);
});
