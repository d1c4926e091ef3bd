import { callPage } from '../platform/core/bridge';
import { use } from '../platform/core/classes';
import { GameConfig } from '../platform/core/GameConfig';
import { ResManager } from '../platform/resources/ResManager';
import { Theme } from '../platform/resources/Theme';
import { type Report, report } from './report';

/** What the first screens do without. The entry says how each is loaded. */
export const laterBundles = {
  theme: async (): Promise<unknown> => undefined,
  game: async (): Promise<unknown> => undefined,
};

interface Step {
  readonly run: () => Promise<unknown>;
  readonly reports?: readonly Report[];
}

/** The figures of the character creation. */
export const FIGURES = 'createroleanimator';

const STEPS: readonly Step[] = [
  {
    async run() {
      await ResManager.loadGroup(FIGURES);
      callPage('sdk_report_createroleResLoaded');
    },
    reports: ['sdk_report_roleRes'],
  },
  { run: () => laterBundles.theme() },
  { run: loadTheme },
  { run: () => laterBundles.game(), reports: ['sdk_report_loadThemeRes'] },
  { run: loadTables },
  { run: () => ResManager.loadGroup('common') },
  {
    run: async () => use('Config')?.buildConfig(),
    reports: ['sdk_report_gameConfig', 'sdk_report_gameUIConfig'],
  },
];

/** Loads the game itself, while the player logs in. It fails when something is missing that nothing works without. */
export async function preloadGame(
  hasCreation: boolean,
  onStep: (done: number, total: number) => void,
): Promise<void> {
  const steps = hasCreation ? STEPS : STEPS.slice(1);
  onStep(0, steps.length);
  for (const [index, { run, reports = [] }] of steps.entries()) {
    await run();
    onStep(index + 1, steps.length);
    for (const name of reports) report(name);
  }
}

function loadTheme(): Promise<void> {
  return new Promise(resolve =>
    new Theme(`${GameConfig.RES}default.thm.json`).addListener('complete', resolve),
  );
}

async function loadTables(): Promise<void> {
  await ResManager.loadGroup('config', 0, use('MainLoadingView'));
  const tables = ResManager.groupItems('config');
  if (!tables.length || tables.some(({ content }) => !content)) throw new Error('Tables are missing');
}
