/*
 * Registers the skins of the program's areas, leaving out the showroom's.
 */
import { registerSkins } from './platform/kit/skin';

const areas = import.meta.glob<Record<string, unknown>>(['./**/skins.ts', '!./showroom/**'], {
  eager: true,
});
for (const skins of Object.values(areas)) registerSkins(skins);
