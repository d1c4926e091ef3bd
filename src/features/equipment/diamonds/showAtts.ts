import type { Prop } from '#data/PropUtils';
import { UI } from '#ui/UI';

/** Lists attributes in a window, which writes on what it gets. */
export const showAtts = (atts: readonly Prop[] = []): void => {
  UI.in.openUI('CommonPropView', { propArr: atts.map(prop => ({ ...prop })) });
};
