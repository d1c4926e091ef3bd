import { guarded } from '#platform/core/log';
import type { LayoutItem } from './LayoutItem';

/** Tops of trees in which something has changed size, place or content. */
const waiting = new Set<LayoutItem>();
let validating = false;

export function queueLayout(top: LayoutItem): void {
  waiting.add(top);
}

/**
 * Runs what is pending. Reading a size does so too, since code measures right after setting; a text that
 * breaks into more lines than were measured asks for another round.
 */
export function validateLayout(): void {
  if (validating || !waiting.size) return;
  validating = true;
  for (let round = 0; waiting.size && round < 12; round++) {
    const tops = [...waiting];
    waiting.clear();
    for (const top of tops) if (!top.layoutParent) guarded(top.validateTree, top);
  }
  waiting.clear();
  validating = false;
}
