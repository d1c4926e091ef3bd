import { AbilityUtils } from '#data/AbilityUtils';
import type { Prop } from '#data/PropUtils';

const NOTHING: Prop[] = [];

/** What gives attributes. They are worked out when somebody asks, and kept until something changes. */
export abstract class AttSource {
  private _curAtts: Prop[] | undefined = undefined;
  private _ability: { readonly of: Prop[]; readonly value: number } | undefined = undefined;

  protected abstract makeAtts(): Prop[];

  /** While its function is closed, it gives nothing. */
  protected get isOpened(): boolean {
    return true;
  }

  /** The list is no longer what it was. */
  protected onAtts(): void {}

  get curAtts(): Prop[] {
    return this.isOpened ? (this._curAtts ??= this.makeAtts()) : NOTHING;
  }

  get ability(): number {
    const { curAtts } = this;
    if (this._ability?.of !== curAtts) {
      this._ability = { of: curAtts, value: AbilityUtils.calculateAttListAbility(curAtts) };
    }
    return this._ability.value;
  }

  updateAtts(): void {
    this._curAtts = undefined;
    this.onAtts();
  }
}
