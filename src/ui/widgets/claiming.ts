import { Claim } from '#data/Claims';
import { engineTime } from '#platform/core/clock';
import { isWithin } from '#platform/engine/displayed';
import type { Component } from '#platform/kit/Component';
import { disableBtn, enableBtn } from '../common/locks';
import type { ItemView } from '../ItemView';

interface Controls {
  readonly goBtn?: Component;
  readonly getBtn: Component;
  readonly receivedImg: Component;
}

/**
 * Shows one of three controls for a prize that can be taken once: a link to the condition, the button that
 * takes the prize, or the picture for a taken prize. If the row has no link, a disabled button is shown until
 * the condition is met.
 */
export function showClaim({ goBtn, getBtn, receivedImg }: Controls, state: number): void {
  receivedImg.visible = state === Claim.TAKEN;
  if (goBtn) goBtn.visible = state === Claim.OPEN;
  getBtn.visible = state === Claim.READY || (state === Claim.OPEN && !goBtn);
  if (state === Claim.READY) enableBtn(getBtn);
  else disableBtn(getBtn);
}

/**
 * Time in milliseconds in which a second tap on the same row is probably meant for a prize, not for the link.
 */
const QUICK = 4000;
/** Time until which the link of a row is hidden. */
const clearUntil = new WeakMap<ItemView, number>();

/**
 * Hides the link of a row for a moment after a prize was taken there. Otherwise, a player who quickly taps
 * several prizes would tap the link by mistake.
 */
export function keepClear(row: ItemView, goBtn: Component, getBtn: Component): void {
  const { control = null, at = 0 } = row.stage?.touch.lastTap ?? {};
  let until = clearUntil.get(row) ?? 0;
  // Each further tap on the row extends the time.
  if (control === getBtn || (at < until && isWithin(control, row))) until = at + QUICK;
  clearUntil.set(row, until);
  const rest = until - engineTime();
  if (!goBtn.visible || rest <= 0) return;
  goBtn.visible = false;
  row.after(rest, row.update);
}
