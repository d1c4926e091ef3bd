import { NewFunction } from '../functions/NewFunction';

export const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];

/** Function ID of the game feature that must be unlocked to wear equipment. */
export const WEARING = 10010;

export const isOpen = (funcId: number, prompt = false) => NewFunction.isOpen(funcId, prompt);
