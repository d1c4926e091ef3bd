/*
 * Defines a row that writes the `title` of its record into `nameTxt`.
 */
import { recordRow, text } from '#ui/recordRow';
import type { HonorHeroBtnViewSkin } from './skins';

recordRow<typeof HonorHeroBtnViewSkin, { title: string }>('HonorHeroBtnView', {
  skin: 'HonorHeroBtnViewSkin',
  parts: { nameTxt: text('title') },
});
