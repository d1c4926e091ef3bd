import { autoLayout, scrolled } from '#platform/kit/autoLayout';
import { column, fill, type LayoutSpec, part, row, type SkinSpec, space } from '#platform/kit/skin';
import { sheet } from './widgets/blocks';

/** Maximum height of a list in pixels. */
const LIST_HEIGHT = 620;

/**
 * Adds a layout to a window's skin if the skin has none. The layout contains the title, the close button, and all
 * parts in the order of the skin. If the skin has a part `viewStack`, the layout is that of a full-screen window with
 * pages.
 */
export function autoWindow(skin: SkinSpec): SkinSpec {
  if (skin.layout) return skin;
  return 'viewStack' in skin.parts ? pagedWindow(skin) : dialog(skin);
}

function dialog(skin: SkinSpec): SkinSpec {
  const { panelBottomView = part('PanelBottomView'), ...own } = skin.parts;
  const parts = scrolled(own, LIST_HEIGHT);
  return {
    width: 614,
    frame: 'paper',
    ...skin,
    parts: { panelBottomView, ...parts },
    layout: sheet({ gap: 22, align: 'center' }, fill(autoLayout(parts))),
  };
}

function pagedWindow(skin: SkinSpec): SkinSpec {
  const { panelBottomView, tabBar, viewStack, ...others } = skin.parts;
  const tabs: LayoutSpec[] = tabBar ? [space(12), row({ pad: [0, 12] }, fill('tabBar'))] : [];
  return {
    width: 730,
    height: 974,
    ...skin,
    parts: {
      panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin' }),
      ...skin.parts,
    },
    layout: column(
      {},
      'panelBottomView',
      ...tabs,
      fill(column({ frame: 'paper', pad: 18, gap: 14 }, ...Object.keys(others), fill('viewStack'))),
    ),
  };
}
