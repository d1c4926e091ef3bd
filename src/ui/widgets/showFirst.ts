import type { Component } from '#platform/kit/Component';
import type { Image } from '#platform/kit/Image';
import { Label } from '#platform/kit/Label';

/** Shows or hides the background for the first place in a ranking. The text is light on this dark background. */
export function showFirst(row: Component, ground: Image, isFirst: boolean): void {
  ground.visible = isFirst;
  for (const part of row.children) if (part instanceof Label) part.ground = isFirst ? 'night' : 'paper';
}
