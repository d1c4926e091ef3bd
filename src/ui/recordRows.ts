import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { findSkin } from '#platform/kit/skin';
import { ItemView } from './ItemView';

/** Shows a record, or a part of it, in a part of the skin. */
export type Show = (part: any, record: any, row: ItemView) => void;

/** Definition of a row that only shows data: the parts of the skin, with the function for each part. */
export interface RowSpec {
  /** Name of the row's skin. By default, the list sets the skin. */
  readonly skin?: string;
  /** Name of the skin for lists that don't set one. */
  readonly look?: string;
  readonly parts?: Readonly<Record<string, Show>>;
  /** Code of the row's red point, and the columns that identify the point. */
  readonly red?: readonly [code: number, ...columns: string[]];
  /** Called after each update. */
  readonly more?: (row: ItemView, record: any) => void;
}

/** Returns the record itself if there is no name. */
const read = (record: any, name?: string) => (name ? record?.[name] : record);

export const text =
  (name?: string): Show =>
  (part, record) => {
    part.text = read(record, name) ?? '';
  };

/** Shows a text with markup. */
export const rich =
  (name: string): Show =>
  (part, record) => {
    part.runs = StringUtils.textToRichText(record?.[name] ?? '');
  };

/** Shows the picture whose name ends with the value. */
export const picture =
  (prefix: string, name?: string): Show =>
  (part, record, row) => {
    const value = read(record, name);
    row.updateImage(part, value === undefined ? undefined : `${prefix}${value}`);
  };

/** Passes the whole record to a widget. */
export const whole: Show = (part, record) => {
  part.data = record;
};

/** Creates and registers a row class for each entry. */
export function recordRows(specs: Readonly<Record<string, RowSpec>>): void {
  for (const [name, spec] of Object.entries(specs)) classes.register(name, rowClass(spec));
}

function rowClass({ skin = '', look = '', parts = {}, red, more }: RowSpec) {
  return class extends ItemView {
    static override skin = skin;

    protected override defaultSkin() {
      return findSkin(look);
    }

    override update(): void {
      super.update();
      const { data } = this;
      for (const [name, show] of Object.entries(parts)) {
        const part = (this as any)[name];
        // The skin of a list may lack some parts.
        if (part) show(part, data, this);
      }
      if (red) this.#mark(red);
      more?.(this, data);
    }

    #mark([code, ...columns]: NonNullable<RowSpec['red']>): void {
      const indices = columns.map(column => this.data?.[column]);
      if (indices.includes(undefined)) this.unbindItem(this);
      else this.bindItem(this, code, indices);
    }
  };
}
