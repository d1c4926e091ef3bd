import { chromium } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import { findChromium } from '../tools/chromium';

/** HTTP headers with which the page's clock has a resolution of 5 µs instead of 100 µs. */
const isolated = {
  'Cross-Origin-Opener-Policy': 'same-origin',
  'Cross-Origin-Embedder-Policy': 'require-corp',
};

/**
 * Builds a module and loads it in a page with the size of a phone. Calls the module's function `run` and returns the
 * result.
 */
export async function inBrowser<T>(module: string): Promise<T> {
  const executablePath = findChromium();
  if (!executablePath) throw new Error('Chromium not found: add it to the PATH or set CHROMIUM');
  const code = await bundle(module);
  const browser = await chromium.launch({ executablePath });
  try {
    const page = await browser.newPage({ viewport: { width: 750, height: 1206 } });
    await page.route('**/*', route =>
      route.request().url().endsWith('/run.js')
        ? route.fulfill({ contentType: 'text/javascript', body: code })
        : route.fulfill({ contentType: 'text/html', body: '<!doctype html><body>', headers: isolated }),
    );
    await page.goto('http://localhost/');
    return await page.evaluate(async address => (await import(address)).run(), '/run.js');
  } finally {
    await browser.close();
  }
}

async function bundle(module: string): Promise<string> {
  const { output } = (await build({
    configFile: false,
    logLevel: 'warn',
    build: {
      write: false,
      modulePreload: false,
      rolldownOptions: {
        input: module,
        preserveEntrySignatures: 'strict',
        output: { codeSplitting: false },
      },
    },
  })) as Rolldown.RolldownOutput;
  return output[0].code;
}
