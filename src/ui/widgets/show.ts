import type { Component } from '#platform/kit/Component';
import type { Label } from '#platform/kit/Label';

type Part = Pick<Component | Label, 'visible' | 'inLayout'>;

/** Shows a part, or closes the gap that it would leave. A part that the skin lacks does no harm. */
export function show(part: Part | undefined, isShown: boolean): void {
  if (part) part.visible = part.inLayout = isShown;
}
