/*
 * Describes the dismantling window, its page and a single cell as data. The view classes name
 * these skins in their `skin` fields and take the types of their parts from them through
 * `PartsOf`, so renaming a part here means changing the class too.
 */
import { button, check, frame, group, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { panelBottomView, sheet } from '#ui/widgets/blocks';

export const ResolveViewSkin = skin({
  width: 614,
  height: 760,
  frame: 'paper',
  parts: {
    panelBottomView,
    viewStack: group({ touchEnabled: false }),
  },
  layout: sheet({ gap: 18 }, fill('viewStack')),
});

/**
 * `EquipResolveView` gives the list its grid and `vipResolveBtn` its label. With three columns of
 * 110 and two gaps of 16, the grid is 362 wide.
 */
export const EquipResolveViewSkin = skin({
  parts: {
    hintTxt: label('text', '想留下的装备，点一下即可取出。'),
    resolveList: list({ itemRenderer: 'EquipResolveItem', virtual: false }),
    autoGroup: group(
      {},
      { autoCheckBox: check('背包将满时自动分解'), monthCardBtn: button('jade', '月 卡', { width: 130 }) },
      row({}, 'autoCheckBox', space(), 'monthCardBtn'),
    ),
    buttonGroup: group(
      {},
      {
        resolveGroup: group(
          {},
          { resolveBtn: button('gold', '分 解', { width: 260 }) },
          row({ justify: 'center' }, 'resolveBtn'),
        ),
        resolve50Group: group(
          {},
          { vipResolveBtn: button('jade', '', { width: 260 }) },
          row({ justify: 'center' }, 'vipResolveBtn'),
        ),
      },
      row({ justify: 'center', gap: 18 }, 'resolveGroup', 'resolve50Group'),
    ),
  },
  layout: column(
    { gap: 18, align: 'fill' },
    row({ justify: 'center' }, 'hintTxt'),
    fill(row({ frame: 'field', justify: 'center' }, 'resolveList')),
    'autoGroup',
    'buttonGroup',
  ),
});

const CELL = 110;

/**
 * `bg` and `item` share the cell, and `EquipResolveItem` shows one or the other. `c_effect` has no
 * size: it is a point at 110 / 2 = 55 on both axes, which puts the origin of the effect at the
 * center.
 */
export const EquipResolveItemSkin = skin({
  width: CELL,
  height: CELL,
  parts: {
    bg: frame('quality0', whole),
    item: part('SingleItemView', { infoId: 8, width: CELL, height: CELL, ...untouched }),
    c_effect: group({ left: CELL / 2, top: CELL / 2, width: 0, height: 0, enabled: false, ...untouched }),
  },
  layout: free,
});
