import type { Component } from '#platform/kit/Component';
import type { Label } from '#platform/kit/Label';

type Part = Pick<Component | Label, 'visible' | 'inLayout'>;

/**
 * Shows or hides a part. A hidden part takes no space in the layout. Does nothing if `part` is undefined,
 * because a skin can omit it.
 */
export function show(part: Part | undefined, isShown: boolean): void {
  if (part) part.visible = part.inLayout = isShown;
}
