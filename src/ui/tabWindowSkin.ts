import { group, tabs } from '#platform/kit/parts';
import { column, fill, part, row, space } from '#platform/kit/skin';

type Tab = {
  readonly label: string;
  /** ID of the tab's game feature. While the game feature is locked, the tab is locked or hidden. */
  readonly funcId?: number;
  /** Code of the tab's red point. */
  readonly type?: number;
  /** Indices of the tab's red point, as a JSON list in text form. */
  readonly redIndex?: string;
};

/** Creates the skin of a `TabWindow`: frame, tabs, and an area with a width of 694 pixels for the pages. */
export const tabWindowSkin = (...records: readonly Tab[]) => ({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin' }),
    tabBar: tabs(records, { itemRenderer: 'TabBarItem1', needSelection: false }),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(column({ frame: 'paper', pad: 18 }, fill('viewStack'))),
  ),
});
