import type { Button } from '#platform/kit/Button';
import { group, untouched } from '#platform/kit/parts';
import { type PartSpec, type PartsOf, part } from '#platform/kit/skin';

// Shared by the skins of this folder.

/** Bitmap font for numbers. `FontMerge` converts texts for it. */
export const MERGED_FONT = 'font_merge_fnt';

export const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;
/** Lets taps between the parts through to the scene. */
export const letsThrough = { touchEnabled: false } as const;
export const effectAt = (place: object) => group({ width: 0, height: 0, ...untouched, ...place });
export const effect = effectAt(centred);

/** Button with its own skin. The skin's parts become members of the button. */
export const skinned = <S extends { parts: unknown }, B extends Button = Button>(
  skinName: string,
  props: Partial<Button> = {},
  type: 'Button' | 'ToggleButton' = 'Button',
) => part(type, { skinName, ...props }) as PartSpec<B & PartsOf<S>>;
