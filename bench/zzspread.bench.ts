/*
 * Runs the browser comparison ten times and prints the returned figures with three decimals.
 */
import { inBrowser } from './browser';
export async function run() { for (let i = 0; i < 10; i++) { const r: any = await inBrowser('bench/pages/zzspread.ts'); console.log(Object.entries(r).map(([k, v]) => k + ' ' + (v as number).toFixed(3)).join('  ')); } return [{ name: 'x', value: 1 }]; }
