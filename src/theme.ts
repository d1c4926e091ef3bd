/** Every skin, by module. */
export const skins = import.meta.glob('./**/skins.ts', { eager: true });
