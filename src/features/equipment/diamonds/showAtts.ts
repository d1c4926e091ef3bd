import type { Prop } from '#data/PropUtils';
import { UI } from '#ui/UI';

/** Opens a window with the attributes. The window changes the records, so it gets copies. */
export const showAtts = (atts: readonly Prop[] = []): void => {
  UI.in.openUI('CommonPropView', { propArr: atts.map(prop => ({ ...prop })) });
};
