import type { Label } from '#platform/kit/Label';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';

/** A place in the ranking of a mode. */
export abstract class PlaceView<
  T extends { readonly rank?: number; readonly name?: string },
> extends RankListBaseView<T> {
  /** The texts that take the colour of the place. */
  protected abstract readonly values: readonly Label[];

  override update(): void {
    if (!this.isReady || !this.data) return;
    super.update();
    for (const value of this.values) value.textColor = this.textColor;
  }
}
