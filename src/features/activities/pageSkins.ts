import { group, image, label, untouched } from '#platform/kit/parts';
import { column, fill, type LayoutSpec, layers, row } from '#platform/kit/skin';

// What the pages of activities share: a picture that tells what it is about, how long it lasts, and a list.

const PICTURE = 210;

export const pictured = {
  bannerBg: image(''),
  timeGrp: group(
    untouched,
    {
      remainingTitle: label('small', '剩余时间', { fontSize: 20 }),
      remainingTime: label('gainBright', '', { fontSize: 22 }),
    },
    row({ frame: 'pill', pad: [5, 18], gap: 8 }, 'remainingTitle', 'remainingTime'),
  ),
};

export const picturedLayout = (list: string, ...between: LayoutSpec[]) =>
  column(
    { gap: 12, align: 'fill' },
    layers(
      { height: PICTURE },
      fill('bannerBg'),
      column({ justify: 'end', align: 'end', pad: 14 }, 'timeGrp'),
    ),
    ...between,
    fill(list),
  );
