import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { findSkin } from '#platform/kit/skin';
import { ItemView } from './ItemView';

/** How a part shows a record, or something of it. */
export type Show = (part: any, record: any, row: ItemView) => void;

/** A renderer that only shows: its parts, each with what it shows. */
export interface RowSpec {
  /** Left out, the list names a skin. Where it doesn't either, `look` serves. */
  readonly skin?: string;
  readonly look?: string;
  readonly parts?: Readonly<Record<string, Show>>;
  /** The code of the row's red point, and the columns that tell which one of several it is. */
  readonly red?: readonly [code: number, ...columns: string[]];
  /** What a refresh does besides. */
  readonly more?: (row: ItemView, record: any) => void;
}

/** Without a name, the record itself. */
const read = (record: any, name?: string) => (name ? record?.[name] : record);

export const text =
  (name?: string): Show =>
  (part, record) => {
    part.text = read(record, name) ?? '';
  };

/** Text with markup. */
export const rich =
  (name: string): Show =>
  (part, record) => {
    part.runs = StringUtils.textToRichText(record?.[name] ?? '');
  };

/** The picture whose name ends with the value. */
export const picture =
  (prefix: string, name?: string): Show =>
  (part, record, row) => {
    const value = read(record, name);
    row.updateImage(part, value === undefined ? undefined : `${prefix}${value}`);
  };

/** A widget that shows the whole record. */
export const whole: Show = (part, record) => {
  part.data = record;
};

/** Makes and registers a renderer for each entry of a table. */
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
        // Lists may name skins that lack some.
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
