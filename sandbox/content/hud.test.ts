import type { Container } from 'pixi.js';
import { beforeAll, expect, test } from 'vitest';
import { Config } from '#data/Config';
import { bindTables } from '#data/rows';
import type { IconGroupViewBase } from '#hud/activities/IconGroupViewBase';
import { type HomeItem, isShown, readHomeItems, updateItemPos } from '#hud/homeItems';
import { MiddleButtons } from '#hud/MiddleButtons';
import { type AnyClass, classes } from '#platform/core/classes';
import { runFrame } from '#platform/core/frame';
import type { Stage } from '#platform/engine/Stage';
import { TextField } from '#platform/engine/text/TextField';
import { Component, Group } from '#platform/kit/index';
import { GameStatic } from '#ui/GameStatic';
import { shown } from '../inspect';
import { type Box, boxOf, common } from '../layoutFaults';
import { loadTables, setStage } from '../wholeGame';

// Checks that the parts of the main interface don't overlap. Only the skins are created; each part is as large as its
// longest content.

/** Parts that can cover others, because they are only visible for a moment. */
const PASSING = [
  'SkillActiveView',
  'HomeTargetPreView',
  'ActivityRemindView',
  'ImperialExamRemindView',
  'ReliveView',
];
const WORDS = '四个大字';
/** Size of an activity's icon in pixels. */
const ICON = { width: 94, height: 118 };
/** Size of an icon in a row of icons, in pixels. */
const SMALL_ICON = { width: 84, height: 108 };
/**
 * Maximum width in pixels of a single part. Wider parts are containers, and the test only checks the parts inside them.
 */
const WIDE = 600;
/** Number of pixels by which two parts may overlap. */
const TOUCH = 4;

let stage: Stage;
let items: readonly HomeItem[];
const group = new Group();

beforeAll(() => {
  stage = setStage();
  loadTables();
  bindTables(Config.datas);
  const main = group.addChild(new Component()) as Component & Record<string, Component>;
  main.skinName = 'MainViewSkin';
  stage.addChild(group);
  runFrame();
  items = readHomeItems().filter(({ key, layout }) => layout && !PASSING.includes(key));
  for (const item of items) {
    const skin = (classes.find(item.key) as (AnyClass & { skin?: string }) | undefined)?.skin;
    item.view = skin ? new Component() : main[item.key];
    if (!item.view) continue;
    if (skin) item.view.skinName = skin;
    group.addChild(item.view);
    if (item.key === 'ActivityNoticeView') Object.assign(item.view, ICON);
  }
  const { middleBtnGrp, teamBtn, worldBossBtn, mailBtn } = main;
  const buttons = new MiddleButtons(middleBtnGrp as Group, []);
  for (const button of [teamBtn, worldBossBtn, mailBtn]) buttons.modify(button, 'add');
  // Hides the display of the player's power, because the interface moves it during boss fights.
  main.powerGroup.visible = false;
  group.removeChild(main);
  runFrame();
  for (const each of shown(group)) if (each instanceof TextField) each.text ||= WORDS;
});

function* roomsOf(part: Container): Generator<Box> {
  const { width, height } = part;
  if (!part.visible) return;
  const { icons, positionArray } = part as unknown as { icons?: readonly unknown[] } & Partial<
    Pick<IconGroupViewBase, 'positionArray'>
  >;
  for (const [index, { x, y }] of (positionArray?.flat() ?? []).entries())
    if (index < (icons?.length ?? 0)) yield boxOf(part, x, y, SMALL_ICON.width, SMALL_ICON.height);
  if (positionArray) return;
  if (!width || width > WIDE) for (const child of part.children) yield* roomsOf(child);
  else yield boxOf(part, 0, 0, width, height);
}

test.each([1206, 1623])(
  'shows no overlapping parts of the main interface on a stage that is %i pixels high',
  height => {
    stage.scaleMode = 'fixedWidth';
    stage.fit(750, height);
    Object.assign(group, { width: 750, height });
    const faults = new Set<string>();
    for (const hasBoss of [false, true]) {
      GameStatic.setBossInfo(hasBoss, {} as never);
      for (const scene of new Set(items.flatMap(({ scenes = [] }) => scenes))) {
        const parts = items.filter(item => item.view && isShown(item, scene));
        for (const part of parts) updateItemPos(part, scene);
        runFrame();
        const rooms = parts.flatMap(({ key, view }) => [...roomsOf(view!)].map(box => ({ key, box })));
        for (const [index, { key, box }] of rooms.entries())
          for (const other of rooms.slice(0, index)) {
            const { x, y, right, bottom } = common(box, other.box);
            if (key !== other.key && right - x > TOUCH && bottom - y > TOUCH)
              faults.add(
                `${key} on ${other.key}, from ${x}, ${y} to ${right}, ${bottom}, in scenes as ${scene}`,
              );
          }
      }
    }
    expect([...faults]).toEqual([]);
  },
);
