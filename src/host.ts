import { version } from '../package.json';
import { bundlesOf, readPlace } from './boot/host/bundles';
import { contactGM, userAgreement, userProvacy, versionMsg_default } from './boot/host/texts';

// The page that a native app shows. It loads the bundles listed in the manifest of the current version.

const { index_version, cdnUrl } = readPlace(location.href, version);
console.log('index_version:', index_version, 'cdnUrl:', cdnUrl);

Object.assign(globalThis, {
  index_version,
  cdnUrl,
  contactGM,
  userAgreement,
  userProvacy,
  versionMsg_default,
  // A mini-game host has already set `platform`. Otherwise the page runs in a native app. Mode 4 loads resources
  // from the resource server, with the file names of the version map.
  ...((globalThis as any).platform ? {} : { platform: { name: 'android' }, loadResMode: 4 }),
  // Enables the log.
  $gameDebug: '1',
  supportGM: true,
});

const list = `index/${index_version}/manifest.json`;
// In mode 3, the list is part of the app's package.
const isPacked = (globalThis as any).loadResMode === 3;

try {
  const answer = await fetch(isPacked ? list : `${cdnUrl}${list}?v=${Date.now()}`);
  const manifest = await answer.json();
  const files = bundlesOf(manifest);
  Object.assign(globalThis, { manifest });
  for (const file of files) {
    const { href } = new URL(`index/${index_version}/${file}`, location.href);
    await import(/* @vite-ignore */ href);
  }
  await (globalThis as any).startClient();
} catch (failure) {
  console.error(failure);
  document.getElementById('failureTip')!.hidden = false;
}
