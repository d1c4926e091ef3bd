import type { Prop } from '#data/PropUtils';
import { UI } from '#ui/UI';

/** Opens a window with the attributes. Passes copies, because the window changes the attribute objects. */
export const showAtts = (atts: readonly Prop[] = []): void => {
  UI.in.openUI('CommonPropView', { propArr: atts.map(prop => ({ ...prop })) });
};
