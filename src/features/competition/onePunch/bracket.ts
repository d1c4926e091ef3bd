/**
 * Matches of the first round on the left and right side of the bracket, from top to bottom. The winners of
 * neighbouring matches fight each other next.
 */
export const SIDES: readonly (readonly number[])[] = [
  [1, 3, 5, 7],
  [2, 4, 6, 8],
];
export const PLACES = [1, 2] as const;

/**
 * Fights by the number of their `Stage`. Each fight is described by the matches of the first round whose winners can
 * reach it.
 */
export const FIGHTS: Readonly<Record<number, readonly (readonly number[])[]>> = {
  3: SIDES.flat().map(match => [match]),
  4: SIDES.flatMap(side => [side.slice(0, 2), side.slice(2)]),
  5: SIDES,
  6: [SIDES.flat()],
};

export const betBtnOf = (matches: readonly number[]) => `betBtn_${Number(matches.join(''))}` as const;
export const fighterOf = (match: number, place: number) => `fighter_${10 * match + place}` as const;
export const pathOf = (match: number, place: number) => `path_${10 * match + place}` as const;
