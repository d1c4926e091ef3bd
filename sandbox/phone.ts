import { version } from '../package.json';
import { askToPay } from './cashier';
import { playHost } from './miniGames';
import { asked, memory, passport } from './passport';

// Simulates the native part of the phone app. Most calls from the game are only written to the console.

const page = globalThis as any;
const UPDATED = 'phone_resources';
const MB = 1024 * 1024;

const answer = (name: string, text = '') => page.$nativeAnswer(name, text);

const calls: Record<string, (text: string) => void> = {
  getServerData: () => answer('onGetServerData', JSON.stringify(passport('kevo'))),

  /** Offers to download new resources once for each version of the game. On pages for developers, it offers none. */
  checkUpdate() {
    if (page.$param || memory.get(UPDATED) === version) answer('updateFinish', '0');
    else answer('showUpdateDialog');
  },

  startUpdate(choice) {
    if (choice !== '1') {
      answer('updateFinish', '1');
      return;
    }
    const files = 4;
    let done = 0;
    const timer = setInterval(() => {
      done = Math.min(done + 0.05, files);
      answer(
        'downloadGameRes',
        [(done % 1) * 8 * MB, 8 * MB, done * 8 * MB, files * 8 * MB].map(Math.round).join(':'),
      );
      if (done < files) return;
      clearInterval(timer);
      memory.set(UPDATED, version);
      answer('updateFinish', '0');
    }, 40);
  },

  SDKLoginout: () => answer('rebootApp'),
  gamepay: text => askToPay(JSON.parse(text)),
};

const isOwnMachine = ['localhost', '127.0.0.1', '[::1]'].includes(location.hostname);
/** Address from which the app can be downloaded. */
if (isOwnMachine) page.androidPackage ??= new URL('/sandbox/package', location.href).href;
if (isOwnMachine && !page.$param && playHost(location.search)) console.log(`host: ${page.platform.name}`);
else if (isOwnMachine && !page.$nativeCall) {
  page.$nativeCall = (name: string, text: string) => {
    console.log(`phone: ${name}`, text && (text[0] === '{' ? JSON.parse(text) : text));
    setTimeout(() => calls[name]?.(text));
  };
}

if (isOwnMachine && asked) {
  if (page.$param) Object.assign(page.$param, asked);
  page.showVerify = (done: (result: string) => void) =>
    setTimeout(() => done(confirm('实名认证（沙盒）：我已成年') ? 'success' : 'cancel'));
}
