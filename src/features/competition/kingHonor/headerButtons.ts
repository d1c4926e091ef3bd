/*
 * Connects four header buttons to the windows they open, through the `onTap` that the page
 * supplies. The opening calls run at the tap, not while the buttons are bound.
 */
import type { DisplayObject } from '#platform/engine/displayed';
import type { Button } from '#platform/kit/Button';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';

const SHOP = 13_001;

interface ButtonPage {
  readonly helpBtn: Button;
  readonly shopBtn: Button;
  readonly rankBtn: Button;
  readonly rewardPreBtn: Button;
  onTap(control: DisplayObject, action: () => unknown): void;
}

/** Adds tap handlers to the buttons that all windows of king honor have. */
export function bindHeaderButtons(page: ButtonPage, skinName: string): void {
  page.onTap(page.helpBtn, () => UI.in.openUI('IntroductionView', { skinName }));
  // Without a player or a shop, the tap does nothing.
  page.onTap(page.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
  page.onTap(page.rankBtn, () => UI.in.openUI('HonorRankView'));
  page.onTap(page.rewardPreBtn, () => UI.in.openUI('HonorRewardView'));
}
