import { createHash } from 'node:crypto';
import { mkdirSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { basename, extname, join } from 'node:path';
import { type Plugin, type Rolldown, runnerImport } from 'vite';
import project from '../package.json' with { type: 'json' };

const folder = `index/${project.version}`;

/**
 * Creates the folders that the host page needs. `index/VERSION/` contains the bundles, a manifest with their loading
 * order, and a list of the resources. `resource/` contains the resources. Their file names are hashes of their content.
 */
export function bundles(): Plugin {
  let described: typeof import('./describe')['description'];
  return {
    name: 'bundles',
    apply: 'build',
    config: () => ({
      build: {
        // Creates source maps to which the bundles don't refer. `writeBundle` moves them to a separate folder, because
        // players don't need them.
        sourcemap: 'hidden',
        chunkSizeWarningLimit: 2000,
        modulePreload: { polyfill: false },
        rolldownOptions: {
          input: ['index.html', 'host.html'],
          output: {
            // Keeps `const` at the top of each file instead of `var`, so that the minifier can inline classes and
            // constants that are used once.
            topLevelVar: false,
            entryFileNames: `${folder}/[name].[hash].js`,
            chunkFileNames: `${folder}/[name].[hash].js`,
            assetFileNames: `${folder}/[name].[hash][extname]`,
            // With this comment, Chromium compiles all functions when the file is loaded. Otherwise it would compile
            // each function in the frame of its first call.
            postBanner: '//# allFunctionsCalledOnLoad',
            codeSplitting: {
              groups: [
                { name: 'engine', tags: ['$initial'], test: /node_modules|src.(platform|framework)/ },
                // The host page loads these files with the help of the manifest, so they can't be part of the page's
                // own code.
                { name: 'login', tags: ['$initial'], test: /src.(?!host|boot.host).*\.ts$/ },
                { name: 'theme', test: /skins\.ts$/ },
              ],
            },
          },
        },
      },
    }),

    async generateBundle(_, bundle) {
      this.emitFile({
        type: 'asset',
        fileName: `${folder}/manifest.json`,
        source: JSON.stringify(manifest(bundle), undefined, 2),
      });

      const { paths, content, description } = (
        await runnerImport<typeof import('./describe')>('./tools/describe/index.ts')
      ).module;
      described = description;
      const map = paths.map(path => {
        const source = content(path) ?? '';
        const name = createHash('md5').update(source).digest('hex') + extname(path);
        this.emitFile({ type: 'asset', fileName: `resource/${name}`, source });
        return `${path.replace('resource/', '')}|${name}`;
      });
      this.emitFile({
        type: 'asset',
        fileName: `${folder}/redirect.js`,
        source: `verStr="${map.join(';')}";`,
      });
    },

    writeBundle({ dir = 'dist' }, bundle) {
      const { list, page } = described(`${basename(dir)}-needs.json`);
      writeFileSync(`${dir}-needs.json`, list);
      writeFileSync(`${dir}-needs.md`, page);
      mkdirSync(`${dir}-maps`, { recursive: true });
      for (const file of Object.keys(bundle)) {
        if (file.endsWith('.map')) renameSync(join(dir, file), join(`${dir}-maps`, basename(file)));
      }
      // Deletes the developers' page, on which anyone can log in with any account. Tests set DEVELOPER_PAGE to keep it.
      if (!process.env.DEVELOPER_PAGE) rmSync(join(dir, 'index.html'));
    },
  };
}

/**
 * Provides the files of `index/VERSION/` during development. Each bundle only imports its source file, and resources
 * keep their names.
 */
export function unbuilt(): Plugin {
  const names = ['initial', 'game', 'theme'];
  const sources: Record<string, string> = {
    'manifest.json': JSON.stringify(Object.fromEntries(names.map(name => [name, [`${name}.js`]]))),
    'redirect.js': 'verStr="";',
    'initial.js': `import '/src/main.ts';`,
    'game.js': `import '/src/game.ts';`,
    'theme.js': `import '/src/theme.ts';`,
  };
  return {
    name: 'unbuilt',
    apply: 'serve',
    configureServer({ middlewares }) {
      middlewares.use(`/${folder}`, (request, response, next) => {
        const name = request.url!.slice(1).split('?')[0];
        if (!Object.hasOwn(sources, name)) return next();
        response.setHeader('Content-Type', name.endsWith('.js') ? 'text/javascript' : 'application/json');
        response.end(sources[name]);
      });
    },
  };
}

function manifest(bundle: Rolldown.OutputBundle): Record<string, string[]> {
  const listed = new Set<string>();
  const collect = (fileName: string): string[] => {
    const chunk = bundle[fileName];
    if (listed.has(fileName) || chunk?.type !== 'chunk') return [];
    listed.add(fileName);
    return [...chunk.imports.flatMap(collect), fileName.replace(`${folder}/`, '')];
  };
  const groupOf = (source: string) =>
    Object.values(bundle)
      .filter(file => file.type === 'chunk')
      .filter(({ facadeModuleId, moduleIds }) =>
        [facadeModuleId, ...moduleIds].some(id => id?.endsWith(source)),
      )
      .flatMap(({ fileName }) => collect(fileName));
  return { initial: groupOf('/src/main.ts'), game: groupOf('/src/game.ts'), theme: groupOf('/src/theme.ts') };
}
