import type { Prop } from '#data/PropUtils';
import type { PropRecord } from './PropItemBase';

/** Lines in one of the styles for attributes. They are copies: the lists belong to their records. */
export const styled = (props: readonly Prop[], style: number): PropRecord[] =>
  props.map(prop => ({ ...prop, style }));
