import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { findSkin } from '#platform/kit/skin';
import { ItemView } from './ItemView';

/** Shows a record, or one of its fields, in a part of a row. */
export type Show = (part: any, record: any, row: ItemView) => void;

/** Definition of a row class that only shows data. `parts` contains a function for each part of the skin. */
export interface RowSpec {
  /** Name of the row's skin. If undefined, the list provides the skin. */
  readonly skin?: string;
  /** Name of the skin that is used if neither the row nor the list provides one. */
  readonly look?: string;
  readonly parts?: Readonly<Record<string, Show>>;
  /** Code of the row's red point, and the columns with the indices of this red point. */
  readonly red?: readonly [code: number, ...columns: string[]];
  /** Called after each update of a row. */
  readonly more?: (row: ItemView, record: any) => void;
}

/** Returns a field of the record, or the record itself if `name` is undefined. */
const read = (record: any, name?: string) => (name ? record?.[name] : record);

export const text =
  (name?: string): Show =>
  (part, record) => {
    part.text = read(record, name) ?? '';
  };

/** Shows a field that contains markup. */
export const rich =
  (name: string): Show =>
  (part, record) => {
    part.runs = StringUtils.textToRichText(record?.[name] ?? '');
  };

/** Shows a picture. Its name consists of `prefix` and the value of the field. */
export const picture =
  (prefix: string, name?: string): Show =>
  (part, record, row) => {
    const value = read(record, name);
    row.updateImage(part, value === undefined ? undefined : `${prefix}${value}`);
  };

/** Sets the whole record as the `data` of the part. */
export const whole: Show = (part, record) => {
  part.data = record;
};

/** Creates and registers a row class for each definition. */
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
        // Some lists use a skin that lacks a part.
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
