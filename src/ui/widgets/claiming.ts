import { Claim } from '#data/Claims';
import type { Component } from '#platform/kit/Component';
import { disableBtn, enableBtn } from '../common/locks';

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
