import { image, label } from '#platform/kit/parts';
import { column, fill, type LayoutSpec } from '#platform/kit/skin';
import { banner, pill } from '#ui/widgets/blocks';

// Parts and layouts for activity pages with a picture, the remaining time and a list.

export const pictured = {
  bannerBg: image(''),
  timeGrp: pill({
    remainingTitle: label('small', '剩余时间', { fontSize: 20 }),
    remainingTime: label('gainBright', '', { fontSize: 22 }),
  }),
};

/** Layout of the picture with the remaining time on it. */
export const PICTURED = banner(210, 'bannerBg', 'timeGrp');

export const picturedLayout = (list: string, ...between: LayoutSpec[]) =>
  column({ gap: 12, align: 'fill' }, PICTURED, ...between, fill(list));
