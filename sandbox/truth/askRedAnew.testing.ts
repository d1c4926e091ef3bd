import { RedManager } from '#ui/red/RedManager';
import { RedNode } from '#ui/red/RedNode';
import { nodeMap } from '#ui/red/registries';

/** Asks all red points once more, and gives those that had missed a change. */
export function askRedAnew(): { point: string; isRed: boolean }[] {
  // What waits is asked within half a second.
  RedManager.checkNode();
  const leaves = [...nodeMap.values()]
    .flatMap(found => (found instanceof RedNode ? found : [...found.values()]))
    .filter(({ isLeafNode }) => isLeafNode);
  const shown = leaves.map(({ state }) => state);
  for (const code of nodeMap.keys()) RedManager.addCheckType(code);
  RedManager.checkNode();
  return leaves.flatMap(({ triggerType, parentsIndices, state }, place) =>
    state === shown[place] ? [] : { point: [triggerType, ...parentsIndices].join(' '), isRed: state },
  );
}
