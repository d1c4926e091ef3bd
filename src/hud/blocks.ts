import type { Button } from '#platform/kit/Button';
import { group, untouched } from '#platform/kit/parts';
import { type PartSpec, type PartsOf, part } from '#platform/kit/skin';
import { centred } from '#ui/widgets/blocks';

/** Properties of a group. Touches between the parts of the group reach the scene below. */
export const letsThrough = { touchEnabled: false } as const;
export const effectAt = (place: object) => group({ width: 0, height: 0, ...untouched, ...place });
export const effect = effectAt(centred);

/** Creates a button with its own skin. The parts of that skin become properties of the button. */
export const skinned = <S extends { parts: unknown }, B extends Button = Button>(
  skinName: string,
  props: Partial<Button> = {},
  type: 'Button' | 'ToggleButton' = 'Button',
) => part(type, { skinName, ...props }) as PartSpec<B & PartsOf<S>>;
