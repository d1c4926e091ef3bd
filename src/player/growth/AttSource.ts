import { AbilityUtils } from '#data/AbilityUtils';
import type { Prop } from '#data/PropUtils';

const NOTHING: Prop[] = [];

/**
 * Base class for sources of attributes. The attributes are calculated on first use and kept until
 * `updateAtts` is called.
 */
export abstract class AttSource {
  private _curAtts: Prop[] | undefined;
  private _ability: { readonly of: Prop[]; readonly value: number } | undefined;

  protected abstract makeAtts(): Prop[];

  /** Whether the game feature of this source is open. If not, the source gives no attributes. */
  protected get isOpened(): boolean {
    return true;
  }

  /** Called when the attributes have changed. */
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
