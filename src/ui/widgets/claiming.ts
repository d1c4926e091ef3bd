import { Claim } from '#data/Claims';
import { engineTime } from '#platform/core/clock';
import { isWithin } from '#platform/engine/displayed';
import type { Component } from '#platform/kit/Component';
import { ItemRenderer } from '#platform/kit/ItemRenderer';
import { setBtnEnabled } from '../common/locks';
import type { ItemView } from '../ItemView';

interface Controls {
  readonly goBtn?: Component;
  readonly getBtn: Component;
  readonly receivedImg: Component;
}

/**
 * Shows one of three controls for a prize that can be claimed once: the button that opens the feature in which the
 * prize is earned, the button that claims the prize, or the picture for a claimed prize. If the row has no `goBtn`,
 * `getBtn` is shown but disabled until the prize is earned.
 */
export function showClaim({ goBtn, getBtn, receivedImg }: Controls, state: number): void {
  receivedImg.visible = state === Claim.TAKEN;
  if (goBtn) goBtn.visible = state === Claim.OPEN;
  getBtn.visible = state === Claim.READY || (state === Claim.OPEN && !goBtn);
  setBtnEnabled(getBtn, state === Claim.READY);
  allowSeries(getBtn, state);
}

/**
 * Lets the player quickly claim prizes in one row after the other. If the row of `getBtn` has a prize to claim, it reacts at
 * once, even if this prize has only just taken the place of another one.
 */
export function allowSeries(getBtn: Component, state: number): void {
  let row = getBtn.parent;
  while (row && !(row instanceof ItemRenderer)) row = row.parent;
  if (row && state === Claim.READY) row.replacedAt = Number.NEGATIVE_INFINITY;
}

/** Milliseconds for which the `goBtn` of a row stays hidden after a tap on the row. */
const QUICK = 1000;

/**
 * Hides the `goBtn` of a row for a moment after the player has claimed a prize there. Otherwise, a player who quickly
 * claims several prizes would tap `goBtn` by mistake.
 */
export function keepClear(row: ItemView, goBtn: Component): void {
  const { control, at = 0 } = row.stage?.touch.lastTap ?? {};
  const rest = at + QUICK - engineTime();
  if (!goBtn.visible || !control || !isWithin(control, row) || rest <= 0) return;
  goBtn.visible = false;
  row.after(rest, row.update);
}
