/*
 * Checks item, buff and dropped icons by mounting them on a stage and reading the parts of their
 * skins. For most item icons, `item` builds the data, `show` puts it into a list of
 * `SingleItemView` cells and runs a frame, and `iconsOf` takes the icons out of the cells. Skins,
 * messages and tables are set up once, before the first test. The tests share a single stage, so
 * each one removes what it has added.
 */
import { beforeAll, expect, test } from 'vitest';
import { useMessages, useTables } from '#data/testing';
import { runFrame } from '#platform/core/frame';
import { Stage } from '#platform/engine/Stage';
import { type Image, List, ListCollection } from '#platform/kit/index';
import { group, image, label } from '#platform/kit/parts';
import { registerSkins, row as rowOf, skin } from '#platform/kit/skin';
import { ResManager } from '#platform/resources/ResManager';
import { Item } from '#player/items/index';
import * as skins from '../skins';
import { BuffIconItem } from './BuffIconItem';
import { GoodsItem_Base } from './GoodsItem_Base';
import { GoodsItemDrop1 } from './GoodsItemDrop1';
import './GoodsItem_Normal';
import './kinds';
import { RepeatImgView } from '../RepeatImgView';
import '../SingleItemView';

/**
 * `more` is spread last, so it can add columns or replace those set here.
 */
const row = (id: number, type: number, subType: number, more = {}) => ({
  id,
  name: `物${id}`,
  type,
  subType,
  ...more,
});
const ORE = 1;
const SWORD = 2;
const JEWEL = 3;
const TOKEN = 4;
const STONE = 5;
const SPIRIT = 6;
/**
 * Must equal the ID that `itemRendererFunction` compares first. The row has the same type and
 * sub-type as the ore, so only the ID sets it apart.
 */
const JACKPOT = 37;

let stage: Stage;
beforeAll(() => {
  registerSkins(skins);
  useMessages({ common_grade_desc_2: '{$0}阶', item_color_name: '{$1}', common_level_desc: '{$0}级' });
  const { groupItems } = ResManager;
  useTables({
    ItemData: [
      row(ORE, 1, 99, { color: 2, icon: 'ore' }),
      row(SWORD, 3, 5, { color: 5, icon: 'sword', equipPart: 1, equipConditionLevel: 20 }),
      row(JEWEL, 3, 64, { color: 3 }),
      row(TOKEN, 1, 32, { color: 3 }),
      row(STONE, 1, 99),
      row(SPIRIT, 3, 51),
      row(JACKPOT, 1, 99),
    ],
    BuffDataNew: [{ id: 7, name: '破军', color: 3, icon: 'sword' }] as never,
  });
  // Restores the groups of pictures, because `useTables` has replaced them.
  ResManager.groupItems = groupItems;
  stage = new Stage();
});

const item = (id: number, num = 1, extra?: string) => Item.getItemObject(0, id, num, extra)!;

/**
 * Runs a frame before returning, so that callers can read the cells at once. Without `style`, the
 * icons keep their default style.
 */
function show(items: readonly Item[], style?: unknown): List {
  const list = new List();
  list.itemRenderer = 'SingleItemView';
  list.params = style;
  list.width = list.height = 500;
  list.collection = new ListCollection(items);
  stage.addChild(list);
  runFrame();
  return list;
}
/**
 * This `goodsItem` is the icon of the cell, not the inner icon that a composite icon holds under
 * the same name.
 */
const iconsOf = (list: List): any[] => list.children.map((cell: any) => cell.goodsItem);

test('selects the class of the icon that matches the item', () => {
  // The sword has type 3 and sub-type 5, which has no class of its own, so it gets
  // `GoodsItem_Equip`. The token's sub-type 32 is in the list of activations.
  const list = show([ORE, SWORD, JEWEL, TOKEN, JACKPOT].map(id => item(id)));
  expect(iconsOf(list).map(icon => icon.className)).toEqual([
    'GoodsItem_Normal',
    'GoodsItem_Equip',
    'GoodsItem_Soul',
    'GoodsItem_AssistActive',
    'GoodsItem_Jackpot',
  ]);
  expect(iconsOf(list).map(({ currentState, showTip }) => `${currentState} ${showTip}`)).toEqual(
    Array(5).fill('num_state true'),
  );
  stage.removeChild(list);
});

test('an icon from the object pool has no properties of the cell that used it before', () => {
  const first = show([item(ORE, 25)], GoodsItem_Base.LIST_STYLE_7);
  const [icon] = iconsOf(first);
  expect([icon.numTxt.text, icon.nameTxt.text, icon.showTip]).toEqual(['25', `物${ORE}`, false]);
  // Frees the icon for the second list. The check for the same object below depends on this order.
  stage.removeChild(first);

  const second = show([item(ORE, 1)], GoodsItem_Base.LIST_STYLE_2);
  const [again] = iconsOf(second);
  // Without this check, a newly created icon would pass the next one too and prove nothing about
  // reuse.
  expect(again).toBe(icon);
  expect([again.numTxt.parent, again.nameTxt.parent, again.showTip]).toEqual([null, null, true]);
  stage.removeChild(second);
});

test("a cell replaces its icon when the kind of item changes, and applies the list's style", () => {
  // This style gives `none_state` to goods but `lv_state` to equipment, so it must be looked up
  // again for the new class.
  const list = show([item(ORE, 3)], GoodsItem_Base.LIST_STYLE_5);
  (list.collection as ListCollection).replaceAll([item(SWORD)]);
  runFrame();
  const [icon] = iconsOf(list);
  expect([icon.className, icon.currentState, icon.levelTxt.text, icon.godMark.visible]).toEqual([
    'GoodsItem_Equip',
    'lv_state',
    '20级',
    true,
  ]);
  stage.removeChild(list);
});

test('a cell replaces its icon when its item changes from equipment of a spirit to a soul seal', () => {
  // Both items have type 3 and differ only in the sub-type, 51 and 64. The style has no entry for
  // `GoodsItem_Soul`, hence the expected `num_state`.
  const list = show([item(SPIRIT)], GoodsItem_Base.LIST_STYLE_2);
  (list.collection as ListCollection).replaceAll([item(JEWEL)]);
  runFrame();
  expect(iconsOf(list).map(({ className, currentState }) => [className, currentState])).toEqual([
    ['GoodsItem_Soul', 'num_state'],
  ]);
  stage.removeChild(list);
});

test('a buff icon is empty if its new data has no buff', () => {
  const icon = Object.assign(new BuffIconItem(), { skinName: 'BuffIconItem_skin1', data: { buffId: 7 } });
  stage.addChild(icon);
  const isShown = () => icon.iconImg!.source !== undefined && icon.hasItemGrp!.visible;
  expect(isShown()).toBe(true);
  // No frame runs before the next check, so the new data must take effect at once. `update` hides
  // `hasItemGrp` and returns early, leaving the source of the picture as it was.
  icon.data = { buffId: 0 };
  expect(isShown()).toBe(false);
  stage.removeChild(icon);
});

test('an icon shows the name of its current item, even if the style only makes the name visible later', () => {
  const list = show([item(STONE, 3)], GoodsItem_Base.LIST_STYLE_3);
  const [cell] = list.children as any[];
  // The name has no parent in `num_state`, so `updateName` skipped it. The change to
  // `num_name_state` must fill it in.
  cell.infoMap = GoodsItem_Base.LIST_STYLE_1;
  expect([cell.goodsItem.numTxt.text, cell.goodsItem.nameTxt.text]).toEqual(['3', `物${STONE}`]);
  stage.removeChild(list);
});

test('the position of a dropped item is the centre of its icon', () => {
  const drop = new GoodsItemDrop1();
  drop.data = item(SWORD);
  // The anchor of 40 puts the left edge at 260. With content 80 pixels wide, the centre is 260 +
  // 40 = 300.
  drop.position.set(300, 100);
  stage.addChild(drop);
  runFrame();
  const { x, width } = drop.scaleGrp.getBounds();
  expect(x + width / 2).toBe(300);
  stage.removeChild(drop);
});

test('RepeatImgView gives its source and size to an icon that the skin contains', () => {
  const iconGrp = group({}, { icon: image('sword', { width: 90, height: 90 }) });
  const parts = { iconGrp, numTxt: label('count') };
  registerSkins({ OwnIconSkin: skin({ parts, layout: rowOf({}, 'iconGrp', 'numTxt') }) });
  const view = Object.assign(new RepeatImgView(), { skinName: 'OwnIconSkin', iconSource: 'ore', curVal: 2 });
  stage.addChild(view);
  // `curVal` 2 turns the single picture of the skin into two, with `ore` instead of `sword` and a
  // width of 22 instead of 90.
  expect((view.iconGrp.children as Image[]).map(({ source, width }) => [source, width])).toEqual([
    ['ore', 22],
    ['ore', 22],
  ]);
  stage.removeChild(view);
});
