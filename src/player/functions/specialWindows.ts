import { GameStatic } from '#ui/GameStatic';

/**
 * Counts the open windows that announce new game features and companions. While one of them is open, gains of
 * money and power aren't shown.
 */
export function countSpecialWindow(change: 1 | -1): void {
  GameStatic.specialUICount += change;
}
