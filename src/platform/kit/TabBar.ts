import { classes } from '../core/classes';
import { ItemRenderer } from './ItemRenderer';
import type { Label } from './Label';
import { List } from './List';
import { RowLayout } from './layout/BoxLayout';
import { type Cell, newCell } from './layout/Layout';
import { row, type SkinSpec } from './skin';

const TabSkin: SkinSpec = {
  height: 62,
  frame: 'tab',
  parts: { labelDisplay: { type: 'Label', props: { style: 'tab' } } },
  layout: row({ pad: [0, 18], justify: 'center' }, 'labelDisplay'),
};

const SelectedTabSkin: SkinSpec = {
  ...TabSkin,
  frame: 'tabChosen',
  parts: { labelDisplay: { type: 'Label', props: { style: 'tabChosen' } } },
};

/** A tab with the label of its record. */
export class TabRenderer extends ItemRenderer<{ label?: string } | string> {
  declare labelDisplay: Label;

  constructor() {
    super();
    this.grow = 1;
    this.touchChildren = false;
  }

  protected override defaultSkin(): SkinSpec {
    return this.selected ? SelectedTabSkin : TabSkin;
  }

  protected override onSelected(): void {
    if (this.hasSkin) this.buildSkin();
  }

  protected override dataChanged(): void {
    const record = this.data;
    this.labelDisplay.text = typeof record === 'string' ? record : (record?.label ?? '');
  }
}

/** A row of tabs with equal widths, of which one is always selected. */
export class TabBar extends List {
  readonly neverWaits = true;

  constructor() {
    super();
    this.layout = new RowLayout({ gap: 8 });
    this.itemRenderer = TabRenderer;
    this.virtual = false;
    this.needSelection = true;
  }

  /** If the bar has only one tab, limits its width to a third of the bar. */
  protected override cellsInLayout(cells: Cell[]): Cell[] {
    const shown = super.cellsInLayout(cells);
    return shown.length === 1 && shown[0].grow ? [...shown, { ...newCell(0, 0), grow: 2 }] : shown;
  }
}

classes.register('TabRenderer', TabRenderer);
classes.register('TabBar', TabBar);
