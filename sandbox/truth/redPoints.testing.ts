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

/** Returns the handlers of red points that belong to a single control and have their own condition. */
const handlers = (): RedPointHandler[] => [
  ...(RedPrompt.instance as unknown as { _itemDic: Map<number, RedPointHandler> })._itemDic.values(),
];
const partsOf = (handler: RedPointHandler) =>
  handler as unknown as { item: Container; redPrompt: RedMark<RedMarker> };
const isMarked = (handler: RedPointHandler) => partsOf(handler).redPrompt.marker.visible;

const nodes = (): RedNode[] =>
  [...nodeMap.values()].flatMap(found => (found instanceof RedNode ? found : [...found.values()]));
export const nameOf = ({ triggerType, parentsIndices }: RedNode) =>
  [triggerType, ...parentsIndices].join(' ');

/** Returns the visible red points that a red point combines, or the red point itself if it combines no others. */
export const lightsOf = (node: RedNode): RedNode[] =>
  node.isLeafNode ? [node] : [...node.children].filter(({ state }) => state).flatMap(lightsOf);

/**
 * Returns all controls that have a red point. The value is the node to which the red point belongs, or the number of
 * the red point's own condition.
 */
export function redControls(): Map<Container, RedNode | number> {
  const red = new Map<Container, RedNode | number>();
  for (const node of nodes())
    if (node.state) for (const control of node.redPrompts.keys()) red.set(control, node);
  for (const handler of handlers())
    if (isMarked(handler)) red.set(partsOf(handler).item, handler.conditionType);
  return red;
}

/**
 * Checks all red points again. Returns those whose state changes, which means that the game had failed to update them.
 */
export function recheckRedPoints(): { point: string; isRed: boolean }[] {
  // Runs the checks that are already planned first. The client would run them within half a second, so their red points
  // don't count as faulty.
  Player.in?.triggerCurrency();
  RedManager.checkNode();
  const leaves = nodes().filter(({ isLeafNode }) => isLeafNode);
  const shown = leaves.map(({ state }) => state);
  for (const code of nodeMap.keys()) RedManager.addCheckType(code);
  RedManager.checkNode();
  // Runs the checks of controls twice, because the first run can add new ones.
  for (const _ of 'ab') RedPrompt.instance.runBatch();
  const controls = handlers();
  const marks = controls.map(isMarked);
  for (const control of controls) control.update();
  const late = controls.flatMap((control, place) =>
    isMarked(control) === marks[place]
      ? []
      : { point: `${control.conditionType} of a control`, isRed: isMarked(control) },
  );
  const missed = leaves.flatMap((node, place) =>
    node.state === shown[place] ? [] : { point: nameOf(node), isRed: node.state },
  );
  return [...missed, ...late];
}

/**
 * Returns a map of the controls whose red point has no row in the table. The value is the code of the red point. A
 * control is added when the game tries to show its red point.
 */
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
