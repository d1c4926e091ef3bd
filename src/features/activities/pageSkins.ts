import { image, label } from '#platform/kit/parts';
import { column, fill, type LayoutSpec } from '#platform/kit/skin';
import { banner, pill } from '#ui/widgets/blocks';

// Shared by the pages of activities: a picture, the time that is left, and a list.

export const pictured = {
  bannerBg: image(''),
  timeGrp: pill({
    remainingTitle: label('small', '剩余时间', { fontSize: 20 }),
    remainingTime: label('gainBright', '', { fontSize: 22 }),
  }),
};

/** Layout of the picture and the time. */
export const PICTURED = banner(210, 'bannerBg', 'timeGrp');

export const picturedLayout = (list: string, ...between: LayoutSpec[]) =>
  column({ gap: 12, align: 'fill' }, PICTURED, ...between, fill(list));
