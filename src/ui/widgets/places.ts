import type { Component } from '#platform/kit/Component';
import type { Label } from '#platform/kit/Label';
import { frame, label, whole } from '#platform/kit/parts';
import { type BoxSpec, fill, layers, part, row } from '#platform/kit/skin';
import { centred } from './blocks';

// Parts for the places in a ranking: medals for the first three places, numbers for all others. If the class
// of a row extends `RankListBaseView`, its skin uses `...place`, `placeRow('winTxt', 'timeTxt')` and
// `placeStates`. All other rows use `...placeMark` and `placeCell()`, and call `showPlace`.

const MEDALS = 3;
const MEDAL_SIZE = 60;

/**
 * Creates the medal for a place. A scaled part keeps its original size in the layout, so the medal is moved
 * to the centre.
 */
export function medal(scale = 0.8, place = 0) {
  const shift = (MEDAL_SIZE / 2) * (1 - scale);
  return part('View', {
    skinName: 'RankMedalSkin',
    currentState: place ? String(place) : '',
    scaleX: scale,
    scaleY: scale,
    horizontalCenter: shift,
    verticalCenter: shift,
  });
}

export const placeMark = { rankImg: medal(), rankTxt: label('strong', '', centred) } as const;
export const placeCell = (width = MEDAL_SIZE): BoxSpec => layers({ width, height: 50 }, 'rankImg', 'rankTxt');

/** Row with the place and the name, followed by further values. The name takes the remaining width. */
export const placed = (...values: readonly string[]): BoxSpec =>
  row({ pad: [6, 18], gap: 14 }, placeCell(), fill('nameTxt'), ...values);

export const place = {
  ground: frame('row', whole),
  firstBg: frame('titleBar', whole),
  ...placeMark,
  nameTxt: label('strong', '', { fontSize: 22 }),
} as const;
export const placeRow = (...values: readonly string[]): BoxSpec =>
  layers({}, 'ground', 'firstBg', placed(...values));
export const placeStates = { 1: {}, 2: { set: { ground: { alpha: 0.6 } } } } as const;

/** Shows the medal of a place. Returns whether the place has one. */
export function showMedal(badge: Component, rank: number): boolean {
  badge.visible = rank >= 1 && rank <= MEDALS;
  if (badge.visible) badge.currentState = String(rank);
  return badge.visible;
}

export function showPlace(rank: number, badge: Component, number: Label): void {
  number.visible = !showMedal(badge, rank);
  number.text = rank;
}
