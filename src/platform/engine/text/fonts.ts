import { GameLog } from '#platform/core/log';
import { measure } from './measure';

/**
 * Fonts of the game, so that texts have the same width on all devices. They are loaded as complete files: with partial
 * files, texts would be measured before all of their characters are loaded.
 */
const FONTS: readonly (FontFaceDescriptors & { family: string; weight: string; url: URL })[] = [
  {
    family: 'Noto Sans SC',
    weight: '400',
    url: new URL(
      '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-400-normal.woff2',
      import.meta.url,
    ),
  },
  {
    family: 'Noto Sans SC',
    weight: '700',
    url: new URL(
      '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-700-normal.woff2',
      import.meta.url,
    ),
  },
  {
    family: 'ZCOOL XiaoWei',
    weight: '400',
    url: new URL(
      '@fontsource/zcool-xiaowei/files/zcool-xiaowei-chinese-simplified-400-normal.woff2',
      import.meta.url,
    ),
    // Excludes 回圃圄崮徊蛔, which this font draws as solid blocks.
    unicodeRange: 'U+0-56DD,U+56DF-5702,U+5705-5D2D,U+5D2F-5F89,U+5F8B-86D3,U+86D5-10FFFF',
  },
] as const;

/** Symbols that are missing in the files of `FONTS`, with the small files that contain them. */
const SIGNS = {
  '▲': new URL('@fontsource/noto-sans-sc/files/noto-sans-sc-102-400-normal.woff2', import.meta.url),
  '▼': new URL('@fontsource/noto-sans-sc/files/noto-sans-sc-105-400-normal.woff2', import.meta.url),
  '▶': new URL('@fontsource/noto-sans-sc/files/noto-sans-sc-88-400-normal.woff2', import.meta.url),
  '★': new URL('@fontsource/noto-sans-sc/files/noto-sans-sc-109-400-normal.woff2', import.meta.url),
  '◆': new URL('@fontsource/noto-sans-sc/files/noto-sans-sc-106-400-normal.woff2', import.meta.url),
};

/**
 * Text that is measured after loading. The first use of a font or symbol takes several milliseconds, which could
 * otherwise happen during a fight.
 */
const FIRST_TEXT = `落霞1${Object.keys(SIGNS).join('')}`;

let loading: Promise<unknown> | undefined;

/** Loads all fonts once. Resolves when texts can be measured. */
export async function loadFonts(): Promise<void> {
  loading ??= loadAll();
  await loading;
}

async function loadAll(): Promise<void> {
  const [{ family }] = FONTS;
  const signs = Object.entries(SIGNS).flatMap(([sign, url]) =>
    ['400', '700'].map(weight => {
      const unicodeRange = `U+${sign.codePointAt(0)!.toString(16)}`;
      return load(family, url, { weight, unicodeRange });
    }),
  );
  await Promise.all(signs);
  await Promise.all(
    FONTS.map(async ({ family, url, ...descriptors }) => {
      await load(family, url, descriptors);
      measure(`${descriptors.weight} 24px "${family}",sans-serif`, FIRST_TEXT);
    }),
  );
}

async function load(family: string, url: URL, descriptors: FontFaceDescriptors): Promise<void> {
  try {
    document.fonts.add(await new FontFace(family, `url(${url.href})`, descriptors).load());
  } catch (failure) {
    GameLog.warning(`Failed to load the font ${family}`, failure);
  }
}
