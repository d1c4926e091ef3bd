/*
 * Turns a record of any shape into one line of text, and does so again whenever dataChanged is
 * called.
 */
import { classes } from '../core/classes';
import { ItemRenderer } from './ItemRenderer';
import type { Label } from './Label';
import { row, type SkinSpec } from './skin';

const TextRowSkin: SkinSpec = {
  height: 56,
  parts: { labelDisplay: { type: 'Label', props: { style: 'text' } } },
  layout: row({ pad: [0, 16] }, 'labelDisplay'),
};

/** Default renderer of lists. Shows the record's label or name, or the record itself. */
export class TextRenderer extends ItemRenderer {
  declare labelDisplay: Label | undefined;

  protected override defaultSkin(): SkinSpec {
    return TextRowSkin;
  }

  protected override dataChanged(): void {
    const record = this.data as { label?: unknown; name?: unknown } | string | number | undefined;
    // A label wins over a name: { name: 'A' } gives "A", and the number 7 gives "7".
    const text = typeof record === 'object' ? (record.label ?? record.name) : record;
    // A skin may lack the label, and a record without text empties it.
    if (this.labelDisplay) this.labelDisplay.text = text === undefined ? '' : String(text);
  }
}

classes.register('TextRenderer', TextRenderer);
