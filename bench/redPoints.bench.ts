/*
 * Measures how long `RedManager` needs to check a batch of queued codes in a large generated tree.
 * The tables and the stubs for player and features must be in place before `init`, and the
 * functions of the leaves are bound after it. These functions read the variable `time`, which is
 * also the loop counter, so their answers change from round to round. The shortest check is
 * reported.
 */
import type { RedPointData } from '#data/tables';
import { stub, useTables } from '#data/testing';
import { RedManager } from '#ui/red/RedManager';
import { nodeMap } from '#ui/red/registries';

const AREAS = 40;
const PAGES = 15;
/** Number of red points on each page. The first one exists several times, for example once for each pet. */
const CODES = 3;
const PETS = 3;
const QUEUED = 300;

const leaf = (triggerType: number, more: Partial<RedPointData> = {}) => ({
  id: triggerType,
  triggerType,
  isLeafNode: true,
  levelLimit: 10,
  funcIdList: [1],
  ...more,
});

/** Creates a tree of areas, pages and red points. */
function tree(): RedPointData[] {
  const rows: RedPointData[] = [];
  // Leaves room for the numbers below: area 20000 has pages 20100 to 21500, and page 20100 has
  // points 20101 to 20103.
  const codes = Array.from({ length: AREAS }, (_, area) => 10_000 * (area + 2));
  for (const area of codes) {
    const pages = Array.from({ length: PAGES }, (_, page) => area + 100 * (page + 1));
    for (const page of pages) {
      const points = Array.from({ length: CODES }, (_, index) => page + index + 1);
      rows.push({ id: page, triggerType: page, childNodeList: points, funcIdList: [1] });
      rows.push(
        ...points.map((point, at) => leaf(point, at ? {} : { numType: 2, numTypeParam: `1:${PETS - 1}` })),
      );
    }
    rows.push({ id: area, triggerType: area, childNodeList: pages, funcIdList: [1] });
  }
  return [{ id: 1, triggerType: 1, isRoot: true, childNodeList: codes }, ...rows];
}

export async function run(): Promise<{ name: string; value: number; budget: number; unit: string }[]> {
  const rows = tree();
  stub('com.Player', { in: { level: 50 } });
  stub('com.NewFunction', { isOpen: () => true, isShow: (id: number) => id === 1 });
  useTables({ RedPointData: rows });
  RedManager.init();
  let time = 0;
  const leaves = rows.flatMap(row => (row.isLeafNode ? row.triggerType! : []));
  // Each answer is true for two of seven successive times. Code 20101 with index 0 is true at time
  // 3 and 4, and false again at 5.
  for (const code of leaves) RedManager.bindFunc(code, (index = 0) => (code + index + time) % 7 < 2);
  RedManager.checkNode();

  // An entry of `nodeMap` can be a map of several nodes, which are counted one by one.
  const count = [...nodeMap.values()].reduce(
    (sum, found) => sum + (found instanceof Map ? found.size : 1),
    0,
  );
  let changed = 0;
  let best = Number.POSITIVE_INFINITY;
  for (time = 1; time < 2000; time++) {
    // The tree has 1,800 leaves, so steps of 6 queue 300 different ones. Filling the queue isn't
    // part of the measured time.
    for (let i = 0; i < QUEUED; i++) RedManager.addCheckType(leaves[(time * 31 + i * 6) % leaves.length]);
    const before = performance.now();
    RedManager.checkNode();
    best = Math.min(best, performance.now() - before);
    // Samples one leaf after the clock has stopped. If no sample was ever on, the run fails below.
    changed += Number((RedManager.getNode(leaves[time % leaves.length]) as { state?: boolean }).state ?? 0);
  }
  if (!changed) throw new Error('No red point has changed');
  return [
    {
      name: `checking ${QUEUED} queued codes in a tree of ${count.toLocaleString('en')} red points`,
      value: best,
      budget: 1,
      unit: 'ms',
    },
  ];
}
