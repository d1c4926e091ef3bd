/*
 * Declares the row of a chapter: a picture chosen by `res`, the name, and a red point for its
 * `id`.
 */
import { picture, recordRow, text } from '#ui/recordRow';
import type { UnderTownChaItemSkin } from './skins';

interface Chapter {
  readonly id: number;
  readonly res: string | number;
  readonly chapterName: string;
}

recordRow<typeof UnderTownChaItemSkin, Chapter>('UnderTownChaItem', {
  skin: 'UnderTownChaItemSkin',
  parts: { icon: picture('underTown_icon_', 'res'), nameLab: text('chapterName') },
  red: [20_314, 'id'],
});
