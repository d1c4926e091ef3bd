import { App } from '#platform/core/App';
import { callPage, pageHas, pageSetting } from '#platform/core/bridge';
import { use } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';
import { ResManager } from '#platform/resources/ResManager';
import { Theme } from '#platform/resources/Theme';
import { answered } from './answered';
import { loginData } from './platformLogin';
import { report } from './report';

/** Functions that load the bundles that the first screens don't need. The page's entry file sets them. */
export const laterBundles = {
  theme: async (): Promise<unknown> => undefined,
  game: async (): Promise<unknown> => undefined,
};

interface Step {
  /**
   * Runs one step of loading the game. If the step has several parts, calls `onPart` after each part except the last.
   */
  readonly run: (onPart: () => void) => Promise<unknown>;
  /** Called when this step of loading has ended and the progress bar has moved. */
  readonly onDone?: () => void;
}

/** Number of table files in the archive that is loaded on the host "wxgame". */
const ARCHIVED = 5;
/** Maximum number of milliseconds in which a host has to load a package. */
const PATIENCE = 90_000;

/** Resource group with the figures of the character creation. */
export const FIGURES = 'createroleanimator';

const STEPS: readonly Step[] = [
  {
    run: () => ResManager.loadGroup(FIGURES),
    onDone() {
      report('sdk_report_roleRes');
      callPage('sdk_report_createroleResLoaded');
    },
  },
  { run: () => loadBundle('theme', 'loadThemePackage') },
  { run: loadTheme },
  {
    run: () => loadBundle('game', 'loadScriptPackage'),
    onDone: () => report('sdk_report_loadThemeRes'),
  },
  { run: loadTables },
  { run: () => ResManager.loadGroup('common', 0, use('MainLoadingView')) },
  {
    run: buildTables,
    onDone() {
      report('sdk_report_gameConfig');
      report('sdk_report_gameUIConfig');
    },
  },
];

/** Loads the game while the player logs in. Rejects if a necessary resource can't be loaded. */
export async function preloadGame(
  hasCreation: boolean,
  onStep: (done: number, total: number) => void,
): Promise<void> {
  const steps = hasCreation ? STEPS : STEPS.slice(1);
  const total = steps.length + (App.isWxGame ? ARCHIVED - 1 : 0);
  let done = 0;
  const advance = () => onStep(Math.min(++done, total), total);
  onStep(0, total);
  for (const { run, onDone } of steps) {
    await run(advance);
    advance();
    onDone?.();
  }
}

/** Loads a bundle and runs it. If the host has a function for loading, that function is used. */
async function loadBundle(
  name: keyof typeof laterBundles,
  loader: 'loadThemePackage' | 'loadScriptPackage',
): Promise<void> {
  const data = loginData();
  const { cdnUrl = '', index_version } = data ?? {};
  const files = pageSetting('manifest')?.[name] ?? [];
  if (App.isWxGameOrQQGame) {
    if (pageHas(loader)) await answered(done => callPage(loader, done), PATIENCE);
  } else if (data && !App.isMobileNative && pageHas('loadScripts')) {
    const folder = `${cdnUrl}index/${index_version}`;
    await answered(done => callPage('loadScripts', folder, [...files], done), PATIENCE);
  }
  await laterBundles[name]();
}

function loadTheme(): Promise<void> {
  return new Promise(resolve =>
    new Theme(`${GameConfig.RES}default.thm.json`).addListener('complete', resolve),
  );
}

async function loadTables(): Promise<void> {
  const group = App.isWxGame ? 'config_zip' : 'config';
  await ResManager.loadGroup(group, 0, use('MainLoadingView'));
  const tables = ResManager.groupItems(group);
  if (!tables.length || tables.some(({ content }) => !content))
    throw new Error(`Resource group ${group} is empty or incomplete`);
}

async function buildTables(onPart: () => void): Promise<void> {
  const config = use('Config');
  if (App.isWxGame) {
    await config?.unzipConfig('config_jpg', isLast => {
      if (!isLast) onPart();
    });
  } else config?.buildConfig();
  if (!Object.keys(config?.datas ?? {}).length) throw new Error('The configuration has no tables');
}
