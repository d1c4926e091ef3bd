import { defineConfig } from 'vite';
import { sandbox } from './sandbox/plugin.ts';
import { bundles, unbuilt } from './tools/bundles.ts';

export default defineConfig({
  base: './',
  appType: 'mpa',
  server: { host: '127.0.0.1', watch: { ignored: ['**/.sandbox/**'] } },
  preview: { host: '127.0.0.1' },
  plugins: [sandbox(), bundles(), unbuilt()],
});
