import type { Prop } from '#data/PropUtils';
import type { PropRecord } from './PropItemBase';

/** Style IDs for current attributes, for next attributes, and for the text MAX at the highest level. */
export const AttStyle = { NOW: 35, NEXT: 36, FULL: 37 } as const;

/** Returns copies of the attributes with the given style. The original records stay unchanged. */
export const styled = (props: readonly Prop[], style: number): PropRecord[] =>
  props.map(prop => ({ ...prop, style }));
