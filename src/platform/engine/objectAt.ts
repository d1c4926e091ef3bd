import type { Container } from 'pixi.js';
import { type DisplayObject, isDisplayed } from './displayed';

/**
 * Result of `search` if the object at the touched point has `touchEnabled` set to false. Its nearest ancestor with
 * `touchEnabled` then receives the touch.
 */
const TAKEN = Symbol('taken');

/** Returns the object in a container that receives a touch at this position, or undefined if there is none. */
export function objectAt(container: Container, x: number, y: number): DisplayObject | undefined {
  const found = search(container, x, y);
  return found === TAKEN ? undefined : found;
}

function search(
  object: Container,
  parentX: number,
  parentY: number,
): DisplayObject | typeof TAKEN | undefined {
  if (!object.visible || !object.renderable || !object.includeInBuild) return undefined;
  const ours = isDisplayed(object) ? object : undefined;
  const takes = ours ? ours.touchEnabled : false;
  const childrenTake = ours ? ours.touchChildren : true;
  if ((!takes && !childrenTake) || ours?.touchBlocked) return undefined;

  object.updateLocalTransform();
  const { a, b, c, d, tx, ty } = object.localTransform;
  const determinant = a * d - b * c;
  if (!determinant) return undefined;
  const x = (d * (parentX - tx) - c * (parentY - ty)) / determinant;
  const y = (a * (parentY - ty) - b * (parentX - tx)) / determinant;
  if (object.mask && !drawnAt(object.mask as Container, x, y, object)) return undefined;

  for (let i = object.children.length - 1; i >= 0; i--) {
    const child = object.children[i];
    if (childrenTake) {
      const found = search(child, x, y);
      if (found) return found === TAKEN && takes ? ours : found;
    } else if (child.visible && child.includeInBuild && drawnAt(child, x, y, object)) {
      return ours;
    }
  }
  // If `touchEnabled` is false, touches on an empty part of the container reach the objects behind.
  if (!takes && object.allowChildren) return undefined;
  if (ours ? ours.hits(x, y) : pixiHits(object, x, y)) return takes ? ours : TAKEN;
  return undefined;
}

/** Returns whether an object draws something at a position, which is in the coordinates of `space`. */
function drawnAt(object: Container, x: number, y: number, space: Container): boolean {
  const point = object.toLocal({ x, y }, space);
  if (isDisplayed(object) ? object.hits(point.x, point.y) : pixiHits(object, point.x, point.y)) return true;
  return object.children.some(
    child => child.visible && child.includeInBuild && drawnAt(child, point.x, point.y, object),
  );
}

function pixiHits(object: Container, x: number, y: number): boolean {
  const view = object as Container & { containsPoint?(point: { x: number; y: number }): boolean };
  return view.containsPoint?.({ x, y }) ?? false;
}
