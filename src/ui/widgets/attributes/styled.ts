import type { Prop } from '#data/PropUtils';
import type { PropRecord } from './PropItemBase';

/** Returns copies of the attributes with the given style. The original records stay unchanged. */
export const styled = (props: readonly Prop[], style: number): PropRecord[] =>
  props.map(prop => ({ ...prop, style }));
