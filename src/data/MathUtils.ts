import { classes } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';

type Path = number | number[];

/** Functions for random numbers and for grids. A grid is a list of rows. */
export class MathUtils {
  /**
   * Swaps two elements of nested lists. A path contains the index in each list, starting with the outer one. All
   * indexes except the last one are removed from the paths. Unused in this project, but kept for extensions.
   */
  static swapItem(root: any[] | undefined, pathA: Path, pathB: Path): void {
    const [a, b] = [pathA, pathB].map(path => (typeof path === 'number' ? [path] : path));
    if (!root || a.length !== b.length || !a.length) return;
    let listA = root;
    let listB = root;
    while (a.length > 1) {
      listA = listA[a.shift()!];
      listB = listB[b.shift()!];
      if (!listA || !listB) return;
    }
    [listA[a[0]], listB[b[0]]] = [listB[b[0]], listA[a[0]]];
  }

  /** Unused in this project, but kept for extensions. */
  static flipLR(grid: unknown[][]): void {
    for (const row of grid) row.reverse();
  }

  /** Unused in this project, but kept for extensions. */
  static flipUD(grid: unknown[][]): void {
    grid.reverse();
  }

  /**
   * Reads `grid` column by column, and writes its elements row by row into a new grid of the same size.
   * Unused in this project, but kept for extensions.
   */
  static toColumnPriority<T>(grid: readonly (readonly T[] | undefined)[] | undefined): T[][] | undefined {
    if (!grid) return undefined;
    const columns = Math.max(0, ...grid.map(row => row?.length ?? 0));
    const turned = grid.map(() => new Array<T>(columns));
    grid.forEach((row, r) => {
      row?.forEach((item, c) => {
        const place = c * grid.length + r;
        turned[Math.floor(place / columns)][place % columns] = item;
      });
    });
    return turned;
  }

  /** Returns a random integer between the two limits, which are included and can be in any order. */
  static randInt(a: number, b: number): number {
    return NumberUtils.randInt(Math.min(a, b), Math.max(a, b));
  }
}

classes.register('com.MathUtils', MathUtils);
