import { group } from './table';

const pictures = (prefix: string, count: number) =>
  Object.fromEntries(
    Array.from({ length: count }, (_, index) => [
      `${prefix}${index + 1}`,
      `assets/res/ui/rows/${prefix}${index + 1}.png`,
    ]),
  );

/** What the small renderers of lists name without a path. */
export const rowPictures = group('ui_rows', {
  ...pictures('changeSex_head_', 2),
  ...pictures('changeSex_sex_', 2),
  ...pictures('slotMa_times_up_', 5),
  ...pictures('underTown_icon_', 8),
});
