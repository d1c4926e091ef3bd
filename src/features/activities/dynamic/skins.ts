/*
 * Derives the window's skin from the shared tab window: keeps its title panel and page stack, but
 * puts the tab bar into a scroller that moves sideways.
 */
import { scroller, tabs } from '#platform/kit/parts';
import { column, fill, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';

/**
 * `parts` is taken out because the skin below replaces it with its own set.
 */
const { parts, ...common } = tabWindowSkin();

/** The tab bar scrolls if there are too many tabs. */
export const DynamicActivityViewSkin = skin({
  ...common,
  parts: {
    panelBottomView: parts.panelBottomView,
    tabScroller: scroller(
      { tabBar: tabs([], { itemRenderer: 'TabBarItem3', needSelection: false }) },
      { height: 62, canScrollV: false },
    ),
    viewStack: parts.viewStack,
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabScroller')),
    fill(column({ frame: 'paper', pad: 18 }, fill('viewStack'))),
  ),
});
