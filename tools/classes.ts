import { readFileSync, writeFileSync } from 'node:fs';

const FILE = 'src/classes.d.ts';
const HEAD = `// Written by \`npm run check\` from what the files register: nobody edits it.
export {};

declare module '#platform/core/classes' {
  interface Classes {
`;

/** The types of all classes that these files (code by path) register by a written name. */
export function classList(files: Readonly<Record<string, string>>): string {
  const lines = Object.entries(files).flatMap(([file, code]) => {
    if (/[./]test(ing)?\.ts$/.test(file)) return [];
    // Names that come out of a list are declared where it stands.
    const declared = [...code.matchAll(/\binterface Classes ([^}]*)\}/g)].map(found => found[1]).join('\n');
    const path = file.replace(/^src\//, '#').replace(/\.ts$/, '');
    return Array.from(code.matchAll(/\bclasses\.register\(\s*'(?:\w+\.)*(\w+)',\s*(\w+)\b/g))
      .filter(
        ([, name, type]) =>
          new RegExp(`\\bexport (abstract )?class ${type}\\b`).test(code) &&
          !new RegExp(`\\b${name}: `).test(declared),
      )
      .map(([, name, type]) => `    ${name}: typeof import('${path}').${type};\n`);
  });
  return `${HEAD}${lines.sort().join('')}  }\n}\n`;
}

export function writeClassList(files: Readonly<Record<string, string>>): void {
  const list = classList(files);
  let former = '';
  try {
    former = readFileSync(FILE, 'utf8');
  } catch {}
  if (list !== former) writeFileSync(FILE, list);
}
