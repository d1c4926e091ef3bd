import { guarded } from '#platform/core/log';
import type { LayoutItem } from './LayoutItem';

/** Components whose layout has to be updated. The layouts of their descendants are updated too. */
const waiting = new Set<LayoutItem>();
let validating = false;
/** Maximum number of rounds, because two layouts could request each other forever. */
const MAX_ROUNDS = 12;

export function queueLayout(top: LayoutItem): void {
  waiting.add(top);
}

/**
 * Updates all changed layouts. Also called when a size is read. A layout can request another round, for example if a
 * text needs more lines than expected.
 */
export function validateLayout(): void {
  if (validating || !waiting.size) return;
  validating = true;
  for (let round = 0; waiting.size && round < MAX_ROUNDS; round++) {
    const tops = [...waiting];
    waiting.clear();
    for (const top of tops) if (!top.layoutParent) guarded(top.validateTree, top);
  }
  waiting.clear();
  validating = false;
}
