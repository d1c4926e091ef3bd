import { classes } from '#platform/core/classes';
import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import { findSkin, type PartsOf, type Skin } from '#platform/kit/skin';
import { ItemView } from './ItemView';

/** Shows a record, or one of its fields, in a part of a row. The record is undefined in an empty row. */
export type Show<P, R> = (part: P, record: R | undefined, row: ItemView) => void;

/** Definition of a row class that only shows data. `S` is the type of the skin, and `R` that of the record. */
export interface RowSpec<S extends Skin, R> {
  /** Name of the row's skin. If undefined, the list provides the skin. */
  readonly skin?: string;
  /** Name of the skin that is used if neither the row nor the list provides one. */
  readonly defaultSkin?: string;
  /** A function for each part that shows data. */
  readonly parts?: { readonly [K in keyof PartsOf<S>]?: Show<PartsOf<S>[K], R> };
  /** Code of the row's red point, and the fields of the record with the indices of this red point. */
  readonly red?: readonly [code: number, ...fields: (keyof R)[]];
  /** Called after each update of a row. */
  readonly more?: (row: ItemView & PartsOf<S>, record: R | undefined) => void;
}

/** Returns a field of the record, or the record itself if `name` is undefined. */
const read = <R>(record: R | undefined, name?: keyof R): any => (name ? record?.[name] : record);

export const text =
  <R>(name?: keyof R): Show<{ text: string }, R> =>
  (part, record) => {
    part.text = read(record, name) ?? '';
  };

/** Shows a field that contains markup. */
export const rich =
  <R>(name: keyof R): Show<Pick<Label, 'markup'>, R> =>
  (part, record) => {
    part.markup = read(record, name) ?? '';
  };

/** Shows a picture. Its name consists of `prefix` and the value of the field. */
export const picture =
  <R>(prefix: string, name?: keyof R): Show<Image, R> =>
  (part, record, row) => {
    const value = read(record, name);
    row.updateImage(part, value === undefined ? undefined : `${prefix}${value}`);
  };

/** Sets the whole record as the `data` of the part. */
export const whole: Show<{ data: any }, unknown> = (part, record) => {
  part.data = record;
};

/**
 * Creates and registers a row class that only shows data. The compiler checks the names of the parts and fields:
 *
 *     recordRow<typeof MailRowSkin, MailInfo>('MailRow', { skin: 'MailRowSkin', parts: { nameTxt: text('title') } });
 */
export function recordRow<S extends Skin, R>(
  name: string,
  { skin = '', defaultSkin = '', parts = {}, red, more }: RowSpec<S, R>,
): void {
  class RecordRow extends ItemView<R | undefined> {
    static override skin = skin;

    protected override defaultSkin() {
      return findSkin(defaultSkin);
    }

    override update(): void {
      const { data } = this;
      for (const [name, show] of Object.entries<Show<any, R> | undefined>(parts)) {
        const part = (this as any)[name];
        // Some lists use a skin that lacks a part.
        if (part) show?.(part, data, this);
      }
      if (red) this.#mark(red);
      more?.(this as any, data);
    }

    #mark([code, ...fields]: NonNullable<typeof red>): void {
      const indices = fields.map(field => this.data?.[field]);
      if (indices.includes(undefined)) this.unbindItem(this);
      else this.bindItem(this, code, indices as number[]);
    }
  }
  classes.register(name, RecordRow);
}
