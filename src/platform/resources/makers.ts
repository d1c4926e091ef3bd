import { BitmapFont, bitmapFontTextParser, bitmapFontXMLStringParser, Spritesheet, Texture } from 'pixi.js';
import type { LoadType } from '../core/CConst';
import { StringUtils } from '../core/StringUtils';
import { installFont } from './installFont';
import { Picture } from './Picture';

/**
 * Kinds of resources. "bytes" is the unchanged content of a file. An "animation" is a folder with a description and
 * the pictures listed there.
 */
export type ResKind = LoadType | 'bytes' | 'sheet' | 'font' | 'animation';

/** Parts of a picture, by name. */
export type Sheet = ReadonlyMap<string, Texture>;

/** A resource that is being loaded. */
export interface Making {
  readonly path: string;
  /** Name by which texts find a font. */
  readonly name: string;
  read<T>(as: (response: Response) => Promise<T>): Promise<T>;
  /** Loads a further file, which is kept as long as this resource. Rejects if that file can't be loaded. */
  part(path: string, kind: ResKind): Promise<any>;
}

/** Returns the path of `file`, which is in the same folder as `path`. */
function beside(path: string, file: string): string {
  return path.slice(0, path.lastIndexOf('/') + 1) + file;
}

/** Functions that convert loaded files to usable content, by kind. */
export const makers: Record<ResKind, (making: Making) => Promise<unknown>> = {
  text: ({ read }) => read(response => response.text()),
  json: ({ read }) => read(response => response.json()),
  bytes: ({ read }) => read(async response => new Uint8Array(await response.arrayBuffer())),
  sound: ({ read }) => read(response => response.arrayBuffer()),

  async image({ path, read }): Promise<Texture> {
    return new Texture({ source: await read(async response => Picture.of(await response.blob(), path)) });
  },

  async sheet({ path, read, part }): Promise<Sheet> {
    const data = await read(response => response.json());
    const texture = await part(beside(path, data.meta.image), 'image');
    return new Map(Object.entries(new Spritesheet({ texture, data }).parseSync()));
  },

  async font({ path, name, read, part }): Promise<BitmapFont> {
    const text = await read(response => response.text());
    const parser = bitmapFontTextParser.test(text) ? bitmapFontTextParser : bitmapFontXMLStringParser;
    const data = parser.parse(text);
    const textures: Texture[] = [];
    for (const { id, file } of data.pages) textures[id] = await part(beside(path, file), 'image');
    const font = new BitmapFont({ data, textures }, path);
    installFont(name || data.fontFamily, font);
    return font;
  },

  async animation({ path, part }): Promise<unknown> {
    const folder = path.replace(/\/$/, '');
    const name = StringUtils.getFilename(folder);
    const description = await part(`${folder}/${name}.json`, 'json');
    const sheets = description.isNew ? Object.keys(description.mc) : [name];
    await Promise.allSettled(sheets.map(sheet => part(`${folder}/${sheet}.png`, 'image')));
    return description;
  },
};
