import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';

/** A place in the ranking of a mode. */
export abstract class PlaceView<
  T extends { readonly rank?: number; readonly name?: string },
> extends RankListBaseView<T> {
  /** The first one's letters are light. */
  declare readonly firstBg: Image;
  /** The texts that take the colour of the place. */
  protected abstract readonly values: readonly Label[];

  override update(): void {
    if (!this.isReady || !this.data) return;
    super.update();
    this.firstBg.visible = this.data.rank === 1;
    for (const value of this.values) value.textColor = this.textColor;
  }
}
