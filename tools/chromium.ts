import { execSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Returns the path of the browser: the value of CHROMIUM if it is set, otherwise the first browser in PATH. */
export function findChromium(): string | undefined {
  if (process.env.CHROMIUM) return existsSync(process.env.CHROMIUM) ? process.env.CHROMIUM : undefined;
  const folders = (process.env.PATH ?? '').split(delimiter);
  return ['chromium', 'chromium-browser', 'google-chrome', 'chrome.exe']
    .flatMap(name => folders.map(folder => join(folder, name)))
    .find(file => existsSync(file));
}

/**
 * Installs Chromium if it is missing. This is only possible on Debian, as root. Returns whether Chromium is available.
 */
export function ensureChromium(): boolean {
  if (findChromium()) return true;
  const debian =
    existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'));
  if (debian && process.getuid?.() === 0 && !process.env.CHROMIUM) {
    console.log('Installing Chromium …');
    try {
      execSync('apt-get update -qq && apt-get install -qq -y --no-install-recommends chromium', {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      });
    } catch {
      console.log('Chromium could not be installed.');
    }
  }
  return !!findChromium();
}
