import { defineConfig } from 'vite';
import { sandbox } from './sandbox/plugin.ts';
import { bundles, unbuilt } from './tools/bundles.ts';
import { slim } from './tools/slim.ts';

export default defineConfig({
  base: './',
  appType: 'mpa',
  // Only the game's own pages can read the files. Saved players and secrets are never served.
  server: {
    host: '127.0.0.1',
    cors: false,
    watch: { ignored: ['**/.sandbox/**'] },
    fs: { deny: ['.env', '.env.*', '**/.git/**', '**/.sandbox/**', 'world.json*', 'world.damaged-*'] },
  },
  preview: { host: '127.0.0.1', cors: false },
  plugins: [sandbox(), slim(), bundles(), unbuilt()],
});
