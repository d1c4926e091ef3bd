/*
 * Prints how many of the classes that the game looks up by name exist, as a table of areas and
 * kinds, followed by the names of the missing ones. The lists of wanted classes come from the
 * registration modules, and `classes` tells which of them are found. The game is therefore
 * imported before anything is counted.
 */
import '../tests/pixi';

// After PixiJS has found out that it runs in Node.
await import('../src/platform/kit');
await import('../src/game');
const { classes } = await import('../src/platform/core/classes');
const { ENTITIES } = await import('../src/ui/registration/entities');
const { TIPS } = await import('../src/ui/registration/RegisterClass');
const { PLOT_STEPS } = await import('../src/ui/registration/plotSteps');
const { VIEWS } = await import('../src/ui/registration/views');
const { COMPONENTS } = await import('../src/player/components');

interface Wanted {
  readonly area: string;
  readonly name: string;
}

/**
 * Tips are listed by window name only, so their area and class come from this map. Names without a
 * view are left out.
 */
const windows = new Map(VIEWS.map(view => [view.name as string, view]));

/** The classes that the game reaches by name, by their kinds. */
const kinds: Readonly<Record<string, readonly Wanted[]>> = {
  views: VIEWS.map(({ area, className }) => ({ area, name: className })),
  entities: ENTITIES,
  components: Object.values(COMPONENTS).map(([name, area]) => ({ area, name })),
  tips: Object.values(TIPS)
    .flatMap(name => windows.get(name) ?? [])
    .map(({ area, className }) => ({ area, name: className })),
  steps: Object.values(PLOT_STEPS).map(name => ({ area: 'hud', name })),
};

const isWritten = ({ name }: Wanted) => classes.find(name) !== undefined;
/**
 * A kind without classes in an area gives an empty cell instead of 0/0.
 */
const share = (wanted: readonly Wanted[]) =>
  wanted.length ? `${wanted.filter(isWritten).length}/${wanted.length}` : '';

const rows = [['', ...Object.keys(kinds)]];
const missing: string[] = [];
for (const area of new Set(Object.values(kinds).flatMap(all => all.map(each => each.area)))) {
  const own = Object.values(kinds).map(all => all.filter(each => each.area === area));
  rows.push([area, ...own.map(share)]);
  // A class can be both a view and a tip. The set names it once, although both columns count it.
  const names = new Set(
    own
      .flat()
      .filter(each => !isWritten(each))
      .map(({ name }) => name),
  );
  if (names.size) missing.push(`${area}: ${[...names].join(' ')}`);
}
rows.push(['all', ...Object.values(kinds).map(share)]);

for (const [area, ...shares] of rows) console.log(area.padEnd(14), ...shares.map(text => text.padStart(10)));
if (missing.length) console.log(`\nMissing\n\n${missing.join('\n\n')}`);
process.exit();
