import type { StrengthenDatas } from '#features/advancement/advice/tables';
import { powerOf } from './attributes';
import type { Gains } from './gains';
import { Link } from './pages';

/**
 * Returns an entry for the list of ways to get stronger. `linkParam` is the window that the entry opens. `data`
 * contains the recommended power for each player level, which `targets` computes.
 */
export const powerSource = (
  row: Pick<StrengthenDatas, 'id' | 'functionId' | 'linkParam'> & Partial<StrengthenDatas>,
): StrengthenDatas => ({
  pageType: 1,
  linkType: Link.OPEN_PANEL,
  maxStar: 5,
  minStar: 1,
  display: true,
  ...row,
});

/** Returns the recommended power for each player level. Players above the last level see the last value. */
export const targets = (powerAt: (level: number) => number, levels = 60) =>
  Array.from({ length: levels }, (_, index) => ({ ta: powerAt(index + 1), rate: 0.3 }));

export const powerFrom = (all: readonly Gains[], times = 1): number =>
  powerOf(all.flatMap(gains => Object.entries(gains).map(([name, gain]) => ({ name, value: gain * times }))));

/**
 * Returns the entry for a companion. It recommends one upgrade for each player level since the companion was unlocked.
 */
export const companionSource = (
  row: Parameters<typeof powerSource>[0] & { readonly metAt: number; readonly eachLevel: Gains },
): StrengthenDatas => {
  const { metAt, eachLevel, ...rest } = row;
  return powerSource({ ...rest, data: targets(level => powerFrom([eachLevel], Math.max(1, level - metAt))) });
};
