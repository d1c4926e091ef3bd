import { classes } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';
import { ListCollection } from '#platform/kit/ListCollection';

type Star = number | string;

/** List control that shows stars. `StarUtils` only uses the property `collection`. */
interface StarRow {
  collection?: ListCollection | undefined;
}

/** Returns the tier to which a number of stars leads. The first tier is 0. */
export const tierOf = (stars: number, perTier: number): number => Math.max(0, Math.ceil(stars / perTier) - 1);

/** Creates rows of stars. A row contains a value for each position, which selects the picture of the star. */
export class StarUtils {
  static getStarList(value: number, from: number, to: number): number[];
  static getStarList<S extends Star>(value: number, from: number, to: number, unlit: S, lit: S): S[];
  static getStarList(value: number, from: number, to: number, unlit: Star = 0, lit: Star = 1): Star[] {
    const stars: Star[] = [];
    for (let position = from; position <= to; position++) stars.push(value >= position ? lit : unlit);
    return stars;
  }

  static setStarData(
    list: StarRow | undefined,
    value: number,
    from: number,
    to: number,
    unlit: Star = 0,
    lit: Star = 1,
  ): Star[] {
    const stars = StarUtils.getStarList(value, from, to, unlit, lit);
    if (list?.collection) list.collection.replaceAll(stars);
    else if (list) list.collection = new ListCollection(stars);
    return stars;
  }

  /**
   * Shows stars in tiers of `perTier` stars. When a row is full, the stars of the next tier replace those of the
   * previous one, starting on the left.
   */
  static setStarData_Mul(
    list: StarRow | undefined,
    value: number,
    from: number,
    perTier: number,
    unlitKinds: Star | readonly Star[] = '1',
    litKinds: Star | readonly Star[] = '2',
    fullRow = true,
  ): Star[] {
    const tier = tierOf(value, perTier);
    const rest = value - tier * perTier;
    const kindOf = (kinds: Star | readonly Star[]): Star =>
      typeof kinds === 'object' ? kinds[NumberUtils.limit(tier, 0, kinds.length - 1)] : kinds;
    return StarUtils.setStarData(
      list,
      rest,
      from,
      fullRow ? perTier : rest,
      kindOf(unlitKinds),
      kindOf(litKinds),
    );
  }
}

classes.register('com.StarUtils', StarUtils);
