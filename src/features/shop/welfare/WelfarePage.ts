import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import type { Button } from '#platform/kit/Button';
import type { Component } from '#platform/kit/Component';
import type { Image } from '#platform/kit/Image';
import { StackViewBase } from '#ui/StackViewBase';
import { allowSeries } from '#ui/widgets/claiming';

/** Base class of the pages in `WelfarehallView`. */
export abstract class WelfarePage extends StackViewBase {
  declare readonly bannerImg: Image;
  protected abstract readonly banner: number;

  override update(): void {
    this.updateImage(this.bannerImg, ConstD.getWelfareHallBanner(this.banner));
    this.showPage();
  }

  protected abstract showPage(): void;
}

interface Row {
  readonly getBtn: Button;
  readonly receivedImg: Component;
}

/**
 * Shows the status of a reward. If it can't be claimed yet, the button is grey but reacts to taps, which show the
 * reason.
 */
export function showPrize({ getBtn, receivedImg }: Row, state: number): void {
  getBtn.visible = state !== Claim.TAKEN;
  getBtn.filters = state === Claim.READY ? null : FiltersUtils.GRAY_FILTER;
  receivedImg.visible = state === Claim.TAKEN;
  allowSeries(getBtn, state);
}
