import { Claim } from '#data/Claims';
import { engineTime } from '#platform/core/clock';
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

/** Where a reward was, the way to the next one would lead him off who takes all that wait: it comes a little later. */
export function keepClear(row: ItemView, goBtn: Component, getBtn: Component): void {
  const { control, at } = row.stage?.touch.tapped ?? {};
  const rest = control === getBtn ? at! + QUICK - engineTime() : 0;
  if (!goBtn.visible || rest <= 0) return;
  goBtn.visible = false;
  row.after(rest, row.update);
}
