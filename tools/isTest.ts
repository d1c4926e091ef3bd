/** Returns true for tests, and for files that only tests use. */
export const isTest = (file: string): boolean => /[./]test(ing)?\.ts$/.test(file);
