import { group, tabs } from '#platform/kit/parts';
import { column, fill, part, row, space } from '#platform/kit/skin';

interface Tab {
  readonly label: string;
  /** The tab is there once this is open. */
  readonly funcId?: number;
  /** Its red point. */
  readonly type?: number;
  /** Which of several of that code, as a JSON list. */
  readonly redIndex?: string;
}

/** The skin of a `TabWindow`: its frame, its tabs, and paper for the pages, 694 points wide. */
export const tabWindowSkin = (...records: readonly Tab[]) => ({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin' }),
    tabBar: tabs(records as never, { itemRenderer: 'TabBarItem1', needSelection: false }),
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
