// Installs missing packages, then runs tools/NAME.ts. Written in JavaScript, because TypeScript needs the packages.
import { execSync } from 'node:child_process';
import { readFileSync } from 'node:fs';

const packagesOf = file => {
  try {
    return JSON.parse(readFileSync(file, 'utf8')).packages;
  } catch {
    // Without an installed lock file nothing counts as present, so a fresh checkout installs its
    // packages.
    return {};
  }
};
const present = packagesOf('node_modules/.package-lock.json');
/**
 * Skips the project's own entry, whose path is empty, and optional packages, which npm may leave
 * out on some platforms.
 */
const missing = Object.entries(packagesOf('package-lock.json')).some(
  ([path, { version, optional }]) => path && !optional && present[path]?.version !== version,
);
if (missing) {
  console.log('Installing packages …');
  execSync('npm ci --include=dev --no-audit --no-fund --loglevel=error', { stdio: 'inherit' });
}

/**
 * A static import would be resolved before the installation.
 */
const { runnerImport } = await import('vite');
await runnerImport(`./tools/${process.argv[2]}.ts`);
