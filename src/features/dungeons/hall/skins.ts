/*
 * Defines the page size for the dungeon modes, the tabs of the dungeon window and the look of the
 * window for stages passed without a fight.
 */
import { Feature } from '#data/features';
import { button, label, list, scroller } from '#platform/kit/parts';
import { skin } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { panelBottomView, sheet } from '#ui/widgets/blocks';

/** Page size in pixels. */
export const PAGE = { width: 694, height: 786 } as const;

/**
 * The tabs stand in the same order as `pages` in DungeonView.
 */
export const RoundNewInterfaceSkin = skin(
  tabWindowSkin(
    { label: '材料', funcId: Feature.MATERIAL_DUNGEONS, type: 20410 },
    { label: '首领', funcId: 60020, type: 20300 },
    { label: '试炼塔', funcId: 62040, type: 20411 },
    { label: '幻境', funcId: 62060, type: 20412 },
    { label: '深渊', funcId: 62050, type: 20402 },
  ),
);

const awards = { maxHeight: 340, fillsWidth: false } as const;
/**
 * A function, so that each scroller gets a list of its own.
 */
const rewards = () => list({ itemRenderer: 'SingleItemView', virtual: false });

/**
 * DungeonOneStageView picks the state: 1 keeps everything, 2 drops the section for first passes.
 * Each scroller grows up to 340 pixels.
 */
export const DungeonOneStageViewSkin = skin({
  width: 620,
  frame: 'paper',
  parts: {
    panelBottomView,
    firstTitle: label('heading', '首通奖励'),
    scroller1: scroller({ itemFirstList: rewards() }, awards),
    passTitle: label('heading', '通关奖励'),
    scroller2: scroller({ passItemList: rewards() }, awards),
    sureBtn: button('gold', '确 定', { width: 260 }),
  },
  layout: sheet(
    { pad: 26, foot: 28, gap: 16, align: 'center' },
    'firstTitle',
    'scroller1',
    'passTitle',
    'scroller2',
    'sureBtn',
  ),
  states: { 1: {}, 2: { without: ['firstTitle', 'scroller1'] } },
});
