import type { Component } from '#platform/kit/Component';
import type { Image } from '#platform/kit/Image';
import { Label } from '#platform/kit/Label';

/** The first place may have a dark ground, on which light letters stay light. */
export function showFirst(row: Component, ground: Image, isFirst: boolean): void {
  ground.visible = isFirst;
  for (const part of row.children) if (part instanceof Label) part.ground = isFirst ? 'night' : 'paper';
}
