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
 * For what is taken once: the way to earn it, the button that takes it, or the mark that it is taken. Without a way,
 * the button is there before its time, and grey.
 */
export function showClaim({ goBtn, getBtn, receivedImg }: Controls, state: number): void {
  receivedImg.visible = state === Claim.TAKEN;
  if (goBtn) goBtn.visible = state === Claim.OPEN;
  getBtn.visible = state === Claim.READY || (state === Claim.OPEN && !goBtn);
  if (state === Claim.READY) enableBtn(getBtn);
  else disableBtn(getBtn);
}

/** Milliseconds in which the finger that took a reward may come down once more at the same place. */
const QUICK = 4000;
/** Until when a row shows no way. */
const clearUntil = new WeakMap<ItemView, number>();

/** Where a reward was, the way to the next one would lead him off who takes all that wait: it comes a little later. */
export function keepClear(row: ItemView, goBtn: Component, getBtn: Component): void {
  const { control = null, at = 0 } = row.stage?.touch.tapped ?? {};
  let until = clearUntil.get(row) ?? 0;
  // He may tap on and on there.
  if (control === getBtn || (at < until && isWithin(control, row))) until = at + QUICK;
  clearUntil.set(row, until);
  const rest = until - engineTime();
  if (!goBtn.visible || rest <= 0) return;
  goBtn.visible = false;
  row.after(rest, row.update);
}
