import type { Container } from 'pixi.js';
import { vi } from 'vitest';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import type { RedMark } from '#ui/red/RedMark';
import type { RedMarker } from '#ui/red/RedMarker';
import { RedNode } from '#ui/red/RedNode';
import type { RedPointHandler } from '#ui/red/RedPointHandler';
import { RedPrompt } from '#ui/red/RedPrompt';
import { nodeMap } from '#ui/red/registries';

/** Controls with a check of their own. */
const handlers = () => [
  ...(RedPrompt.instance as unknown as { _itemDic: Map<number, RedPointHandler> })._itemDic.values(),
];
const isMarked = (handler: RedPointHandler) =>
  (handler as unknown as { redPrompt: RedMark<RedMarker> }).redPrompt.marker.visible;

/** Asks all red points once more, and gives those that had missed a change. */
export function askRedAnew(): { point: string; isRed: boolean }[] {
  // What waits is asked within half a second, and so are changes of money.
  Player.in?.triggerCurrency();
  RedManager.checkNode();
  const leaves = [...nodeMap.values()]
    .flatMap(found => (found instanceof RedNode ? found : [...found.values()]))
    .filter(({ isLeafNode }) => isLeafNode);
  const shown = leaves.map(({ state }) => state);
  for (const code of nodeMap.keys()) RedManager.addCheckType(code);
  RedManager.checkNode();
  // And what has come since waits for as long.
  for (const _ of 'ab') (RedPrompt.instance as unknown as { runBatch(): void }).runBatch();
  const controls = handlers();
  const marks = controls.map(isMarked);
  for (const control of controls) control.update();
  const late = controls.flatMap((control, place) =>
    isMarked(control) === marks[place]
      ? []
      : { point: `${control.conditionType} of a control`, isRed: isMarked(control) },
  );
  const missed = leaves.flatMap(({ triggerType, parentsIndices, state }, place) =>
    state === shown[place] ? [] : { point: [triggerType, ...parentsIndices].join(' '), isRed: state },
  );
  return [...missed, ...late];
}

/** Controls whose code has no point, and with it no row, by the code. */
export function watchLostPoints(): Map<Container, string> {
  const lost = new Map<Container, string>();
  const { bindItem } = RedManager;
  vi.spyOn(RedManager, 'bindItem').mockImplementation((control, code, indices, ...args) => {
    const isLost = code > 0 && !(RedManager.getNode(code, indices) instanceof RedNode);
    if (isLost) lost.set(control, [code, ...(indices ?? [])].join(' '));
    else lost.delete(control);
    bindItem.call(RedManager, control, code, indices, ...args);
  });
  return lost;
}
