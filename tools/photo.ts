/*
 * Photographs the game's windows in Chromium and ends with exit code 1 if it noticed any fault.
 * `bundle` builds the page in memory, and a local server offers it together with the sandbox's
 * resources. The page runs the game and calls back through `shoot`, which saves each picture and
 * adds to `photos`. Faults from the page, its requests and the command's arguments gather in
 * `faults` and are printed at the end. The order matters: the page must finish `enter()` before a
 * window can be photographed, and the windows follow one another because they share that page.
 */
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { chromium } from 'playwright-core';
import { build, type Plugin, type Rolldown } from 'vite';
import { cached } from '../sandbox/art';
import { isUnexplained } from '../sandbox/art/pictures';
import { content, spelled } from '../sandbox/content';
import { resources } from '../sandbox/resources';
import { photograph, sparePixels } from '../tests/browser/sparePixels';
import { ensureChromium, findChromium } from './chromium';
import { type Photo, sheetOf } from './photo/sheet';

// `npm run photo -- BagView Mail` takes pictures of all windows whose names start with "BagView" or "Mail". Without a
// name, it takes pictures of all windows. `HEIGHT=1624 npm run photo` shows them on a taller screen.

const FOLDER = '.sandbox/photos';
const WIDTH = 750;
/**
 * An unset, zero or non-numeric HEIGHT gives 1206.
 */
const HEIGHT = Number(process.env.HEIGHT) || 1206;

/**
 * Replaces modules of Node with empty ones, so that the game server can run in the browser. Also replaces
 * `sandbox/art`, because the page gets its pictures from this command.
 */
const withoutFiles: Plugin = {
  name: 'without-files',
  enforce: 'pre',
  // The prefix `\0` marks a virtual module by convention, so other plugins leave it alone and
  // `load` recognizes it.
  resolveId: id => (id.startsWith('node:') ? `\0${id}` : undefined),
  load(id) {
    // One module replaces all `node:` modules, so it needs an export for each name that the
    // bundled code imports from any of them.
    if (id.startsWith('\0node:'))
      return 'export const mkdirSync = 0, readFileSync = 0, renameSync = 0, rmSync = 0, writeFileSync = 0, join = 0, deflateRawSync = 0;';
    return id.endsWith('/sandbox/art/index.ts') ? 'export const art = () => undefined;' : undefined;
  },
};

/** Returns the files of the page by address: the code and the fonts. */
async function bundle(): Promise<Map<string, string | Uint8Array>> {
  // Nothing is written to disk. Without code splitting, all code lands in `page.js`, the one
  // script that is loaded below.
  const { output } = (await build({
    configFile: false,
    logLevel: 'warn',
    plugins: [withoutFiles],
    build: {
      write: false,
      minify: false,
      modulePreload: false,
      assetsInlineLimit: 0,
      chunkSizeWarningLimit: 1e6,
      reportCompressedSize: false,
      rolldownOptions: {
        input: 'tools/photo/page.ts',
        output: { codeSplitting: false, entryFileNames: 'page.js' },
      },
    },
  })) as Rolldown.RolldownOutput;
  return new Map(output.map(file => [`/${file.fileName}`, file.type === 'chunk' ? file.code : file.source]));
}

if (!ensureChromium()) throw new Error('Chromium was not found. Install it, or set CHROMIUM to its path');
const [files, browser] = await Promise.all([bundle(), chromium.launch({ executablePath: findChromium() })]);
const art = cached('.sandbox/art');
const answer = resources(
  async path => {
    // Content is tried first; a path without content is answered with art.
    const body = content(path);
    return body === undefined ? art(spelled(path)) : { type: 'application/json', body };
  },
  line => console.log(line),
);
const server = createServer((request, response) =>
  answer(request as never, response, () => {
    // Addresses outside the bundle, such as `/`, get the empty page as HTML. The game's script is
    // added to it later.
    const file = files.get(request.url!);
    const type = !file ? 'text/html' : request.url!.endsWith('.js') ? 'text/javascript' : 'font/woff2';
    response.setHeader('Content-Type', type);
    response.end(
      file ?? '<!doctype html><link rel="icon" href="data:,"><body style="margin:0;height:100vh">',
    );
  }),
).listen(0, '127.0.0.1');

const context = await browser.newContext({ viewport: { width: WIDTH, height: HEIGHT } });
await sparePixels(context);
const page = await context.newPage();
/**
 * A set, so that a fault that repeats in several windows is printed once.
 */
const faults = new Set<string>();
page.on('pageerror', failure => faults.add(String(failure.stack)));
page.on('response', response => {
  const path = decodeURIComponent(new URL(response.url()).pathname);
  if (response.status() >= 400) faults.add(`File not found: ${path}`);
  else if (/\.(png|jpg)$/.test(path) && isUnexplained(spelled(path)))
    faults.add(`The content of ${path} is unknown: define it with \`pictureWords\` in sandbox/content`);
});

rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER, { recursive: true });
const photos: Photo[] = [];
await page.exposeFunction('shoot', async (window: string, tabs: string[], found: string[]) => {
  const title = [window, ...tabs].join(' ');
  const path = join(FOLDER, `${title.replace(/[^\p{L}\p{N}]+/gu, '-')}.png`);
  photos.push({ title, picture: await photograph(page, path) });
  for (const fault of found) faults.add(`${title}: ${fault}`);
});
await page.goto(`http://127.0.0.1:${(server.address() as AddressInfo).port}/`);
// This waits until the script has loaded and run, so `enter` exists when the next line calls it.
await page.addScriptTag({ url: '/page.js', type: 'module' });
const known: string[] = await page.evaluate('enter()');
/**
 * Skips the tool's own name, which is the argument that tools/run.mjs reads.
 */
const wanted = process.argv.slice(3);
const names = wanted.length
  ? wanted.flatMap(name => {
      // An exact name wins over a prefix: if both `Mail` and `MailView` exist, `Mail` takes only
      // the first.
      const found = known.includes(name) ? [name] : known.filter(each => each.startsWith(name));
      if (!found.length) faults.add(`${name}: no window has this name`);
      return found;
    })
  : known;
// The set drops windows that several arguments match.
for (const name of new Set(names)) await page.evaluate(`photograph('${name}')`);

if (photos.length > 1) writeFileSync(join(FOLDER, 'sheet.png'), await sheetOf(photos, HEIGHT / WIDTH));
await browser.close();
server.close();
await art.close();

if (faults.size) console.log([...faults].join('\n'));
console.log(
  `${photos.length} pictures in ${resolve(FOLDER)}${photos.length > 1 ? '. sheet.png shows all of them' : ''}`,
);
process.exit(faults.size ? 1 : 0);
