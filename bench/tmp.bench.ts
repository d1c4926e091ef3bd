/*
 * Compares the length of calls written by `writeCall` with the same calls packed by msgpackr, and
 * prints both averages and their ratio for each entry name.
 */
import { Packr } from 'msgpackr';
import { samples } from './calls.bench';
import { writeCall } from '../src/platform/core/remote/packets';
export function run() {
  const packr = new Packr({ structures: [] });
  const by: any = {};
  for (const { entry, eid, args } of samples) {
    const o = { id: entry.id, eid, ...Object.fromEntries(entry.args.map((a, i) => [a.name, args[i]])) };
    packr.pack(o);
    // Holds the number of samples and the two summed lengths.
    const b = (by[entry.name] ??= [0, 0, 0]); b[0]++; b[1] += writeCall(entry, eid, args).length; b[2] += packr.pack(o).length;
  }
  for (const k in by) console.log(k, by[k][1] / by[k][0], by[k][2] / by[k][0], by[k][1] / by[k][2]);
}
