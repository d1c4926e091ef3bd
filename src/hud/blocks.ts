import type { Button } from '#platform/kit/Button';
import { group, untouched } from '#platform/kit/parts';
import { type PartSpec, type PartsOf, part } from '#platform/kit/skin';

// What the skins of this folder share.

/** Numbers in the game's own letters; `FontMerge` writes them. */
export const MERGED_FONT = 'font_merge_fnt';

export const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;
/** Taps between the parts reach the scene. */
export const letsThrough = { touchEnabled: false } as const;
export const effectAt = (place: object) => group({ width: 0, height: 0, ...untouched, ...place });
export const effect = effectAt(centred);

/** A button with a skin of its own, whose parts are members of the button. */
export const skinned = <S extends { parts: unknown }, B extends Button = Button>(
  skinName: string,
  props: Partial<Button> = {},
  type: 'Button' | 'ToggleButton' = 'Button',
) => part(type, { skinName, ...props }) as PartSpec<B & PartsOf<S>>;
