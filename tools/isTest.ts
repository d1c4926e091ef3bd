/** Tests, and what only they use. */
export const isTest = (file: string): boolean => /[./]test(ing)?\.ts$/.test(file);
