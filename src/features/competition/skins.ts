import { frame, label, whole } from '#platform/kit/parts';
import { fill, type LayoutSpec, layers, part, row } from '#platform/kit/skin';

// A place in the ranking of a mode: its skin takes `...place`, `placeRow('winTxt', 'timeTxt')` and `placeStates`, and
// its view is a `RankListBaseView`.

const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;

export const place = {
  ground: frame('row', whole),
  firstBg: frame('titleBar', whole),
  rankImg: part('View', { skinName: 'RankMedalSkin', scaleX: 0.8, scaleY: 0.8, ...centred }),
  rankTxt: label('strong', '', centred),
  nameTxt: label('strong', '', { fontSize: 22 }),
} as const;

export const placeRow = (...values: readonly string[]): LayoutSpec =>
  layers(
    {},
    'ground',
    'firstBg',
    row(
      { pad: [6, 18], gap: 14 },
      layers({ width: 60, height: 50 }, 'rankImg', 'rankTxt'),
      fill('nameTxt'),
      ...values,
    ),
  );

export const placeStates = { 1: {}, 2: { set: { ground: { alpha: 0.6 } } } } as const;
